#pragma once

#include "game/match/hud/BattlePlayerHUD.h"
#include "game/match/hud/BattlePointScreen.h"
#include "game/match/hud/BattleRoundScreen.h"

namespace match {

/// What is shown of a match in which points are health: both sides' health, the next round, and what a point has cost.
class BattleMode : public engine::Component, public IBattleMode {
public:
    // Set by the scene.

    engine::Ref<BattlePlayerHUD> PlayerHud, OpponentHud;
    engine::Ref<BattlePointScreen> PointScreen;
    engine::Ref<BattleRoundScreen> RoundScreen;

    /// Last shown to each side.
    int PlayerDamage = 0, OpponentDamage = 0;

    void Initialize(const gameContent::BattleMatch& battle, const Side& player, const Side& opponent) override;
    void SetRoundData(int round, int damage) override;
    engine::Ref<IPlayerHud> Hud(bool ofPlayer) const override { return ofPlayer ? PlayerHud : OpponentHud; }
    void UpdateDamage(bool forcePlayerUpdate, bool forceOpponentUpdate) override;
    void HideDamage();
    void ShowScore(bool finalScore, const Done& onComplete) override;
    void SyncData() override;

    void OnStart() override;

private:
    /// The final score stays open after its match.
    void CloseScreen();
};

}
