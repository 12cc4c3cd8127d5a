/*
 * Shows one champ as a card that can be played with, be listed for sale or be sold, and turns taps
 * into events for the list and the page. Initialize fills the card from a record, and MarkSold
 * then lays the sold look over it. isSold_ decides what the banner says and keeps the card from
 * pulsing. Cards are used again for other champs, so Reset has to come before the next Initialize
 * to bring back what the last champ had hidden. Whether the champ is being played with is worked
 * out anew from the record at each update.
 */
#include "game/inventory/cards/CharacterInventoryCard.h"

#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/character/EnumExtensions.h"
#include "game/character/ItemFees.h"
#include "game/character/bi/ItemFacts.h"
#include "game/character/grades/CharacterGradesInfo.h"
#include "game/inventory/cards/NewNftBannerInfo.h"
#include "game/inventory/champ/levelup/CharacterLevelInfoView.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/panel/UiManager.h"

namespace inventory {

using namespace character;

void CharacterInventoryCard::Initialize(const Item& record) {
    // Cleared before anything is drawn, because UpdateBanner reads it and a card used again would
    // still say SOLD.
    isSold_ = false;
    CharacterInfoCardBase::Initialize(record);
    SetVisible(disabledOverlay, false);
    // This only hides the row. It comes back through Reset, so a card that skips Reset would hide
    // the row for the next champ as well.
    if (record->GetTotalRecruitSlotsCount() < 1) ShowRecruits(false);
    // A bar that doesn't fill never tells that it is full.
    if (levelInfoView && snapToProgress) OnCharacterXpProgressCompleted();
}

void CharacterInventoryCard::Reset() {
    CharacterInfoCardBase::Reset();
    StopPulsing();
    SetVisible(equippedParent, false);
    SetTransitionButtonInteractability(true);
    // Brings back the level, the grades and the recruits that MarkSold has hidden.
    ToggleLevelInfoVisibility(true);
}

void CharacterInventoryCard::StopPulsing() {
    if (levelInfoView) levelInfoView->StopAnimatingLevelProgress();
    if (gradesInfo) gradesInfo->StopAnimatingGrades();
}

// ---- sold

void CharacterInventoryCard::InitializeAsSold(const Item& record) {
    // MarkSold has to come after Initialize, which clears isSold_ and hides the overlay.
    ToggleLevelInfoVisibility(false);
    Initialize(record);
    MarkSold();
}

void CharacterInventoryCard::MarkSold() {
    // Set before UpdateBanner, which chooses its text and its place by this flag.
    isSold_ = true;
    SetTransitionButtonInteractability(false);
    SetInteractable(equipButton, false);
    UpdateBanner();
    SetVisible(disabledOverlay, true);
    SetVisible(activeCheckmark, false);
    if (newNftBannerInfo) newNftBannerInfo->SetBannerVisibility(false);
    // Initialize may just have started the pulse, since the card didn't count as sold at that
    // point.
    StopPulsing();
    ToggleLevelInfoVisibility(false);
}

void CharacterInventoryCard::ToggleLevelInfoVisibility(bool enabled) {
    SetVisible(levelInfoView, enabled);
    SetVisible(gradesInfo, enabled);
    ShowRecruits(enabled);
}

void CharacterInventoryCard::ShowRecruits(bool show) {
    // The row is found by its type, not its place. A card without such a row is left as it is.
    auto recruits = std::ranges::find(characterAttributeViews, CharacterAttributeTypes::RecruitSlots,
                                      [](const auto& view) { return view->thisAttributeType; });
    if (recruits != characterAttributeViews.end()) SetVisible(*recruits, show);
}

// ---- how it looks

void CharacterInventoryCard::UpdateUI() {
    CharacterInfoCardBase::UpdateUI();
    UpdateButtonState();
}

void CharacterInventoryCard::UpdateButtonState() { SetActiveButtonState(ItemFacts::IsSelected(CharacterInfoData)); }

void CharacterInventoryCard::SetActiveButtonState(bool active) {
    // A champ that is for sale doesn't show as playing, even while he is the selected one.
    bool playsNow = active && !CharacterInfoData->listed;
    SetVisible(equippedParent, playsNow);
    SetVisible(equipButton, !playsNow);
    SetVisible(activeCheckmark, playsNow);
}

/// A sale is ended on the champ's own screen. Nobody plays with a champ that is for sale.
void CharacterInventoryCard::UpdateEndSaleButtonVisibility(bool enabled) {
    // The end sale button stays hidden for either value. The flag only locks the play button and
    // dims its text to 0.5.
    SetVisible(endSaleButton, false);
    SetInteractable(equipButton, !enabled);
    if (equipButtonText) equipButtonText->SetAlpha(enabled ? EQUIP_TEXT_DISABLED_ALPHA : EQUIP_TEXT_ENABLED_ALPHA);
}

void CharacterInventoryCard::UpdateBanner() {
    // Sold wins over listed: a champ who was listed and then sold reads SOLD.
    SetVisible(bannerSceneObject, CharacterInfoData->listed || isSold_);
    SetText(bannerText, isSold_ ? "SOLD" : "LISTED ON MARKETPLACE");
    // Moves the banner above the overlay, which would otherwise veil it.
    if (isSold_ && bannerSceneObject) bannerSceneObject->SetAsLastSibling();
}

void CharacterInventoryCard::HandleCharacterDeListedOnMarketplace() {
    // A selected champ may show as playing again once he is no longer listed, so the button is
    // worked out anew.
    CharacterInfoCardBase::HandleCharacterDeListedOnMarketplace();
    UpdateButtonState();
}

void CharacterInventoryCard::UpdateProgressInfo(const Item& record) {
    if (gradesInfo) gradesInfo->OnCharacterLevelUpSuccess(record);
    if (levelInfoView) levelInfoView->OnCharacterLevelUpSuccess(record);
}

/// He is ready for his next grade, and the player can pay for it.
void CharacterInventoryCard::OnCharacterXpProgressCompleted() {
    // levelInfoView must be set here. Initialize checks it first, and the event comes from that
    // view itself.
    if (isSold_ || !levelInfoView->IsProgressFull()) return;
    const ItemFees& fees = **ItemFees::Current;
    auto fee = fees.FetchCharacterUpgradeFee(*CharacterInfoData);
    // Without a fee there is no next grade to pay for, so the card stays still, as it does when
    // the player can't afford it.
    if (!fee || !fees.CanPay(fee)) return;
    levelInfoView->AnimateLevelProgress();
    if (gradesInfo) gradesInfo->AnimateGrades();
}

// ---- taps

void CharacterInventoryCard::RegisterEvents() {
    CharacterInfoCardBase::RegisterEvents();
    if (equipButton) equipButton->onClick.Add(this, &CharacterInventoryCard::HandleEquipButtonClicked);
    if (manageButton) manageButton->onClick.Add(this, &CharacterInventoryCard::HandleManageClicked);
    if (levelInfoView)
        levelInfoView->OnCharacterXpProgressCompleted.Add(this,
                                                          &CharacterInventoryCard::OnCharacterXpProgressCompleted);
}

// Mirrors RegisterEvents line by line. A handler added there has to be removed here.
void CharacterInventoryCard::UnregisterEvents() {
    CharacterInfoCardBase::UnregisterEvents();
    if (equipButton) equipButton->onClick.Remove(this, &CharacterInventoryCard::HandleEquipButtonClicked);
    if (manageButton) manageButton->onClick.Remove(this, &CharacterInventoryCard::HandleManageClicked);
    if (levelInfoView)
        levelInfoView->OnCharacterXpProgressCompleted.Remove(this,
                                                             &CharacterInventoryCard::OnCharacterXpProgressCompleted);
}

/// On a champ's own screen the cards are there to choose another one.
void CharacterInventoryCard::OnCardButtonClicked() {
    CharacterInfoCardBase::OnCardButtonClicked();
    // Elsewhere a tap doesn't choose the champ, and a listed champ can't be chosen this way at
    // all.
    if (*UiManager::CurrentUiPage == UiPage::CharacterInfo && !CharacterInfoData->listed) HandleEquipButtonClicked();
}

void CharacterInventoryCard::HandleEquipButtonClicked() {
    // Changes this card at once. The other cards follow when the list hears EquipButtonClicked and
    // has each card in view check its state.
    SetActiveButtonState(true);
    CharacterDataHandler::CharacterSelectionChanged(CharacterInfoData);
    (*EquipButtonClicked)(this);
}

void CharacterInventoryCard::HandleManageClicked() {
    (*ManageButtonClicked)(CharacterInfoData->GetCharacterDisplayName(false).Str());
}

void CharacterInventoryCard::HandleEndSaleButtonClick() {
    ShowEndSellPopup(EnumExtensions::ToBiString(*UiManager::CurrentUiPage));
}

}
