/*
 * Compares the champ's five strengths with those of his next grade and turns each rise into a stat
 * reward. The numbers are read from GearAbilityManager at the time of the call, through a table of
 * function pointers.
 */
#include "game/inventory/champ/levelup/StatGains.h"

#include <cmath>

#include "game/gear/GearAbilityManager.h"
#include "game/gear/StatType.h"
#include "game/inventory/champ/stats/CharacterStatType.h"

namespace character {

using gear::GearAbilityManager;
using gear::StatType;

namespace {

struct Strength {
    CharacterStatType name;
    // The same strength under its reward name, which goes into TemplateName while the other is
    // displayed: Mobility, for one, is rewarded as Agility.
    StatType reward;
    float (*now)();
    float (*next)();
};

constexpr Strength Strengths[] = {
    {CharacterStatType::Stamina, StatType::Stamina, &GearAbilityManager::Stamina, &GearAbilityManager::Stamina_Next},
    {CharacterStatType::Mobility, StatType::Agility, &GearAbilityManager::Mobility, &GearAbilityManager::Mobility_Next},
    {CharacterStatType::Accuracy, StatType::Serve, &GearAbilityManager::Accuracy, &GearAbilityManager::Accuracy_Next},
    {CharacterStatType::Power, StatType::Rally, &GearAbilityManager::Power, &GearAbilityManager::Power_Next},
    {CharacterStatType::Crit, StatType::Shotmaker, &GearAbilityManager::Crit, &GearAbilityManager::Crit_Next}};

}

gameContent::Costs StatGains() {
    gameContent::Costs gains;
    for (const Strength& strength : Strengths) {
        // Each side is rounded before subtracting: 10.4 to 10.6 counts as 1, while 10.6 to 11.4
        // counts as 0.
        auto gain = std::lround(strength.next()) - std::lround(strength.now()); // as the champ's screen shows them
        if (gain > 0)
            gains.push_back({.DisplayName = EnumName(strength.name),
                             .rewardType = gameContent::RewardType::StatPointAttribute,
                             .amount = float(gain),
                             .TemplateName = EnumName(strength.reward)});
    }
    return gains;
}

}
