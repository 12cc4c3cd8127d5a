#pragma once

#include <string>

#include "engine/app/Global.h"
#include "engine/event/Event.h"
#include "game/Namespaces.h"

namespace core {

/// Opens web addresses outside the app.
class UrlOpener {
public:
    /// The device does it.
    static inline Global<Event<const std::string&>> OnOpen;

    static void Open(const std::string& url) { (*OnOpen)(url); }
};

}
