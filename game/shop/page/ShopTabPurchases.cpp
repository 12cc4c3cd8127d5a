// What happens when a player buys something on the shop's page.

#include "engine/routine/Calls.h"
#include "game/ads/EAdFinishedState.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/fue/FueManager.h"
#include "game/liveops/offers/KinoaManager.h"
#include "game/shop/bi/ShopBuyFlowBi.h"
#include "game/shop/cards/ShopItemBase.h"
#include "game/shop/page/ShopTab.h"
#include "game/shop/popups/ShopPurchaseConfirmationPopupSelector.h"
#include "game/shop/store/InAppShopBi.h"
#include "game/shop/store/StoreCheckout.h"
#include "game/shop/store/VideoCheckout.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/panel/UiManager.h"
#include "game/ui/tabs/TabItem.h"

namespace shop {

using fue::FueManager;
using gameContent::ShopItemDto;

namespace {

bool IsGuided() { return FueManager::Instance()->IsStepRunning(Constant::FUE_SHOP_PURCHASE); }

}

// Each click draws a fresh request id, which the analytics, the checkouts and the popup then
// share. infoBuyClicked_ is read and cleared in one step, so a click in the offer popup marks one
// purchase and not the next.
void ShopTab::OnItemBuyClicked(const Card& card) {
    purchasingItem_ = card;
    requestId_ = ShopItemDto::GetBuyRequestId();
    Item item = card->ItemData();
    bool infoBuy = std::exchange(infoBuyClicked_, false);
    if (item->IsIapItem())
        InAppShopBi().SendUserClicks("buy", CurrentTabName(), *item, requestId_, infoBuy);
    else
        ShopBuyFlowBi().SendUserClick("buy", CurrentTabName(), *item, requestId_, infoBuy);

    // The live offer takes over from here and no purchase popup opens, so the card gets its button
    // back at once.
    if (item->IsKinoaItem()) {
        liveops::KinoaManager::Instance()->StartKinoaFlow(true, item->KinoaMessageId);
        return card->SetBuyButtonInteractable(true);
    }
    // Leaves before the blocker is switched on: a video purchase doesn't cover the page.
    if (item->IsAdOffer()) return BuyWithVideo(card);
    SetVisible(purchaseBlocker, true);
    // Nothing is bought yet for the game's own currencies. The popup opens as an offer, and its
    // own button sends the purchase.
    if (!item->IsIapItem()) return ShowShopItemPopup(item, ShopPurchaseState::Unowned);
    BuyInAppStore(item);
}

/// One that is put off ends later: in its popup, if the player still looks at that. Else the popup's own toast tells
/// him of a success.
void ShopTab::BuyInAppStore(const Item& item) {
    // The id is copied because requestId_ changes with the next click, while a purchase that was
    // put off may end much later. isPutOff lives in the callback and carries over from one call to
    // the next.
    auto onEnd = [this, item, requestId = requestId_, isPutOff = false](ShopPurchaseState state,
                                                                        const Response& responseData) mutable {
        // Holds what the call before reported. After StillProcessing and then Success, the first
        // call has isTold false and opens the popup; the second has it true and goes to that
        // popup, or nowhere if the popup isn't there for this id. A late failure still reaches
        // OnPurchaseEnded.
        bool isTold = std::exchange(isPutOff, state == ShopPurchaseState::StillProcessing);
        bool isLookedAt = purchaseConfirmationPopup_ && purchaseConfirmationPopup_->RequestId == requestId;
        if (isTold && isLookedAt) return purchaseConfirmationPopup_->OnStoreAnswer(state, responseData);
        if (!isTold || state != ShopPurchaseState::Success) OnPurchaseEnded(item, state, responseData);
    };
    StoreCheckout::Buy(item, requestId_, SourceForServerBi(), WhileAlive(this, onEnd));
}

/// Only the item's count tells that the video has paid for it. While it doesn't, the popup waits for it.
void ShopTab::BuyWithVideo(const Card& card) {
    awaitingVideo_.Stop(); // the one before still waits for its count
    Item item = card->ItemData();
    // Both ways to finish come through here, the count and the timeout. It stops the timer and
    // drops the outcome, so that the one that comes first ends the wait.
    auto end = [this, item](ShopPurchaseState state) {
        awaitingVideo_.Stop();
        videoOutcome_.reset();
        OnPurchaseEnded(item, state, nullptr);
    };
    // Followed before the video starts, so that a count which arrives ahead of the player's
    // callback isn't missed.
    videoOutcome_ = PurchaseOutcome::Follow(
        item, WhileAlive(this, [end](int64_t, const Response&) { end(ShopPurchaseState::Success); }));
    VideoCheckout::Watch(*item, requestId_, WhileAlive(this, [this, card, end](bool isWatched) {
        if (card) card->SetBuyButtonInteractable(true);
        if (!isWatched) return videoOutcome_.reset();
        // Empty when the count came first and the purchase has been reported already; a timer
        // would report it again.
        if (!videoOutcome_) return;
        StartRoutine(awaitingVideo_, CallAfter(ads::BookingTime, [end] { end(ShopPurchaseState::StillProcessing); }));
    }));
}

void ShopTab::OnPurchaseEnded(const Item& item, ShopPurchaseState state, const Response& responseData) {
    // Unowned as an end means that nothing was bought, so it is handled like a popup closed
    // without success, which lifts the blocker and releases the card.
    if (state == ShopPurchaseState::Unowned) return OnShopItemPurchasePopupClosed(false);
    if (!isShown_ || !Owner().ActiveInHierarchy()) return;
    ShowShopItemPopup(item, state, responseData);
    if (purchasingItem_) purchasingItem_->OnItemPurchaseDone(state == ShopPurchaseState::Success);
    CompleteGuide();
}

void ShopTab::ShowShopItemPopup(const Item& item, ShopPurchaseState state, const Response& responseData) {
    // One popup at a time: while this reference holds, further calls change nothing. The fields
    // below must be set before Show, which would otherwise make up its own request id and leave
    // out the guide's hand.
    if (purchaseConfirmationPopup_) return;
    purchaseConfirmationPopup_ = ShopPurchaseConfirmationPopupSelector::GetConfirmationPopup(*item);
    purchaseConfirmationPopup_->CurrentTabItem = currentTab_;
    purchaseConfirmationPopup_->RequestId = requestId_;
    purchaseConfirmationPopup_->SourceForServerBi = SourceForServerBi();
    purchaseConfirmationPopup_->TriggeredFromFue = IsGuided();
    purchaseConfirmationPopup_->Show(item, state, responseData);
}

void ShopTab::OnShopItemPurchasePopupClosed(bool isSuccessful) {
    SetVisible(purchaseBlocker, false);
    // The member is emptied before the card is told, so the purchase no longer counts as running
    // during that call.
    if (auto card = std::exchange(purchasingItem_, {})) card->OnItemPurchaseDone(isSuccessful);
}

void ShopTab::OnPurchaseAnswer(int64_t, const Response&, bool isPushed) {
    RefreshCards();
    // The guide's step ends only for an answer that wasn't pushed, and while a purchase begun on
    // this page is still open.
    if (purchasingItem_ && !isPushed) CompleteGuide();
}

/// Of any purchase, also one in an offer's popup or on another phone.
void ShopTab::RefreshCards() {
    if (!isShown_) return;
    for (const auto& card : list->Owner().GetAllInChildren<ShopItemBase>()) card->UpdateOnEnable();
}

void ShopTab::CompleteGuide() {
    if (!FueManager::Instance()->IsFueStepCompleted(Constant::FUE_SHOP_PURCHASE))
        FueManager::Instance()->MarkStepCompleted(Constant::FUE_SHOP_PURCHASE);
}

// The guide wins over a lack of funds, which wins over the plain case. For a lack of funds the
// name begins with the page the player came from, not with this one.
std::string ShopTab::SourceForServerBi() const {
    std::string trigger = (*UiManager::TriggerSource).Str();
    if (IsGuided()) return std::string(EnumText(GetUiPage())) + "_fue";
    if (Contains(trigger, Constant::BI_INSUFFICIENT_FUNDS))
        return std::string(EnumText(*UiManager::PreviousUiPage)) + "_" + trigger;
    return std::string(EnumText(GetUiPage())) + "_user_initiation";
}

void ShopTab::OnItemInfoClicked(const Card& card) {
    auto buy = WhileAlive(this, [this, card] {
        // Must be set before the call, because OnItemBuyClicked reads and clears it.
        infoBuyClicked_ = true;
        if (card) OnItemBuyClicked(card);
    });
    ShopHandler::Instance()->ShowMerchandiseOfferPopup(card->ItemData(), nullptr, buy, "", "", "");
}

}
