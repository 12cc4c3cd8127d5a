/*
 * Asks the current native device for Android's notification permission, unless it is already held,
 * and logs the answer.
 */
#include "game/core/device/ATTRequest.h"

#include "game/core/device/INativeDevice.h"

namespace core {

namespace {

const std::string Notifications = "android.permission.POST_NOTIFICATIONS";

const char* AnswerText(INativeDevice::Permission answer) {
    switch (answer) {
        case INativeDevice::Permission::Granted:
            return "granted";
        case INativeDevice::Permission::Denied:
            return "denied";
        case INativeDevice::Permission::DeniedForGood:
            return "denied and don't ask again";
    }
    return "";
}

}

void ATTRequest::RequestAppTrackingAuthorization(std::function<void()> onDone) {
    // Not checked for null, so a device must be set before the first request.
    INativeDevice& device = **INativeDevice::Current;
    if (device.HasPermission(Notifications)) {
        if (onDone) onDone();
        return;
    }
    // The callback is moved into the lambda because the answer may come after this function has
    // returned.
    device.RequestPermission(Notifications, [onDone = std::move(onDone)](INativeDevice::Permission answer) {
        // Runs before the answer is logged.
        if (onDone) onDone();
        CustomLogger::Log(fmt::format("Android Notification Permission {} : {}", AnswerText(answer), Notifications));
    });
}

}
