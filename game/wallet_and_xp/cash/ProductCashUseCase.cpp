/*
 * Fetches the packs of money for the player's currency, holds the last good answer and picks one
 * pack to offer. `GetBestNudge` works on the held packs, so without an earlier successful fetch it
 * finds none. Its choice stays in `bestNudge`, and the methods for the two pauses derive their
 * length from that, so they belong after it. Each pause is stored as the time of its end, which
 * lets it go on across a restart.
 */
#include "game/wallet_and_xp/cash/ProductCashUseCase.h"

#include "game/api/AppModule.h"
#include "game/api/CallServer.h"
#include "game/authentication/UserService.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/core/time/TimeUtility.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/gameContent/data/SaleEvent.h"
#include "game/wallet_and_xp/fees/UserWalletService.h"

namespace wallet_and_xp {

using gameContent::SaleEvent;
using gameContent::SaleList;
using gameContent::StaticDataUseCase;

namespace {

using Products = std::vector<ProductCashItem>;

int32_t Setting(const char* key) { return GameServices::RemoteConfig().GetInt(key); }

// Just the first product of a sale counts. A sale without parameters offers nothing, so one found
// through this function has them, and the pauses below read them without another check.
bool Offers(const SaleEvent& sale, const ProductCashItem& product) {
    const auto& params = sale.additionalParams;
    return params && !params->productIds.empty() && product.readableId == params->productIds.front();
}

std::shared_ptr<SaleEvent> FindSale(const SaleList& sales, const ProductCashItem& product) {
    auto found = std::ranges::find_if(sales, [&](const auto& sale) { return Offers(*sale, product); });
    return found == sales.end() ? nullptr : *found;
}

/// Marks all that are on sale.
ProductCashItem* BestOnSale(Products& products, const SaleList& sales) {
    // Rates the percentage against the size of the pack: 20 percent on a pack of 10 scores 2 and
    // beats 20 percent on a pack of 20, which scores 1.
    auto value = [](const ProductCashItem& product) { return product.offerPercent / product.amount; };
    ProductCashItem* best = nullptr;
    for (const auto& sale : sales) {
        auto found = std::ranges::find_if(products, [&](const auto& product) { return Offers(*sale, product); });
        if (found == products.end()) continue;
        // Changes the held product itself, so the mark is still there at the next choice.
        found->isDynamic = true;
        // On a tie the pack of the earlier sale stays.
        if (!best || value(*found) > value(*best)) best = &*found;
    }
    return best;
}

// Needs at least one product, which `GetBestNudge` has made sure of.
ProductCashItem& SmallestOffer(Products& products) {
    auto order = [](const ProductCashItem& product) {
        // Packs with a percentage come first, then those with an extra amount, then the rest
        // together with the starter pack. The size decides only within a group: a 10 with a
        // percentage goes before a 5 without any offer.
        int kind = product.IsStarter() ? 2 : product.offerPercent > 0 ? 0 : product.offerAmount >= 1 ? 1 : 2;
        return std::pair(kind, product.amount);
    };
    return *std::ranges::min_element(products, {}, order);
}

// Without a stored end the result is 0, and after the end it is negative. Both are below 1, which
// counts as completed.
int64_t Remaining(StoredJson key, const char* logLine) {
    int64_t left = ReaderWriter::HasData(key) ? ReaderWriter::GetData<int64_t>(key) - TimeUtility::GetServerTime() : 0;
    CustomLogger::Log(logLine + ToText(left));
    return left;
}

}

ProductCashUseCase::ProductCashUseCase() : timeFactor(Setting(RemoteConfig::NUDGE_TIME_FACTOR)) {}

// With products at hand it calls back before it returns; otherwise later, when the fetch has
// succeeded.
void ProductCashUseCase::GetCashProducts(std::function<void(const Products&)> callback) {
    if (productCash) return callback(productCash->data.cashProductDtoList);
    FetchCashProducts([callback](const ProductCash& fetched) { callback(fetched.data.cashProductDtoList); });
}

void ProductCashUseCase::FetchCashProducts(std::function<void(const ProductCash&)> callback) {
    // Read anew with each fetch; until the first one the default from the header applies.
    offerTimeLimit = Setting(RemoteConfig::ADD_MONEY_STARTER_OFFER_TIME_LIMIT);
    std::string path = Fill(CASH_PRODUCTS, UserWalletService::GetUserRealCurrencyCode());
    api::UserCall call = api::UserCall::At(api::AppModule::GetBaseStaticAPIUrl(path), Constant::API_SOURCE_CASH_PRODUCT)
                             .With(StaticDataUseCase::GetQueryParams(gameContent::StaticDataTypes::CASH_PRODUCT, true));
    api::CallServer<ProductCash>(call, [this, callback](int64_t, const auto& products) {
        // After a failure the products from an earlier fetch stay in use.
        if (!products) return;
        // Stored before the callback, which can therefore already ask for the best nudge.
        productCash = products;
        if (callback) callback(*products);
    });
}

std::optional<ProductCashItem> ProductCashUseCase::GetStarterPack() const {
    if (!productCash) return std::nullopt;
    const Products& products = productCash->data.cashProductDtoList;
    auto found = std::ranges::find_if(products, &ProductCashItem::IsStarter);
    return found == products.end() ? std::nullopt : std::optional(*found);
}

bool ProductCashUseCase::HasRedeemedStarterOffer() { return ReaderWriter::GetBool(Constant::REDEEMED_STARTER_OFFER); }

// With a limit of 24 hours of 3600 seconds, 86400, and a since time of 80000, 6400 are left. A
// redeemed offer gives 0 at once, however much time remains.
int64_t ProductCashUseCase::GetOfferTimerValue() const {
    int64_t left = GetStarterOfferTimeLimit() - int64_t(authentication::UserService::GetUserSinceTime(0));
    return left > 0 && !HasRedeemedStarterOffer() ? left : 0;
}

// The id of a sale is its storage key, and a number above 0 there marks it as used. The list is a
// copy, so the sales themselves stay untouched.
SaleList ProductCashUseCase::GetValidSaleEvent() {
    SaleList sales = StaticDataUseCase::Instance()->GetValidSaleEvents();
    std::erase_if(sales, [](const auto& sale) { return ReaderWriter::GetInt(ToText(sale->id)) > 0; });
    return sales;
}

std::shared_ptr<SaleEvent> ProductCashUseCase::GetDynamicSaleEvent(const ProductCashItem& productCashItem) {
    return FindSale(GetValidSaleEvent(), productCashItem);
}

std::optional<ProductCashItem> ProductCashUseCase::GetBestNudge() {
    // The starter offer goes before any sale. Each way out also stores its result, even none, so
    // that the pauses don't go by an older choice.
    if (GetOfferTimerValue() > 0) return bestNudge = GetStarterPack();
    if (!productCash || productCash->data.cashProductDtoList.empty()) return bestNudge = std::nullopt;
    Products& products = productCash->data.cashProductDtoList;
    if (const ProductCashItem* onSale = BestOnSale(products, GetValidSaleEvent())) return bestNudge = *onSale;
    ProductCashItem& pack = SmallestOffer(products);
    // Takes off the mark that an earlier sale may have left on the held product. Otherwise the
    // pauses would treat the pack as being on sale.
    pack.isDynamic = false;
    return bestNudge = pack;
}

// A nudge whose sale is over counts as an ordinary pack.

int64_t ProductCashUseCase::GetCoolDownTimeLimit() const {
    // A sale that is over or used gives null here, and the pack falls through to the setting for
    // ordinary ones. For a live sale the value is in days: 2 with a factor of 3600 gives 172800
    // seconds.
    if (auto sale = bestNudge && bestNudge->isDynamic ? GetDynamicSaleEvent(*bestNudge) : nullptr)
        return Hours(sale->additionalParams->nudgeCooldownDay) * 24;
    if (!bestNudge || bestNudge->IsStarter()) return GetStarterOfferTimeLimit();
    return Hours(Setting(RemoteConfig::STATIC_NUDGE_COOLDOWN_DAY)) * 24;
}

int64_t ProductCashUseCase::GetConsumedCoolDownTimeLimit() const {
    // Searches the sales including the used ones, because buying the pack may have marked its sale
    // as used already. The value is in hours here, so it isn't multiplied by 24.
    if (bestNudge && bestNudge->isDynamic)
        if (auto sale = FindSale(StaticDataUseCase::Instance()->GetValidSaleEvents(), *bestNudge))
            return Hours(sale->additionalParams->nudgeCooldownHours);
    if (!bestNudge || bestNudge->IsStarter()) return GetStarterOfferTimeLimit();
    // A pack of exactly 15 still gets the setting for smaller ones; the other applies from just
    // above it.
    return Hours(Setting(bestNudge->amount > thersholdAmoutForStatic
                             ? RemoteConfig::STATIC_NUDGE_CONSUMED_COOLDOWN_48
                             : RemoteConfig::STATIC_NUDGE_CONSUMED_COOLDOWN_24));
}

// Stores the end and not the length, so a later change of the settings doesn't move a pause that
// has begun.
void ProductCashUseCase::SetCoolDownTimer() const {
    ReaderWriter::SaveData(Constant::NUDGE_COOLDOWN_TIME, TimeUtility::GetServerTime() + GetCoolDownTimeLimit());
}

// Call it while `bestNudge` is still the pack that was bought, since another `GetBestNudge` could
// replace it and change the length.
void ProductCashUseCase::SetConsumedNudgeCoolDownTime() const {
    ReaderWriter::SaveData(Constant::NUDGE_CONSUMED_PACK_COOLDOWN_TIME,
                           TimeUtility::GetServerTime() + GetConsumedCoolDownTimeLimit());
}

int64_t ProductCashUseCase::GetRemainingCoolDownTime() {
    return Remaining(Constant::NUDGE_COOLDOWN_TIME, "----> Remaining Cool down time ");
}

int64_t ProductCashUseCase::GetRemainingConsumedCoolDownTime() {
    return Remaining(Constant::NUDGE_CONSUMED_PACK_COOLDOWN_TIME, "----> Remaining Consumed Cool down time ");
}

}
