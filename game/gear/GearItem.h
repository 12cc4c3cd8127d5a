#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/data/Enum.h"

namespace gear {

// Gear as the editor's test items have it. Matches don't read them.

ENUM(GearItemSlot, Racket, Headwear, Outfit, Feet)
ENUM(GearItemPlaystyle, Balanced, Baseliner, Server, Pusher)
ENUM(GearItemRarity, COMMON, UNCOMMON, RARE, EPIC, LEGENDARY)
ENUM(GearItemAbilityCondition, GRADE_1, GRADE_2, GRADE_3, GRADE_4, GRADE_5, PLAYSTYLE, SET_MATCH, IS_NFT)
ENUM(GearItemStat, Agility, Rally, Stamina, Serve, Shotmaker, TopSpin, BounceHeight, Accuracy, MaxLob, ShotHeight,
     Forehand, Backhand, Ace, Lineball, Baseline, Dropshot, Awareness, BulletTime, Focus, Fatigue, Perserverance,
     BackpedalSpeed, Tramline, BackSpin)
ENUM(GearItemTarget, Player, Opponent)

struct GearItem {
    using GearSlot = GearItemSlot;
    using Playstyle = GearItemPlaystyle;
    using Rarity = GearItemRarity;
    using AbilityCondition = GearItemAbilityCondition;
    struct AbilityDef {
        std::string gearAbilityID;
        AbilityCondition condition{};
        float magnitude = 0;
    };

    std::string iD;
    Playstyle playstyle{};
    GearSlot gearSlot{};
    Rarity rarity{};
    std::vector<AbilityDef> abilities;
    int grade = 0;
    float gradeStep = 0;
    float tuningMod = 0;
    int seasonID = 0;
    float outOfSeasonMod = 0;
    std::string setName;
    int setBonusReq = 0;
    std::string name, description, icon_id, model_id, texture_id, vfx_id;

    /// A plain item with one ability drawn by chance.
    static GearItem CreateTestGearItem(GearSlot slot, bool isPlayer);
};

struct GearAbilityInstance {
    std::string ID;
    GearItemTarget target{};
    std::map<int, float> durationByGradeDict, cooldownByGradeDict;
    std::map<GearItemStat, float> statMods;
    /// Edited side by side.
    std::vector<GearItemStat> statMod_Categories;
    std::vector<float> statMod_Values;
    std::string name, icon_id, ability_text;

    /// Fills `statMods` from the two lists, which must have the same length.
    void BuildStatModDict();
};

}
