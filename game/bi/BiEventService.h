#pragma once

#include <cstdint>
#include <string>

#include "engine/data/OrderedMap.h"
#include "engine/data/Text.h"
#include "game/Namespaces.h"

namespace bi {

/// The analytics library's clock, and what goes with every event.
class BiEventService {
public:
    /// Unix milliseconds. The game takes it for the server's time.
    static int64_t GetServerTime();
    /// The player's variant in each test.
    static void SetABTestCommonParams(const OrderedMap<std::string, std::string>& variants, bool sendToServer);
    static void SetKinoaSessionId(const Text& sessionId);
};

}
