#pragma once

#include <functional>
#include <utility>

#include "engine/event/Event.h"
#include "game/common/lifetime/Singleton.h"
#include "game/core/device/UserLocation.h"
#include "game/core/payment/CashDeposit.h"
#include "game/ui/panel/PanelType.h"
#include "game/ui/panel/UiPage.h"

namespace wallet_and_xp {

/// Starts a deposit by card for a player who may make one, and remembers it for the service that hears how it ended.
class StripeUIManager : public Singleton<StripeUIManager>, public CashDeposit {
public:
    using Callback = std::function<void()>;

    /// A check has stopped the deposit, and the player has read why.
    static inline Global<Event<bool>> OnStripeConditionFailed;

    void CashOptionTapped(const ProductCashItem& item, const std::string& triggerSource, bool isNudge);
    // `OnComplete` comes only when the player may go on. While the location is awaited, a new check or another page
    // ends this one.
    void CheckAgeAndLocation(Callback OnComplete);
    static void CheckBirthdate(Callback OnComplete);

    ProductCashItem CurrentItem() const override { return currentItem_; }
    bool IsNudgePack() const override { return isNudgePack_; }
    void OnPaymentSuccessful() override;
    void SaveConsumedPack(const ProductCashItem& item) override;
    void SetWallet(const RealWallet& wallet) override;

private:
    using Screen = std::pair<PanelType, UiPage>;

    static Screen CurrentScreen();
    void OnLocation(bool found, const std::optional<UserLocation>& location);

    ProductCashItem currentItem_;
    bool isNudgePack_ = false;
    Callback onEligible_;
    Screen askedOn_;
};

}
