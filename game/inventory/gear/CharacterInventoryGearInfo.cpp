/*
 * Shows one champ's gear category by category and keeps the tabs, the list, the locked-slot
 * blocker and the badges in step. Initialize settles which champ is meant, sets up the tabs and
 * then runs the same path as a tap on a tab, which fills the list for that champ. Confirmed
 * upgrades and scraps lead back into Initialize with the current champ and tab. The subscriptions
 * made there last until Reset or CloseGearInventory, so the page must be initialized again before
 * it reacts to tabs and gear events once more.
 */
#include "game/inventory/gear/CharacterInventoryGearInfo.h"

#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfo.h"
#include "game/character/EnumExtensions.h"
#include "game/core/device/DeviceBackManager.h"
#include "game/gear/GearNotificationHelper.h"
#include "game/gear/GearUtility.h"
#include "game/inventory/bi/CharacterInventoryBi.h"
#include "game/inventory/bi/GearBi.h"
#include "game/inventory/filter/FilterView.h"
#include "game/inventory/gear/EventGear.h"
#include "game/inventory/gear/GearEvents.h"
#include "game/inventory/gear/GearToolTipTabItem.h"
#include "game/inventory/page/GoToMarketplace.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/badges/StaticBadge.h"
#include "game/ui/lobby/DeeplinkHooks.h"
#include "game/ui/panel/UiManager.h"

namespace inventory {

using character::CharacterDataHandler;
using character::CharacterModelInfo;
using gear::GearCategory;
using gear::GearNotificationHelper;
using gear::GearSubType;
using launchpad::NewNotificationId;
using launchpad::StaticBadge;

// The buttons are bound once, at creation, and so stand apart from RegisterEvents and
// UnregisterEvents, which run again with each new champ.
void CharacterInventoryGearInfo::OnCreated() {
    filterButton->onClick.Add(this, &CharacterInventoryGearInfo::LoadFilterView);
    if (closeButton) closeButton->onClick.Add(this, &CharacterInventoryGearInfo::CloseGearInventory);
}

// The page listens for the device's back button just while it is enabled; OnDisabled is the
// counterpart and must name the same listener.
void CharacterInventoryGearInfo::OnEnabled() { DeviceBackManager::RegisterListener(this); }
void CharacterInventoryGearInfo::OnDisabled() { DeviceBackManager::UnregisterListener(this); }

void CharacterInventoryGearInfo::Initialize(const character::Item& champ, GearCategory category) {
    // An event's filter overrules the player's own in GearInfoList, so the button is off then, as
    // it is when there is no gear to filter.
    filterButton->interactable = !CharacterModelInfo::Instance()->GearModelInfoDatas.empty() && !EventGear::Filter();
    // The general gear badge is traded for badges on the category tabs. This comes before the tab
    // is selected below, because showing the list clears the badge of the category that is opened.
    if (StaticBadge::IsShown(NewNotificationId::INVENTORY_GEAR)) {
        ShowCategoryBadges();
        StaticBadge::Send(NewNotificationId::INVENTORY_GEAR, false);
    }
    // A record of the same champ may have come without his slots.
    const auto& former = currentCharacterModelData_;
    // The slots are written into the caller's record itself, not into a copy. Without them the
    // slot lookups for this champ would find nothing.
    if (champ && former && champ->gearSlots.empty() && champ->characterId == former->characterId)
        champ->gearSlots = former->gearSlots;
    // Falls back to the selected champ; with neither, the page stops here and leaves the tabs and
    // the list untouched.
    currentCharacterModelData_ = champ ? champ : *CharacterDataHandler::SelectedCharacter;
    if (!currentCharacterModelData_) return;
    // Taking the handlers off first keeps a repeated Initialize from subscribing twice. It also
    // means that OnTabSelected isn't subscribed while the tab controller is set up, so the
    // explicit call below is what fills the list.
    UnregisterEvents();
    for (const auto& tab : Owner().GetAllInChildren<character::GearToolTipTabItem>())
        tab->InitializeTips(currentCharacterModelData_);
    tabController->Initialize(std::string(EnumName(category)));
    // The index is ignored by OnTabSelected, so 0 stands for whichever tab the name picks.
    OnTabSelected(0, std::string(EnumName(category)), true);
    RegisterEvents();
}

// Each subscription here needs its match in UnregisterEvents, with the same method, or it would
// outlive a close and be doubled by the next Initialize.
void CharacterInventoryGearInfo::RegisterEvents() {
    tabController->OnTabSelected.Add(this, &CharacterInventoryGearInfo::OnTabSelected);
    GearEvents::OnGearUpgradeConfirm->Add(this, &CharacterInventoryGearInfo::OnGearUpgradeConfirm);
    GearEvents::OnGearScrapConfirm->Add(this, &CharacterInventoryGearInfo::OnGearScrapConfirm);
    GoToMarketplace::OnGoToMarketplaceButtonClicked->Add(this, &CharacterInventoryGearInfo::CloseGearInventory);
}

void CharacterInventoryGearInfo::UnregisterEvents() {
    tabController->OnTabSelected.Remove(this, &CharacterInventoryGearInfo::OnTabSelected);
    GearEvents::OnGearUpgradeConfirm->Remove(this, &CharacterInventoryGearInfo::OnGearUpgradeConfirm);
    GearEvents::OnGearScrapConfirm->Remove(this, &CharacterInventoryGearInfo::OnGearScrapConfirm);
    GoToMarketplace::OnGoToMarketplaceButtonClicked->Remove(this, &CharacterInventoryGearInfo::CloseGearInventory);
}

// The champ and the tab are kept. If the same champ comes back without slots, Initialize can still
// take them from the kept record.
void CharacterInventoryGearInfo::Reset() {
    UnregisterEvents();
    HideToolTip();
    list->Reset();
}

// ---- the tabs

void CharacterInventoryGearInfo::OnTabSelected(int, Text name, bool available) {
    // Tabs carry category names, matched in any case; a name that is no category is ignored.
    auto category = ParseEnum<GearCategory>(name.Str(), {.anyCase = true});
    if (!category) return;
    // A tab that isn't available gives a toast and changes nothing else: currentTab_ and the list
    // stay as they were.
    if (!available) return character::Toast::ShowOnce(toastInstance_, toast, &Owner(), "Coming Soon");
    GearSubType slot = gear::GearUtility::ConvertToGearSubType(*category);
    // A locked slot covers the list but doesn't end the method; the list is still filled and the
    // tab still becomes the current one.
    ShowBlocker(!GearNotificationHelper::IsSlotUnlocked(slot, currentCharacterModelData_));
    // The former tab is kept for the analytics event at the end. After a refresh through
    // Initialize it can equal the new one.
    GearCategory former = std::exchange(currentTab_, *category);
    list->Show(currentCharacterModelData_, currentTab_);
    // What he has tried on goes with the list that it was in.
    CharacterDataHandler::UpdateCharacter(currentCharacterModelData_, true, false);
    // The page serves the inventory and other screens alike, so the view that is reported depends
    // on what opened it.
    bool isOfInventory = ContainsIgnoreCase(*UiManager::TriggerSource, "Inventory");
    GearBi(isOfInventory ? CharacterInventoryBi::InventoryView : BiConstants::NFT_VIEW)
        .SendGearTabClickBi(former, currentTab_);
}

// The list is made invisible rather than inactive. Transparency alone would leave its cards open
// to touches, so blocksTouches has to change along with alpha.
void CharacterInventoryGearInfo::ShowBlocker(bool show) {
    lockedSlotBlocker->SetActive(show);
    listLook->alpha = show ? 0 : 1;
    listLook->blocksTouches = !show;
}

// ---- what changes meanwhile

void CharacterInventoryGearInfo::OnGearUpgradeConfirm(const character::Item&) {
    // Which piece was upgraded doesn't matter here: the whole page is built again, which also
    // moves the list back to its start.
    Initialize(currentCharacterModelData_, currentTab_);
}

void CharacterInventoryGearInfo::OnGearScrapConfirm() {
    Initialize(currentCharacterModelData_, currentTab_);
    // ShowCategoryBadges can switch badges on but not off, so all are cleared before it looks
    // again. Otherwise a badge earned by the scrapped piece would remain. This follows Initialize,
    // so the open tab can get its badge back too.
    for (GearCategory category : EnumValues<GearCategory>()) GearInfoList::SendNotification(category, false);
    StaticBadge::Send(NewNotificationId::INVENTORY_GEAR, false);
    ShowCategoryBadges();
}

/// On the tabs whose lists have something new, or something that can be improved.
void CharacterInventoryGearInfo::ShowCategoryBadges() {
    // Repeated calls do no harm, because SendNotification passes on just the changes.
    for (GearCategory category : EnumValues<GearCategory>())
        if (GearNotificationHelper::HasNewGear(category) ||
            GearNotificationHelper::IsAnyGearUpgradeAvailableInGivenCategory(category))
            GearInfoList::SendNotification(category, true);
}

void CharacterInventoryGearInfo::LoadFilterView() {
    FilterView::Open(FilterScreenName::GearInventory,
                     WhileAlive(this, &CharacterInventoryGearInfo::OnFilterViewClosed));
    // Opening the filter is reported with all the gear held, not with the filtered list of the
    // current tab.
    FilterBi(CharacterInventoryBi::InventoryView)
        .SendFilterOpenEvent("gear", CharacterModelInfo::Instance()->GearModelInfoDatas,
                             std::string(EnumName(currentTab_)));
}

void CharacterInventoryGearInfo::OnFilterViewClosed(const std::optional<FilterBiData>& filterBiData) {
    // The list is filtered again whether or not there is anything to report, and before the
    // report, which reads the resulting GearList.
    list->FilterGearInventory();
    if (filterBiData)
        FilterBi(CharacterInventoryBi::InventoryView)
            .SendFilterEvent("gear", *filterBiData, list->GearList(), std::string(EnumName(currentTab_)));
}

// ---- closing

void CharacterInventoryGearInfo::HideToolTip() {
    for (const auto& tab : Owner().GetAllInChildren<character::GearToolTipTabItem>()) tab->RemoveHighlightCanvas();
}

// Closing means unsubscribing, clearing the highlights and announcing it; hiding the page is left
// to those who listen to OnGearInventoryClose. The handlers come off first, so nothing that
// happens during the announcement reaches them.
void CharacterInventoryGearInfo::CloseGearInventory() {
    UnregisterEvents();
    HideToolTip();
    (*OnGearInventoryClose)();
}

/// To the season's section, which shows gear without scrolling.
void CharacterInventoryGearInfo::GoToShop() {
    // The page closes before the link is followed, so the current page named in the link's data is
    // read after the close listeners have run.
    CloseGearInventory();
    (*launchpad::DeeplinkHooks::OnLink)(
        {"/SeasonalShop/SeasonShop", {}, EnumExtensions::ToBiString(*UiManager::CurrentUiPage)});
}

bool CharacterInventoryGearInfo::OnDeviceBack() {
    // Where the close button is absent or hidden, as on a page that isn't a panel, the press
    // closes nothing, yet the answer is still true.
    if (closeButton && closeButton->Owner().ActiveInHierarchy()) CloseGearInventory();
    return true;
}

}
