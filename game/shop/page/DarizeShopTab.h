#pragma once

#include "game/launchpad/lobby/LobbyPage.h"
#include "game/shop/page/ShopTab.h"

namespace shop {

/// The game's own page.
class DarizeShopTab : public ShopTab {
public:
    /// Of the shop's screens, as `AreaHue` takes it.
    static constexpr float Hue = 135;

    static void Fill(launchpad::LobbyPage& page);
};

}
