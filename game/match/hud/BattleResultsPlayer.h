#pragma once

#include <optional>

#include "engine/animation/Animator.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/match/hud/UI_BattleMode_Controller_StaminaBar.h"

namespace match {

class BattlePointScreen;

/// One side's health after a point of a battle, and at the end whether it has won.
class BattleResultsPlayer : public engine::Component {
public:
    // Set by the scene.

    /// The local player's side.
    bool player1 = false;
    engine::Ref<engine::Animator> animator;
    engine::Ref<engine::Label> roundDamage, playerHealth;
    /// Carries the damage to the health.
    engine::Ref<engine::Rect> scoreHolder;
    engine::Ref<engine::SceneObject> winner, damageContainer, winningStateIcon, losingStateIcon, winningConfetti;
    engine::Ref<UI_BattleMode_Controller_StaminaBar> staminaBar;
    engine::Ref<engine::Image> rays;
    engine::Color winnerRaysColor{1, 0.8f, 0, 1}, loserRaysColor{0.5f, 0.5f, 0.5f, 1};
    engine::Color noLosePointDmgColor{1, 1, 1, 1}, losePointDmgColor{1, 0, 0, 1};

    void Initialize(engine::Ref<BattlePointScreen> battlePointScreen);
    /// Answers whether this side has lost health since it was shown last.
    bool SetData(bool announceWinner);
    void SyncData();
    void PlayAnimation();
    void AnnounceWinnerAnim();

    // Called by the animation.

    void DamageProcessStarted();
    void FlyDamage();
    void SetIcon();
    void ShowWinnerText();
    void ShowWinnerVFX();
    void PlayerAnimationComplete();

private:
    /// Null before `Initialize` and without a match.
    const DarizePlayer* Side() const;
    void CleanUp() { startingHealth_ = finalHealth_; }

    engine::Ref<BattlePointScreen> battlePointScreen_;
    std::optional<engine::Vec3> startingScoreHolderLocation_;
    /// What is shown at first: -1 before the first point.
    int startingHealth_ = -1;
    int finalHealth_ = 0;
    int roundDamageVal_ = 0;
    bool losingPoints_ = false;
    bool wonMatch_ = false;
};

}
