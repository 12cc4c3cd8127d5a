/*
 * Repeats an event's remaining time and status to a callback for as long as its owner's routine
 * runs.
 */
#include "game/gameContent/events/EventCountdown.h"

#include "engine/routine/Calls.h"
#include "engine/text/Strings.h"
#include "game/gameContent/data/BattleEvent.h"

namespace launchpad {

void EventCountdown::Start(Component& owner, std::shared_ptr<gameContent::BattleEvent> event, OnTick onTick,
                           bool uppercase) {
    Stop();
    auto tick = [event = std::move(event), onTick = std::move(onTick), uppercase] {
        // Asked before the status is read, because asking is what lets the event notice a change.
        std::string text = event->GetRemainingTimeText(uppercase);
        onTick({*event->eventDisplayStatus, std::move(text)});
    };
    if (owner.Owner().ActiveInHierarchy()) owner.StartRoutine(ticking_, CallEvery(1, tick));
    // Comes after the routine's start, so that a Stop called from this tick ends the routine too.
    tick();
}

void EventCountdown::Stop() { ticking_.Stop(); }

bool EventCountdown::MayShow(const gameContent::BattleEvent& event, const std::string& text) {
    // An unset hideEndTime counts as not hidden. "Ends in 3d" and "Event Ended" both contain
    // "End".
    return event.hideEndTime != true || !Contains(text, "End");
}

}
