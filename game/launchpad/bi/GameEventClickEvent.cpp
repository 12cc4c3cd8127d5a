/*
 * Builds the parameters for selecting a game and for changing the events tab.
 * LockedGameEventClickEvent fills the whole set from a battle event, whether that is locked or
 * not. GameEventClickEvent takes over the finished set and then replaces or adds what differs,
 * while the tab event needs no battle event.
 */
#include "game/launchpad/bi/GameEventClickEvent.h"

#include "game/battle/bi/BattleBi.h"
#include "game/battle/bi/EventFacts.h"
#include "game/bi/StrellBiConstants.h"
#include "game/character/EnumExtensions.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/ui/panel/UiManager.h"

namespace launchpad {

using gameContent::BattleEvent;

LockedGameEventClickEvent::LockedGameEventClickEvent(BattleEvent& event, const Text& type, const Text& matchType,
                                                     int32_t index, const Text& triggerSource, const Text& sectionName,
                                                     const Text& eventLockedText) {
    // Asked once, so that the action in Str1 and the presence of Int6 agree.
    bool isLocked = event.IsEventLocked();
    strParams = Merged(Merged(battle::EventTexts(event), EventLists()),
                       {{Str0, StrellBiConstants::BI_CLICK},
                        {Str1, isLocked ? LOCKED_GAME_SELECTED : GAME_SELECTED},
                        {Str2, OrLobbyView(sectionName)},
                        {Str3, triggerSource},
                        {Str5, type},
                        {Str11, EventFacts::AppName()},
                        {Str13, type},
                        {Str14, matchType},
                        {Str18, type}});
    // Without a text, Str21 stays as the merge left it.
    if (!eventLockedText.IsEmpty()) strParams[Str21] = eventLockedText;
    intParams = Merged(Merged(EventFacts::ScheduleAndPriority(event), GetCommonIntParams()),
                       {{Int1, index}, {Int3, EventFacts::QaFlag()}, {Int5, event.isNFTLockedEvent()}});
    // For an unlocked event this constructor doesn't set Int6.
    if (isLocked) intParams[Int6] = EventFacts::HasGenesisLock(event);
    floatParams = battle::BattleBi::GetCommonFloatParams(event);
}

// Builds a temporary LockedGameEventClickEvent and takes over its LaunchpadBi part. The parameters
// are therefore complete before the body runs, and a change to the other constructor shows here
// too.
GameEventClickEvent::GameEventClickEvent(BattleEvent& event, const Text& type, const Text& matchType, int32_t index,
                                         const Text& triggerSource, const Text& sectionName,
                                         const Text& eventLockedText)
    : LaunchpadBi(
          LockedGameEventClickEvent(event, type, matchType, index, triggerSource, sectionName, eventLockedText)) {
    // With a forced count of 5 and 2 attempts left, Int7 becomes 3 and Int8 becomes 5.
    int32_t players = event.forcedAsyncPlayerCount.value_or(0);
    // Replaces the locked or unlocked action that the other constructor has put here.
    strParams[Str1] = EnumExtensions::ToBiString(UiPage::EventSelection);
    intParams = Merged(
        intParams,
        {{Int4, EventFacts::UnlockLevelIfLocked(event)}, {Int7, players - event.GetAttemptsLeft()}, {Int8, players}});
}

// Reads the trigger source from UiManager on construction, so that has to be set before.
GameEventTabChangeEvent::GameEventTabChangeEvent(const Text& currentTabName, const Text& targetTabName) {
    strParams = {{Str0, StrellBiConstants::BI_CLICK},
                 {Str1, "change_tab"},
                 {Str2, currentTabName},
                 {Str3, *UiManager::TriggerSource},
                 {Str4, targetTabName}};
}

}
