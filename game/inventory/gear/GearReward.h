#pragma once

#include <memory>
#include <string>

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/Namespaces.h"

namespace gear {
class GearAbilities;
}

namespace inventory {

/// One ability of a gear item: icon, level or percentage, and what it does. Its ground tells what can be activated,
/// what helps the player and what curses the opponent. Any part but the icon and the value may be absent.
class GearReward : public Component {
public:
    bool IsPlayerAbility = false, IsActiveAbility = false;
    Ref<Image> rewardIcon, rewardIconBg, playStyleBG;
    Ref<Label> rewardValue, upgradeRewardValue, gearRewardName, gearRewardDescription;
    Color gearRewardNameTextColor{0, 0, 0, 1};
    Ref<Slider> abilitySlider, upgradeAbilitySlider;
    Color opponentAbilityColor, playerAbilityColor, activeAbilityColor;

    /// A row with icon and level; with `described` also the ability's name and what it does.
    static Ref<GearReward> Make(SceneObject& parent, bool described = false);

    /// Takes the ability's kind, name and description. Say this before `Initialize`.
    void ShowAbility(const std::string& abilityId);
    /// Without an upgrade its level is -1.
    void Initialize(std::shared_ptr<Sprite> icon, int levelValue, float abilityValue, int upgradeLevel,
                    float upgradeAbilityValue, float rarityMultiplier);
    /// With `shouldUseTextFormat` the value is a percentage.
    void Initialize(std::shared_ptr<Sprite> icon, const std::string& value, const std::string& upgradeValue,
                    bool shouldUseTextFormat);
    void UpdateGearAbilityStats(const gear::GearAbilities& definition);
    void UpdateGearAbilityName(const std::string& name);
    void UpdateGearAbilityName(const std::string& name, Color color);
    void UpdateGearAbilityDescription(const std::string& text);

    /// The one that all abilities share; none before the build's settings have it.
    static std::shared_ptr<Sprite> IconOf(const std::string& abilityId);

private:
    Color RowColor() const;
    void ShowIcon(std::shared_ptr<Sprite> icon);
};

}
