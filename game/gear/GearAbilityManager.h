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

    static constexpr const char* Tag = "GEAR_ABILITIES";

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

    /// Builds one side. The player's side comes first and clears both. Upgrades of gear count with `isGameplay`:
    /// screens that show how strong a champ is ask for it, too.
    void InitializeGearAbilities(Champ champ, bool isPlayerGear, bool isGameplay, bool initOpponentAsNextGrade,
                                 bool overrideCharacterStats);
    /// Whether all gear is of one set: four items, or on a screen three and the one of the set `compareID`.
    bool ApplySetBonus(const Ability& ability, bool isPlayer, bool isUI, const std::string& compareID) const;
    /// Whether the gear has the champ's play style.
    bool ApplyStyleBonus(const GearModelInfoData& gear, bool isPlayer) const;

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

    /// Other seconds for an ability from the next build on, for the debug menu.
    void UpdateDebugActivatedAbilities(const std::string& abilityId, float duration, float cooldown);
    void RemoveDebugActivatedAbility(const std::string& abilityId);

    // Stats for the analytics.

    void CreateStatJSONs();
    void UpdateStatJson(StatModifiers stat, bool isPlayer, float finalValue);

    // What screens show of a gear item, for the champ that was last built as the player's side. The record is the owned
    // item, if any; `isUpgrade` asks for the next grade.

    using Record = character::CharacterModelInfoData;
    static bool UseRarityBasedGdmData();
    /// By ability id. Conditions on the grade aren't asked.
    engine::OrderedMap<std::string, float> GetAbilityModsOfGear(const GearModelInfoData& gear, const Record* record,
                                                                bool isUpgrade) const;
    float GetAbilityModInPercentage(const GearModelInfoData& gear, const std::string& abilityId, const Record* record,
                                    bool isUpgrade) const;
    int GetAbilityModWithLevel(const GearModelInfoData& gear, const std::string& abilityId, const Record* record,
                               bool isUpgrade) const;
    static float GetRarityMultiplier(const std::string& rarity, bool useRarity);
    static int GetAbilityLevel(const Record& record, bool isUpgrade);
    /// Both sides' abilities as text, for the debug menu.
    std::string GetAllStatModsDebug(bool isPlayer) const;

    // The player's side, and after a preview the same champ one grade higher.

    static float Stamina() { return StatOf(StatModifiers::Stamina, true); }
    static float Power() { return StatOf(StatModifiers::Power, true); }
    static float Accuracy() { return StatOf(StatModifiers::Accuracy, true); }
    static float Mobility() { return StatOf(StatModifiers::Mobility, true); }
    static float Crit() { return StatOf(StatModifiers::Crit, true); }
    static float Stamina_Next() { return StatOf(StatModifiers::Stamina, false); }
    static float Power_Next() { return StatOf(StatModifiers::Power, false); }
    static float Accuracy_Next() { return StatOf(StatModifiers::Accuracy, false); }
    static float Mobility_Next() { return StatOf(StatModifiers::Mobility, false); }
    static float Crit_Next() { return StatOf(StatModifiers::Crit, false); }

    // Curves.

    /// A straight line from (rangeMin, resultAtMin) to (rangeMax, resultAtMax) that bends by the exponent outside.
    static float ExpErp(float rangeMin, float rangeMax, float resultAtMin, float resultAtMax, float exponent,
                        float valueMin, float valueMax, float value);
    static float ExErp_Frac(float input);

private:
    class SideBuilder;

    static float StatOf(StatModifiers stat, bool isPlayer);
    /// A curse that comes to a side does nothing to a stat that only the side's own gear and champ change.
    static void AddCurseBeside(StatTable& mods, StatTable& curses, StatModifiers stat, float value);
    void BuildNextGrade(const character::CharacterModelInfoData& champ);

    /// What activated curses take from the player's side now.
    StatTable activeCurses_;
    /// Duration and cooldown by ability id.
    engine::OrderedMap<std::string, std::pair<float, float>> debugActivatedAbilities_;
};

}
