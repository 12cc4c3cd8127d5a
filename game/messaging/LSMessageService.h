#pragma once

#include "engine/event/Event.h"
#include "game/common/lifetime/Singleton.h"
#include "game/messaging/LSConnStatus.h"

namespace messaging {

/// The real-time channel to the server.
class LSMessageService : public Singleton<LSMessageService> {
public:
    /// On the main thread, after every report of the connection.
    Event<LSConnStatus> OnLsConnectionStateChanged;
};

}
