#pragma once

#include <memory>
#include <string>

#include "game/Namespaces.h"

namespace gameContent {
struct BattleEvent;
}

namespace battle {

/// With which game data a battle starts.
enum class GameChoice {
    /// The record that all share, with the battle mode selected in it.
    BattleMode,
    /// A copy with the battle mode selected, and the event's own values over that.
    EventOverride,
    /// The shared record as it stands.
    AsItIs,
};

/// Hands an event to the battle flow, which asks for its fee. No lock is checked. Nothing happens while a battle is
/// under way.
void StartLobbyBattle(std::shared_ptr<gameContent::BattleEvent> event, std::string trigger,
                      GameChoice choice = GameChoice::BattleMode);

/// "fue" for a first match, else "contest".
std::string ContestTrigger(const gameContent::BattleEvent& event);

}
