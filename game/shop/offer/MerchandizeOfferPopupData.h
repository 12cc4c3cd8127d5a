#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/data/Enum.h"
#include "game/core/data/RewardsList.h"

namespace liveops {
struct InAppMessage;
}

namespace shop {

/// What an offer's button does.
ENUM(ClickActionType, none, ads, close, deeplink, collectionResource, billing)
ENUM(PopupType, OfferPopup, KinoaPopup)

/// A live offer: reads from its message what is offered, for how much and until when. What the message leaves out reads
/// as absent.
class MerchandizeOfferPopupData {
public:
    using Message = std::shared_ptr<liveops::InAppMessage>;
    using Rewards = std::vector<gameContent::Reward>;
    /// Told by the popup: true when the player presses "buy", false when it closes.
    using Callback = std::function<void(bool confirmed, const std::shared_ptr<MerchandizeOfferPopupData>& offer)>;

    Message inAppMessage;
    PopupType popupType{};
    Callback OnKinoaPopupCallback;
    ClickActionType clickActionType{};
    std::string iosPackagedId, androidPackagedId;
    Text deeplinkUrl;

    MerchandizeOfferPopupData(Message message, PopupType type, Callback callback);

    std::string KinoaMessageId() const;
    std::string KinoaUuid() const;

    Text GetTitle() const;
    Text GetSubTitle() const;
    Text GetInfoTitle() const;
    Text GetInfoText() const;
    Text GetShopCardPlacement() const;
    Text GetRibbonHexColor() const;
    Text GetRibbonText() const;
    Text GetTermsAndConditionText() const;
    Text GetCardType() const;
    std::vector<std::string> GetTopTagText() const;
    Text GetOfferImageUrl() const;
    Text GetShopCardImageUrl() const;
    Text GetShopSmallImageUrl() const;
    Text GetWidgetImageUrl() const;

    Text GetProductType() const;
    Text GetProductCategory() const;
    /// "True" or "False".
    Text GetForceInvisible() const;
    Text triggerReason() const;
    Text triggerCriteria() const;

    bool ShouldShowDeal() const { return !GetTopTagText().empty(); }
    bool ShouldShowTimer() const;
    bool ShouldShowCloseButton() const;
    bool shouldShowInfoButton() const { return !GetInfoText().IsEmpty(); }
    bool ShouldShowAdIcon() const { return clickActionType == ClickActionType::ads; }

    bool IsIapEvent() const { return clickActionType == ClickActionType::billing; }
    bool IsBattlePassProduct() const;
    /// Neither money nor a currency is asked for it.
    bool IsFreeEvent() const;
    /// An unreadable reward is left out.
    Rewards RewardList() const;
    /// None when a fee can't be read: such an offer isn't shown.
    std::optional<Rewards> FeeList() const;

    /// The store's product on every platform.
    std::string GetpackagedId() const { return iosPackagedId; }
    /// The button's label with the price.
    std::string GetCTAText() const;
    std::string GetPriceText(const std::string& packageId) const;

    /// -1 when absent.
    int64_t GetStartTimeInMs() const;
    /// 0 when absent.
    int64_t GetStartTimeInSeconds() const;
    /// Of the schedule, else of the countdown.
    int64_t GetEndTimeInMs() const;
    int64_t GetEndTimeInSeconds() const { return GetEndTimeInMs() / 1000; }

    /// Where the offer was shown, for analytics.
    std::string GetSourceForServerBI(bool userInitiated) const;
    /// A new one each time.
    static std::string GetBuyRequestId();
};

}
