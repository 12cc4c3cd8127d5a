#pragma once

#include <cstdint>
#include <string>

#include "game/Namespaces.h"

namespace settings {

/// Opens the share sheet with the player's invitation, and reports what becomes of it under the trigger's name.
void InviteFriend(const std::string& trigger, const std::string& message = "", int64_t secondsLeft = 0);

}
