#pragma once

#include "engine/app/Global.h"
#include "engine/event/Event.h"
#include "game/Namespaces.h"

namespace common {

/// What concerns the whole app and has no sender.
class GlobalEvents {
public:
    /// A sign-in has ended or a profile was saved; tells whether the server agreed.
    static inline Global<Event<bool>> OnRegistrationCompleted;
    /// The signed-in player has been led into the game.
    static inline Global<Event<>> OnBoardingCompleted;
    static inline Global<Event<>> OnSeasonalCurrencyTimerEnded;
};

}
