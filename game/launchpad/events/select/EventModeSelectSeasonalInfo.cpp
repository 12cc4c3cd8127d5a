/*
 * Feeds an event tab with the events placed under Seasonal, and reports switches to it. The cards
 * are listened to only once they have been laid out.
 */
#include "game/launchpad/events/select/EventModeSelectSeasonalInfo.h"

#include "game/gameContent/StaticDataUseCase.h"
#include "game/launchpad/bi/GameEventClickEvent.h"

namespace launchpad {

gameContent::EventList EventModeSelectSeasonalInfo::PlacedEvents() const {
    return gameContent::StaticDataUseCase::Instance()->GetGameEventsFor(gameContent::PlacementLocation::Seasonal);
}

void EventModeSelectSeasonalInfo::OnLaidOut(const TweenHandle* popIn) {
    // An empty tab has no cards to listen to, but the base class still finishes the layout.
    if (!ModeCards().empty()) ListenToCards(true);
    EventTabContent::OnLaidOut(popIn);
}

void EventModeSelectSeasonalInfo::OnTabChange() { GameEventTabChangeEvent("daily", "seasonal").Send(); }

// Type and animation asked for by the caller are ignored: this badge uses the default type and
// doesn't move.
void EventModeSelectSeasonalInfo::SendNotification(NewNotificationId id, bool show, const std::string& message,
                                                   int value, NewNotificationType, bool) {
    if (id == Badge())
        INotification::SendNotification(id, show, message, value, NewNotificationType::NOTIFICATION_DEFAULT, false);
}

}
