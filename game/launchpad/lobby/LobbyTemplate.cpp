// What the lobby is made of.

#include "engine/ui/Widgets.h"
#include "game/character/carousel/ChampStage.h"
#include "game/launchpad/cash/WalletTab.h"
#include "game/launchpad/contest/ContestPage.h"
#include "game/launchpad/footer/LaunchpadFooter.h"
#include "game/launchpad/header/LaunchpadHeader.h"
#include "game/launchpad/home/HomePage.h"
#include "game/launchpad/home/PlayGroundTab.h"
#include "game/launchpad/lobby/CollectionNews.h"
#include "game/launchpad/lobby/ConnectionWatch.h"
#include "game/launchpad/lobby/LaunchpadHandler.h"
#include "game/launchpad/lobby/LaunchpadPanel.h"
#include "game/launchpad/lobby/QuickPlayHint.h"
#include "game/launchpad/pages/DarizeCharacterInventoryTab.h"
#include "game/launchpad/pages/DarizeMarketplaceTab.h"
#include "game/leaderboard/LeaderboardTemplates.h"
#include "game/profile/tab/DarizeProfileTab.h"
#include "game/shop/page/DarizeShopTab.h"
#include "game/ui/build/Build.h"
#include "game/ui/layout/SafeAreaManager.h"
#include "game/ui/lobby/LobbyPage.h"
#include "game/ui/theme/CollectionHue.h"

namespace launchpad {

namespace {

// One entry of the strip. The fill function puts the content into an empty page, and an entry that
// names no hue gets 0.
struct StripPage {
    const char* name;
    void (*fill)(LobbyPage&);
    float hue = 0;
};

/// From left to right.
constexpr StripPage Strip[] = {
    {"Shop", &shop::DarizeShopTab::Fill, shop::DarizeShopTab::Hue},
    {"Inventory", &inventory::DarizeCharacterInventoryTab::Fill, inventory::CollectionHue::Champs},
    {"Contests", &FillContestPage, AreaHue::Contests},
    {"Home", &FillHomePage},
    {"Cash", &WalletTab::Fill, AreaHue::Cash},
    {"Market", &marketplace::DarizeMarketplaceTab::Fill, inventory::CollectionHue::Market},
    {"Profile", &profile::DarizeProfileTab::Fill, AreaHue::Profile},
};

// Pages are added in the order of Strip, and that order later decides which way a slide goes. The
// carousel and the hint must already be set on the lobby, because pages hand over their champ area
// and hint hands here.
void MakePages(LaunchpadPanel& lobby, SceneObject& strip) {
    for (const StripPage& entry : Strip) {
        // This object lives until the end of the pass, so it spans the making and filling of one
        // page and is gone before the next.
        AreaHue hue(entry.hue);
        LobbyPage page = MakeLobbyPage(strip, entry.name);
        page.root.SetActive(false);
        entry.fill(page);
        lobby.launchpadtabs.push_back(page.root.Get<LaunchpadtabBase>());
        // If several pages have a champ area, the last one on the strip is the one that counts.
        if (page.champArea) lobby.characterSpawner->carousel->tappableArea = page.champArea;
        std::ranges::copy(page.hintHands, std::back_inserter(lobby.hint->handIcon));
    }
}

void MakeBars(LaunchpadPanel& lobby, SceneObject& screen) {
    SceneObject& safe = Stretch(MakeWidget<Rect>("Bars", screen)->Owner());
    // Only the rectangle that holds the bars is given to the safe area; the strip of pages is not.
    screen.Add<SafeAreaManager>([&](SafeAreaManager& area) { area.targetRectTransfromList = {safe.Get<Rect>()}; });
    lobby.Header = LaunchpadHeader::Make(safe);
    lobby.Footer = LaunchpadFooter::Make(safe, lobby);
    // Header and footer are linked only after both exist.
    lobby.Header->footer = &lobby.Footer->Owner();
    lobby.Footer->characterSpawner = lobby.characterSpawner;
}

Ref<SceneObject> MakeLobby() {
    SceneObject& root = MakeLayer("LaunchpadPanel", SortingOrder::Screen);
    // The steps depend on each other: the champs' stage and the hint come before the pages, and
    // the stage also before the bars.
    root.Add<LaunchpadPanel>([&](LaunchpadPanel& lobby) {
        lobby.type = PanelType::LaunchpadPanel;
        lobby.isBackAllowed = false;
        lobby.isPersistent = true;
        lobby.characterSpawner = character::MakeChampStage(nullptr);
        lobby.hint = root.Add<QuickPlayHint>();
        lobby.connection = root.Add<ConnectionWatch>();
        root.Add<CollectionNews>();
        root.Add<LaunchpadHandler>([&](LaunchpadHandler& hub) { hub.characterScroller = lobby.characterSpawner; });
        MakePages(lobby, Stretch(MakeWidget<Rect>("Strip", root)->Owner()));
        MakeBars(lobby, root);
        // This comes after MakePages because the page is looked up on the strip. GetTabPage throws
        // if no entry there is the Playground page.
        lobby.GetTabPage(UiPage::Playground).As<PlayGroundTab>()->leaderboardTab =
            leaderboard::MakeLeaderboardPage(root);
    });
    return &root;
}

}

void LaunchpadPanel::Register() { Templates::Register("panels/launchpad", &MakeLobby); }

}
