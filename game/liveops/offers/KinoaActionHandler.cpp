/*
 * Carries out what the player confirmed in a live offer, as told by the events of KinoaManager. A
 * purchase for coins goes to the shop through OnInAppCurrencyPurchaseTrigger and comes back in
 * OnBuyAnswer; one for money goes to StoreCheckout and comes back in a callback. Both close in
 * EndPurchase, which counts the purchase, lets go of the offer and tells the battle pass. A gift
 * is asked of the service and announces its own result. For money, a saved key per product
 * outlives the app, so that a late payment can still be counted.
 */
#include "game/liveops/offers/KinoaActionHandler.h"

#include "engine/routine/Calls.h"
#include "game/battlepass/purchase/PassSale.h"
#include "game/core/device/DeviceUtils.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/liveops/offers/CreateShopItemDto.h"
#include "game/liveops/service/InAppMessage.h"
#include "game/liveops/service/KinoaManagerService.h"
#include "game/liveops/spare/OfferActions.h"
#include "game/shop/ShopHandler.h"
#include "game/shop/offer/MerchandizeOfferPopupData.h"
#include "game/shop/store/StoreCheckout.h"
#include "game/ui/widgets/LoadingScreen.h"
#include "game/ui/widgets/Patience.h"
#include "game/wallet_and_xp/Wallet.h"
#include "game/wallet_and_xp/fees/InsufficiencyHelper.h"

namespace liveops {

using battlepass::PassSale;
using gameContent::Reward;
using gameContent::RewardType;
using shop::ShopHandler;
using shop::ShopPurchaseState;
using wallet_and_xp::Wallet;

namespace {

// A reference, since Forget clears the manager's offer through it.
KinoaManager::Offer& CurrentOffer() { return KinoaManager::Instance()->CurrentMerchandizeOfferPopupData; }

/// The delivery that is being paid for, by its product. It is kept as long as the payment may take.
std::string BeingPaid(const std::string& productId) { return "offer_being_paid_" + productId; }

/// What is in no wallet isn't checked.
bool CanPay(const Reward& fee) {
    // A balance equal to the fee is enough: a fee of 500 passes with 500 and fails with 499.
    if (fee.RewardType == RewardType::DepositCurrency)
        return Decimal::From(fee.Amount) <= Wallet::Instance()->RealBalance();
    return fee.RewardType != RewardType::VirtualCurrency ||
           fee.Amount <= Wallet::Instance()->AmountOf(fee.CurrencyType);
}

}

KinoaActionHandler::KinoaActionHandler() {
    KinoaManager& manager = *KinoaManager::Instance();
    manager.ProcessInAppCurrencyReward.Add(this, &KinoaActionHandler::InAppVirtualCurrencyPurchaser);
    manager.ProcessFreeReward.Add(this, &KinoaActionHandler::ProcessFreeReward);
    manager.ProcessFiatCurrencyPurchaseFlow.Add(this, &KinoaActionHandler::KinoaInAppPurchase);
    manager.ProcessFreeRewardAdsFlow.Add(this, &KinoaActionHandler::KinoaFreeRewardAd);
    manager.ProcessKinoaDeeplink.Add(&OfferActions::ProcessKinoaDeeplink);
    ShopHandler::OnBuyAnswer->Add(this, &KinoaActionHandler::OnBuyAnswer);
}

// ---- for coins

void KinoaActionHandler::InAppVirtualCurrencyPurchaser(bool) {
    // A copy of the pointer, so the offer stays at hand when the manager's current one is cleared
    // or replaced.
    Offer offer = CurrentOffer();
    KinoaBuyShopItemParameters parameters = KinoaManager::Instance()->ParametersOf(*offer);
    parameters.CurrencyFeeList = offer->FeeList().value_or(std::vector<Reward>());
    // This comes before anything is noted or shown, so a player who is short of coins leaves no
    // pending purchase behind. An empty fee list passes.
    if (!std::ranges::all_of(parameters.CurrencyFeeList, CanPay))
        return wallet_and_xp::InsufficiencyHelper::Instance()->CheckAndStartFlow(std::nullopt);
    // Must be noted before the trigger below, because OnBuyAnswer ignores a message that isn't in
    // the map.
    buying_ = unanswered_[offer->KinoaMessageId()] = offer;
    LoadingScreen::ShowUnicornLoading();
    // When the wait runs out, the loader goes and the purchase is announced as deferred. The offer
    // stays in unanswered_, so a later answer is still booked.
    StartPersistent(patience_, CallAfter(Patience, [] {
                        LoadingScreen::HideUnicornLoading();
                        (*shop::IStorePurchases::OnPurchaseDeferred)();
                    }));
    OnInAppCurrencyPurchaseTrigger(parameters, offer->GetBuyRequestId(), parameters.TriggerSource);
}

void KinoaActionHandler::OnBuyAnswer(const std::string& messageId, int64_t responseCode, const Response&) {
    // Taking the entry out makes a repeated answer count once. Answers to purchases for money and
    // to gifts pass here too, and normally find no entry.
    auto answered = unanswered_.extract(messageId);
    if (!answered) return;
    // The loader belongs to the offer in buying_. An answer to an earlier offer must not take it
    // away from the present one.
    if (buying_ == answered.mapped()) {
        if (patience_) LoadingScreen::HideUnicornLoading();
        patience_.Stop();
    }
    EndPurchase(answered.mapped(), responseCode);
}

// ---- for money

/// Its end is told as that of a purchase for coins. Nobody waits for a payment that the store puts off.
void KinoaActionHandler::KinoaInAppPurchase(const Offer& offer, bool userInitiated) {
    auto item = CreateShopItemDto(*offer);
    auto onEnd = [this, offer, item](ShopPurchaseState state, const Response& responseData) {
        // The saved key stays, so that OnPurchased can count the offer when the payment does come.
        // No result is announced yet.
        if (state == ShopPurchaseState::StillProcessing) return Forget(offer);
        // The payment is settled, whatever the result. An OnPurchased that comes after this finds
        // no key and doesn't count it again.
        ReaderWriter::DeleteData(BeingPaid(item->StoreId()));
        int64_t status = state == ShopPurchaseState::Success   ? 200
                         : state == ShopPurchaseState::Unowned ? PassSale::Cancelled
                                                               : 400;
        EndPurchase(offer, status);
        (*ShopHandler::OnBuyAnswer)(offer->KinoaMessageId(), status, responseData);
    };
    // Both notes are made before the checkout starts: onEnd compares with buying_, and the key has
    // to be there if the app closes during the payment.
    buying_ = offer;
    ReaderWriter::SaveData(BeingPaid(item->StoreId()), offer->KinoaUuid());
    shop::StoreCheckout::Buy(item, offer->GetBuyRequestId(), offer->GetSourceForServerBI(userInitiated),
                             WhileAlive(this, onEnd));
}

void KinoaActionHandler::OnPurchased(const std::string& productId) {
    if (ReaderWriter::HasData(BeingPaid(productId))) StartPersistent(CountLatePurchase(productId));
}

/// The app's start books what was paid before the offers have come.
Routine KinoaActionHandler::CountLatePurchase(std::string productId) {
    std::string delivery = ReaderWriter::GetData(BeingPaid(productId)).Str();
    // After a start the key may be read long before the offers arrive, so this waits until the
    // manager knows the delivery.
    co_await Until([delivery] { return KinoaManager::Instance()->FindDelivery(delivery) != nullptr; });
    CountPurchase(KinoaManager::Instance()->FindDelivery(delivery));
    // Deleted after the counting, so that the key is still there if the app closes during the
    // wait.
    ReaderWriter::DeleteData(BeingPaid(productId));
}

// ---- for nothing

void KinoaActionHandler::ProcessFreeReward() {
    // The offer is copied into the callback, as the current one may have changed by the time the
    // answer comes. No answer is told as 400 and counts nothing.
    auto onAnswer = [offer = CurrentOffer()](const std::optional<KinoaInAppMessageResponseData>& answer) {
        if (answer) CountPurchase(offer->inAppMessage);
        (*ShopHandler::OnBuyAnswer)(offer->KinoaMessageId(), answer ? 200 : 400, nullptr);
    };
    const Offer& offer = CurrentOffer();
    KinoaManagerService::Instance()->GetRewards(
        {offer->KinoaMessageId(), offer->KinoaUuid(), DeviceUtils::GetPlatformCode()}, onAnswer);
}

void KinoaActionHandler::KinoaFreeRewardAd() { OfferActions::WatchVideo(*CurrentOffer()); }

// ---- how it ends

void KinoaActionHandler::EndPurchase(Offer offer, int64_t responseCode) {
    // Takes the offer by value, so it can still be asked about the battle pass after Forget has
    // cleared the other pointers.
    if (responseCode == 200) CountPurchase(offer->inAppMessage);
    Forget(offer);
    if (offer->IsBattlePassProduct()) (*PassSale::OnShopItemPurchaseResponseEvent)(responseCode);
}

void KinoaActionHandler::Forget(const Offer& offer) {
    // An offer that the player no longer waits for changes nothing here; otherwise its late answer
    // would clear the one he has since opened.
    if (buying_ == offer) buying_ = CurrentOffer() = nullptr;
}

void KinoaActionHandler::CountPurchase(const Message& message) {
    // With 3 left, 2 remain; 0 stays 0. An offer without a limit isn't counted down, but the inbox
    // is told all the same.
    if (auto& limit = message->EligibilityLimit; limit && limit->ActualCount > 0) --limit->ActualCount;
    KinoaManager::Instance()->UpdateInboxMessage(message);
}

}
