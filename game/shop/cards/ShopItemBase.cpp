/*
 * Drives a shop card from its item: price, picture, timer, banner and whether it can be bought.
 * `Initialize` stores the item, and the update methods then read it anew each time.
 * `UpdateItemVisibility` decides whether the item is disabled, and the button, the timer and the
 * banner follow that flag, so it has to run before them. A click locks the button and goes to the
 * caller, who reports back through `OnItemPurchaseDone`.
 */
#include "game/shop/cards/ShopItemBase.h"

#include "engine/routine/Calls.h"
#include "game/common/lifetime/GlobalEvents.h"
#include "game/inventory/gear/popups/GearPicture.h"
#include "game/shop/ItemEnd.h"
#include "game/shop/ShopHandler.h"
#include "game/shop/cards/GearFacts.h"
#include "game/shop/cards/ItemPrice.h"
#include "game/shop/cards/ShopItemBanner.h"
#include "game/shop/cards/ShopItemImageLoader.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/badges/NewNotificationUI.h"
#include "game/wallet_and_xp/Wallet.h"

namespace shop {

using gameContent::UIMetaData;
using launchpad::NewNotificationType;

namespace {

// Twelve hours.
constexpr int EndingSoonMinutes = 720;

}

void ShopItemBase::OnCreated() {
    // A tap anywhere on the card buys, just as the button does.
    for (const Ref<Button>& button : {cardButton, buyButton}) button->onClick.Add(this, &ShopItemBase::OnBuyClicked);
    infoButton->onClick.Add(this, &ShopItemBase::OnInfoClicked);
    timer->OnTimerEndingSoon.Add(this, &ShopItemBase::OnItemTimerEndingSoon);
    timer->OnTimerEnded.Add(this, &ShopItemBase::OnItemTimerEnded);
    GlobalEvents::OnSeasonalCurrencyTimerEnded->Add(this, &ShopItemBase::UpdateBuyAmount);
    // The wallet may change before the card has an item, which is why `UpdateBuyAmount` checks for
    // one.
    wallet_and_xp::Wallet::OnCurrencyDataChanged->Add(this, &ShopItemBase::UpdateBuyAmount);
}

void ShopItemBase::Initialize(const Item& itemData, bool showTimer, const Callback& buyClicked,
                              const Callback& infoClicked) {
    itemData_ = itemData;
    buyClicked_ = buyClicked;
    infoClicked_ = infoClicked;
    const UIMetaData& look = *itemData->UiMetaData();
    // This must precede `UpdateItemVisibility`, which starts the timer and the banner by this
    // setting.
    LetTimerShow(showTimer);
    titleText->text = look.Title.Str();
    imageLoader->LoadImage(itemData, false);
    bool isChest = itemData->ItemRewardType() == gameContent::RewardType::LootBox;
    SetVisible(infoButton, isChest && !look.NewBannerImageUrl.IsEmpty());
    newItemBanner->SetBannerVisibility(false); // that of the card's former item
    UpdateBuyAmount();
    UpdateItemVisibility();
    SetBuyButtonInteractable(true);
    if (isItemDisabled_) return;
    ShowNews();
    // Only now, because the banner has just asked whether the item is new. Cleared earlier, it
    // would no longer count as new.
    ShopHandler::Instance()->ClearNewShopItemId(ToText(itemData->Id));
}

void ShopItemBase::LetTimerShow(bool show) { showTimer_ = show && !itemData_->UiMetaData()->HideTimer; }

// Reads the same item again, for a card that comes back into view or whose item has ended.
void ShopItemBase::UpdateOnEnable() {
    UpdateBuyAmount();
    UpdateItemVisibility();
    SetBuyButtonInteractable(true);
    if (!isItemDisabled_) InitializeNewBanner();
}

// ---- what it shows

void ShopItemBase::UpdateBuyAmount() {
    if (itemData_) ItemPrice::Of(*itemData_).ShowOn(buyAmountText, buyCurrencyImage, buyButtonBg);
}

void ShopItemBase::UpdateItemVisibility() {
    bool isSoldOut = ShopHandler::IsSoldOut(*itemData_);
    // An occurrence of -1 means that the item isn't on sale now. If it is sold out as well, "SOLD
    // OUT" is what the card says.
    isItemDisabled_ = isSoldOut || itemData_->GetOccurenceId() == -1;
    SetText(disabledText, isSoldOut ? "SOLD OUT" : "ENDED");
    SetDisabledUiVisibility(isItemDisabled_);
    UpdateTimer(); // the banner asks it
    UpdateNewBannerVisibility(!isItemDisabled_);
    if (isItemDisabled_) {
        newNotificationUI->HideNotification();
        ShopHandler::Instance()->ClearLastSeenEventId(ToText(itemData_->Id)); // it is new again when it comes back
    }
    UpdatePurchaseLimit();
}

/// It also runs unseen, so that the card knows when its item has ended. What is sold out may then come back, but isn't
/// "ending soon".
void ShopItemBase::UpdateTimer() {
    // The card may have shown another item, whose countdown must not go on.
    timer->StopTimer();
    if (itemData_->GetOccurenceId() != -1)
        timer->UpdateTimerUI(ItemEnd(*itemData_), 0, 0, "Starts in {0}", "Ends in {0}",
                             isItemDisabled_ ? 0 : EndingSoonMinutes);
    if (isItemDisabled_ || !showTimer_) timer->UpdateTimerVisibility(false);
}

void ShopItemBase::UpdatePurchaseLimit() {
    SetVisible(purchaseLimitText, itemData_->HasLimitedPurchases());
    // A limit below zero is shown as 0.
    SetText(purchaseLimitText, Fill("Purchases Left: {0}", std::max(itemData_->GetPurchaseLimit(), 0)));
}

void ShopItemBase::SetDisabledUiVisibility(bool visible) {
    SetVisible(disabledUi, visible);
    SetVisible(buyButton, !visible);
}

/// The card itself stays bright.
void ShopItemBase::SetBuyButtonInteractable(bool interactable) {
    // Asking for true isn't enough while the item is disabled, so callers may pass it without
    // checking.
    buyButton->interactable = interactable && !isItemDisabled_;
}

void ShopItemBase::ShowGear(const Ref<GearFacts>& gearFacts) {
    GearFacts::GearInfo info;
    // Without a gear reward `info` stays empty, and the facts hide.
    if (itemData_->HasGearReward())
        info = gear::GearModelInfo::Instance()->GenerateGearInfoDataFromShopData(*itemData_);
    gearFacts->Show(info);
    if (!info.gear) return;
    // The item keeps the rarity for the analytics, which read it in `ShopBiBase::GetRarity`.
    itemData_->GearRarity = info.gear->Rarity;
    inventory::ShowGearPicture(imageLoader->image, *info.gear);
}

// ---- news

void ShopItemBase::ShowNews() {
    // An offer for a video gets the alert badge in place of the banner's news.
    if (itemData_->IsAdOffer()) return newNotificationUI->ShowNotification(NewNotificationType::NOTIFICATION_ALERT);
    newNotificationUI->HideNotification();
    InitializeNewBanner();
}

// Picks one state by rank: an item that wants no automatic labels shows its own, then low stock
// goes before ending soon, and `NEW` is what remains. An item with low stock that ends in an hour
// says how many are left.
void ShopItemBase::InitializeNewBanner() {
    using enum ShopSpecialItemState;
    ShopSpecialItemState state = NEW;
    if (!itemData_->UiMetaData()->ShowAutoLabels)
        state = LABELS_ONLY;
    else if (itemData_->IsStockLow)
        state = LOW_STOCK;
    else if (showTimer_ && timer->IsEndingSoon())
        state = ENDING_SOON;
    newItemBanner->Initialize(itemData_, state, true);
    // Analytics send this label with the item's clicks, so it should match the ribbon.
    itemData_->ItemLabel = newItemBanner->GetLabelText();
}

void ShopItemBase::UpdateNewBannerVisibility(bool visible) {
    if (!visible)
        newItemBanner->SetBannerVisibility(false);
    else if (!newItemBanner->IsActive())
        InitializeNewBanner();
}

void ShopItemBase::OnItemTimerEnded() {
    // The flag is set by hand so that the card closes at once. The item itself is read again after
    // `SecondsToNext`, when a next occurrence may have begun.
    isItemDisabled_ = true;
    SetBuyButtonInteractable(false);
    SetText(disabledText, "ENDED");
    SetDisabledUiVisibility(true);
    newItemBanner->SetBannerVisibility(false);
    StartRoutine(next_, CallAfter(SecondsToNext, [this] { UpdateOnEnable(); }));
}

// ---- buying

void ShopItemBase::OnBuyClicked() {
    // The card's own button stays active, so a tap on it has to be stopped here when buying is
    // locked or the item is disabled.
    if (!buyButton->interactable) return;
    if (itemData_->GetOccurenceId() == -1) return UpdateOnEnable(); // season gems and the pass end with their season
    // Locked before the caller is told, so a second quick tap doesn't start another purchase. It
    // stays so until the purchase is reported done or the card is refreshed.
    SetBuyButtonInteractable(false);
    buyClicked_(this);
}

void ShopItemBase::OnItemPurchaseDone(bool isSuccessful) {
    // The purchase may have been the last one allowed. Updating first sets the disabled flag, and
    // the next line then leaves the button locked; after a failure the player can try again.
    if (isSuccessful) UpdateItemVisibility();
    SetBuyButtonInteractable(true);
}

}
