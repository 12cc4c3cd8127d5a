#pragma once

#include <functional>
#include <optional>

#include "engine/data/Record.h"
#include "game/Namespaces.h"
#include "game/common/lifetime/Singleton.h"

namespace liveops {

struct KinoaInAppMessageBody {
    Text InAppMessageId, Uuid, Platform;
};
RECORD(KinoaInAppMessageBody, (InAppMessageId, "inAppMessageId"), (Uuid, "uuid"), (Platform, "platform"))

struct KinoaInAppMessageResponseData {
    Text Status;
};
RECORD(KinoaInAppMessageResponseData, (Status, "status"))

/// Asks the back end for what a free live offer gives.
class KinoaManagerService : public Singleton<KinoaManagerService> {
public:
    /// None after any failure.
    using Callback = std::function<void(const std::optional<KinoaInAppMessageResponseData>&)>;

    void GetRewards(const KinoaInAppMessageBody& body, Callback callback);
};

}
