#pragma once

#include "engine/data/Enum.h"

namespace match {

/// Where a rally stands, or how it ended.
ENUM(BallState, UNSERVED, WAITINGFORPLAYERSTOHOME, INPLAY, OOB, NET, DOUBLE, NOTOVER)

ENUM(GameMode, Tutorial, Practice, Normal, Bullseye, Battle)

/// What the ball touched.
ENUM(CollisionType, None, Net, PlayerBounds, OpponentBounds, GroundBack, GroundLeft, GroundRight)

/// What kind of machine plays the match: the dedicated server, a phone in a networked match, or both at once for a
/// match played on one phone.
struct MatchRole {
    bool server = true;
    bool client = true;

    bool IsDedicated() const { return server && !client; }
    bool IsPureClient() const { return client && !server; }
    bool IsSingleplayer() const { return server && client; }
};

}
