/*
 * Shows one strength as a number and three bars. The ability engine gives the champ's own part,
 * the style bonus and the set bonus; it must have been set up for the champ before, as
 * CharacterStatsInfo::Initialize does. Without an engine the row stays as it is.
 */
#include "game/inventory/champ/stats/CharacterStatRow.h"

#include <cmath>

#include "engine/tween/Tween.h"
#include "game/gear/GearAbilityManager.h"
#include "game/ui/OptionalParts.h"

namespace character {

void CharacterStatRow::OnCreated() { SetText(statLabel, EnumName(statType)); }

void CharacterStatRow::Initialize(bool animateStat) {
    auto engine = *gear::GearAbilityManager::Instance;
    if (!engine) return;
    gear::StatModifiers stat = ModifierOf(statType);
    float base = engine->GetBaseStatModification(stat, true);
    float style = engine->GetStyleBonusStatModification(stat), set = engine->GetSetBonusStatModification(stat);
    SetTextValue(base + style + set, animateStat);
    // Each bar gets a running sum: 60, 15 and 10 fill them to 60, 75 and 85 of 150, that is 0.4,
    // 0.5 and 0.57, and the number reads 85.
    SetStatProgress(statProgressbar, base, animateStat);
    SetStatProgress(withGearValueProgressbar, base + style, animateStat);
    SetStatProgress(setBonusProgressbar, base + style + set, animateStat);
    if (animateStat && iconAnimator) iconAnimator->Play("Animate");
}

void CharacterStatRow::SetTextValue(float value, bool tweenValue) {
    if (!statTotalText) return;
    // Holds its own reference to the label, since the tween calls it after this method has ended.
    auto write = [text = statTotalText](float number) { text->text = ToText(static_cast<int>(std::lround(number))); };
    Tween::Kill(statTotalText);
    if (tweenValue)
        Tween::Value(0, value, VALUE_CHANGE_TWEEN_DURATION, write).Target(statTotalText);
    else
        write(value);
}

void CharacterStatRow::SetStatProgress(const Ref<Slider>& slider, float value, bool tweenValue) {
    if (!slider) return;
    float target = value / MAX_STAT_VALUE;
    Tween::Kill(slider);
    // A tweened bar starts from empty each time, not from its last value.
    slider->Set(tweenValue ? 0 : target);
    if (tweenValue) Tween::To(slider, &Slider::Value, &Slider::Set, target, STAT_PROGRESS_TWEEN_DURATION);
}

}
