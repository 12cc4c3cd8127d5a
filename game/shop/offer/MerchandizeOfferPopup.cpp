/*
 * Shows one offer and carries its purchase from the tap to the answer. `OnBuyClicked` makes the
 * popup busy and hands the purchase to the caller's callback, the live offer, a video, the
 * confirmation popup or the store. Answers return through `OnCheckoutEnded`, `OnOutcome` and
 * `OnStoreDeferred`, which free the offer again, give a gift or open the popup that replaces this
 * one. The flags for paying, busy, over and leaving meet in `UpdateButtons`, which has to run
 * after a change to one of them. `TellClosed` reports the end once, however the popup goes.
 */
#include "game/shop/offer/MerchandizeOfferPopup.h"

#include "engine/routine/Calls.h"
#include "game/ads/EAdFinishedState.h"
#include "game/api/AppModule.h"
#include "game/api/ConnectionManager.h"
#include "game/battlepass/purchase/PassSale.h"
#include "game/character/EnumExtensions.h"
#include "game/character/MarketplaceRecords.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/fue/FueManager.h"
#include "game/rewards/RewardHelper.h"
#include "game/rewards/RewardsFlowManager.h"
#include "game/shop/ItemEnd.h"
#include "game/shop/PurchaseOutcome.h"
#include "game/shop/bi/ShopMerchandiseBi.h"
#include "game/shop/cards/ItemPrice.h"
#include "game/shop/popups/DropRatePopup.h"
#include "game/shop/popups/ShopPurchaseConfirmationPopupSelector.h"
#include "game/shop/store/StoreCheckout.h"
#include "game/shop/store/VideoCheckout.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/lobby/LobbyHooks.h"
#include "game/ui/panel/UiManager.h"
#include "game/ui/popup/CommonPopUps.h"
#include "game/ui/widgets/Patience.h"
#include "game/ui/widgets/ShowPicture.h"
#include "game/wallet_and_xp/fees/InsufficiencyHelper.h"

namespace shop {

using gameContent::ShopItemDto;
using launchpad::LobbyHooks;
using rewards::RewardHelper;
using rewards::RewardsFlowManager;
using wallet_and_xp::InsufficiencyHelper;

namespace {

constexpr const char* Tag = "[MerchandiseOfferPopup]";

// While this step runs, the cross is hidden and the back key leaves the popup open, so the player
// stays with the guide.
bool IsGuided() { return fue::FueManager::Instance()->IsStepRunning("fue_shop_purchase"); }

}

void MerchandizeOfferPopup::Show(Item itemDto, Offer data, std::string source, std::function<void()> callback,
                                 std::string triggerReason, std::string triggerCriteria) {
    itemData_ = std::move(itemDto);
    data_ = std::move(data);
    source_ = std::move(source);
    buyClickedCallback_ = std::move(callback);
    triggerReason_ = std::move(triggerReason);
    triggerCriteria_ = std::move(triggerCriteria);
    // Set before the hook is raised, so that a listener already finds the popup here.
    Shown = this;
    (*LobbyHooks::OnMerchandizeOfferPopupShown)();
    Show(0);
    Initialize();
}

void MerchandizeOfferPopup::Initialize() {
    buyButton->onClick.Add(this, &MerchandizeOfferPopup::OnBuyClicked);
    infoButton->onClick.Add(this, &MerchandizeOfferPopup::OnInfoButtonClicked);
    timer->OnTimerEnded.Add(this, &MerchandizeOfferPopup::OnTimerEnded);
    // A player short of funds either closes the helper's popup, which frees this one for another
    // try, or confirms it, which closes this one as well.
    InsufficiencyHelper::Instance()->OnInsufficientPopupClose.Add(this, &MerchandizeOfferPopup::OnFundsRefused);
    InsufficiencyHelper::Instance()->OnInsufficientPopupConfirm.Add(this, &MerchandizeOfferPopup::OnClose);
    if (data_) IStorePurchases::OnPurchaseDeferred->Add(this, &MerchandizeOfferPopup::OnStoreDeferred);

    // A copy, so that an item without metadata is shown with the defaults of `UIMetaData`.
    auto look = itemData_->UiMetaData() ? *itemData_->UiMetaData() : gameContent::UIMetaData();
    ShowLook(look);
    UpdateBuyAmount();
    StartTimer(look.HideTimer);
    Report("popup", "merchandizing", "buy", "");
}

// What is seen.

void MerchandizeOfferPopup::ShowLook(const gameContent::UIMetaData& look) {
    SetText(bundleName, look.Title);
    SetText(subtitle, look.Subtitle);
    SetVisible(subtitle, !look.Subtitle.IsEmpty());
    itemBanner->Initialize(itemData_, ShopSpecialItemState::LABELS_ONLY, true);
    ShowRewards();
    if (!look.NewBannerImageUrl.IsEmpty())
        ShowPicture(bundleImage, api::AppModule::GetAssetUrl(look.NewBannerImageUrl));
    ShowDropRates(look.DropsInfo);
}

void MerchandizeOfferPopup::ShowDropRates(const Text& dropsInfo) {
    try {
        // If parsing throws, nothing is assigned. The list stays empty, the info button is hidden
        // and the offer can still be sold.
        dropsList_ = FromStored<std::vector<DropRateDto>>(dropsInfo);
    } catch (const JsonError& error) {
        CustomLogger::Log(Tag, Fill("Error parsing DropsInfo: {0}\n{1}", itemData_->StoreId(), error.what()));
    }
    SetVisible(infoButton, !dropsList_.empty());
}

void MerchandizeOfferPopup::OnInfoButtonClicked() {
    if (!dropsList_.empty()) DropRatePopup::Make()->Show(dropsList_);
}

void MerchandizeOfferPopup::StartTimer(bool isHidden) {
    // 720 minutes are 12 hours.
    constexpr int EndingSoonMinutes = 720;
    timer->UpdateTimerVisibility(false);
    if (!isHidden) timer->UpdateTimerUI(ItemEnd(*itemData_), 0, 0, "Starts in {0}", "Ends in {0}", EndingSoonMinutes);
}

void MerchandizeOfferPopup::OnTimerEnded() {
    // Never set back, so a later `SetBusy(false)` can't turn the buy button on again.
    isOver_ = true;
    SetText(buyButtonText, "OFFER ENDED");
    SetVisible(buyCurrencyImage, false);
    UpdateButtons();
}

// In the shop a player who can't pay sees where he is; elsewhere the button leads him there.
void MerchandizeOfferPopup::UpdateBuyAmount() {
    ItemPrice price = ItemPrice::Of(*itemData_);
    // Cleared before `ShowOn` and `canPay_` read it, so that the look of the price and the state
    // of the button agree.
    if (*UiManager::CurrentUiPage != UiPage::SeasonalShop &&
        GameServices::RemoteConfig().GetBool(RemoteConfig::ENABLE_INSUFFICIENCY_FLOW))
        price.isTooDear = false;
    price.ShowOn(buyButtonText, buyCurrencyImage, buyButtonBg);
    canPay_ = price.kind != ItemPrice::Kind::None && !price.isTooDear;
    UpdateButtons();
}

// Nobody is left without a way out: where nothing can be bought, the cross shows for every offer.
void MerchandizeOfferPopup::UpdateButtons() {
    buyButton->interactable = canPay_ && !isBusy_ && !isOver_;
    // During a purchase a visible cross doesn't react until `LetGo` allows leaving.
    closeButton->interactable = !isBusy_ || mayLeave_;
    const auto* look = itemData_->UiMetaData();
    // The guide outweighs the other conditions. Without it, an offer whose metadata hides the
    // cross and that can be paid for shows none at first; when its timer ends, `isOver_` brings
    // the cross out.
    SetVisible(closeButton, !IsGuided() && (!look || look->ShouldShowCloseButton || !canPay_ || isOver_ || mayLeave_));
}

void MerchandizeOfferPopup::SetBusy(bool isBusy) {
    isBusy_ = isBusy;
    // Gives up this popup's share in the purchase it followed. The next try that needs an outcome
    // makes its own in `FollowPurchase`.
    if (!isBusy) outcome_ = nullptr;
    UpdateButtons();
}

// Buying.

void MerchandizeOfferPopup::OnBuyClicked() {
    // A second tap must not start a second purchase, nor may a tap that arrives while the popup is
    // hiding.
    if (isBusy_ || isClosed_) return;
    // Asked before `SetBusy`, so that the offer stays usable once the connection is back.
    if (!api::ConnectionManager::Instance()->IsInternetAvailable()) return CommonPopUps::ShowNoInternetPopup();
    SetBusy(true);
    // One id for one attempt: the click's report, the checkout or video and the confirmation popup
    // share it. A new try gets a new one.
    requestId_ = ShopItemDto::GetBuyRequestId();
    Report("click", "buy", "-1", requestId_);
    // The callback comes before the other ways, even for a live offer, and the popup closes
    // without waiting for a result.
    if (buyClickedCallback_) {
        buyClickedCallback_();
        return OnClose();
    }
    if (data_) return ConfirmOffer();
    if (itemData_->IsAdOffer()) return WatchVideo();
    // No purchase starts here. The confirmation popup opens as `Unowned` and takes over.
    if (!itemData_->IsIapItem()) return ShowShopItemPopup(ShopPurchaseState::Unowned);
    StoreCheckout::Buy(itemData_, requestId_, SourceForServerBi(),
                       WhileAlive(this, &MerchandizeOfferPopup::OnCheckoutEnded));
}

// A payment that the store puts off ends in the popup that waits for it.
void MerchandizeOfferPopup::OnCheckoutEnded(ShopPurchaseState state, const Response& responseData) {
    if (purchaseConfirmationPopup_) return purchaseConfirmationPopup_->OnStoreAnswer(state, responseData);
    // `Unowned` brings back the offer for another try; other states are shown in the confirmation
    // popup.
    state == ShopPurchaseState::Unowned ? SetBusy(false) : ShowShopItemPopup(state, responseData);
}

// The server tells by the item's count that it has booked the video.
void MerchandizeOfferPopup::WatchVideo() {
    // Followed before the video starts, so that a change of the count can't come too early to be
    // noticed.
    FollowPurchase();
    VideoCheckout::Watch(*itemData_, requestId_, WhileAlive(this, [this](bool isWatched) {
        if (!isWatched) return SetBusy(false);
        // If the outcome has come in the meantime, its popup is already up and this call does
        // nothing.
        StartRoutine(CallAfter(ads::BookingTime, [this] { ShowShopItemPopup(ShopPurchaseState::StillProcessing); }));
    }));
}

void MerchandizeOfferPopup::FollowPurchase() {
    outcome_ = PurchaseOutcome::Follow(itemData_, WhileAlive(this, &MerchandizeOfferPopup::OnOutcome));
}

// Live offers are bought by the live-ops actions. A video, a link and "close" have no outcome to wait for.
void MerchandizeOfferPopup::ConfirmOffer() {
    ClickActionType action = data_->clickActionType;
    // Comes before the callback, which starts the purchase, so that a quick answer finds someone
    // waiting.
    FollowPurchase();
    data_->OnKinoaPopupCallback(true, data_);
    // Only a free offer may be left before its answer. One with a price stays locked until the
    // outcome is known.
    if (data_->IsFreeEvent()) StartRoutine(CallAfter(Patience, [this] { LetGo(); }));
    if (action != ClickActionType::collectionResource && action != ClickActionType::billing) OnClose();
}

/// A gift that the server books comes all the same.
void MerchandizeOfferPopup::LetGo() {
    mayLeave_ = true;
    UpdateButtons();
}

void MerchandizeOfferPopup::OnGift(bool isGiven) {
    if (!isGiven) {
        SetBusy(false);
        return CommonPopUps::ShowSomethingWentWrong();
    }
    OnClose();
    RewardsFlowManager::CollectRewards(RewardHelper::ToRewardsList(itemData_->RewardsList), nullptr);
}

void MerchandizeOfferPopup::OnStoreDeferred() {
    // The event belongs to the store and not to this popup, so it counts only while a purchase is
    // under way here.
    if (isBusy_) ShowShopItemPopup(ShopPurchaseState::StillProcessing);
}

void MerchandizeOfferPopup::OnOutcome(int64_t responseCode, const Response& responseData) {
    // Tested first, so for a free offer each code other than 200 is a failed gift, `Cancelled`
    // included.
    if (data_ && data_->IsFreeEvent()) return OnGift(responseCode == 200);
    // A player who cancelled gets the offer back without a message.
    if (responseCode == battlepass::PassSale::Cancelled) return SetBusy(false);
    ShowShopItemPopup(responseCode == 200 ? ShopPurchaseState::Success : ShopPurchaseState::Failed, responseData);
}

void MerchandizeOfferPopup::ShowShopItemPopup(ShopPurchaseState state, const Response& responseData) {
    // The first popup stays. After `StillProcessing`, a later 200 from `OnOutcome` opens no second
    // one.
    if (purchaseConfirmationPopup_) return;
    popupRoot->Owner().SetActive(false); // it takes the offer's place
    // Listens before `Show`, so that even a popup that closes at once takes this one with it.
    ShopItemPurchasePopupBase::OnPopupClosed->Add(this, &MerchandizeOfferPopup::OnConfirmationClosed);
    purchaseConfirmationPopup_ = ShopPurchaseConfirmationPopupSelector::GetConfirmationPopup(*itemData_);
    purchaseConfirmationPopup_->RequestId = requestId_;
    purchaseConfirmationPopup_->SourceForServerBi = SourceForServerBi();
    purchaseConfirmationPopup_->Show(itemData_, state, responseData);
}

void MerchandizeOfferPopup::OnConfirmationClosed(bool) { OnClose(); }

// Leaving.

bool MerchandizeOfferPopup::OnDeviceBack() {
    if ((!isBusy_ || mayLeave_) && !IsGuided()) OnClose();
    // The key counts as handled even when the popup stays, so it doesn't reach what lies behind.
    return true;
}

void MerchandizeOfferPopup::OnClose() {
    Hide(0);
    // Listeners hear of it when hiding starts. The call from `OnDestroyed` later finds `isClosed_`
    // set and does nothing.
    TellClosed();
}

void MerchandizeOfferPopup::Hide(float delay) {
    CustomLogger::Log(Tag, "Hide");
    PopupBase::Hide(delay);
}

void MerchandizeOfferPopup::Close() {
    CustomLogger::Log(Tag, "Close");
    PopupBase::Close();
}

// Also when the popup goes with its scene, or nobody would offer anything again.
void MerchandizeOfferPopup::TellClosed() {
    // A popup that goes before `Show` gave it an item has nothing to report.
    if (std::exchange(isClosed_, true) || !itemData_) return;
    (*LobbyHooks::OnMerchandizeOfferPopupClose)();
    // After a purchase the callback has already been called with true; on leaving it gets false as
    // well.
    if (data_ && data_->OnKinoaPopupCallback) data_->OnKinoaPopupCallback(false, data_);
    if (onClosed) onClosed();
}

// For analytics.

std::string MerchandizeOfferPopup::SourceForServerBi() const {
    // The page comes first. Reason "widget" adds just "_widget", reason "login" adds
    // "_merchandizing_popup_login", and no reason adds "_merchandizing_popup".
    std::string source = EnumExtensions::ToBiString(*UiManager::CurrentUiPage);
    if (!EqualsIgnoreCase(triggerReason_, "widget")) source += "_merchandizing_popup";
    return triggerReason_.empty() ? source : source + "_" + triggerReason_;
}

void MerchandizeOfferPopup::Report(const std::string& type, const std::string& value, const std::string& cta,
                                   const std::string& requestId) {
    ShopMerchandiseBi().SendMerchandiseBi(type, value, "merchandizing_popup", cta, *itemData_, requestId,
                                          triggerReason_, triggerCriteria_, source_);
}

}
