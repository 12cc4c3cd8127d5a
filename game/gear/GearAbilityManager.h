#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/app/Global.h"
#include "engine/data/OrderedMap.h"
#include "engine/scene/SceneObject.h"
#include "game/gear/GearStatModHolder.h"
#include "game/gear/StatTable.h"

namespace character {
struct CharacterModelInfoData;
struct MicroGearModel;
}

namespace gear {

struct Ability;

/// Turns equipped gear and champs into stat modifiers for two sides: the first player and the opponent of a match, or
/// the champ on a screen and the same champ one grade higher. A phone has one in the scene; a match server makes one
/// for each match, without a scene object.
class GearAbilityManager : public engine::Component {
public:
    using Champ = std::shared_ptr<character::CharacterModelInfoData>;
    using Template = std::shared_ptr<GearModelInfoData>;
    using StatValues = engine::OrderedMap<StatModifiers, float>;

    static inline engine::Global<engine::Ref<GearAbilityManager>> Instance;

    Champ PlayerInfo, opponentInfo;
    /// What is always on, and what a player can activate. A gear item without activatable abilities is in both.
    GearStatModHolders playerGearStatMods, opponentGearStatMods;
    GearStatModHolders PlayerActivatedStatMods, OpponentActivatedStatMods;
    /// The sums that the match plays with, and the part of them that came from the other side's curses.
    StatTable playerStatMods, opponentStatMods;
    StatTable cursedStatModsPlay, cursedStatModsOpp;
    StatTable playerSetBonusStatMods, playerStyleBonusStatMods;
    /// Final stats for the match's analytics.
    StatValues PlayerStatsJson, OpponentStatsJson;
    std::string PlayerJSON, OpponentJSON;
    /// Set by the match once both sides are built.
    bool Initialized = false;

    void OnCreated() override;

    // Building.

    /// Builds one side. The player's side comes first and clears both.
    void InitializeGearAbilities(Champ champ, bool isPlayerGear, bool isGameplay, bool initOpponentAsNextGrade,
                                 bool overrideCharacterStats);

    // Queries.

    float GetStatModification(StatModifiers stat, bool isPlayer, bool inGame) const;
    /// Without the set and style bonus.
    float GetBaseStatModification(StatModifiers stat, bool isPlayer) const;
    float GetSetBonusStatModification(StatModifiers stat) const { return playerSetBonusStatMods[stat]; }
    float GetStyleBonusStatModification(StatModifiers stat) const { return playerStyleBonusStatMods[stat]; }
    /// Every stat that the side's gear or the other side's curses touch, once.
    std::vector<StatModifiers> GetAffectedStatModifiers(bool isPlayer) const;

    // Activated abilities.

    /// Adds the value of an ability that starts; with `reset`, takes back that of one that ended.
    void UpdateStatModification(StatModifiers stat, const std::string& target, float value, bool reset);

    // Stats for the analytics.

    void CreateStatJSONs();
    void UpdateStatJson(StatModifiers stat, bool isPlayer, float finalValue);

    // Curves.

    /// A straight line from (rangeMin, resultAtMin) to (rangeMax, resultAtMax) that bends by the exponent outside.
    static float ExpErp(float rangeMin, float rangeMax, float resultAtMin, float resultAtMax, float exponent,
                        float valueMin, float valueMax, float value);
    static float ExErp_Frac(float input);
};

}
