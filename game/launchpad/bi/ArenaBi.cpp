/*
 * Fills the parameters for opening the arena and for clicking on it. Words gives the texts that
 * both share, and the open event adds those of its battle event, if it has one.
 */
#include "game/launchpad/bi/ArenaBi.h"

#include "game/battle/bi/BattleBi.h"
#include "game/battle/bi/EventFacts.h"
#include "game/bi/StrellBiConstants.h"
#include "game/gameContent/data/BattleEvent.h"

namespace launchpad {

namespace {

StrParams Words(const Text& action, const Text& value, const Text& scene) {
    return {{Str0, action},     {Str1, value},     {Str2, scene},    {Str5, "battle"}, {Str11, EventFacts::AppName()},
            {Str14, "regular"}, {Str16, "battle"}, {Str18, "battle"}};
}

}

ArenaOpenEvent::ArenaOpenEvent(const Text& action, const Text& eventType, const Text& eventScene,
                               gameContent::BattleEvent* event) {
    strParams = Words(action, eventType, eventScene);
    intParams = {{Int3, EventFacts::QaFlag()}, {Int14, 0}};
    if (!event) return;
    strParams = Merged(battle::EventTexts(*event), strParams);
    // An event without placements has no front element to read, so Str4 isn't set here.
    if (!event->placementDataList.empty())
        strParams[Str4] = EnumName(event->placementDataList.front().placementLocation);
    // These keys differ from Int3 and Int14 above, so neither set replaces the other's values.
    intParams =
        Merged(intParams,
               {{Int4, event->GetUnlockLevel()}, {Int5, event->isNFTLockedEvent()}, {Int15, event->IsEventLocked()}});
    floatParams = battle::BattleBi::GetCommonFloatParams(*event);
}

// Takes just the two times, so nothing else of a battle event is merged in.
ArenaClickEvent::ArenaClickEvent(int32_t eventStartTime, int32_t eventEndTime) {
    strParams = Words(StrellBiConstants::BI_CLICK, "select_arena", "arena");
    intParams = {{Int3, EventFacts::QaFlag()}, {Int12, eventStartTime}, {Int13, eventEndTime}};
}

}
