/*
 * Turns the JSON rules of an event's unlock logic into typed conditions and picks names and
 * numbers out of them. ConditionsOf sends gear locks to their inner rule and matches other rules
 * against a word table; the remaining helpers read a single rule when a condition is checked. Much
 * of this works on the rule's text, so it depends on how Json writes that text.
 */
#include "game/gameContent/data/EventLockData.h"

#include "engine/text/Parse.h"
#include "game/character/CharacterPlayStyle.h"
#include "game/character/NFTRarity.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/jsonlogic/JsonLogic.h"
#include "game/gameContent/data/BattleEvent.h"

namespace gameContent {

using enum LockType;

namespace {

struct WordsOfKind {
    LockType kind;
    std::vector<std::string_view> words;
};

// One word found anywhere in a rule's text is enough for its kind. A new word must therefore not
// occur inside unrelated rules.
const WordsOfKind PlayerAndChampKinds[] = {
    {XP, {BattleEvent::MIN_XP_LEVEL}},
    {GENESIS_NFT, {Constant::GENESIS_NFT}},
    {CHARACTER_LEVEL, {BattleEvent::MIN_CHARACTER_TIER}},
    {NFT_TRAIT, {"Baseliner", "Pusher", "Balanced", "None", "Server"}},
    {CHAMP_GENERATION, {BattleEvent::CHAMP_GENERATION}},
    {ChampGrade, {BattleEvent::CHAMP_GRADE}},
    {ChampRarity, {"EPIC", "RARE", "UNCOMMON", "COMMON", "LEGENDARY"}},
};

// The order matters for a name that more than one enum knows: rarity comes first, then play style,
// then set.
std::optional<LockType> GearKindOf(const std::string& name) {
    if (ParseEnum<character::NFTRarity>(name, {.anyCase = true})) return GearRarity;
    if (ParseEnum<character::CharacterPlayStyle>(name, {.anyCase = true})) return GearPlayStyle;
    if (ParseEnum<inventory::GearSetId>(name, {.anyCase = true})) return GearSet;
    return std::nullopt;
}

/// The gear's rule stands inside the lock, as an object or as JSON text.
std::vector<EventLockData> GearConditionsOf(const Json& lock) {
    const Json& inner = lock.Members().begin()->second;
    // An empty lock demands nothing, which differs from a malformed one, reported below.
    if (inner.IsNull() || inner == Json("")) return {};
    Json rule = inner.IsText() ? Json::Parse(inner.AsText()) : inner;
    if (!rule.IsObject()) FailKind("a gear rule", rule);

    std::vector<EventLockData> conditions;
    if (LockRule::Mentions(rule, BattleEvent::GEAR_GRADE)) conditions.push_back({GearGrade, rule});
    for (const std::string& name : LockRule::Variables(rule))
        if (auto kind = GearKindOf(name)) {
            // The first recognised name settles the kind, and the condition carries the whole
            // rule. A rule that names several rarities thus gives one condition, not one for each.
            conditions.push_back({*kind, rule});
            break;
        }
    return conditions;
}

}

std::vector<EventLockData> LockRule::ConditionsOf(const Json& rule) {
    // Gear is tested first because its inner rule could also contain words of the table, such as a
    // rarity.
    if (Mentions(rule, BattleEvent::GEAR_LOCK)) return GearConditionsOf(rule);
    std::string text = rule.ToString(true);
    std::vector<EventLockData> conditions;
    for (const auto& [kind, words] : PlayerAndChampKinds)
        if (std::ranges::any_of(words, [&](std::string_view word) { return Contains(text, word); }))
            conditions.push_back({kind, rule});
    return conditions;
}

bool LockRule::Mentions(const Json& rule, std::string_view word) { return Contains(rule.ToString(true), word); }

std::vector<std::string> LockRule::Variables(const Json& rule) {
    // Each part after the first begins with a variable's name. The separator includes the space
    // after the colon, so it must match the spacing that ToString(true) writes.
    std::vector<std::string> parts = Split(rule.ToString(true), R"(var": ")"), names;
    for (size_t i = 1; i < parts.size(); ++i) {
        // Setting bit 0x20 folds upper case to lower case. The name is cut at the first other
        // character, so "academy131" gives "academy".
        auto end = std::ranges::find_if(parts[i], [](char c) { return (c | 0x20) < 'a' || (c | 0x20) > 'z'; });
        if (end != parts[i].begin()) names.emplace_back(parts[i].begin(), end);
    }
    return names;
}

std::string LockRule::Variable(const Json& rule) {
    if (rule.Members().IsEmpty()) return "";
    // Just the direct operands of the outermost operator are searched, not rules nested inside
    // them.
    for (const Json& operand : rule.Members().begin()->second.Items())
        if (const Json* name = operand.Find("var")) return (name->IsArray() ? (*name)[size_t(0)] : *name).AsText();
    return "";
}

std::string LockRule::ArenaEvent(const Json& rule) {
    std::string eventId = Variable(rule);
    std::erase_if(eventId, [](char c) { return c < '0' || c > '9'; });
    return eventId;
}

bool LockRule::Allows(const Json& rule, int value) {
    // For {">=": [{"var": "minXpLevel"}, 5]} and 7, the data is {"minXpLevel": 7} and the rule
    // holds; with 4 it doesn't.
    return JsonLogic::Holds(rule.ToString(), Json().Set(Variable(rule), value).ToString());
}

int LockRule::FirstNumber(const Json& rule) {
    constexpr const char* Digits = "0123456789";
    std::string text = rule.ToString(true);
    // Without digits, begin becomes the text's length, so substr yields an empty string instead of
    // throwing out_of_range, and the JsonError below is reached.
    size_t begin = std::min(text.find_first_of(Digits), text.size());
    if (auto number = Parse<int32_t>(text.substr(begin, text.find_first_not_of(Digits, begin) - begin))) return *number;
    throw JsonError("no number in " + rule.ToString());
}

std::string LockRule::FirstValue(const Json& rule) {
    if (!rule.Members().IsEmpty())
        for (const Json& operand : rule.Members().begin()->second.Items())
            if (!operand.IsObject() && !operand.IsArray() && !operand.IsNull()) return operand.AsText();
    throw JsonError("no value in " + rule.ToString());
}

}
