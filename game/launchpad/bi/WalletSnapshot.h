#pragma once

#include "game/bi/BiTables.h"

namespace launchpad {

/// The player's level and balances, as the header and the footer report them. A wallet that he hasn't counts as 0.
BiSlots WalletSnapshot();

}
