#pragma once

#include <array>

#include "game/tournament/prizes/PrizeGrid.h"

namespace tournament {

/// One row of a prize table: some places, and what each of them wins.
class TournamentLobbyPrizeReward : public Component, public PrizeGrid {
public:
    static constexpr float Height = 88;

    Ref<Image> trophyImage;
    Ref<Label> placeText;
    /// May be absent.
    Ref<Label> rewardText;
    std::array<std::shared_ptr<Sprite>, 3> placeTrophies;

    virtual void Initialize(const gameContent::RangedReward& rewardItem);
    /// Without a trophy the text takes its room.
    virtual void UpdateWidgetTrophy(int minimumRank);
    void UpdateRank(const gameContent::RangedReward& rewardItem);
    void CreateRewards(const gameContent::RangedReward& rewardItem);
    float GetRewardItemWidth() const;
    void SetRewardItemPosition(const TournamentLobbyPrizeReward& refItem);

    void OnStart() override;

protected:
    /// Counted from 0; there are three.
    void ShowTrophy(int index);
};

}
