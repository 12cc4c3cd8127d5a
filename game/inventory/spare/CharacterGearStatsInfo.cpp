/*
 * Fills a column with one row for each stat type, showing its name and a fixed gain. Make builds a
 * single pattern row and hides it, and Initialize copies that row under the same owner, switches
 * the copy on and lets it write its own texts.
 */
#include "game/inventory/spare/CharacterGearStatsInfo.h"

#include <cmath>

#include "engine/scene/Clone.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"

namespace character {

namespace {

constexpr float Gain = 10;

}

Ref<CharacterGearStatsInfo> CharacterGearStatsInfo::Make(SceneObject& parent) {
    SceneObject& rows = Column(parent, {.gap = 8});
    rows.name = "GearStats";
    return rows.Add<CharacterGearStatsInfo>([&](CharacterGearStatsInfo& info) {
        info.statTypes = EnumValues<CharacterStatType>();
        SceneObject& row = Row(rows, {.gap = 12, .inset = 10, .color = Tone::Back()});
        row.SetActive(false);
        info.gearStatTemplate = row.Add<CharacterGearStat>([&](CharacterGearStat& stat) {
            stat.statLabel = Share(WriteLine(row, "", Normal));
            stat.statLevelUpTotal = WriteLine(row, "", Normal, Tone::Gold());
        });
    });
}

void CharacterGearStatsInfo::Initialize() {
    // The list is emptied before its rows are destroyed, so a second call replaces the rows
    // instead of adding to them.
    for (const auto& stat : std::exchange(stats_, {})) Destroy(&stat->Owner());
    for (CharacterStatType type : statTypes) {
        stats_.push_back(Clone(gearStatTemplate, &Owner()));
        stats_.back()->Owner().SetActive(true);
        stats_.back()->Initialize(type);
    }
}

void CharacterGearStat::Initialize(CharacterStatType statType) {
    SetText(statLabel, ToUpper(EnumName(statType)));
    SetLevelUpValue(Gain, "+");
}

void CharacterGearStat::SetLevelUpValue(float value, const std::string& prefix) {
    // The value is rounded to a whole number: a Gain of 10 reads "+10".
    SetText(statLevelUpTotal, prefix + ToText(std::lround(value)));
}

}
