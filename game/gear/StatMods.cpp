/*
 * Reads an ability's stat changes from a JSON object and writes them back. Reading turns each key
 * into a stat and leaves out keys that name none, so an unknown stat is not an error. Writing
 * passes the map to the generic type for ordered maps, so the older names that reading accepts are
 * not used again.
 */
#include "game/gear/StatMods.h"

#include <algorithm>

namespace gear {
namespace {

/// Stats that come in single precision.
constexpr StatModifiers SingleStats[] = {
    StatModifiers::Dash,         StatModifiers::BackSpin,   StatModifiers::Finesse,
    StatModifiers::Fitness,      StatModifiers::Form,       StatModifiers::EnergyFlow,
    StatModifiers::CurseDefense, StatModifiers::AddCharges, StatModifiers::AddDuration,
};

std::optional<StatModifiers> StatOfKey(std::string_view key) {
    if (EqualsIgnoreCase(key, "AgilityTemp")) return StatModifiers::Mobility;
    if (EqualsIgnoreCase(key, "EnergyDrainTemp")) return StatModifiers::EnergyFlow;
    auto stat = ParseEnum<StatModifiers>(key, {.anyCase = true});
    return stat == StatModifiers::None ? std::nullopt : stat;
}

void Read(void* value, const Json& json) {
    auto& stats = static_cast<StatMods*>(value)->StatModMap;
    stats.Clear();
    for (const auto& [key, member] : ExpectMembers(json)) {
        auto stat = StatOfKey(key);
        if (!stat || member.IsNull()) continue;
        // "EnergyDrainTemp" and "EnergyFlow" both lead here as EnergyFlow. A null member was
        // skipped above, so it doesn't count as the first or second one.
        if (stats.Contains(*stat)) throw JsonError("the stat " + EnumName(*stat) + " is given twice");
        double amount = 0;
        ReadPart(JsonTypeOf<double>::value, &amount, member, key);
        // The map holds doubles, but these stats are rounded to float first: 0.1 for Dash is kept
        // as about 0.1000000015, for Mobility as plain 0.1.
        stats[*stat] = std::ranges::count(SingleStats, *stat) ? float(amount) : amount;
    }
}

void Write(const void* value, JsonWriter& writer, FieldOptions options) {
    const auto& stats = static_cast<const StatMods*>(value)->StatModMap;
    JsonTypeOf<OrderedMap<StatModifiers, double>>::value.write(&stats, writer, options);
}

}
}

const engine::JsonType engine::JsonTypeOf<gear::StatMods>::value{gear::Read, gear::Write};
