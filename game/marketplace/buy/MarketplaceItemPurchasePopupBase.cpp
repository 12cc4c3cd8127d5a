/*
 * Takes one item from its price to the result of the purchase. Open builds the popup, Show and
 * InitializePopup fill it, and each change of state goes through SetPurchaseState, which brings
 * buttons, card and analytics along. A confirmed purchase has two halves that run side by side:
 * the request, which reports to OnAnswer, and a routine that asks in each frame which state is
 * due. When the player has left before the answer, it goes to LateResults, and TellLateResult
 * opens a new popup for it.
 */
#include "game/marketplace/buy/MarketplaceItemPurchasePopupBase.h"

#include "engine/routine/Calls.h"
#include "game/api/ConnectionManager.h"
#include "game/bi/BiConstants.h"
#include "game/character/CharacterModelInfo.h"
#include "game/character/MarketplaceRecords.h"
#include "game/character/grades/CharacterGradesInfo.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/device/UrlOpener.h"
#include "game/inventory/champ/cards/CharacterInfoCardBase.h"
#include "game/marketplace/ItemPicture.h"
#include "game/marketplace/Listing.h"
#include "game/marketplace/bi/MarketplaceBuyFlowBi.h"
#include "game/marketplace/buy/GuestBlock.h"
#include "game/marketplace/buy/MarketplaceChampItemPopup.h"
#include "game/marketplace/buy/MarketplacePassItemPopup.h"
#include "game/rewards/popups/PopupChain.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/lobby/ILaunchpadPanel.h"
#include "game/ui/popup/CommonPopUps.h"
#include "game/ui/tabs/LaunchpadTabControllerBase.h"
#include "game/wallet_and_xp/Wallet.h"

namespace marketplace {

using character::CharactersModelInfoUseCase;
using character::ResponseData;
using wallet_and_xp::Wallet;

namespace {

constexpr double CelebrationSeconds = 2.5;
// Set by NoAnswer and recognised by FailedFace, which picks the banner by it.
constexpr const char* NoConnection = "NO_CONNECTION";

/// Nobody knows whether he has bought it, so he isn't told that it was sold.
std::shared_ptr<ResponseData> NoAnswer() {
    return std::make_shared<ResponseData>(
        ResponseData{.errorCode = NoConnection,
                     .detail = "The marketplace didn't answer. Look into your inventory before you try again."});
}

}

Ref<MarketplaceItemPurchasePopupBase> MarketplaceItemPurchasePopupBase::Open(const Item& record, State initialState,
                                                                             const Response& responseData) {
    // Nothing here resets open_, so this relies on the Ref testing false once its popup has been
    // destroyed.
    if (*open_) return {};
    if (character::CharacterModelInfo::IsPassType(record->characterType))
        open_ = rewards::InstantiatePopup<MarketplacePassItemPopup>(MarketplacePassItemPopup::Template);
    else
        open_ = rewards::InstantiatePopup<MarketplaceChampItemPopup>(MarketplaceChampItemPopup::Template);
    if (*open_) (*open_)->Show(record, initialState, responseData);
    return *open_;
}

bool MarketplaceItemPurchasePopupBase::TellLateResult() {
    auto& results = *LateResults;
    if (results.empty()) return false;
    // The result is erased only when a popup has really opened. Otherwise it stays first in line
    // for the next call, and the answer is still true because something is waiting.
    if (Open(results[0].item, results[0].state, results[0].said)) results.erase(results.begin());
    return true;
}

void MarketplaceItemPurchasePopupBase::Show(const Item& record, State initialState, const Response& responseData) {
    // Needed before InitializePopup sets it again, since SendBuyBi reads the item.
    currentInfoData = record;
    if (initialState != State::Sold) SendBuyBi(BiConstants::POPUP, "buy", "");
    Owner().SetActive(true);
    InitializePopup(record, initialState, responseData);
}

void MarketplaceItemPurchasePopupBase::InitializePopup(const Item& record, State initialState,
                                                       const Response& responseData) {
    currentInfoData = record;
    responseData_ = responseData;
    responseCode_.reset();
    // A popup that opens with a result belongs to a purchase the player walked away from, so
    // success gets the words for those who waited.
    stillProcessingShown_ = initialState == State::Success || initialState == State::Failed;
    // Has to come before SetPurchaseState, because the title, the buy button and the warning
    // depend on insufficientFunds_.
    VerifyBalance();
    SetPurchaseState(initialState);
    for (const auto& view : attributeViews) view->SetAttributeData(record);
    LoadImage();
    if (gradesInfo) gradesInfo->Initialize(record, false, 0);
}

void MarketplaceItemPurchasePopupBase::LoadImage() {
    character::CharacterInfoCardBase::ShowRarity(rarityBGImage, *currentInfoData);
    ShowItemPicture(image, *currentInfoData);
}

void MarketplaceItemPurchasePopupBase::VerifyBalance() {
    Decimal balance = Wallet::Instance()->RealBalance();
    // An item without a price counts as 0 here, so it isn't called too dear; CanBeBought is what
    // blocks it. With a price of 50 and a balance of 30 the flag is set, with a balance of 50 it
    // isn't.
    insufficientFunds_ = ListedPrice(*currentInfoData).value_or(0) > balance;
    if (!insufficientFunds_) return;
    MarketplaceBuyFlowBi().SendMarketplacePopupView(BiConstants::POPUP, BiConstants::LOW_BALANCE, "", *currentInfoData,
                                                    GetBiSectionName(), balance);
}

// ---- what each state shows

void MarketplaceItemPurchasePopupBase::SetPurchaseState(State state) {
    currentState_ = state;
    RegisterButtonListeners(state);
    // The card keeps its old face, since OnConfirmPurchase hides it right afterwards. The steps
    // below are for states that the card itself shows.
    if (state == State::StartProcessing) return transactionProcessingPanel->Show();
    transactionProcessingPanel->Hide();
    isLeaving_ = false;
    // Once set it stays set, so a success that follows the waiting message is worded differently
    // from a quick one.
    stillProcessingShown_ |= state == State::StillProcessing;
    ShowFace(FaceOf(state), state);
    // Brings the card back after OnConfirmPurchase has hidden it.
    PopupBase::Show(0);
    Report(state);
    if (state == State::Success) PlayEffect();
}

MarketplaceItemPurchasePopupBase::Face MarketplaceItemPurchasePopupBase::FaceOf(State state) const {
    switch (state) {
        case State::StillProcessing:
            return {"STILL PROCESSING", "Don't worry. We will let you know once the transaction goes through.",
                    "GOT IT"};
        case State::Owned:
            return {"OWNED", "", "GO TO INVENTORY"};
        case State::Success:
            return {"PURCHASE\nSUCCESSFUL",
                    stillProcessingShown_ ? "Woohoo!\nGood things come to those who wait!"
                                          : GetTransactionSuccessfulDescriptionText(),
                    "GO TO INVENTORY"};
        case State::Failed:
            return FailedFace();
        case State::Sold:
            return {GetSoldTitle(), "Congratulations! \nYour tokens have been transferred to your wallet.", "OKAY"};
        // In practice this is Unowned, because SetPurchaseState returns before it asks for a face
        // in StartProcessing. Missing funds win over the OpenSea title.
        default:
            return {insufficientFunds_              ? "Insufficient Funds"
                    : IsOnOpenSea(*currentInfoData) ? GetBuyOnOpenSeaText()
                                                    : GetBuyTitleText(),
                    "", PriceButtonText()};
    }
}

MarketplaceItemPurchasePopupBase::Face MarketplaceItemPurchasePopupBase::FailedFace() const {
    // Without response data the reason is empty, which leads to the "already sold" text and the
    // banner "NOT AVAILABLE".
    Text reason = responseData_ ? responseData_->errorCode : Text();
    return {"PURCHASE FAILED",
            responseData_ ? responseData_->detail.Str() : GetTransactionFailedDescriptionAlreadySoldText(), "GOT IT",
            reason == "PRICE_CHANGE" ? "PRICE UPDATED"
            : reason == NoConnection ? "NO CONNECTION"
                                     : "NOT AVAILABLE"};
}

std::string MarketplaceItemPurchasePopupBase::PriceButtonText() const {
    auto price = ListedPrice(*currentInfoData);
    // Formatting works on a copy, so this const method leaves spriteData as it was.
    InlineTextSpriteData sprite = spriteData;
    return "BUY " + sprite.GetFormat(CurrencySprite(*currentInfoData)) + " " + (price ? PriceText(*price) : "N/A");
}

bool MarketplaceItemPurchasePopupBase::CanBeBought() const {
    // OnConfirmPurchase reads the listing's ID without checking for a listing; it relies on this
    // having kept the button dead.
    return currentInfoData->SellerMarketplaceListingDto && ListedPrice(*currentInfoData);
}

void MarketplaceItemPurchasePopupBase::ShowFace(const Face& face, State state) {
    bool isForSale = state == State::Unowned;
    title->text = face.title;
    buyButtonText->text = face.button;
    // Outside Unowned the same button means "GOT IT" or "GO TO INVENTORY", so it has to work
    // whatever the price and the balance.
    buyButton->interactable = !isForSale || (!insufficientFunds_ && CanBeBought());
    descriptionText->text = face.description;
    SetVisible(descriptionText, !face.description.empty());
    SetVisible(lineDividerGo, !face.description.empty());
    failedTransactionBannerText->text = face.banner;
    SetVisible(failedTransactionBanner, !face.banner.empty());
    SetVisible(insufficientFundsView, isForSale && insufficientFunds_);
}

// ---- buttons

void MarketplaceItemPurchasePopupBase::RegisterButtonListeners(State state) {
    using Popup = MarketplaceItemPurchasePopupBase;
    // Emptied first, because this runs again for each state. Otherwise a tap on "GOT IT" would
    // also start the purchase that the button stood for before.
    buyButton->onClick = {};
    cancel->onClick = {};
    // No button does anything while the purchase runs, so it can't be started twice.
    if (state == State::StartProcessing) return;
    bool isOwner = state == State::Owned || state == State::Success;
    buyButton->onClick.Add(this, state == State::Unowned ? &Popup::OnBuyButtonClicked
                                 : isOwner               ? &Popup::OnGoToInventoryClicked
                                                         : &Popup::OnGotItClicked);
    cancel->onClick.Add(this, &Popup::OnCancel);
}

void MarketplaceItemPurchasePopupBase::OnBuyButtonClicked() {
    // A guest who is asked to log in stops here, unless a subclass opens the purchase to guests.
    if (!IsOpenToGuests() && AskGuestToLogin()) return;
    if (!api::ConnectionManager::Instance()->IsInternetAvailable()) return CommonPopUps::ShowNoInternetPopup();
    if (IsOnOpenSea(*currentInfoData)) {
        auto config = currentInfoData->CharacterConfig();
        if (config) UrlOpener::Open(Fill(Constant::OPENSEA_LINK(), config->contractId, config->nftIndex));
    } else {
        OnConfirmPurchase();
    }
    // Taps that were stopped by the login or the missing connection don't get this far and aren't
    // counted.
    SendBuyBi(BiConstants::CLICK, "buy", "buy_pop_up");
}

void MarketplaceItemPurchasePopupBase::OnConfirmPurchase() {
    SetPurchaseState(State::StartProcessing);
    // The base version on purpose: the override would set isLeaving_, and the popup would close in
    // the middle of the purchase.
    PopupBase::Hide(0);
    StartRoutine(showStillProcessingRoutine_, ShowStillProcessingAfterResponseDelay());
    const auto& prices = currentInfoData->marketplaceListingParamsList;
    const auto& listing = currentInfoData->SellerMarketplaceListingDto;
    CharactersModelInfoUseCase::Instance()->BuyNFT(
        std::to_string(listing->UserMarketplaceListingId), prices.front().price.ToString(), prices.front().currency,
        [popup = Ref(this), item = currentInfoData](int64_t status, Response said) {
            // Status 0 means that no server answered. PurchaseState makes Failed of it, and this
            // response supplies the matching text.
            if (status == 0) said = NoAnswer();
            // A popup that is already on its way out counts as left, though it still exists.
            if (popup && !popup->isLeaving_) return popup->OnAnswer(status, said);
            // Passing the full wait as the elapsed time gets past the minimum wait, so the status
            // alone decides between Success and Failed.
            LateResults->push_back({item, PurchaseState(PurchaseWaits().full, status), said});
            (*OnLateResult)();
        });
}

void MarketplaceItemPurchasePopupBase::OnAnswer(int64_t status, const Response& said) {
    responseCode_ = status;
    responseData_ = said;
    // In StartProcessing the answer is only stored, and the routine picks it up. After
    // StillProcessing the routine has ended, so the state has to change here.
    if (currentState_ == State::StillProcessing) SetPurchaseState(PurchaseState(GetWaits().full, status, GetWaits()));
}

Routine MarketplaceItemPurchasePopupBase::ShowStillProcessingAfterResponseDelay() {
    State state = State::StartProcessing;
    // With the default minimum of 2 seconds, a status 200 that comes after 0.5 seconds leaves the
    // loop as Success in the first frame at 2 seconds or later. Without an answer the loop ends
    // with StillProcessing once the full wait is over.
    for (float elapsed = 0; state == State::StartProcessing; elapsed += Time().FrameTime()) {
        co_await NextFrame();
        state = PurchaseState(elapsed, responseCode_, GetWaits());
    }
    SetPurchaseState(state);
}

void MarketplaceItemPurchasePopupBase::OnCancel() {
    // After Success or Failed the listings may have changed, so closing still asks for a refresh.
    // In the other states cancelling asks for none.
    if (currentState_ != State::Success && currentState_ != State::Failed) marketplaceRefreshNeeded_ = false;
    Hide(0);
}

void MarketplaceItemPurchasePopupBase::OnGoToInventoryClicked() {
    marketplaceRefreshNeeded_ = false;
    if (auto lobby = launchpad::ILaunchpadPanel::Registered(); lobby && lobby->HasTab(UiPage::CharacterInventory)) {
        auto page = lobby->GetTabPage(UiPage::CharacterInventory).As<launchpad::LaunchpadTabControllerBase>();
        // The section name doubles as the name of the inventory's sub-tab. It is set before the
        // navigation, so the page knows it when it opens.
        if (page) page->SetTabToInitialize(GetBiSectionName());
        lobby->NavigateToTab(UiPage::CharacterInventory, BiConstants::MARKETPLACE_BUY_POPUP, true);
    }
    Hide(0);
}

void MarketplaceItemPurchasePopupBase::PlayEffect() {
    SetVisible(celebration, true);
    // Only this button is locked during the celebration; the way to the inventory stays open.
    cancel->interactable = false;
    StartRoutine(CallAfter(CelebrationSeconds, [this] {
        SetVisible(celebration, false);
        cancel->interactable = true;
    }));
}

// ---- leaving

void MarketplaceItemPurchasePopupBase::Hide(float delay) {
    // A second call while the card is leaving does nothing. The flag also tells OnHideCompleted to
    // close the popup.
    if (std::exchange(isLeaving_, true)) return;
    PopupBase::Hide(delay);
}

bool MarketplaceItemPurchasePopupBase::OnDeviceBack() {
    // Back is ignored while the purchase runs. In other states it leaves without touching
    // marketplaceRefreshNeeded_, unlike OnCancel.
    if (currentState_ != State::StartProcessing) Hide(0);
    return true;
}

/// While the purchase runs only the card is away.
void MarketplaceItemPurchasePopupBase::OnHideCompleted() {
    // When OnConfirmPurchase hides the card, isLeaving_ is still false, so the popup lives on to
    // show the result.
    if (isLeaving_) Close();
}

/// Listeners may open the next one.
void MarketplaceItemPurchasePopupBase::Close() {
    bool refreshNeeded = marketplaceRefreshNeeded_;
    PopupBase::Close();
    TellClosed(refreshNeeded);
}

// ---- analytics

void MarketplaceItemPurchasePopupBase::Report(State state) const {
    const char* value = state == State::StillProcessing ? "still_processing"
                        : state == State::Owned         ? "OWNED"
                        : state == State::Success       ? "transaction_successful"
                        : state == State::Failed        ? "transaction_failed"
                                                        : nullptr;
    // Unowned, StartProcessing and Sold have no value and send nothing here; Show reports the
    // opening.
    if (value) SendBuyBi(BiConstants::POPUP, value, "marketplace_view");
}

void MarketplaceItemPurchasePopupBase::SendBuyBi(const char* type, const char* value, const char* context) const {
    MarketplaceBuyFlowBi().SendBuyBi(type, value, context, *currentInfoData, GetBiSectionName());
}

}
