#pragma once

#include <string>

#include "engine/animation/Animator.h"
#include "game/match/hud/PlayerHUD.h"
#include "game/match/hud/UI_BattleMode_Controller_StaminaBar.h"

namespace match {

/// One side of a battle: its health, and the damage that it takes when it loses the rally.
class BattlePlayerHUD : public PlayerHUD {
public:
    // Set by the scene.

    engine::Ref<engine::Label> damageText, totalHealthText;
    engine::Ref<UI_BattleMode_Controller_StaminaBar> staminaBar;
    engine::Ref<engine::Animator> animator;
    engine::Color textAnimColor{1, 0, 0, 1};
    /// The address of a `FlyingDamageText`.
    std::string flyingDamageTextTemplate;

    void Initialize(const std::string& displayName, const std::string& profileUrl, bool enableCheatButtons) override;
    void RoundReset();
    /// Answers the damage at stake. Only `forced` counts an ace.
    int UpdateDamage(bool forced);
    void HideDamage();

private:
    /// Null without a match.
    DarizePlayer* Side(bool own) const;
    engine::Ref<engine::SceneObject> Champ() const;
    void FlyDamage(int damage, std::function<void()> onComplete);
    void RevealDamage(int damage);
    void FlyComplete(int newDamage);

    int displayDamage_ = 0;
    int lastDamage_ = 0;
    /// The damage is shown.
    bool revealed_ = false;
    engine::Color damageTextStartColor_;
    float damageTextFontSize_ = 0;
    engine::TweenHandle damageCount_, damageShake_;
};

}
