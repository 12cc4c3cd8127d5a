#pragma once

#include <memory>

#include "game/Namespaces.h"
#include "game/gameContent/EventList.h"
#include "game/gameContent/data/GameModes.h"
#include "game/gameContent/events/EventState.h"

namespace engine {
class Sprite;
}

namespace launchpad {

/// The event that the player has chosen, as cards, requirements and tournament screens share it.
struct EventModeSelectData {
    gameContent::EventSelectModeType ModeType{};
    /// May be null.
    std::shared_ptr<Sprite> ModeIcon;
    std::shared_ptr<gameContent::BattleEvent> CurrentBattleEvent;
    /// The player can't pay the fee that the card shows.
    bool InsufficientBalance = false;

    /// Checks the locks of a live event.
    EventState EventStatus() const;
};

}
