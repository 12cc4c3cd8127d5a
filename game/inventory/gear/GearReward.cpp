/*
 * Builds and fills one row that presents a gear ability. `Make` lays out the parts, `ShowAbility`
 * looks the id up in the shared ability data and keeps two flags about its kind, and one of the
 * two `Initialize` overloads writes the icon and the value. The ground is painted during
 * `Initialize` from those flags, which is why `ShowAbility` has to run first: with both flags
 * still false the row gets the opponent's colour.
 */
#include "game/inventory/gear/GearReward.h"

#include "game/character/GearAbilityIconMap.h"
#include "game/gear/GearModelInfo.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"

namespace inventory {

namespace {

constexpr const char *LevelText = "Lvl {0}", *PercentText = "{0}%";

// The slider spans the one level that the value lies in, scaled by the multiplier. Level 3 with a
// multiplier of 1.5 gives a range from 4.5 to 6. A row without this slider is left alone.
void SetRange(const Ref<Slider>& bar, int level, float value, float rarityMultiplier) {
    if (!bar) return;
    bar->minValue = static_cast<float>(level) * rarityMultiplier;
    bar->maxValue = static_cast<float>(level + 1) * rarityMultiplier;
    bar->Set(value);
}

}

Ref<GearReward> GearReward::Make(SceneObject& parent, bool described) {
    SceneObject& row = Row(parent, {.gap = described ? 10 : 4.0f, .inset = 8, .color = Tone::Back()});
    row.name = "Ability";
    row.Get<Image>()->catchesTouches = false;
    return row.Add<GearReward>([&](GearReward& reward) {
        reward.playStyleBG = row.Get<Image>();
        reward.playerAbilityColor = Tone::Accent();
        reward.opponentAbilityColor = Tone::Bad();
        reward.activeAbilityColor = Tone::Good();
        reward.gearRewardNameTextColor = Tone::Text();
        reward.rewardIcon = Icon(row, "", described ? 56 : 32);
        // Only a described row gets the labels for name and description. In a plain row both stay
        // null, and what `ShowAbility` writes to them has nowhere to appear.
        if (described) {
            SceneObject& texts = Share(Column(row, {.gap = 0}));
            reward.gearRewardName = WriteLine(texts, "", Normal);
            reward.gearRewardDescription = Write(texts, "", Small);
        }
        reward.rewardValue = WriteLine(row, "", described ? Normal : Small);
    });
}

std::shared_ptr<Sprite> GearReward::IconOf(const std::string& abilityId) {
    const auto& icons = character::GearAbilityIconMap::Shared();
    // Null while the shared map doesn't exist yet, so callers have to cope with a missing icon.
    return icons ? icons->GetIcon(abilityId) : nullptr;
}

void GearReward::ShowAbility(const std::string& abilityId) {
    const gear::GearAbilitiesData& abilities = gear::GearModelInfo::Instance()->GearAbilityData;
    IsPlayerAbility = abilities.IsBuff(abilityId);
    IsActiveAbility = abilities.IsActiveAbility(abilityId);
    // For an id without data the flags above are already replaced, but the name and description
    // keep their former text.
    if (auto definition = abilities.GetDataWithKey(abilityId)) UpdateGearAbilityStats(*definition);
}

Color GearReward::RowColor() const {
    // Being active outranks the other flag: an active ability that is also a buff gets the active
    // colour, not the player's.
    if (IsActiveAbility) return activeAbilityColor;
    return IsPlayerAbility ? playerAbilityColor : opponentAbilityColor;
}

void GearReward::ShowIcon(std::shared_ptr<Sprite> icon) {
    SetSprite(rewardIcon, std::move(icon));
    SetColor(gearRewardName, gearRewardNameTextColor);
    SetColor(playStyleBG, RowColor());
}

void GearReward::Initialize(std::shared_ptr<Sprite> icon, int levelValue, float abilityValue, int upgradeLevel,
                            float upgradeAbilityValue, float rarityMultiplier) {
    ShowIcon(std::move(icon));
    SetText(rewardValue, Fill(LevelText, levelValue));
    // -1 stands for no upgrade; the label then keeps the text it had.
    if (upgradeLevel != -1) SetText(upgradeRewardValue, Fill(LevelText, upgradeLevel));
    SetColor(rewardIconBg, RowColor());
    SetRange(abilitySlider, levelValue, abilityValue, rarityMultiplier);
    SetRange(upgradeAbilitySlider, upgradeLevel, upgradeAbilityValue, rarityMultiplier);
}

void GearReward::Initialize(std::shared_ptr<Sprite> icon, const std::string& value, const std::string& upgradeValue,
                            bool shouldUseTextFormat) {
    ShowIcon(std::move(icon));
    SetText(rewardValue, shouldUseTextFormat ? Fill(PercentText, value) : value);
    // The upgrade is written as a percentage whatever `shouldUseTextFormat` says; the flag governs
    // the main value alone. An empty upgrade leaves its label untouched.
    if (!upgradeValue.empty()) SetText(upgradeRewardValue, Fill(PercentText, upgradeValue));
}

void GearReward::UpdateGearAbilityStats(const gear::GearAbilities& definition) {
    UpdateGearAbilityName(definition.Metadata.Name);
    UpdateGearAbilityDescription(definition.Metadata.Description);
}

void GearReward::UpdateGearAbilityName(const std::string& name) { SetText(gearRewardName, name); }

void GearReward::UpdateGearAbilityName(const std::string& name, Color color) {
    // Kept in the field because `ShowIcon` paints the name from it again. Colouring only the label
    // would last until the next `Initialize`.
    gearRewardNameTextColor = color;
    SetColor(gearRewardName, color);
    UpdateGearAbilityName(name);
}

void GearReward::UpdateGearAbilityDescription(const std::string& text) { SetText(gearRewardDescription, text); }

}
