/*
 * Turns an event's stored unlock rules into lock conditions, answers what the screens ask about
 * them, and keeps the day's plays and winnings on the device. GetUnlockLogic parses the stored
 * text once, and InitLockCondition builds the condition list from it. Some answers are read
 * straight from the rules through ReadFirst, others from the conditions, whose notes and filtered
 * lists are refreshed when IsEventLocked has them checked. A rule that cannot be read raises a
 * flag that keeps the event locked. The saved values share one key, from DailyLimitId, with
 * different endings.
 */
#include "engine/text/Parse.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/character/NFTRarity.h"
#include "game/character/filter/FilterExtensions.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/common/remoteconfig/IRemoteConfigService.h"
#include "game/core/jsonlogic/JsonLogic.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/gameContent/data/BattleEvent.h"

namespace gameContent {

namespace {

constexpr const char* Tag = "Unlock logic";

/// What `read` makes of the first rule that mentions the word. One that it fails on is logged and passed over.
template <class F>
auto ReadFirst(const Json::Array& rules, std::string_view word, F read) {
    // decltype only asks for the type; `read` is not called here. The value stays empty if no rule
    // mentions the word or each one that does fails.
    std::optional<decltype(read(Json()))> value;
    for (const Json& rule : rules)
        if (LockRule::Mentions(rule, word) && Guarded(Tag, [&] { value = read(rule); })) break;
    return value;
}

// Turns a strict bound into the lowest whole number that passes: "> 4" gives 5, ">= 4" gives 4.
// The largest int is returned unchanged, as adding 1 would overflow.
int LowestPassing(const Json& rule, int threshold) {
    return JsonLogic::ExtractOpSymbol(rule) == ">" && threshold < INT32_MAX ? threshold + 1 : threshold;
}

}

// ---- making the conditions

const Json::Array& BattleEvent::GetUnlockLogic() {
    if (!unlockExpressionObj_) {
        // Filled before parsing, so unreadable text leaves an empty list and is not parsed again
        // at each call.
        unlockExpressionObj_.emplace();
        // This assignment runs only on the first call, so it cannot wipe out the flag that
        // InitLockCondition may raise afterwards.
        hasUnreadableLock_ = !Guarded(Tag, [&] {
            for (Json::Object& rule : FromStored<std::vector<Json::Object>>(unlockLogic))
                unlockExpressionObj_->emplace_back(std::move(rule));
        });
    }
    return *unlockExpressionObj_;
}

void BattleEvent::InitLockCondition() {
    // Keeps a second call from adding the same conditions again.
    if (!EventLockDataList.empty()) return;
    // Made even for an event without rules, and before any condition exists, because the checks
    // dereference it.
    gearFilterSet = std::make_shared<inventory::FilterSet>();
    gearFilterSet->SortTypes = {inventory::SortType::Newest};
    if (unlockLogic.IsEmpty()) return;
    for (const Json& rule : GetUnlockLogic()) {
        auto add = [&] { std::ranges::move(LockRule::ConditionsOf(rule), std::back_inserter(EventLockDataList)); };
        // One rule can yield several conditions. A rule that fails does not stop the others, but
        // the flag keeps the event from opening with a condition missing.
        if (!Guarded(Tag, add)) hasUnreadableLock_ = true;
    }
}

bool BattleEvent::IsEventLocked() {
    if (eventDisplayStatus == EventDisplayStatus::beforeStart) return true;
    // This is more than a question: it checks the conditions anew and rewrites the filtered lists.
    if (!unlockLogic.IsEmpty() && !CheckIfEventIsUnlocked()) return true;
    int32_t plays = ReaderWriter::GetInt(DailyLimitId());
    // The first test keeps a limit of 0 from locking an event that has not been played. With a
    // limit of 3, two plays leave it open and the third locks it.
    return plays >= 1 && plays >= GameServices::RemoteConfig().GetInt(Constant::EVENT_DAILY_LIMIT);
}

// ---- what the screens ask

int BattleEvent::GetUnlockLevel() {
    auto level = [](const Json& rule) { return LowestPassing(rule, LockRule::FirstNumber(rule)); };
    // Without a readable level rule the answer is 1.
    return ReadFirst(GetUnlockLogic(), MIN_XP_LEVEL, level).value_or(1);
}

int BattleEvent::GetCharacterUnlockLevel() {
    EventLockData* condition = GetUnlockDataByLockType(LockType::CHARACTER_LEVEL);
    if (!condition) return 0;
    auto level = [](const Json& rule) {
        // If the text is no number, value() throws and ReadFirst goes on to the next rule.
        return LowestPassing(rule, Parse<int32_t>(LockRule::FirstValue(rule)).value());
    };
    // UnlockLevel serves as a cache in which 0 means not read yet, so a result of 0 is looked up
    // again at the next call.
    if (condition->UnlockLevel == 0)
        condition->UnlockLevel = ReadFirst(GetUnlockLogic(), MIN_CHARACTER_TIER, level).value_or(0);
    return condition->UnlockLevel;
}

int BattleEvent::TypeOfNftRequired() {
    for (const Json& rule : GetUnlockLogic()) {
        // The first rule that mentions either word decides. Within one rule GENESIS_NFT goes
        // first, so a rule with both gives 2.
        if (LockRule::Mentions(rule, Constant::GENESIS_NFT)) return 2;
        if (LockRule::Mentions(rule, Constant::NFT)) return 1;
    }
    return 0;
}

std::string BattleEvent::GetNFTCategoryRequired() {
    return ReadFirst(GetUnlockLogic(), Constant::GENESIS_NFT, &LockRule::FirstValue).value_or("");
}

std::vector<std::string> BattleEvent::GetNFTtraitRequired() {
    std::vector<std::string> styles;
    if (const EventLockData* condition = GetUnlockDataByLockType(LockType::NFT_TRAIT))
        for (const auto& [style, count] : condition->UnlockData) styles.push_back(style);
    return styles;
}

// Returns the first match as a pointer into the event's own list. Don't keep it while conditions
// are added, which can move them.
EventLockData* BattleEvent::GetUnlockDataByLockType(LockType lockType) {
    auto found = std::ranges::find(EventLockDataList, lockType, &EventLockData::LockTypeEnum);
    return found == EventLockDataList.end() ? nullptr : &*found;
}

// The flag changes what the string means: with false it is a word to look for in the event's
// rules, with true it is itself the rule to parse. A failure gives an empty symbol in both cases.
std::string BattleEvent::GetOperationSymbolFromUnlockLogic(const std::string& unlockExpressionString,
                                                           bool shouldUseExpression) {
    if (!shouldUseExpression)
        return ReadFirst(GetUnlockLogic(), unlockExpressionString, &JsonLogic::ExtractOpSymbol).value_or("");
    std::string symbol;
    Guarded(Tag, [&] { symbol = JsonLogic::ExtractOpSymbol(Json::Parse(unlockExpressionString)); });
    return symbol;
}

std::string BattleEvent::GetOperationStringForEventLock(std::string_view operationSymbol) {
    if (operationSymbol == "<" || operationSymbol == "<=") return "Or Lower";
    return operationSymbol == ">" || operationSymbol == ">=" ? "Or Higher" : "";
}

std::vector<std::string> BattleEvent::GetKeysCollectionFromEventLock(const EventLockData& item) {
    return LockRule::Variables(item.UnlockExpression);
}

int BattleEvent::GetValueFromEventLock(const EventLockData& item) {
    return LockRule::FirstNumber(item.UnlockExpression);
}

// Champ conditions are found by exclusion: whatever mentions neither gear nor the player's level
// counts as one, and so will a new kind of condition.
bool BattleEvent::IsChampLockAvailable() const {
    return std::ranges::any_of(EventLockDataList, [](const EventLockData& item) {
        return !LockRule::Mentions(item.UnlockExpression, GEAR_LOCK) &&
               !LockRule::Mentions(item.UnlockExpression, MIN_XP_LEVEL);
    });
}

// Relies on the champ list as the last check narrowed it, so IsOpenTo should have run first.
bool BattleEvent::IsRequiredChampAvailableInInventory() const {
    return !IsChampLockAvailable() || !filteredCharacterModelInfoData.empty();
}

bool BattleEvent::AreRequiredGearsAvailableInInventory() const {
    if (!GetGearFilterSet()) return true;
    // Each of the four kinds needs at least one piece in the narrowed list; three out of four is
    // not enough.
    return std::ranges::all_of(std::array{"Racket", "Headwear", "Outfit", "Feet"}, [&](const char* subType) {
        return std::ranges::any_of(filteredGearInfoData,
                                   [&](const auto& gear) { return gear->gearSubType == subType; });
    });
}

std::shared_ptr<inventory::FilterSet> BattleEvent::GetGearFilterSet() const {
    return gearFilterSet && inventory::FilterExtensions::IsDataAvailable(*gearFilterSet, true) ? gearFilterSet
                                                                                               : nullptr;
}

std::vector<int> BattleEvent::GetIntRaritiesFromStringRarities(const std::vector<std::string>& rarities) {
    std::vector<int> numbers;
    for (const std::string& name : rarities) {
        auto rarity = ParseEnum<character::NFTRarity>(name);
        if (!rarity) CustomLogger::Log("Error", "Exception occured while parsing rarity " + name + " to int");
        // An unknown name gives 0 instead of being dropped, so the numbers stay in step with the
        // names. A known rarity gives its enum value less one: 3 becomes 2.
        numbers.push_back(rarity ? static_cast<int>(*rarity) - 1 : 0);
    }
    return numbers;
}

// Sorts the caller's list in place. {3, 1, 2} passes; {1, 3} and {2, 2} do not; an empty list or a
// single number does.
bool BattleEvent::AreRaritiesConsecutive(std::vector<int>& rarities) {
    std::ranges::sort(rarities);
    return std::ranges::adjacent_find(rarities, [](int a, int b) { return b != a + 1; }) == rarities.end();
}

// ---- the day's plays

std::string BattleEvent::DailyLimitId() const {
    // The event's time is part of the key, so when it changes the count starts afresh under a new
    // key.
    return fmt::format("{}{}_{}", Constant::EVENT_DAILY_LIMIT, id, GetEventHappenedTime());
}

void BattleEvent::SaveGameSessionData(std::string_view gameSession) const {
    ReaderWriter::SaveData(DailySessionId(), gameSession);
}
std::string BattleEvent::GetGameSessionList() const { return ReaderWriter::GetData(DailySessionId()); }

void BattleEvent::SaveWinAmount(Decimal amount) const { ReaderWriter::SaveData(DailyLimitId() + "_Win", amount); }
Decimal BattleEvent::GetWinAmount() const { return ReaderWriter::GetData<Decimal>(DailyLimitId() + "_Win"); }

void BattleEvent::ClearSavedData() const {
    // An ending used for saving has to be listed here too, or its value outlives the clearing.
    // Values under the key of another event time are not touched.
    for (const char* ending : {"", "_Win", "_Session", "_MissionComplete"})
        ReaderWriter::DeleteData(DailyLimitId() + ending);
}

}
