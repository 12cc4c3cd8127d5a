#pragma once

#include "engine/app/Global.h"
#include "game/bi/BiEvent.h"

namespace settings {

/// The game asks for a permission in its own words, and the player answers.
class PermissionBI : public BiEvent {
public:
    PermissionBI() : BiEvent("permissions_teaser_non_blocking_nagging") {}
    static inline Global<PermissionBI> Instance;

    /// From now on the popup that asks for the location is reported.
    static void Register();

    void SendEvent(const Text& reason, const Text& triggerSource, const Text& title, const Text& text);
    void SendEvent(const Text& userAction, const Text& reason, const Text& triggerSource, const Text& title,
                   const Text& text);
};

}
