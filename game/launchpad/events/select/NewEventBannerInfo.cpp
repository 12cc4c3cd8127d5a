/*
 * Shows "NEW" on an event's card while StaticDataUseCase lists its id as new and the caller's
 * conditions hold, and takes the id off that list once seen.
 */
#include "game/launchpad/events/select/NewEventBannerInfo.h"

#include "game/gameContent/StaticDataUseCase.h"

namespace launchpad {

using gameContent::StaticDataUseCase;

void NewEventBannerInfo::Initialize(const std::string& eventId, bool conditionsToMeet) {
    eventId_ = eventId;
    Initialize(conditionsToMeet && StaticDataUseCase::Instance()->IsNewEvent(eventId));
    SetBannerText("NEW");
}

void NewEventBannerInfo::MarkSeen() {
    // Without an active banner the id isn't cleared, so an event that was held back stays new.
    if (!IsActive()) return;
    SetBannerVisibility(false);
    StaticDataUseCase::Instance()->ClearNewEventId(eventId_);
}

}
