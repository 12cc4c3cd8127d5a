#pragma once

#include "engine/app/Global.h"
#include "engine/event/Event.h"
#include "game/Namespaces.h"

namespace authentication {

/// Tells that the user signed out or changed their profile. Any thread may add and remove listeners.
class SignoutEvent {
public:
    static inline Global<Event<>> OnSignoutEvent;

    static void TriggerProfileChanged() { (*OnSignoutEvent)(); }
    static void ResetEvent() { OnSignoutEvent->RemoveAll(); }
};

}
