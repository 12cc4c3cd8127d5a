#pragma once

#include "game/common/gameInteraction/GamePlayEvent.h"

namespace gameInteraction {

/// Receives what other players' games tell.
class IGamePlayEventListener {
public:
    virtual ~IGamePlayEventListener() = default;
    virtual void OnGamePlayEventFromPellmar(const GamePlayEvent& event) = 0;
};

}
