#pragma once

#include "game/battlepass/BattlePassPanel.h"

namespace battlepass {

/// The game's battle pass: with the ways to quests, events and shop, and a farewell when the season ends.
class DarizeBattlePassPanel : public BattlePassPanel {
public:
    /// Its template, and the offer of the pass for the quests. Once in an app.
    static void Register();

    void Show() override;
    void Hide() override;

    void GoToQuests();
    void GoToEvents();
    void GoToShop();
    void TakeUserToPlayground();
    void OnSeasonTimerEnded();

private:
    Subscription seasonEnd_;
};

}
