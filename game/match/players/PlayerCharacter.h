#pragma once

#include "game/match/players/CourtCharacter.h"

namespace match {

/// The champ of the local player. `Player` tells it when to wind up and to hit.
class PlayerCharacter : public CourtCharacter {
public:
    PlayerCharacter()
        : CourtCharacter({.isPlayer = true,
                          .serveHit = 0.29,
                          .followAfterHit = 0.4,
                          .followAfterServe = 1,
                          .modelPosition = {0, 0, 0},
                          .holdsLastPose = false}) {}
};

}
