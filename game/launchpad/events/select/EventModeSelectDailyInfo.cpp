/*
 * Feeds an event tab with the events placed under Daily, reports switches to that tab, and lets
 * through only the notifications that carry its own badge.
 */
#include "game/launchpad/events/select/EventModeSelectDailyInfo.h"

#include "game/gameContent/StaticDataUseCase.h"
#include "game/launchpad/bi/GameEventClickEvent.h"

namespace launchpad {

gameContent::EventList EventModeSelectDailyInfo::PlacedEvents() const {
    return gameContent::StaticDataUseCase::Instance()->GetGameEventsFor(gameContent::PlacementLocation::Daily);
}

void EventModeSelectDailyInfo::AppendListView() {
    CustomLogger::Log("Event: AppendListView");
    EventTabContent::AppendListView();
}

void EventModeSelectDailyInfo::OnTabChange() { GameEventTabChangeEvent("season", "daily").Send(); }

// Type and animation are passed on unchanged; a notification with any id other than Badge() is
// ignored.
void EventModeSelectDailyInfo::SendNotification(NewNotificationId id, bool show, const std::string& message, int value,
                                                NewNotificationType type, bool animate) {
    if (id == Badge()) INotification::SendNotification(id, show, message, value, type, animate);
}

}
