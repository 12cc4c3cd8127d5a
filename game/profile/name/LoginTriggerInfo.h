#pragma once

#include "engine/data/Text.h"
#include "game/Namespaces.h"

namespace profile {

/// For analytics: the screen that has asked the player to sign up, and what led him there.
struct LoginTriggerInfo {
    Text trigger, triggerCta;
};

}
