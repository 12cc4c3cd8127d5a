/*
 * Declares the market tab whose Fill attaches it to a given lobby page.
 */
#pragma once

#include "game/launchpad/lobby/LobbyPage.h"
#include "game/marketplace/page/ChampsMarketplaceTab.h"

namespace marketplace {

/// The game's own page.
class DarizeMarketplaceTab : public ChampsMarketplaceTab {
public:
    static void Fill(launchpad::LobbyPage& page);
};

}
