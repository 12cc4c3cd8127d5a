#pragma once

#include <string>
#include <vector>

#include "engine/data/Enum.h"
#include "engine/data/Json.h"
#include "game/Namespaces.h"

namespace gameContent {

/// The names are sent to analytics.
ENUM(LockType, XP, GENESIS_NFT, NFT, NFT_TRAIT, CHARACTER_LEVEL, CHAMP_GENERATION, ChampGrade, ChampRarity, GearGrade,
     GearRarity, GearPlayStyle, GearSet)

/// One thing that an event demands of a player. Screens only read it.
struct EventLockData {
    LockType LockTypeEnum{};
    /// A rule; for gear the one inside the gear lock.
    Json UnlockExpression;

    // Filled when the condition is checked.

    /// How many items the player has of each play style, rarity or set that the rule names.
    OrderedMap<std::string, int32_t> UnlockData;
    /// A level, generation or grade.
    int32_t UnlockLevel = 0;
    bool IsUnlocked = false;
    /// The rule's operator, for the kinds that count items.
    std::string UnlockSymbol;
};

/// Reads one rule of an event's unlock logic, such as {">=": [{"var": "minXpLevel"}, 5]}. What a rule is about is
/// known by the words in its text alone.
struct LockRule {
    /// Throws JsonError for a gear lock without a rule inside.
    static std::vector<EventLockData> ConditionsOf(const Json& rule);
    static bool Mentions(const Json& rule, std::string_view word);
    /// The letters that each variable's name begins with, in the order of the text.
    static std::vector<std::string> Variables(const Json& rule);
    /// The first variable's whole name, which may also stand in a list of one; empty when there is none.
    static std::string Variable(const Json& rule);
    /// Of a rule about "academy131": 131, the arena's event whose wins it counts.
    static std::string ArenaEvent(const Json& rule);
    /// The rule holds for this value of its variable.
    static bool Allows(const Json& rule, int value);

    // These throw JsonError when there is none.
    /// The first digits anywhere in its text.
    static int FirstNumber(const Json& rule);
    /// The first plain operand of its operator.
    static std::string FirstValue(const Json& rule);
};

}
