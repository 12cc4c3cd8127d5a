/*
 * Turns the status that the current battle event reports into the state its card shows, asking
 * about locks only while the event is live.
 */
#include "game/gameContent/events/EventModeSelectData.h"

#include "game/gameContent/data/BattleEvent.h"

namespace launchpad {

// CurrentBattleEvent must be set before the call.
EventState EventModeSelectData::EventStatus() const {
    using enum gameContent::EventDisplayStatus;
    switch (CurrentBattleEvent->GetEventStatus()) {
        case notToDisplay:
            return EventState::Hidden;
        case beforeStart:
            return EventState::BeforeStart;
        case live:
            return CurrentBattleEvent->CheckIfEventIsUnlocked() ? EventState::Open : EventState::Locked;
        case result:
        case resultPending:
            return EventState::Closed;
        case concluded:
            break;
    }
    // A concluded event breaks out of the switch and ends here.
    return EventState::Expired;
}

}
