#pragma once

#include "engine/animation/Animator.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/inventory/champ/stats/CharacterStatType.h"

namespace character {

/// One strength of a champ: a number, and three bars above each other for himself with his gear, with his play style's
/// bonus, and with that of a full set. Any part may be absent.
class CharacterStatRow : public Component {
public:
    static constexpr float MAX_STAT_VALUE = 150;
    static constexpr double STAT_PROGRESS_TWEEN_DURATION = 0.5, VALUE_CHANGE_TWEEN_DURATION = 0.5;

    CharacterStatType statType{};
    Ref<Animator> iconAnimator;
    Ref<Label> statLabel, statTotalText;
    Ref<Slider> statProgressbar, withGearValueProgressbar, setBonusProgressbar;

    /// Of the champ that the ability engine has on the player's side.
    void Initialize(bool animateStat);

    void OnCreated() override;

private:
    void SetTextValue(float value, bool tweenValue);
    static void SetStatProgress(const Ref<Slider>& slider, float target, bool tweenValue);
};

}
