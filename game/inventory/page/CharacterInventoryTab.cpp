#include "game/inventory/page/CharacterInventoryTab.h"

#include "game/inventory/page/CharacterInventoryTabs.h"
#include "game/ui/build/Build.h"
#include "game/ui/panel/UiManager.h"
#include "game/ui/tabs/TabController.h"

namespace inventory {

void CharacterInventoryTab::Fill(launchpad::LobbyPage& page) {
    page.root.Add<CharacterInventoryTab>([&](CharacterInventoryTab& tab) {
        tab.tabController = TabBar(page.body);
        using enum CharacterInventoryTabs::Enum;
        for (auto sub : {CHAMPS, PASSES, GEAR, OTHER})
            AddTab(tab.tabController, CharacterInventoryTabs::ToUIString(sub));
        Spacer(page.body);
    });
}

void CharacterInventoryTab::ShowTab(const std::string& triggerSource) {
    UiManager::SetUiPage(GetUiPage());
    LaunchpadTabControllerBase::ShowTab(triggerSource);
}

std::function<void()> CharacterInventoryTab::GetTabInitializer(const Text&) { return nullptr; }

}
