#include "game/shop/page/DarizeShopTab.h"

#include "game/ui/build/Build.h"

namespace shop {

void DarizeShopTab::Fill(launchpad::LobbyPage& page) {
    page.root.Add<DarizeShopTab>();
    Write(Centered(page.body), "New offers are on their way.", Normal, Tone::Dim());
}

}
