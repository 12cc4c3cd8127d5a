#pragma once

#include "game/match/simulation/MatchTypes.h"

namespace match {

/// A referee that decides in place of the built-in rules everything that follows a verdict.
class IMatchOfficiator {
public:
    virtual ~IMatchOfficiator() = default;
    virtual void Officiate(bool playerHit, BallState ballState, bool serving, bool firstServe, bool lastServeTurn) = 0;
};

}
