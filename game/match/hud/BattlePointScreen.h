#pragma once

#include "game/match/hud/BattleResultsPlayer.h"
#include "game/match/hud/PointScreen.h"

namespace match {

/// Shows what a point of a battle has cost, and at the end who has won. Its animation leads through it.
class BattlePointScreen : public PointScreen {
public:
    // Set by the scene.

    engine::Ref<BattleResultsPlayer> battleResultPlayer, battleResultOpponent;
    engine::Ref<engine::Label> bannerRibbonText;

    void Initialize(const std::string& playerProfileUrl, const std::string& opponentProfileUrl) override;
    /// The final score stays and never calls back.
    void ShowScore(bool finalScore, Done onComplete);
    void SyncData();

    // Called by the animations.

    void IntroComplete();
    void PlayerAnimationComplete();
    void OutroComplete();

private:
    engine::Routine HideDamage();
    engine::Routine Continue();

    Done onComplete_;
    bool finalScore_ = false;
    bool playerLosingPoints_ = false;
};

}
