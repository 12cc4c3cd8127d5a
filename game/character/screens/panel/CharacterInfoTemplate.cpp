// What the champ's screen is made of.

#include "game/character/screens/panel/ChampTab.h"
#include "game/character/screens/panel/DarizeCharacterInfoPanel.h"
#include "game/inventory/page/CollectionHue.h"
#include "game/marketplace/sell/SellTab.h"
#include "game/ui/build/Build.h"

namespace character {

namespace {

// A row of the tab bar. `make` stays null for a row that names no builder.
struct TabEntry {
    const char *name, *picture;
    /// Builds the tab's content into a column that fills the body.
    Ref<ChampTab> (*make)(SceneObject& place) = nullptr;
};

// The tabs are added in this order, so moving a row moves its tab.
constexpr TabEntry Tabs[] = {
    {"Info", "muscle"},
    {"Recruit", "recruit_pass"},
    {"Sell", "money_bag", &marketplace::SellTab::Make},
    {"Scrap", "shard_crystal"},
};

// Handed to `RegisterPanel` as the step that fills the page. The page's own title serves as the
// panel's header text, the body gets just a spacer, and the tab bar sits in the footer.
void FillPanel(DarizeCharacterInfoPanel& panel, Page& page) {
    panel.headerText = page.title;
    Spacer(page.body);
    panel.tabController = TabBar(page.footer);
    for (const TabEntry& entry : Tabs) AddTab(panel.tabController, entry.name, entry.picture);
}

}

// Ties the panel type to this class, its address, its page settings and `FillPanel`.
void DarizeCharacterInfoPanel::Register() {
    RegisterPanel<DarizeCharacterInfoPanel>(
        PanelType::CharacterInfoPanel, "panels/champ",
        {.title = "CHAMP INFO", .back = true, .ground = false, .hue = inventory::CollectionHue::Champs}, FillPanel);
}

}
