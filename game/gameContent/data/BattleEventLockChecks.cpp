/*
 * Decides whether an event is open to a player by testing the event's lock conditions one after
 * another. IsOpenTo refills the event's two filtered lists from the player's champs and gear, then
 * ValidateUnlockCondition hands each condition to IsMet, which picks the check for its lock type.
 * The checks share those lists, so what one condition removes is gone for the next. They also
 * leave notes in the condition (level, operator, counts) and in the gear filter set.
 * InitLockCondition must have run before, since it makes both the conditions and that set.
 */
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfo.h"
#include "game/character/CharacterModelUtility.h"
#include "game/core/jsonlogic/JsonLogic.h"
#include "game/gameContent/PlayerLevel.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/gear/GearModelInfoUseCase.h"

namespace gameContent {

using character::CharacterModelInfoData;
using character::Item;
using character::Items;

namespace {

using TextOfItem = std::string (*)(const CharacterModelInfoData&);

std::string PlayStyleOf(const CharacterModelInfoData& item) { return item.GetNftPlayStyle(); }
std::string SetOf(const CharacterModelInfoData& item) { return item.nftSetId; }
constexpr TextOfItem RarityOf = &character::CharacterModelUtility::GetRarityAsString;

bool Has(const Items& items, const Text& characterId) {
    return std::ranges::any_of(items, [&](const Item& item) { return item->characterId == characterId; });
}

bool IsRequiredChampEquipped(const EventCandidate& player, const Items& champs) {
    return player.champ && Has(champs, player.champ->characterId);
}

/// Every slot of his champ holds one of them.
bool IsRequiredGearsEquipped(const EventCandidate& player, const Items& gear) {
    // Needed because all_of is true for a champ without gear slots, who would otherwise pass even
    // when no gear qualifies.
    if (gear.empty() || !player.champ) return false;
    return std::ranges::all_of(player.champ->gearSlots, [&](const character::GearSlots& slot) {
        // The first gear of a slot decides. The two empty tests come first so that gears[0] is not
        // read from an empty list.
        return !slot.gears.empty() && !slot.gears[0].empty() && Has(gear, slot.gears[0]);
    });
}

// Runs the rule on data holding this single variable: for "variable >= 5", a value of 7 holds and
// 4 does not.
bool HoldsFor(const EventLockData& condition, const char* variable, int value) {
    return JsonLogic::Holds(condition.UnlockExpression.ToString(), Json().Set(variable, value).ToString());
}

// CountNamed must have filled UnlockData first, since those counts are the rule's data.
bool HoldsForCounts(const EventLockData& condition) {
    return JsonLogic::Holds(condition.UnlockExpression.ToString(), WriteJson(condition.UnlockData));
}

/// The items that the rule's variables name. How many there are of each is noted in the condition.
Items CountNamed(EventLockData& condition, const Items& items, TextOfItem textOf) {
    // Clearing matters on a repeated check: names left from the last one would be skipped below
    // and their items lost.
    condition.UnlockData.Clear();
    condition.UnlockSymbol = JsonLogic::ExtractOpSymbol(condition.UnlockExpression);
    Items named;
    for (const std::string& name : LockRule::Variables(condition.UnlockExpression)) {
        // A rule may use a variable twice; counting it again would add its items twice.
        if (condition.UnlockData.Contains(name)) continue;
        size_t before = named.size();
        std::ranges::copy_if(items, std::back_inserter(named),
                             [&](const Item& item) { return EqualsIgnoreCase(textOf(*item), name); });
        // The items added for this name: if the list grew from 2 to 5, the count is 3.
        condition.UnlockData[name] = static_cast<int32_t>(named.size() - before);
    }
    return named;
}

template <class T>
void AddOnce(std::vector<T>& list, T value) {
    // The event's gear filter is not emptied between checks, so this keeps repeated ones from
    // piling up duplicates.
    if (std::ranges::count(list, value) == 0) list.push_back(value);
}

// Each check narrows the champs or the gear that have passed so far, and says whether its condition is met.

bool CheckLevel(const EventCandidate& player, EventLockData& condition) {
    condition.UnlockLevel = LockRule::FirstNumber(condition.UnlockExpression);
    return player.level && HoldsFor(condition, BattleEvent::MIN_XP_LEVEL, *player.level);
}

// The list is narrowed before the selected champ is looked up in it, so he must also have survived
// the conditions checked earlier. No selected champ means not met.
template <class F>
bool CheckChamps(const EventCandidate& player, Items& champs, F passes) {
    std::erase_if(champs, [&](const Item& champ) { return !passes(*champ); });
    return IsRequiredChampEquipped(player, champs);
}

bool CheckChampNumber(const EventCandidate& player, EventLockData& condition, Items& champs, const char* variable,
                      int (*numberOf)(const CharacterModelInfoData&)) {
    condition.UnlockLevel = LockRule::FirstNumber(condition.UnlockExpression);
    return CheckChamps(player, champs,
                       [&](const auto& champ) { return HoldsFor(condition, variable, numberOf(champ)); });
}

bool CheckChampNames(const EventCandidate& player, EventLockData& condition, Items& champs, TextOfItem textOf) {
    // Counts cover the champs still left from earlier conditions, not the player's whole
    // collection. HoldsForCounts has to follow, as it reads them.
    champs = CountNamed(condition, champs, textOf);
    return HoldsForCounts(condition) && IsRequiredChampEquipped(player, champs);
}

// Two lists play different parts: `passed` shrinks with each gear condition, while the equipped
// gear is tested against `required`, the gear that meets this one condition.
bool CheckGear(const EventCandidate& player, Items& passed, const Items& required) {
    auto isIn = [](const Items& items, const Item& item) { return std::ranges::count(items, item) > 0; };
    std::erase_if(passed, [&](const Item& gear) { return !isIn(required, gear); });
    return IsRequiredGearsEquipped(player, required);
}

bool CheckGearGrade(const EventCandidate& player, EventLockData& condition, Items& passed,
                    std::vector<int32_t>& filter) {
    condition.UnlockLevel = LockRule::FirstNumber(condition.UnlockExpression);
    auto isAllowed = [&](int grade) { return HoldsFor(condition, BattleEvent::GEAR_GRADE, grade); };
    std::optional<int> gradeCount = gear::GearModelInfoUseCase::Instance()->GetMaxGearGradeCount();
    // Without a known grade count, the number in the rule is the one grade put into the filter.
    if (!gradeCount) AddOnce(filter, condition.UnlockLevel);
    // An int is never less than an empty optional, so the loop is skipped then. With a count of 5
    // and a rule ">= 3", grades 0 to 4 are tried and 3 and 4 are added.
    for (int grade = 0; grade < gradeCount; ++grade)
        if (isAllowed(grade)) AddOnce(filter, grade);

    Items required = player.gear;
    std::erase_if(required, [&](const Item& gear) { return !isAllowed(gear->grade); });
    // With no gear this stops before CheckGear, leaving `passed` as it was.
    return !player.gear.empty() && CheckGear(player, passed, required);
}

template <class FilterValue>
bool CheckGearNames(const EventCandidate& player, EventLockData& condition, Items& passed,
                    std::vector<FilterValue>& filter, TextOfItem textOf) {
    // Names that are no value of the filter's enum are left out of the filter, but CountNamed
    // still counts gear by them.
    for (const std::string& name : LockRule::Variables(condition.UnlockExpression))
        if (auto value = ParseEnum<FilterValue>(name, {.anyCase = true})) AddOnce(filter, *value);
    // The order matters: CountNamed runs as an argument of CheckGear and fills the counts that
    // HoldsForCounts then reads.
    return !player.gear.empty() && CheckGear(player, passed, CountNamed(condition, player.gear, textOf)) &&
           HoldsForCounts(condition);
}

int GenerationOf(const CharacterModelInfoData& champ) {
    // A champ without a configuration is judged by the rule as generation 0.
    return champ.CharacterConfig() ? champ.CharacterConfig()->GetGeneration() : 0;
}

bool IsMet(const EventCandidate& player, BattleEvent& event, EventLockData& condition) {
    Items &champs = event.filteredCharacterModelInfoData, &gear = event.filteredGearInfoData;
    inventory::FilterSet& filter = *event.gearFilterSet;
    switch (condition.LockTypeEnum) {
        case LockType::XP:
            return CheckLevel(player, condition);
        case LockType::GENESIS_NFT:
            return CheckChamps(player, champs,
                               [category = LockRule::FirstValue(condition.UnlockExpression)](const auto& champ) {
                                   return champ.nft && Contains(champ.GetCategory(), category);
                               });
        case LockType::NFT:
            break;
        case LockType::NFT_TRAIT:
            return CheckChampNames(player, condition, champs, PlayStyleOf);
        case LockType::CHARACTER_LEVEL:
            // The level is fetched once, before the champs are walked. It is already the lowest
            // that passes, so ">=" also serves a rule with ">": "> 4" gives 5, and tier 5 passes.
            return CheckChamps(player, champs, [level = event.GetCharacterUnlockLevel()](const auto& champ) {
                return std::cmp_greater_equal(champ.GetAbsoluteCurrentTier(false), level);
            });
        case LockType::CHAMP_GENERATION:
            return CheckChampNumber(player, condition, champs, BattleEvent::CHAMP_GENERATION, GenerationOf);
        case LockType::ChampGrade:
            return CheckChampNumber(player, condition, champs, BattleEvent::CHAMP_GRADE,
                                    [](const CharacterModelInfoData& champ) { return champ.grade; });
        case LockType::ChampRarity:
            return CheckChampNames(player, condition, champs, RarityOf);
        case LockType::GearGrade:
            return CheckGearGrade(player, condition, gear, filter.Grades);
        case LockType::GearRarity:
            return CheckGearNames(player, condition, gear, filter.RarityFilter, RarityOf);
        case LockType::GearPlayStyle:
            return CheckGearNames(player, condition, gear, filter.PlayStyleFilter, PlayStyleOf);
        case LockType::GearSet:
            return CheckGearNames(player, condition, gear, filter.GearSets, SetOf);
    }
    return false;
}

}

void BattleEvent::ValidateUnlockCondition(EventLockData& item, const EventCandidate& player) {
    // Locked until proven otherwise: if the check fails with an error, the condition stays locked.
    item.IsUnlocked = false;
    Guarded("Unlock logic", [&] { item.IsUnlocked = IsMet(player, *this, item); });
}

bool BattleEvent::CheckIfEventIsUnlocked() {
    const character::CharacterModelInfo& own = *character::CharacterModelInfo::Instance();
    return IsOpenTo(
        {PlayerLevel(), own.Revealed(), own.GearModelInfoDatas, *character::CharacterDataHandler::SelectedCharacter});
}

bool BattleEvent::IsOpenTo(const EventCandidate& player) {
    // Starting again from the player's full lists undoes the narrowing of an earlier call. An
    // empty list leaves the event's own as it stands.
    if (!player.champs.empty()) filteredCharacterModelInfoData = player.champs;
    if (!player.gear.empty()) filteredGearInfoData = player.gear;
    // The loop does not stop at a failed condition, because the later ones still have to set their
    // own result and narrow the lists.
    for (EventLockData& condition : EventLockDataList) ValidateUnlockCondition(condition, player);
    // An event without conditions is open, unless one of its rules could not be read; that keeps
    // it shut whatever the others say.
    IsUnlocked = !hasUnreadableLock_ && std::ranges::all_of(EventLockDataList, &EventLockData::IsUnlocked);
    return IsUnlocked;
}

}
