/*
 * Declares the tab for seasonal events, which leaves the list itself to EventTabContent and
 * supplies what differs: its events, its badge, its section name and a step after layout.
 */
#pragma once

#include "game/launchpad/events/select/EventTabContent.h"

namespace launchpad {

/// The seasonal events on a tab of their own.
class EventModeSelectSeasonalInfo : public EventTabContent {
public:
    void OnTabChange() override;
    /// Only its own badge.
    void SendNotification(NewNotificationId id, bool show, const std::string& message, int value,
                          NewNotificationType type, bool animate) override;

private:
    // SendNotification compares incoming ids with this one, so changing it changes which
    // notifications get through.
    NewNotificationId Badge() const override { return NewNotificationId::NEW_SEASONAL_EVENT; }
    gameContent::EventList PlacedEvents() const override;
    const char* SectionOf(const gameContent::BattleEvent&) const override { return "seasonal"; }
    void OnLaidOut(const TweenHandle* popIn) override;
};

}
