#pragma once

#include <cstdint>

#include "engine/app/Global.h"
#include "engine/event/Event.h"
#include "engine/event/Query.h"
#include "game/Namespaces.h"

namespace launchpad {

/// Where matches, live-ops, offers and the story meet the lobby.
struct LobbyHooks {
    /// The lobby's scene.
    static constexpr int SceneIndex = 1;
    /// Leads there from everywhere else.
    static inline Global<Event<>> OnLobbyWanted;
    /// A good moment for a live-ops message.
    static inline Global<Event<>> OnLiveOpsMoment;
    /// A figure that nudges depend on, by its name.
    static inline Global<Event<const std::string&, int64_t>> OnNudgeTriggerValue;
    /// What the player owns and has done, for the rules of nudges and guided steps.
    static inline Global<Query<Json>> PlayerFigures;
    /// The offer's popup raises these.
    static inline Global<Event<>> OnMerchandizeOfferPopupShown, OnMerchandizeOfferPopupClose;
    /// The story sets it to come up over the next lobby.
    static inline Global<bool> OpenStoryPanel;
};

}
