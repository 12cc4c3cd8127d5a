#pragma once

#include <string>
#include <vector>

#include "engine/data/Record.h"

namespace character {

/// How one bot plays. Chances lie between 0 and 1.
struct BotConfig {
    std::string name;
    int id = 0;
    int difficultyLevel = 0;
    float minBotHitDelay = 0, maxBotHitDelay = 0;
    float swipeTimeMin = 0, swipeTimeMax = 0;
    /// Bands of targets across and along the court, as fractions.
    float LROuterEdge = 0, LRInnerEdge = 0, LRStayChance = 0;
    float FBOuterEdge = 0, FBInnerEdge = 0, FBStayChance = 0;
    float outOfBoundsAvoidance = 0;
    float critChance = 0;
    float useTrueAccuracy = 0;
    /// These grow with the rally.
    float chanceToHitOut = 0, chanceToHitOutDegradation = 0;
    int rallyToStartHitOutDegradation = 0;
    float chanceToNotSwing = 0, chanceToNotSwingDegradation = 0;
    int rallyToStartNotSwingDegradation = 0;
    /// Where it goes after a shot.
    float goToCenter = 0, goToOppositeSide = 0, goToNet = 0, goToBack = 0, goToOppositeEnd = 0;
    float movementDelay = 0;
    /// Where it aims.
    float ignoreOpponent = 0, hitToOpponent = 0, hitToOppositeSide = 0, hitToOppositeEnd = 0;
    float hitLobShot = 0, hitDinkShot = 0;
    float chanceToUseAbility = 0, chanceToUseAbilityTiming = 0, chanceToUseAbilityGrowth = 0,
          chanceToUseOutfitAbility = 0, chanceToUseAbilityGrowthDelay = 0, chanceToUseFeetAbility = 0,
          chanceToUseRacketAbility = 0, chanceToUseHeadgearAbility = 0, chanceToUseOutfitEnergyThreshold = 0;
    int simultaneousActivePowerPlays = 0;
    /// The templates of its gear, none when empty.
    std::string Headwear, Outfit, Feet, Racket;
    /// Its stats come from its champ and gear; these go unread.
    float Stamina = 0, Mobility = 0, Power = 0, Accuracy = 0, Crit = 0;
    /// Of its champ, and of its gear.
    std::string Rarity;
    int Grade = 0;
    int Grade_Head = 0, Grade_Outfit = 0, Grade_Racket = 0, Grade_Feet = 0;
    bool displayGear = true;
};
RECORD(BotConfig, name, id, difficultyLevel, minBotHitDelay, maxBotHitDelay, swipeTimeMin, swipeTimeMax, LROuterEdge,
       LRInnerEdge, LRStayChance, FBOuterEdge, FBInnerEdge, FBStayChance, outOfBoundsAvoidance, critChance,
       useTrueAccuracy, chanceToHitOut, chanceToHitOutDegradation, rallyToStartHitOutDegradation, chanceToNotSwing,
       chanceToNotSwingDegradation, rallyToStartNotSwingDegradation, goToCenter, goToOppositeSide, goToNet, goToBack,
       goToOppositeEnd, movementDelay, ignoreOpponent, hitToOpponent, hitToOppositeSide, hitToOppositeEnd, hitLobShot,
       hitDinkShot, chanceToUseAbility, chanceToUseAbilityTiming, chanceToUseAbilityGrowth, chanceToUseOutfitAbility,
       chanceToUseAbilityGrowthDelay, chanceToUseFeetAbility, chanceToUseRacketAbility, chanceToUseHeadgearAbility,
       chanceToUseOutfitEnergyThreshold, simultaneousActivePowerPlays, Headwear, Outfit, Feet, Racket, Stamina,
       Mobility, Power, Accuracy, Crit, Rarity, Grade, Grade_Head, Grade_Outfit, Grade_Racket, Grade_Feet, displayGear)

struct BotConfigOptions {
    std::vector<BotConfig> Config;
};
RECORD(BotConfigOptions, Config)

}
