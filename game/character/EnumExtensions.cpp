/*
 * Translates match modes, places, tiers and results into fixed words, and flattens a champ's gear
 * and stats into single strings. Two constant tables, one per mode enum, answer in both
 * directions: name or place by mode, and mode by place. A mode, place or tier without a row or
 * case ends in FailRange, which throws. The gear lists collect their entries and finish in OrNone,
 * while the stat and attribute texts bypass it and have their own empty form.
 */
#include "game/character/EnumExtensions.h"

#include "game/character/CharacterModelInfoData.h"
#include "game/gameContent/data/GameModes.h"
#include "game/gear/GearAbilityManager.h"
#include "game/gear/GearModelInfo.h"

namespace core {

using namespace gameContent;
using character::CharacterModelInfoData;

namespace {

template <class Mode>
struct ModeRow {
    Mode mode;
    const char* name;
    PlacementLocation location;
};

constexpr ModeRow<SelectModeType> Modes[] = {
    {SelectModeType::OneVsOne, "1v1", PlacementLocation::_1vs1},
    {SelectModeType::BullseyeOneVsOne, "Bullseye PVP", PlacementLocation::ContestPvp},
    {SelectModeType::BullseyeFFA, "Bullseye FFA", PlacementLocation::_1vsMany},
    {SelectModeType::BullseyeSolo, "Bullseye Solo", PlacementLocation::Practice},
    {SelectModeType::FuePractice, "Practice", PlacementLocation::FreeRoll},
    {SelectModeType::Battle, "Racket Battle", PlacementLocation::Battle},
    {SelectModeType::PvpMultiEntry, "PVP Multi-Entry", PlacementLocation::PvpMultiEntry},
    {SelectModeType::BattleMultiEntry, "Racket Battle Multi-Entry", PlacementLocation::BattleMultiEntry},
};

// _1vsMany stands twice here. The search by place takes the first matching row, so it gives
// BullseyeFFA and never BullseyeMultiEntry; swapping the two rows would change that.
constexpr ModeRow<EventSelectModeType> EventModes[] = {
    {EventSelectModeType::OneVsOne, "1v1", PlacementLocation::_1vs1},
    {EventSelectModeType::BullseyeOneVsOne, "Bullseye PVP", PlacementLocation::ContestPvp},
    {EventSelectModeType::BullseyeFFA, "Bullseye FFA", PlacementLocation::_1vsMany},
    {EventSelectModeType::BullseyeSolo, "Bullseye Solo", PlacementLocation::Practice},
    {EventSelectModeType::BullseyeMultiEntry, "Bullseye Multi-Entry", PlacementLocation::_1vsMany},
    {EventSelectModeType::FuePractice, "Practice", PlacementLocation::FreeRoll},
    {EventSelectModeType::Mission, "Mission", PlacementLocation::Mission},
    {EventSelectModeType::Battle, "Battle", PlacementLocation::Battle},
    {EventSelectModeType::PvpMultiEntry, "PVP Multi-Entry", PlacementLocation::PvpMultiEntry},
    {EventSelectModeType::BattleMultiEntry, "Battle Multi-Entry", PlacementLocation::BattleMultiEntry},
};

// Being [[noreturn]] lets callers end on this call without a return value.
template <class E>
[[noreturn]] void FailRange(const char* argument, E value) {
    throw std::out_of_range(fmt::format("{} is out of range: {}", argument, EnumName(value)));
}

template <class Rows, class Mode>
const auto& RowOf(const Rows& rows, Mode mode) {
    for (const auto& row : rows)
        if (row.mode == mode) return row;
    FailRange("modeType", mode);
}

/// Some places offer plain matches under another name.
template <class Rows>
auto ModeAt(const Rows& rows, PlacementLocation location) {
    using enum PlacementLocation;
    // All three places are searched as _1vs1, so QuickPlay gives OneVsOne. Mission is among them:
    // the event mode Mission leads to that place, but the place leads back to OneVsOne.
    bool isPlain = location == Arena || location == QuickPlay || location == Mission;
    for (const auto& row : rows)
        if (row.location == (isPlain ? _1vs1 : location)) return row.mode;
    FailRange("location", location);
}

std::string OrNone(const std::vector<std::string>& entries) { return entries.empty() ? "-1" : Join(entries, ","); }

}

std::string EnumExtensions::GetDisplayName(SelectModeType modeType) { return RowOf(Modes, modeType).name; }
std::string EnumExtensions::GetDisplayName(EventSelectModeType modeType) { return RowOf(EventModes, modeType).name; }

std::string EnumExtensions::GetDisplayName(EventTier tier) {
    // There is no default: a value outside the three cases drops out of the switch and reaches the
    // throw below.
    switch (tier) {
        case EventTier::LowTier:
            return "Low Tier";
        case EventTier::MidTier:
            return "Mid Tier";
        case EventTier::HighTier:
            return "High Tier";
    }
    FailRange("tier", tier);
}

PlacementLocation EnumExtensions::GetPlacementLocation(SelectModeType modeType) {
    return RowOf(Modes, modeType).location;
}
PlacementLocation EnumExtensions::GetPlacementLocation(EventSelectModeType modeType) {
    return RowOf(EventModes, modeType).location;
}
SelectModeType EnumExtensions::GetGameMode(PlacementLocation location) { return ModeAt(Modes, location); }
EventSelectModeType EnumExtensions::GetEventGameMode(PlacementLocation location) {
    return ModeAt(EventModes, location);
}

std::string EnumExtensions::GetResultState(GameResult gameResult) {
    switch (gameResult) {
        case GameResult::GAME_STARTED:
        case GameResult::AWAITING_RESULT:
            return "waiting_for_result";
        case GameResult::LOSE:
            return "lost";
        case GameResult::TIE:
            return "tie";
        case GameResult::WIN:
            return "won";
        case GameResult::SINGLEPLAYER_COMPLETED:
            return "game_over";
        // Other results read as pending instead of throwing, so a newly added enum member would
        // end up here without notice.
        default:
            return "pending";
    }
}

std::string EnumExtensions::GetEquippedGearIds(const CharacterModelInfoData& characterModel) {
    std::vector<std::string> entries;
    // A slot may hold several gears and each gets its own entry: a Racket slot with 7 and 9 gives
    // "racket:7,racket:9".
    for (const auto& slot : characterModel.gearSlots)
        for (const std::string& id : slot.gears) entries.push_back(ToLower(slot.gearSubType) + ":" + id);
    return OrNone(entries);
}

int EnumExtensions::GetEquippedGearCount(const CharacterModelInfoData& characterModel) {
    size_t count = 0;
    // Counts gears, not slots, so the number agrees with the entries of GetEquippedGearIds.
    for (const auto& slot : characterModel.gearSlots) count += slot.gears.size();
    return static_cast<int>(count);
}

std::string EnumExtensions::GetGearGrades(const CharacterModelInfoData& modelInfoData) {
    std::vector<std::string> entries;
    for (const auto& slot : modelInfoData.gearSlots) {
        // Only the first gear of a slot is graded, so a slot with two gears has one entry here but
        // two in GetEquippedGearIds.
        if (slot.gears.empty()) continue;
        // A lookup without a result and a null gear both end up as null here, and are written with
        // grade 0.
        auto gear = (*CharacterModelInfoData::FindOwnedGear)(slot.gears[0]).value_or(nullptr);
        entries.push_back(fmt::format("{}:{}", slot.gears[0], gear ? gear->grade : 0));
    }
    return OrNone(entries);
}

std::string EnumExtensions::GetGearStatsConfig(const CharacterModelInfoData& gearInfoData) {
    // The gear store must exist before this is called; the ability manager may still be absent.
    const gear::GearModelInfo& store = *gear::GearModelInfo::Instance();
    auto gearTemplate = store.FindGear(gearInfoData.nftTemplateName);
    std::vector<std::string> entries;
    for (const auto& ability : gearInfoData.GearAbilities) {
        if (ability.Condition != "None") continue;
        auto definition = store.GearAbilityData.GetDataWithKey(ability.Gear_Ability_Id);
        // An ability without a definition keeps its entry, with an empty name before the colon.
        std::string name = definition ? ToLower(definition->Target + " " + definition->Metadata.Name) : "";
        // Stays 0 when the gear's template or the ability manager is missing.
        float percent = 0;
        if (gearTemplate && gear::GearAbilityManager::Instance)
            percent = gear::GearAbilityManager::Instance->GetAbilityModInPercentage(
                *gearTemplate, ability.Gear_Ability_Id, &gearInfoData, false);
        entries.push_back(name + " : " + ToText(percent) + "%");
    }
    return OrNone(entries);
}

// Values go in without quotes, which keeps numbers as JSON numbers. A champ without stats gives
// "[]", not "-1".
std::string EnumExtensions::GetCharacterStatsString(const CharacterModelInfoData& characterModelInfoData) {
    std::vector<std::string> entries;
    for (const auto& stat : characterModelInfoData.currentattributes)
        entries.push_back(
            fmt::format(R"({{"name":"{}","value":{},"displayType":"{}"}})", stat.name, stat.value, stat.displayType));
    return "[" + Join(entries, ",") + "]";
}

// The last entry keeps its comma too, and an empty list gives empty text, not "-1".
std::string EnumExtensions::GetAttributesString(const std::vector<character::Attribute>& attributes) {
    std::string text;
    for (const auto& attribute : attributes) text += attribute.name + " : " + attribute.value.Str() + ",";
    return text;
}

}
