#pragma once

#include "game/gameContent/data/BattleEvent.h"

namespace battle {

/// Where "continue" leads from a result.
struct ResultExit {
    enum class Way { Lobby, EventSelection, TournamentLobby };

    /// Null for a story stage.
    const gameContent::BattleEvent* event = nullptr;
    bool isStory = false;
    /// He hasn't been shown the home page yet.
    bool isNewPlayer = false;
    bool switchesToHome = false;
    // The screens that this build has.
    bool hasEventSelection = false, hasTournamentLobby = false;

    /// For the signed-in player, by the remote settings.
    static ResultExit Of(const gameContent::BattleEvent* event, bool isStory);
    Way Choose() const;
};

}
