#include "game/liveops/offers/KinoaActionHandler.h"

#include "game/battlepass/purchase/PassSale.h"
#include "game/character/MarketplaceRecords.h"
#include "game/core/device/DeviceUtils.h"
#include "game/liveops/service/InAppMessage.h"
#include "game/liveops/service/KinoaManagerService.h"
#include "game/liveops/spare/OfferActions.h"
#include "game/shop/IStorePurchases.h"
#include "game/shop/ShopHandler.h"
#include "game/shop/offer/MerchandizeOfferPopupData.h"
#include "game/ui/widgets/LoadingScreen.h"
#include "game/wallet_and_xp/Wallet.h"
#include "game/wallet_and_xp/fees/InsufficiencyHelper.h"

namespace liveops {

using battlepass::PassSale;
using gameContent::Reward;
using gameContent::RewardType;
using shop::IStorePurchases;
using shop::PurchaseFailureReason;
using wallet_and_xp::Wallet;

namespace {

KinoaManager::Offer& CurrentOffer() { return KinoaManager::Instance()->CurrentMerchandizeOfferPopupData; }

KinoaActionHandler::Response MakeResponse(int64_t status, const std::string& detail) {
    return std::make_shared<character::ResponseData>(
        character::ResponseData{.httpStatusCode = status, .detail = detail});
}

/// What is in no wallet isn't checked.
bool CanPay(const Reward& fee) {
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
    shop::ShopHandler::ShopItemPurchasedResponseEvent->Add(this, &KinoaActionHandler::OnShopItemPurchasedResponseEvent);
    IStorePurchases::OnPurchaseDeferred->Add(this, &KinoaActionHandler::OnPurchaseDeferred);
}

// ---- for coins

void KinoaActionHandler::InAppVirtualCurrencyPurchaser(bool) {
    const auto& offer = *CurrentOffer();
    KinoaBuyShopItemParameters parameters = KinoaManager::Instance()->ParametersOf(offer);
    parameters.CurrencyFeeList = offer.FeeList().value_or(std::vector<Reward>());
    if (!std::ranges::all_of(parameters.CurrencyFeeList, CanPay))
        return wallet_and_xp::InsufficiencyHelper::Instance()->CheckAndStartFlow(std::nullopt);
    isBuying_ = true;
    LoadingScreen::ShowUnicornLoading();
    OnInAppCurrencyPurchaseTrigger(parameters, offer.GetBuyRequestId(), parameters.TriggerSource);
}

// ---- for money

void KinoaActionHandler::KinoaInAppPurchase(const KinoaManager::Offer& offer, bool userInitiated) {
    auto onSuccess = [this, offer](const api::NetworkResponse& answer) {
        CurrentOffer() = offer; // a late payment may come when another one is
        isBuying_ = true;
        OnShopItemPurchasedResponseEvent(answer.responseCode, MakeResponse(answer.responseCode, answer.data), true);
    };
    auto onFailure = [this](PurchaseFailureReason reason) {
        OnShopItemPurchaseFailedEvent(MakeResponse(400, std::string(EnumName(reason))));
        (*PassSale::OnShopItemPurchaseResponseEvent)(
            reason == PurchaseFailureReason::UserCancelled ? PassSale::Cancelled : 400);
        EndPurchase();
    };
    isBuying_ = true;
    LoadingScreen::ShowUnicornLoading();
    (*IStorePurchases::Current)
        ->InitiatePurchase(offer->GetpackagedId(), offer->GetBuyRequestId(), offer->GetSourceForServerBI(userInitiated),
                           WhileAlive(this, onSuccess), WhileAlive(this, onFailure));
}

/// It may take days, so nobody waits.
void KinoaActionHandler::OnPurchaseDeferred() {
    if (isBuying_) EndPurchase();
}

// ---- how it ends

/// The count that the server pushes during a purchase says nothing of its outcome.
void KinoaActionHandler::OnShopItemPurchasedResponseEvent(int64_t responseCode, const Response& responseData,
                                                          bool isIAPItem) {
    if (isBuying_ && !responseData) return;
    if (CurrentOffer() && responseCode == 200) {
        CountPurchase(*CurrentOffer());
        if (isBuying_) {
            OnShopItemPurchaseResponseEvent(200, responseData, isIAPItem);
            (*PassSale::OnShopItemPurchaseResponseEvent)(200);
        }
    }
    EndPurchase();
}

void KinoaActionHandler::CountPurchase(const shop::MerchandizeOfferPopupData& offer) {
    const Message& message = offer.inAppMessage;
    if (auto& limit = message->EligibilityLimit; limit && limit->ActualCount > 0) --limit->ActualCount;
    KinoaManager::Instance()->UpdateInboxMessage(message);
}

void KinoaActionHandler::EndPurchase() {
    CurrentOffer() = nullptr;
    if (std::exchange(isBuying_, false)) LoadingScreen::HideUnicornLoading();
}

// ---- for nothing

void KinoaActionHandler::ProcessFreeReward() {
    auto offer = CurrentOffer();
    KinoaManagerService::Instance()->GetRewards(
        {offer->KinoaMessageId(), offer->KinoaUuid(), DeviceUtils::GetPlatformCode()},
        WhileAlive(this, [this, offer](const std::optional<KinoaInAppMessageResponseData>& answer) {
            if (answer) CountPurchase(*offer);
            OnFreeRewardAnswer(answer.has_value());
        }));
}

void KinoaActionHandler::KinoaFreeRewardAd() { OfferActions::WatchVideo(*CurrentOffer()); }

}
