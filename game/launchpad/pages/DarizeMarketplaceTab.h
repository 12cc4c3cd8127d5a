/*
 * Adds to the inherited marketplace tab only the builder of its page.
 */
#pragma once

#include "game/launchpad/pages/ChampsMarketplaceTab.h"
#include "game/ui/lobby/LobbyPage.h"

namespace marketplace {

/// The game's own page.
class DarizeMarketplaceTab : public ChampsMarketplaceTab {
public:
    static void Fill(launchpad::LobbyPage& page);
};

}
