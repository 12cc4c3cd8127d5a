#pragma once

#include <string>

#include "engine/app/Global.h"
#include "engine/data/Enum.h"
#include "engine/data/Json.h"
#include "engine/event/Event.h"
#include "game/Namespaces.h"

namespace common {

/// Where the engine's settings came from.
ENUM(SettingsOrigin, Default, Cached, Remote)

/// The engine's own remote settings. No service stands behind them: a fetch brings what was put in here.
class EngineSettings {
public:
    std::string environment;
    /// An object of keys and values.
    Json values;
    SettingsOrigin origin = SettingsOrigin::Default;

    /// Ends in the next frame.
    void Fetch();
    Event<SettingsOrigin> OnFetched;

    static inline Global<EngineSettings> Current;
};

}
