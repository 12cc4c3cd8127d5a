#pragma once

#include <functional>
#include <memory>

#include "engine/app/Global.h"
#include "engine/event/Event.h"
#include "engine/event/Query.h"
#include "game/gameContent/events/EventModeSelectData.h"
#include "game/ui/panel/UiPage.h"

namespace launchpad {

/// The statics of the event-mode panel, which derives from this: what it shares with the lobby and the result screens.
struct EventModeSelectHooks {
    using Chosen = const std::shared_ptr<EventModeSelectData>&;
    using Callback = const std::function<void()>&;

    /// The event that was last started from the panel; null once the player has left for somewhere else.
    static inline Global<std::shared_ptr<gameContent::BattleEvent>> LastSelectedBattle;

    // The lobby listens while it is there.

    /// Whether the selected champ, or its gear, suits the event. A no also runs the callback.
    static inline Global<Query<bool, Chosen, Callback>> VerifySelectedCharacter, VerifySelectedGear;
    /// Open the champ screen with only what the event allows.
    static inline Global<Event<UiPage, Chosen, const std::function<void(bool)>&, Callback>>
        ShowChampFilteredCharacterInfoPanel, ShowGearFilteredCharacterInfoPanel;
};

}
