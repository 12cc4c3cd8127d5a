#pragma once

#include "game/battle/results/IResultViewModel.h"

namespace battle {

ENUM(NPlayerResultCase, NoRewardNoScore, PodiumNoRewardNoScore, RewardNoScore, PodiumRewardNoScore, NoRewardWithScore,
     PodiumNoRewardWithScore, WithRewardWithScore, PodiumWithRewardWithScore)

/// The players of a result.
class IResultView {
public:
    virtual ~IResultView() = default;
    virtual void UpdateData(const IResultViewModelOutput& viewModel, NPlayerResultCase resultCase,
                            int totalRankCount) = 0;
    virtual void Hide() = 0;
};

/// For more than two players, of whom it shows nothing.
class BattleNPlayerResultView : public Component, public IResultView {
public:
    void UpdateData(const IResultViewModelOutput&, NPlayerResultCase, int) override {}
    void Hide() override { Owner().SetActive(false); }
};

}
