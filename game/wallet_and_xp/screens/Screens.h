#pragma once

namespace wallet_and_xp {

/// The templates of the starter pack, of a fee's breakup and of the ticket info.
void RegisterPanels();

}
