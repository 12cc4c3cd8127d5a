#pragma once

#include <functional>
#include <string>

#include "engine/app/Global.h"
#include "engine/event/Event.h"
#include "game/Namespaces.h"

namespace core {

/// The device's dialog that hands a text to another app.
struct ShareSheet {
    /// Whether the player shared it, and with which app; that is empty when he chose none.
    using Answer = std::function<void(bool shared, const std::string& target)>;

    /// Whoever stands for the device listens. Without a listener no answer comes.
    static inline Global<Event<const std::string&, const Answer&>> Open;
};

}
