#pragma once

#include "engine/event/Query.h"
#include "game/bi/BiEvent.h"

namespace fue {

/// What a player does in the game's tutorial.
class TutorialBi : public BiEvent {
public:
    TutorialBi() : BiEvent("game_tutorial") {}
    static inline Global<TutorialBi> Instance;
    /// How many guided steps have been shown; answered by whoever shows them.
    static inline Global<Query<int32_t>> ViewNumber;

    void SendTutorialViewEnd();
};

}
