#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "game/common/lifetime/Singleton.h"
#include "game/common/logging/CustomLogger.h"
#include "game/core/payment/ProductCashItem.h"
#include "game/gameContent/EventList.h"

namespace wallet_and_xp {

struct ProductCashData {
    std::vector<ProductCashItem> cashProductDtoList;
};
RECORD(ProductCashData, cashProductDtoList)

struct ProductCash {
    ProductCashData data;
};
RECORD(ProductCash, data)

/// The amounts of money that a player can add, and which of them to offer him when. Times are seconds of the server's
/// clock.
class ProductCashUseCase : public Singleton<ProductCashUseCase> {
public:
    static constexpr const char* CASH_PRODUCTS = "wallet/currency/{0}/cashProducts";
    /// After a pack above this amount the player is left alone for longer.
    static constexpr float thersholdAmoutForStatic = 15;

    /// For how many hours a new player has the starter offer.
    int32_t offerTimeLimit = 24;
    /// How many seconds an hour of these timers has.
    int32_t timeFactor;
    std::optional<ProductCash> productCash;
    /// What `GetBestNudge` has chosen last.
    std::optional<ProductCashItem> bestNudge;

    ProductCashUseCase();

    /// The products that are held, else those that the server sends. Calls back only on success.
    void GetCashProducts(std::function<void(const std::vector<ProductCashItem>&)> callback);
    /// Calls back only on success.
    void FetchCashProducts(std::function<void(const ProductCash&)> callback = nullptr);
    void LoadLocalCashProducts() const { CustomLogger::LogError("Load Local"); }

    std::optional<ProductCashItem> GetStarterPack() const;
    float GetStarterPackValue() const { return GetStarterPack().value_or(ProductCashItem()).amount; }
    int64_t GetStarterOfferTimeLimit() const { return Hours(offerTimeLimit); }
    static bool HasRedeemedStarterOffer();
    /// What is left of the starter offer.
    int64_t GetOfferTimerValue() const;

    /// The live sales that the player hasn't used.
    static gameContent::SaleList GetValidSaleEvent();
    /// The one of them that offers this product; null when there is none.
    static std::shared_ptr<gameContent::SaleEvent> GetDynamicSaleEvent(const ProductCashItem& productCashItem);
    /// The starter offer while it runs; else the best of the sales; else the smallest pack, if possible with an offer.
    std::optional<ProductCashItem> GetBestNudge();
    void ShowBestNudges(bool /*isNewSession*/, const std::function<void()>& /*showNudge*/) {}

    // The pauses after a nudge was shown, and after its pack was bought.
    void SetCoolDownTimer() const;
    static int64_t GetRemainingCoolDownTime();
    static bool IsNudgeCooldownDayCompleted() { return GetRemainingCoolDownTime() < 1; }
    void SetConsumedNudgeCoolDownTime() const;
    static int64_t GetRemainingConsumedCoolDownTime();
    static bool IsNudgeConsumedCoolDownCompleted() { return GetRemainingConsumedCoolDownTime() < 1; }

private:
    int64_t Hours(int64_t hours) const { return hours * timeFactor; }
    int64_t GetCoolDownTimeLimit() const;
    int64_t GetConsumedCoolDownTimeLimit() const;
};

}
