/*
 * Runs the screen of one champ: it picks him, keeps him in step with the carousel, and shows his
 * name, grade, stats, gear and whether he can be used. `Initialize` needs the spawner and comes
 * first; it chooses the champ, fills the screen and registers the listeners through which later
 * changes arrive. Browsing and choosing pass through `ShowChamp`, which sets the champ and his
 * index, and then refresh the views from those. `Reset` takes as much of this down as its two
 * flags ask for.
 */
#include "game/inventory/champ/info/CharacterInfo.h"

#include "game/battle/bi/PlaygroundBi.h"
#include "game/battle/results/scripts/ChampProgressViews.h"
#include "game/character/ChampEvents.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfo.h"
#include "game/character/CharactersModelInfoUseCase.h"
#include "game/character/bi/ItemFacts.h"
#include "game/character/carousel/CharacterCarousel.h"
#include "game/character/carousel/CharacterSpawner.h"
#include "game/character/model/CharacterModel.h"
#include "game/character/model/References.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/gameContent/events/EventModeSelectHooks.h"
#include "game/gear/GearNotificationHelper.h"
#include "game/inventory/cards/CharacterInventoryChampsInfo.h"
#include "game/inventory/champ/bi/CharacterInfoBi.h"
#include "game/inventory/champ/info/CharacterEarnMoreChampPointsPopup.h"
#include "game/inventory/champ/info/CharacterGearStatHandler.h"
#include "game/inventory/champ/info/InfoTabParts.h"
#include "game/inventory/champ/info/SlidingPanel.h"
#include "game/inventory/gear/CharacterInventoryGearInfo.h"
#include "game/inventory/gear/GearEvents.h"
#include "game/inventory/gear/GearSlot.h"
#include "game/inventory/gear/GearSlotUnlockPopup.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/badges/NewNotificationHandler.h"
#include "game/ui/badges/StaticBadge.h"
#include "game/ui/panel/UiManager.h"

namespace character {

using battle::ICharacterUpgradeInfoView;
using gear::GearNotificationHelper;
using inventory::CharacterInventoryChampsInfo;
using inventory::GearEvents;
using launchpad::NewNotificationId;
using launchpad::NewNotificationType;
using launchpad::StaticBadge;

namespace {

CharacterModelInfo& Store() { return *CharacterModelInfo::Instance(); }

// An empty name stands for no champ, so that callers can look up or compare without testing for
// null.
std::string NameOf(const Item& champ) { return champ ? champ->GetCharacterDisplayName(false).Str() : ""; }

const Item& Selected() { return *CharacterDataHandler::SelectedCharacter; }

/// Awake when he is in use, else asleep.
void Pose(const Ref<CarouselItem>& item) {
    auto champ = item.As<CharacterCarouselItem>();
    // Carousel items that aren't champs, or that have no data yet, are left as they are.
    if (!champ || !champ->CharacterItemData) return;
    champ->CharacterItemData->Data->IsActive ? champ->SetActive() : champ->Deactivate();
}

}

// ---- opening and closing

void CharacterInfo::OnCreated() {
    // These three taps are bound once for the life of the screen; the other events come and go
    // with `RegisterListeners` and `UnregisterListeners`.
    showPrevCharacter->onClick.Add(this, &CharacterInfo::ShowPrevious);
    showNextCharacter->onClick.Add(this, &CharacterInfo::ShowNext);
    equipButton->onClick.Add(this, &CharacterInfo::HandleEquipButtonClicked);
}

void CharacterInfo::Initialize(Ref<CharacterSpawner> spawner, const std::string& triggerSource) {
    UiManager::SetUiPage(UiPage::CharacterInfo);
    // Must be set before `ChooseChamp`, which asks the spawner for the wanted name and for its
    // champs.
    characterSpawner_ = spawner;
    triggerSource_ = triggerSource;
    Item champ = ChooseChamp();
    // Without a champ nothing below may run, as it reads his data; the screen then neither
    // registers nor counts as initialized.
    if (!champ) return;
    ShowChamp(champ);

    launchpad::PlaygroundNftInfoBI("click", "nft_view", CharacterInfoBi::GetNftBiStringDictionary(champ)).Send();
    CharacterInfoBi().SendCharacterInfoBi(
        {.type = "view_open", .triggerSource = triggerSource_, .section = "info", .champ = champ});

    UpdateMarketplaceInfo();
    Carousel& carousel = *spawner->carousel;
    // The carousel moves only when it stands elsewhere; `ShowChamp` has just set the index that is
    // compared.
    if (displayedCharacterIndex_ != carousel.currentCharacterIndex)
        carousel.MoveToItemIndex(displayedCharacterIndex_, false, false, false);
    UpdateCharacterNavigationButtons();
    InitializeCharacterStats(true);
    GearNotificationHelper::ClearNewNftId(champ->characterId);
    // The screen can be initialized again without a full `Reset` in between; removing first keeps
    // each event from being answered twice.
    UnregisterListeners();
    RegisterListeners();

    PutListsAway();
    initialized_ = true;
    SetVisible(UpgradeConfirmStarVFXParent, false);
    HideToolTip();
    TriggerInventoryNotification();
}

// Works in steps. With both flags false only the stats tabs are reset, as after the upgrade popup;
// the first flag adds the listeners, the second the buttons. Both together close the screen: it is
// no longer initialized, and another `Reset` does nothing until the next `Initialize`.
void CharacterInfo::Reset(bool removeListener, bool resetEquipButtons) {
    if (!initialized_) return;
    if (resetEquipButtons) {
        SetVisible(equippedParent, false);
        SetVisible(equipButton, !currentCharacterModelData_->listed);
        SetVisible(champIneligibleParent, false);
        SetVisible(champIneligibleLabel, false);
        // Forgets the wanted champ, so that the next `ChooseChamp` goes by the selected one if the
        // carousel has him.
        characterSpawner_->CharacterName = "";
    }
    if (removeListener) UnregisterListeners();
    if (characterStatHandler) characterStatHandler->ResetStatsTabsInfo();
    if (!removeListener || !resetEquipButtons) return;
    initialized_ = false;
    PutListsAway();
}

void CharacterInfo::RegisterListeners() {
    using UseCase = CharactersModelInfoUseCase;
    // What is added here must be taken off in `UnregisterListeners`, since the static events
    // outlive the screen. The two answers to `OnGearsUpdate` have no removal of their own: that
    // event is emptied as a whole there.
    ChampEvents::OnUpgradePopupHide->Add(this, &CharacterInfo::OnCharacterUpgradePopupHide);
    UseCase::NftDeListedOnMarketplaceEvent->Add(this, &CharacterInfo::HandleCharacterDeListedOnMarketplace);
    if (levelInfoView)
        levelInfoView->OnCharacterXpProgressCompleted.Add(this, &CharacterInfo::OnCharacterXpProgressCompleted);
    characterSpawner_->OnCharacterTap.Add(this, &CharacterInfo::OpenChampList);
    characterSpawner_->OnCharacterSelection.Add(this, &CharacterInfo::OnCharacterSelected);
    characterSpawner_->OnNewCharactersAdded.Add(this, &CharacterInfo::UpdateCharacterNavigationButtons);
    inventory::GearSlot::OnGearSlotClicked->Add(this, &CharacterInfo::HandleGearButtonClicked);
    inventory::CharacterInventoryGearInfo::OnGearInventoryClose->Add(this, &CharacterInfo::HandleGearPanelClose);
    CharacterInventoryChampsInfo::OnChampInventoryClose->Add(this, &CharacterInfo::HandleChampPanelClose);
    GearEvents::OnGearsUpdate->Add(this, &CharacterInfo::UpdateGearSlotData);
    GearEvents::OnGearsUpdate->Add(this, &CharacterInfo::DescribeWornGear);
    ICharacterUpgradeInfoView::OnUpgradeFlowComplete->Add(this, &CharacterInfo::OnCharacterUpgradeFlowComplete);
    GearEvents::OnGearUpgradeConfirm->Add(this, &CharacterInfo::OnGearUpgradeCompleted);
    GearEvents::OnGearScrapConfirm->Add(this, &CharacterInfo::UpdateGearSlotData);
    inventory::GearSlotUnlockPopup::OnGearSlotUnlocked->Add(this, &CharacterInfo::UpdateGearSlotData);
    GearEvents::OnGearCardSelected->Add(this, &CharacterInfo::OnGearCardSelected);
    GearEvents::GearRequestSent->Add(this, &CharacterInfo::EnableBlocker);
    if (characterInventoryGearInfo)
        characterInventoryGearInfo->tabController->OnTabSelected.Add(this, &CharacterInfo::OnGearTabSelected);
}

void CharacterInfo::UnregisterListeners() {
    using UseCase = CharactersModelInfoUseCase;
    ChampEvents::OnUpgradePopupHide->Remove(this, &CharacterInfo::OnCharacterUpgradePopupHide);
    UseCase::NftDeListedOnMarketplaceEvent->Remove(this, &CharacterInfo::HandleCharacterDeListedOnMarketplace);
    if (levelInfoView)
        levelInfoView->OnCharacterXpProgressCompleted.Remove(this, &CharacterInfo::OnCharacterXpProgressCompleted);
    // Unlike registering, this also works without a spawner.
    if (characterSpawner_) {
        characterSpawner_->OnCharacterTap.Remove(this, &CharacterInfo::OpenChampList);
        characterSpawner_->OnCharacterSelection.Remove(this, &CharacterInfo::OnCharacterSelected);
        characterSpawner_->OnNewCharactersAdded.Remove(this, &CharacterInfo::UpdateCharacterNavigationButtons);
    }
    inventory::GearSlot::OnGearSlotClicked->Remove(this, &CharacterInfo::HandleGearButtonClicked);
    inventory::CharacterInventoryGearInfo::OnGearInventoryClose->Remove(this, &CharacterInfo::HandleGearPanelClose);
    CharacterInventoryChampsInfo::OnChampInventoryClose->Remove(this, &CharacterInfo::HandleChampPanelClose);
    // The cards of the gear that was listed must not answer for the next champ; they listen again when they are shown.
    *GearEvents::OnGearsUpdate = {};
    ICharacterUpgradeInfoView::OnUpgradeFlowComplete->Remove(this, &CharacterInfo::OnCharacterUpgradeFlowComplete);
    GearEvents::OnGearUpgradeConfirm->Remove(this, &CharacterInfo::OnGearUpgradeCompleted);
    GearEvents::OnGearScrapConfirm->Remove(this, &CharacterInfo::UpdateGearSlotData);
    inventory::GearSlotUnlockPopup::OnGearSlotUnlocked->Remove(this, &CharacterInfo::UpdateGearSlotData);
    GearEvents::OnGearCardSelected->Remove(this, &CharacterInfo::OnGearCardSelected);
    GearEvents::GearRequestSent->Remove(this, &CharacterInfo::EnableBlocker);
    EnableBlocker(false); // it wouldn't hear of the answer
    if (characterInventoryGearInfo)
        characterInventoryGearInfo->tabController->OnTabSelected.Remove(this, &CharacterInfo::OnGearTabSelected);
}

// ---- which champ

bool CharacterInfo::IsSelectedCharacterCurrentlyDisplayed() const {
    return ItemFacts::IsSelected(currentCharacterModelData_);
}

// With a wanted name, the selected champ counts only if he bears that name; without one it is
// enough that the carousel has him. Without a selected champ the answer is no.
bool CharacterInfo::IsSelectedCharacterAvailable() const {
    const std::string& wanted = characterSpawner_->CharacterName;
    if (!Selected()) return false;
    return wanted.empty() ? GetIndexOfCharacter(Selected()) >= 0 : NameOf(Selected()) == wanted;
}

// The selected champ comes first if he fits, then the wanted one from the carousel, and with no
// wanted name the spawner's first or default champ. The result may be null, which `Initialize`
// checks.
Item CharacterInfo::ChooseChamp() const {
    if (IsSelectedCharacterAvailable()) return Selected();
    const std::string& wanted = characterSpawner_->CharacterName;
    return wanted.empty() ? characterSpawner_->GetFirstNFTOrDefaultCharacter()
                          : characterSpawner_->GetCharacterFromCarousel(wanted);
}

// Goes by the display name, not by the id; a result below 0 means that the carousel doesn't have
// him.
int CharacterInfo::GetIndexOfCharacter(const Item& champ) const {
    return characterSpawner_->carousel->GetItemIndex(NameOf(champ));
}

void CharacterInfo::ShowChamp(const Item& champ) {
    // The champ, the shared carousel champ and the index belong together. Code that changes one of
    // them should come through here, as the carousel is moved and the upgrade animation is found
    // by this index.
    currentCharacterModelData_ = champ;
    CharacterDataHandler::SetCarouselCharacter(champ);
    displayedCharacterIndex_ = GetIndexOfCharacter(champ);
}

void CharacterInfo::ChangeDisplayedCharacter(bool nextCharacter) {
    Carousel& carousel = *characterSpawner_->carousel;
    // The champ that is left gets his pose before the move, because afterwards `CurrentItem` is
    // the new one, who gets his own below.
    Pose(carousel.CurrentItem());
    carousel.MoveToItem(nextCharacter);
    Item champ = characterSpawner_->GetCurrentDisplayedCharacter();
    if (!champ) return;
    CharacterDataHandler::UpdateCharacter(champ, true, true);
    GearNotificationHelper::ClearNewNftId(champ->characterId);
    Pose(carousel.CurrentItem());

    ShowChamp(champ);
    // Remembers the champ that was browsed to. If the screen is initialized again, `ChooseChamp`
    // finds him by this name, even though another champ is the selected one.
    characterSpawner_->CharacterName = NameOf(champ);
    UpdateMarketplaceInfo();
    (*ChampEvents::OnDisplayedCharacterChanged)(champ);
    // The upgrade view may still be waiting for its delay. It reads the shown champ only after
    // that, so without this stop it would open for the new champ on the old one's account.
    upgradeTransitionRoutine_.Stop();
    UpdateCharacterNavigationButtons();
    InitializeCharacterStats(true);
    TriggerInventoryNotification();
}

void CharacterInfo::OnCharacterSelected(const Item& champ, bool, bool) {
    ShowChamp(champ);
    // The choice was made outside the arrows, so here the carousel follows the champ; in
    // `ChangeDisplayedCharacter` the champ follows the carousel.
    characterSpawner_->carousel->MoveToItemIndex(displayedCharacterIndex_, false, false, false);
    UpdateMarketplaceInfo();
    UpdateCharacterNavigationButtons();
    InitializeCharacterStats(true);
}

void CharacterInfo::HandleEquipButtonClicked() {
    SetActiveButtonState(true);
    Carousel& carousel = *characterSpawner_->carousel;
    // The champ in use until now is looked up and put to sleep before the spawner is told of the
    // new one.
    if (Selected())
        if (auto before = carousel.GetCarouselItem(NameOf(Selected()))) before->Deactivate();
    characterSpawner_->OnCharacterSelected(currentCharacterModelData_, false, false, true);
    if (auto item = carousel.CurrentItem()) item->Activate();
    carousel.AdjustPosForActive();
    StaticBadge::Send(NewNotificationId::INVENTORY, false);
    TriggerInventoryNotification();

    // Three cases: "-1" without an event filter, an empty id when there is a filter but no battle
    // was selected last, and otherwise that battle's id.
    std::string eventId = "-1";
    if (Ref<References> shared = *References::Instance; shared && shared->BattleEventFilterSet) {
        const auto& event = *launchpad::EventModeSelectHooks::LastSelectedBattle;
        eventId = event ? ToText(event->id) : "";
    }
    CharacterInfoBi().SendCharacterInfoBi({.type = "click",
                                           .value = "nft_selected",
                                           .triggerSource = "nft_view",
                                           .section = "info",
                                           .champ = currentCharacterModelData_,
                                           .eventId = eventId});
}

// ---- what is told of him

void CharacterInfo::InitializeCharacterStats(bool prepareUpgradeView) {
    characterName->text = currentCharacterModelData_->GetCharacterDisplayName(true).Str();
    // Comes after the champ is set, as both the selection and the eligibility are judged by the
    // shown champ.
    SetActiveButtonState(IsSelectedCharacterCurrentlyDisplayed());
    ShowTierProgress(prepareUpgradeView);
    // The gear card slides out as the stats slide in, so a champ always begins with his stats.
    if (characterGearStatHandler) characterGearStatHandler->ShowPopup(false);
    if (characterStatHandler) {
        characterStatHandler->ShowPopup(true);
        characterStatHandler->ShowStats(currentCharacterModelData_, triggerSource_);
    }
    UpdateGearSlotData();
}

void CharacterInfo::ShowTierProgress(bool prepareUpgradeView) {
    if (!levelInfoView) return;
    if (upgradeInfoView) upgradeInfoView->Initialize(currentCharacterModelData_, nullptr);
    // `RegisterListeners` adds this one too, and this method runs again for each champ; removing
    // before adding keeps it to one answer for each filled bar.
    levelInfoView->OnCharacterXpProgressCompleted.Remove(this, &CharacterInfo::OnCharacterXpProgressCompleted);
    levelInfoView->OnCharacterXpProgressCompleted.Add(this, &CharacterInfo::OnCharacterXpProgressCompleted);
    if (!prepareUpgradeView) return;
    if (upgradeInfoView) upgradeInfoView->Hide(false);
    levelInfoView->Show(currentCharacterModelData_, false, false);
    // While the bar isn't full, a tap on it tells how to earn more points. A full bar leads to the
    // upgrade view instead, so its button is off.
    levelInfoView->SetLevelProgressButtonInteractability(!levelInfoView->IsProgressFull(),
                                                         WhileAlive(this, &CharacterInfo::OnLevelProgressClicked));
    upgradeSuccessful_ = false;
}

// A listed champ gets the banner and loses his gear slots; the button state hides both the equip
// button and the equipped mark for him.
void CharacterInfo::UpdateMarketplaceInfo() {
    bool isListed = currentCharacterModelData_->listed;
    SetVisible(saleBanner, isListed);
    SetText(saleBannerText, "LISTED ON \nMARKETPLACE");
    SetActiveButtonState(IsSelectedCharacterCurrentlyDisplayed());
    SetVisible(gearSlotParent, !isListed);
}

void CharacterInfo::SetActiveButtonState(bool active) {
    // At most one of the two parts shows. An eligible, unlisted champ has the equipped mark if
    // active, else the equip button; a listed one has neither. One who isn't eligible has neither
    // as well, but the three blocking parts, listed or not.
    bool isEligible = IsCharacterEligible(), isListed = currentCharacterModelData_->listed;
    SetVisible(equippedParent, isEligible && active && !isListed);
    SetVisible(equipButton, isEligible && !active && !isListed);
    for (const auto& part : {champIneligibleParent, champIneligibleLabel, halfBlocker}) SetVisible(part, !isEligible);
}

bool CharacterInfo::IsCharacterEligible() const {
    Ref<References> shared = *References::Instance;
    // An empty filter means that every champ may take part, not that none may.
    if (!shared || shared->BattleEventChampFilterSet.empty()) return true;
    // Compares ids rather than the items themselves, so another object for the same champ counts
    // too.
    return std::ranges::count(shared->BattleEventChampFilterSet, currentCharacterModelData_->characterId,
                              [](const Item& champ) { return champ->characterId; }) > 0;
}

// Looks only to the right of the index, where the next arrow leads. With five champs and index 3
// it asks about number 4 alone; with index 4 the loop doesn't run and the answer is no.
bool CharacterInfo::CanAnyBeUpgradedAfter(int index) const {
    for (int next = index + 1; next < characterSpawner_->carousel->GetItemCount(); ++next)
        if (Item champ = characterSpawner_->ChampAt(next); champ && Store().IsCharacterUpgradeAvailable(champ))
            return true;
    return false;
}

void CharacterInfo::UpdateCharacterNavigationButtons() {
    const Carousel& carousel = *characterSpawner_->carousel;
    // With three champs the first has only the next arrow, the second both and the third only the
    // previous one; a single champ has none.
    SetVisible(showPrevCharacter, carousel.currentCharacterIndex > 0);
    SetVisible(showNextCharacter, carousel.currentCharacterIndex < carousel.GetItemCount() - 1);
    // A later champ that can be upgraded raises the alert. Without one the badge is taken down
    // only if no new champ waits; if one does, it stays as it is.
    if (CanAnyBeUpgradedAfter(carousel.currentCharacterIndex))
        StaticBadge::Send(NewNotificationId::INVENTORY_CHAMP, true, NewNotificationType::NOTIFICATION_ALERT, true);
    else if (!GearNotificationHelper::IsNewCharacterAvailable())
        StaticBadge::Send(NewNotificationId::INVENTORY_CHAMP, false);
}

void CharacterInfo::TriggerInventoryNotification() {
    // This only takes the champ badge down, when no new items are saved and no champ at all can be
    // upgraded. The gear badge below is set either way, by the shown champ.
    if (GearNotificationHelper::GetSavedNftIds().empty() && !Store().AnyCharacterIsAvailableToUpgrade())
        StaticBadge::Send(NewNotificationId::INVENTORY_CHAMP, false);
    launchpad::NewNotificationHandler::Instance()->Notify(
        NewNotificationId::INVENTORY_GEAR,
        GearNotificationHelper::ShouldShowNewGearNotification(currentCharacterModelData_), "", 0,
        NewNotificationType::NOTIFICATION_ALERT);
}

void CharacterInfo::HandleCharacterDeListedOnMarketplace() {
    // The event doesn't say which champ it means, so the shown one is checked. Being listed held
    // his upgrade view back, so a full bar gets its answer now.
    if (!currentCharacterModelData_->listed) {
        UpdateMarketplaceInfo();
        OnCharacterXpProgressCompleted();
    }
}

// ---- his next grade

void CharacterInfo::OnCharacterXpProgressCompleted() {
    if (!levelInfoView || !upgradeInfoView) return;
    // Without an upgrade at hand, or while he is on the market, a completed bar leads nowhere.
    if (!upgradeInfoView->UpgradeAvailable() || currentCharacterModelData_->listed) return;
    // Turned off before the delay, so that a tap in the meantime can't open the popup about
    // earning more points.
    levelInfoView->SetLevelProgressButtonInteractability(false, nullptr);
    StartRoutine(upgradeTransitionRoutine_, ShowUpgradeView());
}

Routine CharacterInfo::ShowUpgradeView() {
    // The champ is read after this wait, not before; whoever changes him must stop the routine.
    co_await Seconds(TRANSITION_TO_UPGRADE_VIEW_DELAY);
    upgradeInfoView->Show(currentCharacterModelData_, triggerSource_, true);
}

void CharacterInfo::OnLevelProgressClicked() {
    // Asked again at the tap, as the bar may have filled since the button was set.
    if (levelInfoView->IsProgressFull()) return;
    CharacterEarnMoreChampPointsPopup::Open(CharacterEarnMoreChampPointsPopup::WaysToEarn());
}

void CharacterInfo::OnCharacterUpgradePopupHide(bool success) {
    // Keeps the listeners and buttons, since the screen stays open below the popup.
    Reset(false, false);
    upgradeSuccessful_ = success;
}

void CharacterInfo::OnCharacterUpgradeFlowComplete(bool succeeded) {
    upgradeSuccessful_ = succeeded;
    // After a failure the champ is as before, so nothing is drawn again.
    if (!succeeded) return;
    UpdateGearSlotData();
    // Unregistering also empties `OnGearsUpdate` and lifts the blocker, so the upgraded champ
    // starts without the listeners of earlier gear cards.
    UnregisterListeners();
    RegisterListeners();
    InitializeCharacterStats(true);
}

void CharacterInfo::OnCharacterLevelUpSuccess() {
    if (!characterSpawner_) return;
    // The arrows depend on the number of champs and the upgrade view on their new state, so both
    // wait for the refreshed carousel. If the screen is gone by then, the callback is dropped.
    characterSpawner_->RefreshCarousel(WhileAlive(this, [this] {
        UpdateCharacterNavigationButtons();
        if (upgradeInfoView) upgradeInfoView->OnCharacterUpgradeSuccessful();
    }));
}

// Started without a handle, so unlike the upgrade view nothing here stops it when the champ
// changes.
void CharacterInfo::ShowLevelUpSuccessParticles(float delay) { StartRoutine(LevelUpSuccessVFXRoutine(delay)); }

Routine CharacterInfo::LevelUpSuccessVFXRoutine(float delay) {
    if (delay > 0) co_await Seconds(delay);
    SetVisible(UpgradeConfirmStarVFXParent, true);
    // The last particle may be born at the very end of the duration and still has its lifetime to
    // go: with a duration of 1 s and a lifetime of 0.5 s the stars are hidden after 1.5 s.
    if (UpgradeConfirmStarVFX) co_await Seconds(UpgradeConfirmStarVFX->lifetime + UpgradeConfirmStarVFX->duration);
    SetVisible(UpgradeConfirmStarVFXParent, false);
}

Routine CharacterInfo::PlayCharacterLevelUpAnimation() {
    // Half the duration of the stars, so 1 s for an effect of 2 s; without an effect the animation
    // starts at once.
    if (UpgradeConfirmStarVFX) co_await Seconds(UpgradeConfirmStarVFX->duration / 2);
    // Looked up after the wait, so that it is the model which stands at the shown index by then.
    auto item = characterSpawner_->carousel->GetItemAtIndex(displayedCharacterIndex_).As<CharacterCarouselItem>();
    if (item && item->CharacterItemData && item->CharacterItemData->View)
        item->CharacterItemData->View->PlayLevelUpAnimation();
    else
        CustomLogger::LogError("Could Not Found CharacterModel!");
}

}
