#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/event/Event.h"
#include "engine/event/Query.h"
#include "game/ui/lobby/DeeplinkNavigationDependencies.h"
#include "game/ui/panel/UiPage.h"

namespace launchpad {

/// Links to the pages of the lobby, by their paths. The `DeeplinkManager` follows them.
struct DeeplinkHooks {
    /// Nothing happens in an app without a lobby.
    static inline Global<Event<const DeeplinkNavigationDependencies&>> OnLink;

    struct Season {
        /// "coming_soon" before it has begun.
        std::string cardType;
        /// None without an active challenge.
        std::optional<std::string> challengeName;
        int dailyChallengeIndex = 0;
    };

    // The pages' owners listen here. Quests, events and shop fail without theirs.

    /// The page to return to, what to call when the panel shows and when it hides, and whether it hides the last one.
    static inline Global<Event<UiPage, std::function<void()>, std::function<void(bool)>, bool>>
        OnShowUnFilteredCharacterInfoPanel;
    static inline Global<Query<Season>> CurrentSeason;
    /// With the trigger source.
    static inline Global<Event<const std::string&>> OnShowChallengeViewScreen;
    /// The event selection shows, and is to scroll to this event if one is named.
    static inline Global<Event<std::optional<int>>> OnEventSelectionShown;
    /// The lobby shows, and is to move to this tab; with the trigger source.
    static inline Global<Event<UiPage, const std::string&>> OnNavigateToTab;
};

}
