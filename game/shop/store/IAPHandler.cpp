/*
 * Takes a real-money purchase from the store to the game's server and confirms it to the store
 * only after the server has answered. InitiatePurchase remembers the caller in running_, the store
 * reports back through ProcessPurchase, SendToServer posts the receipt, and CompletePurchase ends,
 * fails or postpones it. Paid purchases wait in unbooked_ by product, and underWay_ holds the
 * transactions whose request is still open. InitializeIAP must have succeeded before anything can
 * be bought.
 */
#include "game/shop/store/IAPHandler.h"

#include "engine/event/WhileAlive.h"
#include "engine/routine/Calls.h"
#include "game/api/GenericErrorParam.h"
#include "game/api/UserCall.h"
#include "game/authentication/UserService.h"
#include "game/bi/attribution/FacebookEventHelper.h"
#include "game/bi/attribution/PixelEventHelper.h"
#include "game/bi/attribution/PixelEvents.h"
#include "game/bi/attribution/UAEventsManager.h"
#include "game/character/CharacterModelInfo.h"
#include "game/common/logging/CustomLogger.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/core/time/TimeUtility.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/gameContent/data/ShopItemDto.h"
#include "game/shop/store/StorePurchaseDto.h"
#include "game/ui/popup/ToastNotification.h"
#include "game/ui/widgets/Patience.h"
#include "game/wallet_and_xp/UserWalletUseCase.h"

namespace shop {

using gameContent::ShopItemDto;
using gameContent::StaticDataUseCase;

namespace {

constexpr double SecondsBetweenTries = 20;

/// The handler goes with its player; this one leads to whichever there is.
struct CurrentHandler : IStorePurchases {
    void InitiatePurchase(const std::string& productId, const std::string& requestId, const std::string& source,
                          OnSuccess onSuccess, OnFailure onFailure) override {
        IAPHandler::Instance()->InitiatePurchase(productId, requestId, source, std::move(onSuccess),
                                                 std::move(onFailure));
    }
    std::optional<StoreProduct> GetProduct(const std::string& productId) const override {
        return IAPHandler::Instance()->GetProduct(productId);
    }
};

// A type that is empty or unknown counts as Consumable.
ProductType TypeOf(const ShopItemDto& item) {
    if (EqualsIgnoreCase(item.ProductType, "nonconsumable")) return ProductType::NonConsumable;
    return EqualsIgnoreCase(item.ProductType, "subscription") ? ProductType::Subscription : ProductType::Consumable;
}

/// The player was promised to hear of it. At the app's start it is booked before the channel brings what he got.
void TellOfLatePurchase(const std::string& productId) {
    wallet_and_xp::UserWalletUseCase::Instance()->FetchUserWalletSummary();
    character::CharacterModelInfo::Instance()->FetchWhatWasMissed();
    // An item that is no longer valid in the shop, or has no metadata, gets no toast, though the
    // wallet is still fetched.
    for (const auto& item : StaticDataUseCase::Instance()->GetValidIapShopItem())
        if (item->StoreId() == productId && item->UiMetaData())
            ToastNotification::Show(Fill("{0}: purchase successful", ToUpper(item->UiMetaData()->Title.Str())), 3);
}

/// Another player of this phone has it, so the store needn't keep it any longer.
bool IsBookedForAnother(const api::NetworkResponse& answer) {
    api::GenericErrorParam said;
    // A 409 alone isn't enough: the body must be readable and name this error, or the purchase
    // would be confirmed on a mere conflict.
    return answer.responseCode == 409 && TryReadJson(answer.data, said) && said.errorCode == "receipt_used";
}

// The rate is dollars per unit of the local currency: a price of 20 at a rate of 0.5 gives 10.
// Unreadable rates or an unlisted currency give nothing.
std::optional<double> DollarsFor(const StoreProduct& product) {
    OrderedMap<std::string, double> rates;
    if (!TryReadJson(GameServices::RemoteConfig().GetString(RemoteConfig::LOCAL_CURRENCY_CONVERSION_TO_USD), rates))
        return std::nullopt;
    const double* rate = rates.Find(product.isoCurrencyCode);
    return rate ? std::optional(product.localizedPrice.ToDouble() * *rate) : std::nullopt;
}

}

// ---- the store

void IAPHandler::Register() {
    IStorePurchases::Current = std::make_shared<CurrentHandler>();
    // These callbacks capture no handler and ask for the instance when they run, so they outlast a
    // change of player.
    StaticDataUseCase::OnIapItems->Add(+[](const Items& items) { Instance()->InitializeIAP(items); });
    ShopItemDto::StorePriceOf->Add(+[](const std::string& productId) {
        auto product = Instance()->GetProduct(productId);
        // Empty until the store has opened and knows the product.
        return product ? Text(product->localizedPriceString) : Text();
    });
}

void IAPHandler::Init() {
    (*AppStore::Current)->InitializeServices(ENVIRONMENT, [](const std::string& message) {
        CustomLogger::LogError(message);
    });
}

std::vector<ProductDefinition> IAPHandler::GetIAPItems(const Items& iapShopItems) {
    std::vector<ProductDefinition> products;
    for (const auto& item : iapShopItems) products.push_back({item->StoreId(), TypeOf(*item)});
    return products;
}

void IAPHandler::InitializeIAP(const Items& iapShopItems) {
    CustomLogger::Log(Fill("IAP - Products configured: {0}", iapShopItems.size()));
    // Written by hand because the store needs a return value. When the handler is gone the answer
    // is Pending, so the purchase isn't lost and is reported again.
    auto process = [self = Ref(this)](const PurchaseEvent& purchase) {
        return self ? self->ProcessPurchase(purchase) : PurchaseProcessingResult::Pending;
    };
    (*AppStore::Current)
        ->Initialize(GetIAPItems(iapShopItems),
                     {.onInitialized = WhileAlive(this, &IAPHandler::OnInitialized),
                      .onInitializeFailed = WhileAlive(this, &IAPHandler::OnInitializeFailed),
                      .processPurchase = process,
                      .onPurchaseFailed = WhileAlive(this, &IAPHandler::OnPurchaseFailed)});
}

void IAPHandler::OnInitialized() {
    IsIAPInitialized = true;
    HasFailedToOpen = false;
    CustomLogger::Log("IAP - OnInitialized()");
    // Set only on success; until then GetProduct finds nothing and no purchase is deferred.
    store_ = *AppStore::Current;
}

void IAPHandler::OnInitializeFailed(InitializationFailureReason reason, const std::string& message) {
    HasFailedToOpen = true;
    CustomLogger::Log(Fill("IAP - OnInitializeFailed(): Reason: {0}{1}", EnumName(reason),
                           message.empty() ? "" : " Message: " + message));
}

std::optional<StoreProduct> IAPHandler::GetProduct(const std::string& productId) const {
    if (store_ && !productId.empty()) return store_->FindProduct(productId);
    CustomLogger::Log("IAP - StoreListener attempted to get unknown product " + productId);
    return std::nullopt;
}

bool IAPHandler::IsPurchasedProductDeferred(const std::string& productId) const {
    return store_ && store_->IsPurchaseDeferred(productId);
}

// ---- a purchase

void IAPHandler::InitiatePurchase(const std::string& productId, const std::string& requestId,
                                  const std::string& sourceForServerBI, OnSuccess successCallback,
                                  OnFailure failureCallback) {
    // Returns before running_ is touched, so a refused start doesn't disturb a purchase that is
    // already going on.
    if (!IsInitialized()) {
        CustomLogger::Log("IAP - The purchase cannot start because purchasing failed to initialise.");
        if (failureCallback) failureCallback(PurchaseFailureReason::PurchasingUnavailable);
        return;
    }
    // Has to be set before either branch, since the later steps compare product ids with it. Only
    // one purchase has callbacks: after a start for another product, the earlier one is treated as
    // a late purchase when it arrives.
    running_ = {productId, requestId, sourceForServerBI, std::move(successCallback), std::move(failureCallback)};
    // The store sells nothing a second time while it is pending.
    if (unbooked_.contains(productId))
        ProcessPurchase(PurchaseEvent(unbooked_.at(productId)));
    else
        store_->InitiatePurchase(productId);
}

// Also for one that nobody waits for, such as one paid while the app was closed. The server knows by the receipt what
// was paid, even when the item has left the shop since.
PurchaseProcessingResult IAPHandler::ProcessPurchase(const PurchaseEvent& purchase) {
    // Not paid yet, so nothing is recorded or sent. Listeners hear of it only when it is the
    // purchase the player is waiting for.
    if (IsPurchasedProductDeferred(purchase.productId)) {
        if (purchase.productId == running_.productId) (*OnPurchaseDeferred)();
        return PurchaseProcessingResult::Pending;
    }
    // Recorded before sending, because SendAgain takes its work from this map.
    unbooked_[purchase.productId] = purchase;
    // On the first screens nobody has signed in yet.
    authentication::UserService::IsRegisteredUser() ? SendToServer(purchase) : PutOff(purchase);
    // Complete would let the store forget the purchase before the server has booked it. Confirm
    // does that later.
    return PurchaseProcessingResult::Pending;
}

void IAPHandler::SendToServer(const PurchaseEvent& purchase) {
    // One open request per transaction: the store's repeated report or a retry ends here while the
    // first is unanswered.
    if (!underWay_.insert(purchase.transactionId).second) return;
    StorePurchaseDto body{.receipt = purchase.receipt,
                          .offer = (*LiveOfferParameters)(purchase.productId).value_or(Json())};
    // A late purchase goes without request id and source, as those in running_ belong to another
    // one.
    if (purchase.productId == running_.productId) {
        body.requestId = running_.requestId;
        body.source = running_.sourceForServerBI;
    }
    // Holds its own copy of the purchase, since the map entry may be gone when the answer comes.
    auto onAnswer = [this, purchase](const api::NetworkResponse& answer) { CompletePurchase(answer, purchase); };
    api::UserCall("wallet", "storePurchase", Constant::API_SOURCE_IAP)
        .WithPlatform()
        .Sensitive()
        .Post(WhileAlive(this, onAnswer), body);
    // After Patience the player is told to go on, but the request stays in underWay_ and its
    // answer still counts.
    StartRoutine(CallAfter(Patience, WhileAlive(this, [this, purchase] {
                               if (underWay_.contains(purchase.transactionId)) PutOff(purchase);
                           })));
}

void IAPHandler::CompletePurchase(const api::NetworkResponse& answer, const PurchaseEvent& purchase) {
    // Comes first, or SendToServer would turn away the retry that PutOff arranges.
    underWay_.erase(purchase.transactionId);
    if (answer.responseCode != 200) {
        CustomLogger::Log(answer.data);
        if (IsBookedForAnother(answer)) Confirm(purchase.productId);
        // A refusal ends the purchase as failed, while other errors are tried again. Unless it was
        // confirmed above, a refused purchase stays in unbooked_, so the next start for that
        // product sends the same receipt instead of paying anew.
        return answer.IsRefused() ? Fail(purchase.productId, PurchaseFailureReason::Unknown) : PutOff(purchase);
    }
    (*StaticDataUseCase::OnPurchaseLimitsWanted)();
    // Before the callback, so that a callback which buys the same product again starts a new
    // purchase rather than resending this one.
    Confirm(purchase.productId);
    auto onSuccess = EndPurchaseOf(purchase.productId).onSuccess;
    // No callback means that nobody is waiting any longer, so a toast tells the player instead.
    onSuccess ? onSuccess(answer) : TellOfLatePurchase(purchase.productId);
    SendPurchaseUAEvent(purchase);
    (*OnPurchased)(purchase.productId, TimeUtility::GetServerTime());
}

/// Also of what isn't sold any more, or the store would report it at every start.
void IAPHandler::Confirm(const std::string& productId) {
    unbooked_.erase(productId);
    if (store_) store_->ConfirmPendingPurchase(productId);
}

/// It is paid, so it hasn't failed: the player goes on, and gets it as soon as the server can book it.
void IAPHandler::PutOff(const PurchaseEvent& purchase) {
    // One waiting routine is enough, since it sends all that is in unbooked_ when it wakes.
    if (!sendingAgain_) StartRoutine(sendingAgain_, SendAgain());
    // The exchange makes the announcement happen once per purchase, however many tries fail.
    if (purchase.productId == running_.productId && !std::exchange(running_.isPutOff, true)) (*OnPurchaseDeferred)();
}

Routine IAPHandler::SendAgain() {
    co_await RealSeconds(SecondsBetweenTries);
    co_await Until([] { return authentication::UserService::IsRegisteredUser(); });
    // Goes over a copy, so that changes to unbooked_ can't upset the loop. It is a single round; a
    // purchase that fails again gets the next one through PutOff.
    for (const auto& [productId, purchase] : std::map(unbooked_)) SendToServer(purchase);
}

void IAPHandler::SendPurchaseUAEvent(const PurchaseEvent& purchase) const {
    if (!UAEventsManager::IsInitialized()) return;
    auto product = GetProduct(purchase.productId);
    auto value = product ? DollarsFor(*product) : std::nullopt;
    // Without a known product or rate no event is sent, rather than one with a wrong value.
    if (!value) return;
    PixelEventHelper::Instance()->SendPixelEvent(
        PixelEvents::Purchase,
        {{PixelEvents::PurchaseCurrency, FacebookEventHelper::USD}, {PixelEvents::PurchaseValue, ToText(*value)}});
    FacebookEventHelper::Instance()->LogPurchasedEvent(FacebookEventHelper::USD, *value);
}

void IAPHandler::OnPurchaseFailed(const std::string& productId, PurchaseFailureReason reason) {
    CustomLogger::Log(Fill("IAP - OnPurchaseFailed() Product ID: {0} Reason: {1}", productId, EnumName(reason)));
    Fail(productId, reason);
}

// Hands over the running purchase and leaves running_ empty. For another product it changes
// nothing and returns a Purchase without callbacks.
IAPHandler::Purchase IAPHandler::EndPurchaseOf(const std::string& productId) {
    return productId == running_.productId ? std::exchange(running_, {}) : Purchase();
}

void IAPHandler::Fail(const std::string& productId, PurchaseFailureReason reason) {
    // running_ is already cleared when the callback runs, so the callback may start a new purchase
    // at once.
    if (auto onFailure = EndPurchaseOf(productId).onFailure) onFailure(reason);
}

}
