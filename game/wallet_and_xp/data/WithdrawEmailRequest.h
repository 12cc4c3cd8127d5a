#pragma once

#include "engine/data/Record.h"
#include "engine/data/Text.h"
#include "game/Namespaces.h"

namespace wallet_and_xp {

/// The player asks to be paid out.
struct WithdrawEmailRequest {
    Text withdrawAmount, withdrawToId, withdrawTo, emailId;
};
RECORD(WithdrawEmailRequest, withdrawAmount, withdrawToId, withdrawTo, emailId)

}
