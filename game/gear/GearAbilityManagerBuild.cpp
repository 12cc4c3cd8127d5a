// How equipped gear and a champ become stat modifiers.

#include <algorithm>
#include <charconv>

#include "game/character/CharacterModelInfoData.h"
#include "game/character/CharacterModelUtility.h"
#include "game/gear/GearAbilityManager.h"
#include "game/gear/GearModelInfo.h"

namespace gear {
namespace {

// The blank is part of the prefix, so the number can be parsed right behind it.
constexpr std::string_view GradeCondition = "Grade ";

using character::CharacterModelInfoData;
using character::MicroGearModel;
using Holders = std::vector<GearStatModHolder>;
using Values = std::vector<std::pair<StatModifiers, float>>;

// Used for log lines only.
const char* SideName(bool isPlayer) { return isPlayer ? "PLAYER" : "OPPONENT"; }

/// Null for a side without a champ.
void LogGear(const char* side, const std::vector<MicroGearModel>* gear) {
    std::string list = gear ? WriteJson(*gear) : "null";
    if (!gear || gear->empty())
        CustomLogger::Log(GearAbilityManager::Tag,
                          Fill("Gear Abilities not initialized for {0}. theGearModels is empty. "
                               "Assuming {0}: {1} has no Gear equipped...",
                               side, list));
    // A champ without gear still gets this line, with a count of 0.
    if (gear)
        CustomLogger::Log("GEAR_PVP", Fill("Initializing {0} gear abilities for {1}: {2}", gear->size(), side, list));
}

/// The gear item in the champ's slot for this kind of gear; empty when there is none.
std::string GearInSlot(const CharacterModelInfoData& champ, const std::string& subType) {
    const character::GearSlots* slot = champ.FindGearSlot(subType);
    return slot && !slot->gears.empty() ? slot->gears.front() : "";
}

/// Adds an ability's values to those holders of one gear item that change a stat of it already. A holder that shares
/// two stats gets them twice.
bool Combine(const GearAbilities& ability, Holders& holders, const Values& values) {
    bool combined = false;
    for (const auto& [stat, amount] : ability.StatMods.StatModMap) {
        // Matches by the stats in the holder's definition and takes the first holder that fits.
        // Power 3 that meets a holder with Power 2 leaves one holder with Power 5.
        auto holder = std::ranges::find_if(
            holders, [&](const auto& other) { return other.ability->StatMods.StatModMap.Contains(stat); });
        if (holder == holders.end()) continue;
        for (auto& [affected, value] : holder->statsAffected)
            for (auto [added, more] : values)
                if (added == affected) value += more;
        combined = true;
    }
    // True tells the caller that the ability needs no holder of its own.
    return combined;
}

}

/// Builds the holders of one side and adds up what is always on.
class GearAbilityManager::SideBuilder {
public:
    SideBuilder(GearAbilityManager& manager, CharacterModelInfoData& champ, bool isPlayer, bool isGameplay)
        : manager_(manager), champ_(champ), isPlayer_(isPlayer), isGameplay_(isGameplay) {}

    void AddGear(const MicroGearModel& item) {
        Template gear = item.GearModelInfo();
        if (!gear) return;
        // Grade and id are set before the abilities are added, because each new holder copies
        // them.
        grade_ = item.grade;
        gearId_ = item.gearId.IsEmpty() ? GearInSlot(champ_, gear->SubType) : item.gearId.Str();
        AddAbilities(*gear, 1);
        // Has to run before constant_ is moved away below, as it may copy it. For two items of one
        // template, this map keeps the holders of the first, while the constant map takes those of
        // the last.
        if (!activated.Contains(gear)) activated[gear] = activatable_.empty() ? constant_ : activatable_;
        constant[gear] = std::move(constant_);
    }

    /// A champ has no abilities to activate.
    void AddChamp() {
        Template champ = GearModelInfo::Instance()->GetChampTemplateByKeys(
            champ_.GetNftCharacter(), character::CharacterModelUtility::GetRarityAsString(champ_),
            champ_.GetNftPlayStyle());
        if (!champ) return;
        grade_ = champ_.GetCurrentGrade(false);
        gearId_ = "champ";
        // Scales the champ's values by grade and tuning: a GradeStep of 0.1 at grade 3 with a
        // TuningMod of 0.2 gives 1.3 * 1.2 = 1.56. Gear passes 1 instead.
        AddAbilities(*champ, (champ->GradeStep * float(grade_) + 1) * (champ->TuningMod + 1));
        constant[champ] = std::move(constant_);
    }

    GearStatModHolders constant, activated;

private:
    void AddAbilities(const GearModelInfoData& gear, double step) {
        // Both lists are scratch space for one item; the previous item's holders were moved or
        // copied out by now.
        constant_.clear();
        activatable_.clear();
        for (const Ability& ability : gear.Abilities) {
            auto definition = GearModelInfo::Instance()->GearAbilityData.GetDataWithKey(ability.GearAbilityId);
            // An ability without a definition is skipped with a warning, and the others of the
            // item still count.
            if (definition)
                AddAbility(gear, ability, definition, step);
            else
                CustomLogger::LogWarning(Tag, Fill("Could Not Find GearAbility for GearAbilityId: {0} of {1}. Skipping "
                                                   "setting up Ability's modifiers",
                                                   ability.GearAbilityId, SideName(isPlayer_)));
        }
    }

    void AddAbility(const GearModelInfoData& gear, const Ability& ability,
                    const std::shared_ptr<GearAbilities>& definition, double step) {
        // Must come before IsActiveAbility, for which a filled cooldown table is enough to call an
        // ability active. It writes into the shared definition, for grades 0 to 4, so the seconds
        // outlast this build.
        if (auto* debug = manager_.debugActivatedAbilities_.Find(ability.GearAbilityId)) {
            definition->DurationByGrade.assign(5, debug->first);
            definition->CooldownByGrade.assign(5, debug->second);
        }
        bool active = GearModelInfo::Instance()->GearAbilityData.IsActiveAbility(ability.GearAbilityId);
        bool styleBonus = manager_.ApplyStyleBonus(gear, isPlayer_);
        if (styleBonus && isGameplay_)
            CustomLogger::Log(Tag, Fill("Applying Style Bonus to {0} of {1}", gear.Name, SideName(isPlayer_)));
        // Besides returning the values, this adds those of always-on abilities to the manager's
        // sums, so it may run just once for each ability.
        Values values = GetStatMods(*definition, ability, step, active, styleBonus);
        Holders& holders = active ? activatable_ : constant_;
        // Combining changes holders only; the sums already have the values.
        if (values.empty() || Combine(*definition, holders, values)) return;
        holders.push_back({definition, ability.Condition, std::move(values), grade_, gearId_});
    }

    /// The values an ability has here; none when its condition isn't met. What is always on counts at once.
    Values GetStatMods(const GearAbilities& definition, const Ability& ability, double step, bool active,
                       bool styleBonus) {
        bool gradeMet = false;
        if (ability.Condition.starts_with(GradeCondition)) {
            // Screens that don't ask for gameplay values leave out abilities tied to a grade.
            if (!isGameplay_) return {};
            int needed = 0;
            std::string_view number = std::string_view(ability.Condition).substr(GradeCondition.size());
            if (std::from_chars(number.data(), number.data() + number.size(), needed).ec == std::errc()) {
                // Grades count from 0 here, so "Grade 3" needs a grade_ of at least 2. A number
                // that can't be parsed skips this and falls through to the general conditions
                // below.
                if (grade_ < needed - 1) return {};
                gradeMet = true;
            }
        }
        // Passing false for the screen rule means that at least four items of one set are needed.
        bool setBonus = manager_.ApplySetBonus(ability, isPlayer_, false, "");
        if (setBonus && isGameplay_)
            CustomLogger::Log(Tag, Fill("Applying Set Bonus to Gear of {0}", SideName(isPlayer_)));
        if (!gradeMet && !setBonus) {
            if (ability.Condition == "Set Match") return {};
            // Any remaining condition other than "None" holds only if the gear shares the champ's
            // play style.
            if (ability.Condition != "None" && !styleBonus) return {};
        }

        Values values;
        for (auto [stat, amount] : definition.StatMods.StatModMap) {
            // An ability unlocked by its grade ignores the step. With an amount of 0.1, a step of
            // 1.56 and a magnitude of 2, it gives 0.2 instead of 0.312, before rounding.
            float value = RoundStat((gradeMet ? amount : amount * step) * float(ability.Magnitude));
            values.emplace_back(stat, value);
            // Values of activatable abilities stay out of the sums until UpdateStatModification
            // adds them at the start of the ability.
            if (active) continue;
            // Every target other than exactly "PLAYER" is handled as a curse.
            bool isBuff = definition.Target == "PLAYER";
            isBuff ? AddBuff(stat, value) : AddCurse(stat, value);
            if (!isBuff || !isPlayer_) continue;
            // The bonus tables repeat a part of playerStatMods, so that GetBaseStatModification
            // can subtract it again. The two conditions exclude each other, so a value enters at
            // most one of them.
            if (setBonus) manager_.playerSetBonusStatMods.Add(stat, value);
            if (styleBonus && ability.Condition == "Playstyle") manager_.playerStyleBonusStatMods.Add(stat, value);
        }
        return values;
    }

    void AddBuff(StatModifiers stat, float value) {
        (isPlayer_ ? manager_.playerStatMods : manager_.opponentStatMods).Add(stat, value);
    }

    void AddCurse(StatModifiers stat, float value) {
        // The player's own gear is already in the sums by now, so the curse has to pass the check
        // in AddCurseBeside.
        if (!isPlayer_) return AddCurseBeside(manager_.playerStatMods, manager_.cursedStatModsPlay, stat, value);
        // The player's side is built before the opponent's gear adds anything, so its curses go in
        // without that check.
        manager_.opponentStatMods.Add(stat, value);
        if (stat != StatModifiers::CurseDefense) manager_.cursedStatModsOpp.Add(stat, value);
    }

    // The manager and the champ must outlive the builder, which holds them by reference.
    GearAbilityManager& manager_;
    CharacterModelInfoData& champ_;
    bool isPlayer_;
    /// Whether abilities count that need a grade, and lines go to the log.
    bool isGameplay_;

    // Of the gear item or champ that is being added.
    int grade_ = 0;
    std::string gearId_;
    Holders constant_, activatable_;
};

void GearAbilityManager::InitializeGearAbilities(Champ champ, bool isPlayerGear, bool isGameplay,
                                                 bool initOpponentAsNextGrade, bool overrideCharacterStats) {
    if (isPlayerGear) {
        // Starting over with the player's side also drops what the opponent's side had added, so
        // the opponent has to be built again after it.
        PlayerActivatedStatMods.Clear();
        OpponentActivatedStatMods.Clear();
        playerStatMods = opponentStatMods = cursedStatModsPlay = cursedStatModsOpp = {};
        playerSetBonusStatMods = playerStyleBonusStatMods = activeCurses_ = {};
    }
    (isPlayerGear ? PlayerInfo : opponentInfo) = champ;

    std::vector<MicroGearModel> gear;
    if (champ) gear = champ->GameplayGear();
    if (isGameplay) LogGear(SideName(isPlayerGear), champ ? &gear : nullptr);
    // A side without a champ ends here, after the clearing and the log line.
    if (!champ) return;

    // The champ is stored in the manager before this, because the set and style checks read it
    // from there and not from the builder.
    SideBuilder builder(*this, *champ, isPlayerGear, isGameplay);
    for (const MicroGearModel& item : gear) builder.AddGear(item);
    // With the override, only gear counts and the champ's own abilities are left out.
    if (!overrideCharacterStats) builder.AddChamp();
    (isPlayerGear ? playerGearStatMods : opponentGearStatMods) = std::move(builder.constant);
    (isPlayerGear ? PlayerActivatedStatMods : OpponentActivatedStatMods) = std::move(builder.activated);

    // Comes last, since it saves and restores the finished sums of the player's side.
    if (!isGameplay && initOpponentAsNextGrade) BuildNextGrade(*champ);
}

/// The opponent's side becomes the same champ one grade higher. Neither side's curses count, so that the difference is
/// what the grade brings.
void GearAbilityManager::BuildNextGrade(const CharacterModelInfoData& champ) {
    // The grade is raised on a clone, so the champ that the screen shows keeps its own.
    auto next = champ.Clone();
    next->grade++;
    // Building the other side lets its curses into these two tables, so they are saved here and
    // put back afterwards.
    StatTable mods = playerStatMods, curses = cursedStatModsPlay;
    // At this point the opponent's tables hold the curses of the player's side, which the
    // comparison leaves out.
    opponentStatMods = cursedStatModsOpp = {};
    // The false for the next grade keeps this from calling BuildNextGrade again.
    InitializeGearAbilities(next, false, false, false, false);
    playerStatMods = mods;
    cursedStatModsPlay = curses;
}

void GearAbilityManager::AddCurseBeside(StatTable& mods, StatTable& curses, StatModifiers stat, float value) {
    // A stat in neither table is opened in both by its first curse, and one in both takes further
    // curses: -0.1 and then -0.2 make -0.3 in each. A stat in the sums alone comes from the side's
    // own gear or champ and is left as it is.
    if (mods.Has(stat) != curses.Has(stat)) return;
    mods.Add(stat, value);
    if (stat != StatModifiers::CurseDefense) curses.Add(stat, value);
}

bool GearAbilityManager::ApplySetBonus(const Ability& ability, bool isPlayer, bool isUI,
                                       const std::string& compareID) const {
    const Champ& champ = isPlayer ? PlayerInfo : opponentInfo;
    if (ability.Condition != "Set Match" || !champ) return false;
    const auto& gear = champ->GameplayGear();
    // Fewer pieces can't make a set, and an empty list must not get to front() below.
    if (gear.size() < (isUI ? 3 : 4)) return false;
    Template first = gear.front().GearModelInfo();
    auto isOfSet = [&](const MicroGearModel& item) {
        Template other = item.GearModelInfo();
        return other && other->SetId == first->SetId;
    };
    // The null check on the first template has to stay in front, because isOfSet dereferences it.
    if (!first || !std::ranges::all_of(gear, isOfSet)) return false;
    // On a screen with three pieces, their shared set must also be the one asked about; with four
    // or more, compareID plays no part.
    return !isUI || gear.size() != 3 || first->SetId == compareID;
}

bool GearAbilityManager::ApplyStyleBonus(const GearModelInfoData& gear, bool isPlayer) const {
    const Champ& champ = isPlayer ? PlayerInfo : opponentInfo;
    // Needs the side's champ to be stored already; without one there is no bonus.
    return champ && champ->GetNftPlayStyle() == gear.GetPlaystyle();
}

void GearAbilityManager::UpdateDebugActivatedAbilities(const std::string& abilityId, float duration, float cooldown) {
    debugActivatedAbilities_[abilityId] = {duration, cooldown};
    CustomLogger::Log(
        Tag, Fill("{0} DEBUG Cooldown/Duration Set!. Duration: {1}; Cooldown: {2}", abilityId, duration, cooldown));
}

void GearAbilityManager::RemoveDebugActivatedAbility(const std::string& abilityId) {
    // An id without an entry changes nothing and logs nothing.
    if (!debugActivatedAbilities_.Erase(abilityId)) return;
    CustomLogger::Log(Tag, abilityId +
                               " REMOVED from DEBUG Activated Abilities Dict! Will not be Activated unless "
                               "already has Cooldown/Duration from Data.");
}

}
