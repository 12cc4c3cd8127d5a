/*
 * Fills the parameters of what the home page and the contest page report. The work is done in the
 * constructors, which put texts, integers and floats into the inherited strParams, intParams and
 * floatParams; nothing is sent here. Page, permission and trigger values are read at that moment,
 * so an event has to be built while the state it describes still holds. In merges the later set
 * wins, which is why fixed words often come last.
 */
#include "game/battle/bi/PlaygroundBi.h"

#include "game/battle/bi/BattleBi.h"
#include "game/battle/bi/EventFacts.h"
#include "game/bi/StrellBiConstants.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/EnumExtensions.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/ui/panel/UiManager.h"
#include "game/wallet_and_xp/energy/EnergyService.h"

namespace launchpad {

using gameContent::BattleEvent;

namespace {

std::string FueEnabled() { return ToText(GameServices::RemoteConfig().GetBool(RemoteConfig::FUE_ENABLED)); }

StrParams PageContext() {
    return {{Str5, FueEnabled()},
            {Str22, ToText(ReaderWriter::GetBool("LAST_NOTIFICATION_PERMISSION"))},
            {Str23, ToText(ReaderWriter::GetBool("LAST_LOCATION_PERMISSION"))}};
}

// Str3 takes the trigger source as it stands at the time of the call, so a later change to it does
// not reach an event already built.
StrParams Words(const Text& action, const Text& value, const Text& context) {
    return {{Str0, action}, {Str1, value}, {Str2, context}, {Str3, *UiManager::TriggerSource}};
}

}

PlaygroundOrContestOpenEvent::PlaygroundOrContestOpenEvent(const Text& eventValue, const BattleEvent* event,
                                                           const Text& seasonstate, const Text& seasonLabelText,
                                                           const Text& sectionName) {
    // The season texts pass through NonEmpty, so an empty one adds no slot. The event lists and
    // season texts are merged last and win over the words and the page context.
    strParams =
        Merged(Merged(Words(StrellBiConstants::BI_VIEW_OPEN, eventValue, OrLobbyView(sectionName)), PageContext()),
               Merged(EventLists(), NonEmpty({{Str12, seasonstate}, {Str13, seasonLabelText}})));
    // The id goes into one of two slots: an event with id 12 gives Str6 "12" if isFue equals true,
    // otherwise Str8 "12". The occurrence id goes into Str7 in both cases.
    if (event)
        strParams = Merged(
            strParams, {{event->isFue == true ? Str6 : Str8, ToText(event->id)}, {Str7, event->GetEventOccurenceId()}});
    character::Item champ = *character::CharacterDataHandler::SelectedCharacter;
    strParams[Str14] = champ ? EnumExtensions::GetEquippedGearIds(*champ) : "-1";
    intParams = Merged(ChampOwnershipAndGear(), CountsAndMilestone());
    // Set after intParams is assigned as a whole; placed before that line, it would be
    // overwritten.
    intParams[Int10] = static_cast<int32_t>(wallet_and_xp::EnergyService::Instance()->GetTimeLeftInSeconds());
}

PlaygroundOrContestStateChangeEvent::PlaygroundOrContestStateChangeEvent(bool isPG) {
    // The page is named in both Str1 and Str2. Str3 is the fixed "event_unlock" and not the
    // current trigger source, since the words are listed here without the Words helper.
    Text view = EnumExtensions::ToBiString(isPG ? UiPage::Playground : UiPage::EventSelection);
    strParams = Merged(EventLists(), {{Str0, StrellBiConstants::BI_STATUS_CHANGE},
                                      {Str1, view},
                                      {Str2, view},
                                      {Str3, "event_unlock"},
                                      {Str5, FueEnabled()}});
}

PlaygroundChallengeOpenEvent::PlaygroundChallengeOpenEvent(const Text& seasonState, const Text& cardText,
                                                           int32_t milestoneLevel) {
    // The fixed words come last and win over the page context and event lists. Unlike in
    // PlaygroundOrContestOpenEvent, the season state and card text do not pass through NonEmpty
    // here.
    strParams = Merged(Merged(PageContext(), EventLists()), {{Str0, StrellBiConstants::BI_VIEW_OPEN},
                                                             {Str1, LobbyView()},
                                                             {Str3, LobbyView()},
                                                             {Str12, seasonState},
                                                             {Str13, cardText}});
    // The given level replaces any Int12 among the common integers.
    intParams = Merged(GetCommonIntParams(), {{Int12, milestoneLevel}});
}

PlaygroundChangeClick::PlaygroundChangeClick(const Text& eventValue, const BattleEvent* event) {
    strParams = Words(StrellBiConstants::BI_CLICK, eventValue, LobbyView());
    if (event) strParams[Str8] = ToText(event->id);
    // The champ integers do not depend on the event, so they are filled even without one.
    intParams = ChampOwnership();
}

PlaygroundQuickPlayClickBi::PlaygroundQuickPlayClickBi(BattleEvent* event) {
    strParams = Words(StrellBiConstants::BI_CLICK, "quickplay_event", LobbyView());
    // Without an event only the four words remain, and no integers or floats are set here.
    if (!event) return;
    const char* kind = event->isAsyncTournament() ? "tournament" : "battle";
    // The event's texts win over the words, and the slots listed last win over both. The same
    // kind, "tournament" or "battle", goes into Str5 and Str16.
    strParams = Merged(Merged(strParams, battle::EventTexts(*event)),
                       {{Str5, kind}, {Str13, event->GetGameMode()}, {Str14, "regular"}, {Str16, kind}});
    int32_t unlockLevel = EventFacts::UnlockLevelIfLocked(*event);
    const auto* nftLock = event->GetUnlockDataByLockType(gameContent::LockType::NFT);
    // Int5 is 1 only while an NFT lock exists and is still closed; no lock and an opened lock both
    // give 0. Int8 is 0 when the event forces no player count.
    intParams = Merged(EventFacts::ScheduleAndPriority(*event), {{Int4, unlockLevel},
                                                                 {Int5, nftLock && !nftLock->IsUnlocked},
                                                                 {Int6, EventFacts::HasGenesisLock(*event)},
                                                                 {Int8, event->forcedAsyncPlayerCount.value_or(0)}});
    floatParams = battle::BattleBi::GetCommonFloatParams(*event);
}

PlaygroundNftInfoBI::PlaygroundNftInfoBI(const Text& eventType, const Text& eventValue,
                                         const StrParams& otherStringParams) {
    strParams = Merged(Words(eventType, eventValue, LobbyView()), otherStringParams);
    floatParams = {{Float3, 0.f}};
}

CharacterSelected::CharacterSelected(const Text& characterName) {
    // Lists its words directly, so no trigger source is sent in Str3; the name goes into Str4.
    strParams = {
        {Str0, StrellBiConstants::BI_CLICK}, {Str1, "character_selected"}, {Str2, LobbyView()}, {Str4, characterName}};
}

}
