/*
 * Turns an event's locks into at most three readable rows, each with its text, its state and its
 * lock type. The constructor walks the locks in order and gets each text through
 * GetRequirementText, which passes it to TextOf and its helpers. Level locks are left out by IsRow
 * and answered by IsLockedByLevel and LevelText instead. The rows are copies, while the event
 * itself is shared and is consulted again for later texts.
 */
#include "game/tournament/requirements/EventRequirements.h"

#include "engine/text/Strings.h"
#include "game/gameContent/data/BattleEvent.h"

namespace launchpad {

using gameContent::BattleEvent;
using gameContent::EventLockData;
using gameContent::LockType;

namespace {

using Keys = std::vector<std::string>;

constexpr const char* REQUIRED_FORMAT = "{0} required";
constexpr const char* CHAMP_GENERATION_REQUIREMENT = "Champ Generation {0}";
constexpr const char* CHAMP_GRADE_REQUIREMENT = "Grade {0} Champ";
constexpr const char* CHAMP_REQUIREMENT = "{0} Champ";
constexpr const char* GEAR_REQUIREMENT = "{0} Gear";
constexpr const char* GEAR_GRADE_REQUIREMENT = "Grade {0} Gear";
constexpr const char* GEAR_SET_REQUIREMENT = "{0} Gear Set";

// The constructor, CountOf and IsLockedByLevel share this test, so that they agree on what is a
// row.
bool IsRow(const EventLockData& lock) { return lock.LockTypeEnum != LockType::XP; }

Keys KeysOf(const EventLockData& lock) {
    Keys keys;
    for (const auto& [key, count] : lock.UnlockData) keys.push_back(key);
    return keys;
}

std::string Traits(const Keys& keys) {
    if (keys.empty()) return "";
    // One key A gives "A Champ"; A and B give " A, B Champ", with a space in front.
    return Fill(CHAMP_REQUIREMENT, (keys.size() > 1 ? " " : "") + Join(keys, ", "));
}

std::string OneOf(const char* format, const Keys& keys) {
    // RARE and EPIC with the gear format give "RARE, or EPIC Gear". Without keys the whole text is
    // empty, not just the gap in the format.
    return keys.empty() ? "" : Fill(format, Join(keys, ", or "));
}

/// Rarities without a gap that reach the top or the bottom read as a range.
std::string Rarities(const char* format, const Keys& keys) {
    if (keys.size() < 2) return OneOf(format, keys);
    const std::vector<int> numbers = BattleEvent::GetIntRaritiesFromStringRarities(keys);
    // Relies on numbers and keys running in parallel: the position of a number is the position of
    // its key.
    auto keyOf = [&](int number) { return keys[std::ranges::find(numbers, number) - numbers.begin()]; };
    // The check gets a copy, because it may reorder its argument and keyOf needs the original
    // order.
    if (std::vector<int> sorted = numbers; !BattleEvent::AreRaritiesConsecutive(sorted)) return OneOf(format, keys);
    // Tested before COMMON, so a run that holds both ends reads "COMMON Or Higher Rarity". If EPIC
    // is just below LEGENDARY, the two give "EPIC Or Higher Rarity".
    if (std::ranges::count(keys, "LEGENDARY"))
        return Fill(format, keyOf(EventRequirements::GetLowestNumberFromArray(numbers)) + " Or Higher Rarity");
    if (std::ranges::count(keys, "COMMON"))
        return Fill(format, keyOf(EventRequirements::GetHighestNumberFromArray(numbers)) + " Or Lower Rarity");
    // A run that touches neither end is listed key by key.
    return OneOf(format, keys);
}

/// Rules count grades from 0.
std::string Grade(const char* format, int grade, const std::string& operationSymbol) {
    std::string word = BattleEvent::GetOperationStringForEventLock(operationSymbol);
    // Grade 0 is written as 1. The sum is made in 64 bits, so the largest int doesn't overflow,
    // and an empty word adds no trailing space.
    return Fill(format, ToText(int64_t(grade) + 1) + (word.empty() ? "" : " " + word));
}

std::string TextOf(BattleEvent& event, const EventLockData& lock) {
    const EventLockData* first = event.GetUnlockDataByLockType(lock.LockTypeEnum);
    // Traits and generation are read from the event's first lock of the type, even when a later
    // one was passed in. The lock itself serves if the event has none.
    const EventLockData& ofType = first ? *first : lock;
    // A lambda, so that the unlock expression is only looked at for the two grade types.
    auto symbol = [&](bool isOwnRule) {
        return event.GetOperationSymbolFromUnlockLogic(lock.UnlockExpression.ToString(true), isOwnRule);
    };
    switch (lock.LockTypeEnum) {
        case LockType::GENESIS_NFT:
            return Fill(REQUIRED_FORMAT, "Dedarev Azoro");
        case LockType::NFT: // no rule names what it wants
            return Fill(REQUIRED_FORMAT, "");
        case LockType::NFT_TRAIT:
            return Traits(KeysOf(ofType));
        case LockType::CHARACTER_LEVEL:
            // Writes one less than the event's number: 5 gives "Champ level 4 and up required".
            return Fill(REQUIRED_FORMAT, Fill("Champ level {0} and up", event.GetCharacterUnlockLevel() - 1));
        case LockType::CHAMP_GENERATION:
            return Fill(CHAMP_GENERATION_REQUIREMENT, ofType.UnlockLevel);
        case LockType::ChampGrade:
            return Grade(CHAMP_GRADE_REQUIREMENT, lock.UnlockLevel, symbol(false));
        case LockType::ChampRarity:
            return Rarities(CHAMP_REQUIREMENT, KeysOf(lock));
        case LockType::GearGrade:
            return Grade(GEAR_GRADE_REQUIREMENT, BattleEvent::GetValueFromEventLock(lock), symbol(true));
        case LockType::GearRarity:
            return Rarities(GEAR_REQUIREMENT, BattleEvent::GetKeysCollectionFromEventLock(lock));
        case LockType::GearPlayStyle:
            return OneOf(GEAR_REQUIREMENT, BattleEvent::GetKeysCollectionFromEventLock(lock));
        case LockType::GearSet:
            return OneOf(GEAR_SET_REQUIREMENT, BattleEvent::GetKeysCollectionFromEventLock(lock));
        default:
            // An unlisted type has no words, yet its lock still takes up a row.
            return "";
    }
}

}

EventRequirements::EventRequirements(const EventModeSelectData& eventModeSelectData)
    : battleEvent_(eventModeSelectData.CurrentBattleEvent) {
    // The event must not be null. Locks after the third row are dropped, so AllRequirementsMet
    // doesn't consult them.
    for (const EventLockData& lock : battleEvent_->EventLockDataList)
        if (IsRow(lock) && GetCount() < MAX_REQUIREMENTS_ALLOWED)
            requirements_.push_back({GetRequirementText(lock), lock.IsUnlocked, lock.LockTypeEnum});
}

bool EventRequirements::AllRequirementsMet() const {
    // True when there are no rows.
    return std::ranges::all_of(requirements_, &Requirement::Unlocked);
}

const EventRequirements::Requirement* EventRequirements::GetLockRequirement(LockType requirementLockType) const {
    auto row = std::ranges::find(requirements_, requirementLockType, &Requirement::LockType);
    // Points into this object's rows, so it lasts only until they are replaced or destroyed. With
    // several rows of a type the first is found.
    return row == requirements_.end() ? nullptr : &*row;
}

std::string EventRequirements::GetRequirementText(const EventLockData& lockedData) const {
    // Needs an object built from an event. A lock with malformed JSON yields an empty text, so one
    // bad rule doesn't keep the other rows from being made; other exceptions pass through.
    try {
        return TextOf(*battleEvent_, lockedData);
    } catch (const JsonError&) {
        return "";
    }
}

int EventRequirements::CountOf(const BattleEvent& event) {
    // Gives the same number as GetCount without composing texts.
    return std::min(static_cast<int>(std::ranges::count_if(event.EventLockDataList, IsRow)), MAX_REQUIREMENTS_ALLOWED);
}

bool EventRequirements::IsLockedByLevel(const BattleEvent& event) {
    return std::ranges::any_of(event.EventLockDataList,
                               [](const auto& lock) { return !IsRow(lock) && !lock.IsUnlocked; });
}

std::string EventRequirements::LevelText(BattleEvent& event) { return Fill("XP Level {0}", event.GetUnlockLevel()); }

int EventRequirements::GetLowestNumberFromArray(const std::vector<int>& numbers) {
    // The minimum of an empty range is undefined, hence the check.
    return numbers.empty() ? 0 : std::ranges::min(numbers);
}

int EventRequirements::GetHighestNumberFromArray(const std::vector<int>& numbers) {
    return numbers.empty() ? 0 : std::ranges::max(numbers);
}

}
