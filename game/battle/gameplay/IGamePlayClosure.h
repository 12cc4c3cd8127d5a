#pragma once

#include "engine/data/Text.h"
#include "game/Namespaces.h"

namespace battle {

/// How the game-play step ends, for whoever leads from step to step.
class IGamePlayClosure {
public:
    virtual ~IGamePlayClosure() = default;
    /// On to the result.
    virtual void OnGameNextStep() = 0;
    virtual void OnMatchFailed() = 0;
    /// A new match is to be found, without this opponent.
    virtual void OnGameAbandon(const Text& lastUserId) = 0;
    /// The own end is on its way: the experience that comes from now on belongs to this match.
    virtual void SubscribeToXPUpdateEvent() = 0;
};

}
