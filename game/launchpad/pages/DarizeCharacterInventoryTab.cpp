/*
 * Builds the lobby's inventory page and keeps the lobby's bars in step with it. Fill makes the tab
 * bar, the content columns, the badges and the toast template, and stores them in inherited
 * fields. When the page is shown, ShowTab looks up the lobby panel and keeps it. The other
 * overrides work through that reference and leave the bars alone until it is found.
 */
#include "game/launchpad/pages/DarizeCharacterInventoryTab.h"

#include "game/inventory/badges/InventoryBadges.h"
#include "game/inventory/cards/CharacterInventoryChampsInfo.h"
#include "game/inventory/cards/CharacterInventoryPassesInfo.h"
#include "game/inventory/gear/CharacterInventoryGearInfo.h"
#include "game/inventory/page/CharacterInventoryTabs.h"
#include "game/launchpad/lobby/LaunchpadPanel.h"
#include "game/ui/badges/Badge.h"
#include "game/ui/build/Build.h"
#include "game/ui/tabs/TabController.h"
#include "game/ui/tabs/TabItem.h"

namespace inventory {

using launchpad::LaunchpadPanel;
using launchpad::NewNotificationId;
using Tabs = CharacterInventoryTabs;

namespace {

/// What the tab shows while it is selected.
SceneObject& Content(const Ref<TabItem>& tab, SceneObject& column) {
    // The link through tabContent ties the column to its tab; the caller only has to fill the
    // column it gets back.
    SceneObject& content = Grow(Column(column, {.gap = 14}));
    content.name = tab->tabName.Str();
    tab->tabContent = &content;
    return content;
}

}

void DarizeCharacterInventoryTab::Fill(launchpad::LobbyPage& page) {
    page.root.Add<DarizeCharacterInventoryTab>([&](DarizeCharacterInventoryTab& inventory) {
        inventory.tabController = TabBar(page.body);
        auto addTab = [&](Tabs::Enum tab) { return AddTab(inventory.tabController, Tabs::ToUIString(tab)); };
        Ref<TabItem> champs = addTab(Tabs::CHAMPS), passes = addTab(Tabs::PASSES), gear = addTab(Tabs::GEAR);
        // OTHER gets neither a badge nor a content column, so it must stay unavailable until it
        // has something to show.
        addTab(Tabs::OTHER)->tabAvailable = false;
        using launchpad::AddBadge;
        AddBadge<CharacterInventoryChampTabNotification>(champs->Owner(), NewNotificationId::INVENTORY_CHAMP, true);
        AddBadge<CharacterInventoryPassesTabNotification>(passes->Owner(), NewNotificationId::INVENTORY_PASSES, true);
        AddBadge<CharacterInventoryGearTabNotification>(gear->Owner(), NewNotificationId::INVENTORY_GEAR, true);

        inventory.champsInfo = CharacterInventoryChampsInfo::Make(Content(champs, page.body));
        inventory.passesInfo = CharacterInventoryPassesInfo::Make(Content(passes, page.body));
        inventory.gearInfo = CharacterInventoryGearInfo::Make(Content(gear, page.body));
        inventory.toast = character::Toast::MakeTemplate(page.body);
        inventory.comingSoonParent = &page.body;
        // Both names come from the same ToUIString call that labelled the tabs, so they match the
        // CHAMPS tab exactly.
        inventory.TabToInitialize = inventory.SelectedTabName = Tabs::ToUIString(Tabs::CHAMPS);
    });
}

void DarizeCharacterInventoryTab::ShowBars() {
    if (!launchpadPanel) return;
    launchpadPanel->ShowFooter(true);
    launchpadPanel->ShowHeader();
}

void DarizeCharacterInventoryTab::ShowTab(const std::string& triggerSource) {
    // The panel may not be registered yet; then the lookup is repeated at the next show. The
    // spawner is taken over before the base method runs, so that the base already finds it set.
    if (!launchpadPanel) {
        launchpadPanel = LaunchpadPanel::Registered();
        if (launchpadPanel) characterSpawner = launchpadPanel->characterSpawner;
    }
    CharacterInventoryTab::ShowTab(triggerSource);
    if (launchpadPanel) launchpadPanel->ShowHeader();
}

void DarizeCharacterInventoryTab::HideTab() {
    CharacterInventoryTab::HideTab();
    ShowBars();
}

void DarizeCharacterInventoryTab::OnInfoPanelClose(UiPage page, bool gotoHome) {
    CharacterInventoryTab::OnInfoPanelClose(page, gotoHome);
    // Going home is left out here because OnHomeButtonClicked brings the bars back itself before
    // it changes the tab.
    if (page == UiPage::CharacterInventory && !gotoHome) ShowBars();
}

void DarizeCharacterInventoryTab::OnHomeButtonClicked() {
    if (!launchpadPanel) return;
    ShowBars();
    launchpadPanel->NavigateToTab(UiPage::Playground, "inventory_view", true);
}

}
