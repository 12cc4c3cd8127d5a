/*
 * Holds an event's name and parameters and hands them to `StrellBiIntegration`. Sending changes
 * nothing in the event, so it can be repeated.
 */
#include "game/bi/BiEvent.h"

#include "game/bi/StrellBiIntegration.h"
#include "game/core/platform/Attribution.h"

namespace bi {

BiEvent::BiEvent(std::string eventName, StrParams strParams, IntParams intParams, FloatParams floatParams)
    : strParams(std::move(strParams)),
      intParams(std::move(intParams)),
      floatParams(std::move(floatParams)),
      eventName(std::move(eventName)) {}

void BiEvent::Send() const {
    Attribution& attribution = **Attribution::Current;
    std::string deviceId = attribution.IsEnabled() ? attribution.DeviceId() : "";
    // Set before the event is logged, so that this event can already carry it. An empty id is not
    // passed on.
    if (!deviceId.empty()) StrellBiIntegration::SetPartnerDeviceId(deviceId);
    StrellBiIntegration::LogCustomEventWithEventName(eventName, strParams, intParams, floatParams);
}

// The name stays, so the event can be filled and sent again.
void BiEvent::Dispose() {
    strParams.Clear();
    intParams.Clear();
    floatParams.Clear();
}

}
