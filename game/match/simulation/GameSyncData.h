#pragma once

#include "engine/math/Math.h"
#include "game/match/simulation/MatchTypes.h"

namespace match {

/// A match as the server sees it, for a client that missed a part of it. The player fields are those of player 1, and
/// all places are in player 1's view.
struct GameSyncData {
    bool firstServe = false, playerLastServed = false, lastServeTurn = false, serving = false;
    bool playerRightPosition = false, matchInProgress = false;

    struct Side {
        int points = 0;
        engine::Vec3 position{0, 0, 0}, targetPosition{0, 0, 0};
        float accuracy = 0, currentSpeed = 0, stamina = 0, startRallyStamina = 0;
        bool serving = false, bot = false, moving = false;
    };
    Side player, opponent;

    float ballTime = 0;
    bool playerHit = false, inBounds = false, bouncedInBounds = false, motionPaused = false;
    bool critShot = false, slamShot = false, lobShot = false;
    engine::Vec3 ballHitStart{0, 0, 0}, velocity{0, 0, 0};
    float gravity = 0;
    uint32_t rallyLength = 0;
    BallState ballState = BallState::UNSERVED;
};

}
