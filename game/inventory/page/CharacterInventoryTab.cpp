/*
 * Runs the inventory page of the lobby: its sub-tabs, its badge, and the way to a champ's screen
 * and back. Showing the page registers for the cards' manage button, and hiding it unregisters. A
 * tap on that button hides the page and asks for the info panel, whose closing callback either
 * brings the page back or goes home. GetTabInitializer turns a sub-tab's name into the function
 * that fills it, and InitializeTab runs such a function or shows a toast instead.
 */
#include "game/inventory/page/CharacterInventoryTab.h"

#include "game/character/CharacterModelInfoData.h"
#include "game/character/EnumExtensions.h"
#include "game/character/bi/ItemFacts.h"
#include "game/character/carousel/CharacterSpawner.h"
#include "game/character/model/References.h"
#include "game/inventory/bi/CharacterInventoryBi.h"
#include "game/inventory/cards/CharacterInventoryChampsInfo.h"
#include "game/inventory/cards/CharacterInventoryPassesInfo.h"
#include "game/inventory/gear/CharacterInventoryGearInfo.h"
#include "game/inventory/page/CharacterInventoryTabs.h"
#include "game/ui/badges/StaticBadge.h"
#include "game/ui/lobby/ICharacterInfoPanel.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/panel/UiManager.h"

namespace inventory {

using launchpad::NewNotificationId;
using launchpad::StaticBadge;
using Tabs = CharacterInventoryTabs;

void CharacterInventoryTab::ShowTab(const std::string& triggerSource) {
    // Opening the page counts as having seen the news, so its badge goes out.
    StaticBadge::Send(NewNotificationId::INVENTORY, false);
    UiManager::SetUiPage(GetUiPage());
    // Else the gear would be marked for the last event whose screen was open.
    if (auto shared = *character::References::Instance) shared->BattleEventFilterSet = nullptr;
    // Unregistering first means that a second ShowTab without a HideTab in between doesn't leave
    // the manage handler registered twice.
    UnregisterEvents();
    RegisterEvents();
    LaunchpadTabControllerBase::ShowTab(triggerSource);
    CharacterInventoryBi().SendInventoryViewOpenBi(TabToInitialize);
    CharacterInventoryBi().SendInventoryNavigateBi(SelectedTabName, TabToInitialize);
}

void CharacterInventoryTab::HideTab() {
    UnregisterEvents();
    LaunchpadTabControllerBase::HideTab();
}

void CharacterInventoryTab::RegisterEvents() {
    LaunchpadTabControllerBase::RegisterEvents();
    // The event belongs to the card class, not to one card or page, so the handler must come off
    // again when the page is hidden.
    CharacterInventoryCard::ManageButtonClicked->Add(this, &CharacterInventoryTab::HandleOnManageButtonClicked);
}

void CharacterInventoryTab::UnregisterEvents() {
    LaunchpadTabControllerBase::UnregisterEvents();
    CharacterInventoryCard::ManageButtonClicked->Remove(this, &CharacterInventoryTab::HandleOnManageButtonClicked);
}

// ---- sub-tabs

void CharacterInventoryTab::OnTabSelected(int index, const Text& name, bool available) {
    LaunchpadTabControllerBase::OnTabSelected(index, name, available);
    if (available) CharacterInventoryBi().SendInventoryNavigateBi(SelectedTabName, name);
}

void CharacterInventoryTab::InitializeTab(bool available, const std::function<void()>& initializer) {
    // A tab that isn't available gets only the toast, and its initializer doesn't run.
    if (!available) return character::Toast::ShowOnce(toastInstance_, toast, comingSoonParent, "Coming Soon");
    if (initializer) initializer();
    // Opening an available tab takes away a toast that is still there from one that wasn't.
    if (toastInstance_) toastInstance_->Delete();
}

// Looks for each label within the name, ignoring case, so "MY GEAR" finds the gear. The first
// match wins, in the order below. An unknown name gives an empty function, which InitializeTab
// skips.
std::function<void()> CharacterInventoryTab::GetTabInitializer(const Text& name) {
    auto isFor = [&](Tabs::Enum tab) { return ContainsIgnoreCase(name.Str(), Tabs::ToUIString(tab)); };
    if (isFor(Tabs::CHAMPS))
        return [this] {
            ChangeTab(champsInfo);
            if (champsInfo) champsInfo->Initialize(characterSpawner);
        };
    if (isFor(Tabs::PASSES))
        return [this] {
            ChangeTab(passesInfo);
            if (passesInfo) passesInfo->Initialize();
        };
    if (isFor(Tabs::GEAR))
        return [this] {
            ChangeTab(gearInfo);
            gearInfo->Initialize(nullptr, gear::GearCategory::RACKET);
        };
    // This tab has no content object, so the change is all there is to do.
    if (isFor(Tabs::OTHER)) return [this] { ChangeTab(nullptr); };
    return nullptr;
}

// ---- a champ's screen

void CharacterInventoryTab::HandleOnManageButtonClicked(const std::string& characterName) {
    // The card's event carries only a display name, so the champ is looked up by the same form of
    // it. If none matches, the page stays as it is.
    const character::Items& champs = champsInfo->Champs();
    auto found = std::ranges::find(champs, characterName, [](const character::Item& champ) {
        return champ->GetCharacterDisplayName(false).Str();
    });
    if (found == champs.end()) return;
    // Taken out of the list, so the events sent at the end don't depend on the list staying as it
    // was.
    character::Item champ = *found;
    // The page goes before the panel has come, so from here on one of the two callbacks below has
    // to bring it back.
    Owner().SetActive(false);
    characterSpawner->CharacterName = characterName;

    launchpad::CharacterInfoInit init{.PageToOpen = UiPage::CharacterInventory,
                                      .CharacterName = characterName,
                                      .TriggerSource = "inventory_nft_click",
                                      .TabToInitialize = champ->listed ? "Sell" : "Info"};
    // The way back leads to the cards, any other one home.
    init.OnHide = WhileAlive(this, [this](UiPage page, bool wentBack) { OnInfoPanelClose(page, !wentBack); });
    // The lobby stays: the champ stands on its stage.
    constexpr bool hidesLobby = false;
    PanelManager::ShowContentPanel<launchpad::ICharacterInfoPanel>(
        PanelType::CharacterInfoPanel, hidesLobby, {}, PanelManager::LastSibling,
        WhileAlive(this, [this, init](Ref<launchpad::ICharacterInfoPanel> panel) {
            // Without a panel there is nothing to call OnHide later, so the page must return right
            // here.
            if (panel)
                panel->SetInfoPanelData(init);
            else
                Owner().SetActive(true);
        }));

    bool isActive = character::ItemFacts::IsSelected(champ);
    CharacterInventoryBi().SendCharacterInventorySelectBi(*champ, isActive, "champs");
    CharacterInventoryBi().SendCharacterClickBi(*champ, isActive, "champs");
}

void CharacterInventoryTab::OnInfoPanelClose(UiPage, bool gotoHome) {
    // Done for both ways out, before they part.
    characterSpawner->UpdateCharacterList(nullptr);
    // Going home leaves this page inactive. OnHomeButtonClicked does nothing unless a derived
    // class overrides it.
    if (gotoHome) return OnHomeButtonClicked();
    *UiManager::TriggerSource = EnumExtensions::ToBiString(UiPage::CharacterInfo);
    UiManager::SetUiPage(GetUiPage());
    Owner().SetActive(true);
    if (!champsInfo) return;
    // A champ can be upgraded on his own screen, so the cards are brought up to date on the way
    // back.
    champsInfo->UpdateUI();
    champsInfo->ResetForExpansion();
}

void CharacterInventoryTab::SendNotification(NewNotificationId id, bool show, const std::string&, int,
                                             launchpad::NewNotificationType type, bool animate) {
    // Other ids are dropped here. The text and the value aren't passed on, since this badge takes
    // only its visibility, its type and whether to animate.
    if (id == NewNotificationId::INVENTORY) StaticBadge::Send(id, show, type, animate);
}

}
