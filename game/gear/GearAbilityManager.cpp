/*
 * Answers stat queries from the tables that the build fills, and changes those tables while
 * activated abilities run. Both sides must be built first, because building the player's side
 * clears the sums. Each start of an ability is matched by a later call with reset and the same
 * value, which takes the change back. Final stats for analytics are collected apart from this and
 * become text at the end.
 */
#include "game/gear/GearAbilityManager.h"

#include <algorithm>
#include <cmath>

#include "game/common/lifetime/PersistentObjectManager.h"

namespace gear {
namespace {

float Pow(float base, float exponent) { return float(std::pow(double(base), double(exponent))); }

void AddOnce(std::vector<StatModifiers>& stats, const GearStatModHolder& holder) {
    for (auto [stat, value] : holder.statsAffected)
        if (!std::ranges::count(stats, stat)) stats.push_back(stat);
}

std::string StatText(const GearAbilityManager::StatValues& values) {
    std::string text = values.IsEmpty() ? "null" : WriteJson(values);
    CustomLogger::Log(GearAbilityManager::Tag, text);
    return text;
}

}

void GearAbilityManager::OnCreated() {
    // A later manager destroys its own scene object, so the first one stays registered.
    if (*Instance) return Destroy(&Owner());
    PersistentObjectManager::DontDestroyOnLoad(&Owner(), false);
    Instance = this;
}

float GearAbilityManager::GetStatModification(StatModifiers stat, bool isPlayer, bool) const {
    const StatTable& mods = isPlayer ? playerStatMods : opponentStatMods;
    const StatTable& curses = isPlayer ? cursedStatModsPlay : cursedStatModsOpp;
    if (!curses.Has(stat) || !mods.Has(StatModifiers::CurseDefense)) return mods[stat];
    // The sum already contains the curses, so they are taken out and put back weakened. With a sum
    // of -2, curses of -4 and a defense of 0.25, that is -2 + 4 - 3 = -1.
    return mods[stat] - curses[stat] + curses[stat] * (1 - mods[StatModifiers::CurseDefense]);
}

float GearAbilityManager::StatOf(StatModifiers stat, bool isPlayer) {
    return *Instance ? (*Instance)->GetStatModification(stat, isPlayer, false) : 0;
}

float GearAbilityManager::GetBaseStatModification(StatModifiers stat, bool isPlayer) const {
    return GetStatModification(stat, isPlayer, false) - GetSetBonusStatModification(stat) -
           GetStyleBonusStatModification(stat);
}

std::vector<StatModifiers> GearAbilityManager::GetAffectedStatModifiers(bool isPlayer) const {
    std::vector<StatModifiers> stats;
    for (const auto& [gear, holders] : isPlayer ? playerGearStatMods : opponentGearStatMods)
        for (const auto& holder : holders) AddOnce(stats, holder);
    // From the other side's gear only curses reach this side.
    for (const auto& [gear, holders] : isPlayer ? opponentGearStatMods : playerGearStatMods)
        for (const auto& holder : holders)
            if (holder.ability->Target == "OPPONENT") AddOnce(stats, holder);
    return stats;
}

// An activation on the player's side never counts as a curse; on the opponent's side every one does but the defense
// against curses. There, a stat that the opponent's own gear changes and no curse touches stays as it is.
void GearAbilityManager::UpdateStatModification(StatModifiers stat, const std::string& target, float value,
                                                bool reset) {
    float change = reset ? -value : value;
    if (target == "PLAYER") {
        // A curse of -3 adds -3 here and its reset adds 3, so the entry returns to 0 when no curse
        // runs.
        if (value < 0) activeCurses_.Add(stat, change);
        // A reset for a stat without an entry is skipped, or it would leave the reversed value
        // behind.
        if (!reset || playerStatMods.Has(stat)) playerStatMods.Add(stat, change);
        // While a curse still runs, an entry at or below 0 has to stay, because the curse's own
        // reset needs to find it.
        if (reset && playerStatMods[stat] <= 0 && activeCurses_[stat] == 0) playerStatMods.Erase(stat);
        const char* text = reset ? "PlayerStatMods modified {0} by: {1} because an Activated Gear Ability ended."
                                 : "PlayerStatMods modified {0} by: {1} because of an Activated Gear Ability was "
                                   "activated.";
        CustomLogger::Log(Tag, Fill(text, EnumName(stat), change));
        return;
    }
    // The defense goes into the sum but not into the curses, which it serves to weaken.
    if (stat == StatModifiers::CurseDefense)
        opponentStatMods.Add(stat, change);
    else if (!reset || cursedStatModsOpp.Has(stat))
        AddCurseBeside(opponentStatMods, cursedStatModsOpp, stat, change);
    else if (opponentStatMods[stat] == 0)
        opponentStatMods.Erase(stat);
    const char* text = reset ? "OpponentStatMods modified {0} by: {1} because an Activated Gear Ability ended."
                             : "Opponent modified {0} by: {1} because an Activated Gear Ability was activated.";
    CustomLogger::Log(Tag, Fill(text, EnumName(stat), change));
}

void GearAbilityManager::CreateStatJSONs() {
    PlayerJSON = StatText(PlayerStatsJson);
    OpponentJSON = StatText(OpponentStatsJson);
}

void GearAbilityManager::UpdateStatJson(StatModifiers stat, bool isPlayer, float finalValue) {
    (isPlayer ? PlayerStatsJson : OpponentStatsJson)[stat] = RoundStat(finalValue);
}

float GearAbilityManager::ExpErp(float rangeMin, float rangeMax, float resultAtMin, float resultAtMax, float exponent,
                                 float valueMin, float valueMax, float value) {
    // Beyond the limits the value stands still. The two ends of the range must differ, since their
    // distance is a divisor.
    float v = value < valueMin ? valueMin : value > valueMax ? valueMax : value;
    float width = rangeMax - rangeMin;
    if (v > rangeMax) {
        float beyond = v - rangeMax;
        // With an exponent below 1 the curve flattens further out. For a range of 0 to 4, exponent
        // 0.5 and value 8, beyond is 4, the power is 0.5 squared, or 0.25, and v becomes 4 + 1.41.
        v = rangeMax + Pow(beyond, Pow(exponent, beyond / width + 1));
    } else if (v < rangeMin) {
        float beyond = rangeMin - v;
        v = rangeMin - Pow(beyond, Pow(exponent, beyond / width + 1));
    }
    return resultAtMin + (resultAtMax - resultAtMin) * (v - rangeMin) / width;
}

float GearAbilityManager::ExErp_Frac(float input) {
    // Inputs from 0.25 to 0.9 lie on the straight part: 0.25 gives 1.1 to the power of 2.5, about
    // 1.27, and 0.9 gives 1.3 to that power, about 1.93. Below -3 and above 5 the result no longer
    // changes.
    return Pow(ExpErp(-0.25f, 0.4f, 0.9f, 1.1f, 0.9f, -3.5f, 4.5f, input - 0.5f) + 0.2f, 2.5f);
}

}
