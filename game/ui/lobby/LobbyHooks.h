#pragma once

#include <cstdint>

#include "engine/app/Global.h"
#include "engine/event/Event.h"
#include "engine/event/Query.h"
#include "game/Namespaces.h"

namespace launchpad {

/// Where live-ops, offers and the story meet the lobby.
struct LobbyHooks {
    /// A good moment for a live-ops message.
    static inline Global<Event<>> OnLiveOpsMoment;
    /// A figure that nudges depend on, by its name.
    static inline Global<Event<const std::string&, int64_t>> OnNudgeTriggerValue;
    /// The offer's popup raises these.
    static inline Global<Event<>> OnMerchandizeOfferPopupShown, OnMerchandizeOfferPopupClose;
    /// The story sets it to come up over the next lobby.
    static inline Global<bool> OpenStoryPanel;
};

}
