#pragma once

#include "game/challenges/spare/results/IResultView.h"
#include "game/challenges/spare/results/WinnerPlayerView.h"

namespace battle {

/// Two players side by side: the winner first, and without one the player himself.
class Battle2PlayerResultView : public Component, public IResultView {
public:
    Ref<WinnerPlayerView> player1View, player2View;

    void UpdateData(const IResultViewModelOutput& viewModel, NPlayerResultCase, int) override;
    void Hide() override { Owner().SetActive(false); }

private:
    void ShowDecided(const Summaries& lines);
    void ShowUndecided(const Summaries& lines, bool isTie);
};

}
