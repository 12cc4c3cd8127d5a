/*
 * Decides when the guide may point at a shop item, and at which card. `IsWanted` checks the page,
 * the earlier step, the item and the balance, scrolls to the item once the tab has settled, and
 * then wants the step only if `Target` finds a card.
 */
#include "game/shop/guide/FueShopPurchase.h"

#include "game/fue/FueManager.h"
#include "game/shop/cards/ShopItemBase.h"
#include "game/ui/panel/UiManager.h"
#include "game/wallet_and_xp/fees/WalletBalanceVerification.h"

namespace fue {

using wallet_and_xp::WalletBalanceVerification;

namespace {

constexpr double SecondsBetweenLooks = 5;
/// A new list moves to its first tab a moment after it has come.
constexpr double SecondsUntilTab = 1;

/// An item without a price is free.
bool CanPay(const gameContent::ShopItemDto& item) {
    const auto* costs = item.CostList();
    return !costs || WalletBalanceVerification::HasSufficientBalance(*costs);
}

}

void FueShopPurchase::LookUpItem() {
    // The first call looks at once. After a look at 100 seconds, calls before 105 keep its result,
    // even an empty one.
    if (Time().realTime < nextLook_) return;
    nextLook_ = Time().realTime + SecondsBetweenLooks;
    const std::string storeId = Setting("storeId");
    shopItemDto_ = storeId.empty() ? nullptr : shop::ShopHandler::Instance()->GetActiveShopItem(storeId);
    if (shopItemDto_ && shopItemDto_->IsIapItem()) shopItemDto_ = nullptr;
}

bool FueShopPurchase::IsWanted() {
    if (*UiManager::CurrentUiPage != UiPage::SeasonalShop ||
        !FueManager::Instance()->IsFueStepCompleted(Constant::FUE_PLAYGROUND_SHOP_PURCHASE))
        return false;
    LookUpItem();
    if (!shopItemDto_ || !CanPay(*shopItemDto_)) return false;
    // Each call that sees the loading sign moves the moment on, so scrolling waits a second after
    // the last of them.
    if (shopTab->loading->ActiveSelf()) settled_ = Time().realTime + SecondsUntilTab;
    if (Time().realTime > settled_ && !std::exchange(hasScrolled_, true)) shopTab->ScrollToItem(*shopItemDto_);
    return static_cast<bool>(Target());
}

Ref<Rect> FueShopPurchase::Target() {
    auto card = shopItemDto_ ? shopTab->GetShopItem(*shopItemDto_) : nullptr;
    return card ? card->PositionForHandGesture() : nullptr;
}

void FueShopPurchase::OnDisabled() {
    hasScrolled_ = false;
    LobbyStep::OnDisabled();
}

}
