/*
 * Builds and sends one report at the end of a match about the player's champ, its gear and what
 * the gear did. SendNftGameEndBi takes the place of play from MatchFacts, the champ's slots from
 * ChampSlots and both sides' stats from StatTexts, then merges them so that the match's own slots
 * win. The two public helpers turn gear and stat modifiers into text and need no instance. Absent
 * things are mostly sent as "-1" rather than left out.
 */
#include "game/battle/bi/NftGamePlayBi.h"

#include "game/api/AppModule.h"
#include "game/battle/bi/MatchFacts.h"
#include "game/battle/bi/StatsData.h"
#include "game/battle/bi/TournamentBi.h"
#include "game/battle/flow/BattleSession.h"
#include "game/character/CharacterModelInfo.h"
#include "game/character/CharacterModelUtility.h"
#include "game/character/EnumExtensions.h"
#include "game/common/logging/CustomLogger.h"
#include "game/core/configuration/Config.h"
#include "game/gameContent/data/BattleEvent.h"

namespace battle {

using character::Item;
using gear::GearAbilityManager;

namespace {

constexpr const char* Missing = "-1";

// The champ must not be null; SendNftGameEndBi returns before this if it is. The config may be
// missing, which gives generation 0 and "-1" as the index. A default champ also gets "-1" as
// index, even with a config.
BiSlots ChampSlots(const Item& champ) {
    auto config = champ->CharacterConfig();
    return {{{Str3, champ->GetNftId()},
             {Str4, champ->GetBiNftType()},
             {Str12, EnumExtensions::GetCharacterStatsString(*champ)},
             {Str13, champ->GetNftPlayStyle()},
             {Str17, EnumExtensions::GetEquippedGearIds(*champ)},
             {Str18, NftGamePlayBi::GetEquippedGearStats(champ)},
             {Str23, champ->IsDefault() || !config ? Missing : ToText(config->nftIndex)},
             {Str24, EnumExtensions::GetGearGrades(*champ)}},
            {{Int0, config ? config->generation : 0},
             {Int2, champ->GetUsedRecruitSlotsCount()},
             {Int3, champ->maxSlotsCount},
             {Int5, EnumExtensions::GetEquippedGearCount(*champ)},
             {Int16, character::CharacterModelUtility::GetRarityAsInt(*champ)}},
            {{Float2, float(champ->level)}, {Float13, float(champ->grade)}}};
}

StrParams StatTexts() {
    // Without a gear manager the player's stats are still sent as JSON with two empty groups,
    // while the opponent's become "-1".
    Ref<GearAbilityManager> gear = *GearAbilityManager::Instance;
    if (!gear) return {{Str19, NftGamePlayBi::GetStatsJsonForBI({}, {})}, {Str21, Missing}};
    return {{Str19, NftGamePlayBi::GetStatsJsonForBI(gear->PlayerStatsJson, gear->PlayerActivatedStatMods)},
            {Str21, gear->OpponentStatsJson.Size() == 0
                        ? Missing
                        : NftGamePlayBi::GetStatsJsonForBI(gear->OpponentStatsJson, gear->OpponentActivatedStatMods)}};
}

}

void NftGamePlayBi::SendNftGameEndBi(const BattleSession& session, const Item& champ, const Item& opponentChamp) {
    if (!champ) return;
    MatchFacts match = MatchFacts::Of(session);
    BiSlots slots = ChampSlots(champ);
    slots.texts = Merged(Merged(slots.texts, StatTexts()),
                         {{Str0, match.EndWord()},
                          {Str8, match.eventId},
                          {Str9, match.requestId},
                          {Str10, match.sessionId},
                          {Str16, match.battleType},
                          {Str20, api::AppModule::GetAppId()},
                          {Str22, opponentChamp ? EnumExtensions::GetEquippedGearIds(*opponentChamp) : Missing}});
    // The event is dereferenced once isTournament holds, so an answer to OfStory must leave that
    // flag false when the session has no event. Str14 is set for multi-entry tournaments only.
    if (match.isTournament && session.battleEvent->IsMultiEntryTournament())
        slots.texts[Str14] = TournamentBi::PlayWord(*session.battleEvent);
    slots.integers = Merged(slots.integers,
                            {{Int7, Config::IsProductionEnv()}, {Int17, match.entryFlag}, {Int18, match.rewardFlag}});
    SendWith(*this, slots);
}

std::string NftGamePlayBi::GetEquippedGearStats(const Item& champ) {
    if (!champ) return Missing;
    std::vector<std::string> entries;
    // Only the first gear of each slot counts, and empty slots are skipped. A gear that FindGear
    // does not know keeps its id with nothing after the colon, so the entry still shows that
    // something was worn.
    for (const auto& slot : champ->gearSlots) {
        if (slot.gears.empty()) continue;
        Item gear = character::CharacterModelInfo::Instance()->FindGear(slot.gears.front());
        entries.push_back(Fill("{0} : {1}", slot.gears.front(), gear ? EnumExtensions::GetGearStatsConfig(*gear) : ""));
    }
    return entries.empty() ? Missing : Join(entries, ";");
}

// The try covers the whole body, so a failure while collecting or writing is logged and yields an
// empty string instead of stopping the report.
std::string NftGamePlayBi::GetStatsJsonForBI(const GearAbilityManager::StatValues& passiveAbilities,
                                             const gear::GearStatModHolders& activatedStatMods) try {
    StatsData data;
    // Both groups are created even if nothing will go into them. They are omitted from the JSON
    // only when absent, so empty input still writes two empty objects.
    auto& passive = data.passiveStats.emplace();
    auto& activated = data.activatableStats.emplace();
    for (const auto& [stat, value] : passiveAbilities) passive[EnumName(stat)] = value;
    for (const auto& [item, holders] : activatedStatMods)
        for (const gear::GearStatModHolder& holder : holders) {
            // Modifiers without a gear id have no key to go under, and those whose ability type
            // contains "CONSTANT", in upper or lower case, are not counted as activated. A holder
            // without an ability is counted.
            if (holder.gearId.empty() || (holder.ability && ContainsIgnoreCase(holder.ability->Type.Str(), "CONSTANT")))
                continue;
            // Values add up per gear and stat: two holders of one gear that give 4 and 3 to the
            // same stat are reported as 7. Passive stats are assigned instead, one value for each
            // name.
            for (const auto& [stat, value] : holder.statsAffected) activated[holder.gearId][EnumName(stat)] += value;
        }
    return WriteJson(data);
} catch (const std::exception& failure) {
    CustomLogger::Log(std::string("Error in PlayerStatsJson: ") + failure.what());
    return "";
}

}
