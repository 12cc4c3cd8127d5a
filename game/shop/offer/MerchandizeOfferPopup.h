#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/core/time/TimerStatusDisplay.h"
#include "game/shop/ShopPurchaseState.h"
#include "game/shop/cards/ShopItemBanner.h"
#include "game/shop/offer/MerchandizeOfferPopupData.h"
#include "game/shop/popups/DropRateDto.h"
#include "game/ui/effects/Pulse.h"
#include "game/ui/popup/PopupBase.h"

namespace character {
struct ResponseData;
}
namespace gameContent {
struct ShopItemDto;
struct UIMetaData;
}

namespace shop {

class PurchaseOutcome;
class ShopItemPurchasePopupBase;

/// Offers one item of the shop, or a live offer, and sells it. Made for one use by `ShopHandler`. It raises
/// `LobbyHooks::OnMerchandizeOfferPopupShown` and, once, `OnMerchandizeOfferPopupClose`.
class MerchandizeOfferPopup : public PopupBase {
public:
    using Item = std::shared_ptr<gameContent::ShopItemDto>;
    using Offer = std::shared_ptr<MerchandizeOfferPopupData>;
    using Response = std::shared_ptr<character::ResponseData>;

    /// Empty while no offer is on the screen.
    static inline Global<Ref<MerchandizeOfferPopup>> Shown;

    /// Called once, when it has been left or is gone.
    std::function<void()> onClosed;

    // Set by its template.

    Ref<Label> bundleName, subtitle, buyButtonText;
    Ref<ShopItemBanner> itemBanner;
    Ref<Image> bundleImage, buyCurrencyImage, buyButtonBg;
    Ref<TimerStatusDisplay> timer;
    Ref<Button> buyButton, closeButton, infoButton;
    /// Cards of what is in it.
    Ref<SceneObject> contents;

    static Ref<MerchandizeOfferPopup> Make();

    using PopupBase::Show;
    /// Without `data` it isn't a live offer. A `callback` buys in the popup's place.
    void Show(Item itemDto, Offer data, std::string source, std::function<void()> callback, std::string triggerReason,
              std::string triggerCriteria);
    void OnBuyClicked();
    void OnInfoButtonClicked();
    void OnClose();

    /// As the close button.
    bool OnDeviceBack() override;
    void OnShowCompleted() override { hop_.Play(&bundleImage->Owner(), 0.12f, 0.16); }
    void Hide(float delay) override;
    void OnHideCompleted() override { Close(); }
    void Close() override;
    void OnDestroyed() override { TellClosed(); }

private:
    void Initialize();
    void ShowLook(const gameContent::UIMetaData& look);
    void ShowRewards();
    void ShowDropRates(const Text& dropsInfo);
    void StartTimer(bool isHidden);
    void UpdateBuyAmount();
    void UpdateButtons();
    void SetBusy(bool isBusy);
    void OnTimerEnded();

    void FollowPurchase();
    void OnCheckoutEnded(ShopPurchaseState state, const Response& responseData);
    void WatchVideo();
    void OnOutcome(int64_t responseCode, const Response& responseData);
    void ShowShopItemPopup(ShopPurchaseState state, const Response& responseData = nullptr);
    void OnConfirmationClosed(bool shopRefreshNeeded);
    void OnFundsRefused() { SetBusy(false); }

    // A live offer.
    void ConfirmOffer();
    void OnGift(bool isGiven);
    void LetGo();
    void OnStoreDeferred();

    void TellClosed();
    std::string SourceForServerBi() const;
    void Report(const std::string& type, const std::string& value, const std::string& cta,
                const std::string& requestId);

    Item itemData_;
    Offer data_;
    std::function<void()> buyClickedCallback_;
    std::string source_, triggerReason_, triggerCriteria_, requestId_;
    std::vector<DropRateDto> dropsList_;
    std::shared_ptr<PurchaseOutcome> outcome_;
    Ref<ShopItemPurchasePopupBase> purchaseConfirmationPopup_;
    Pulse hop_;
    bool canPay_ = true, isBusy_ = false, isOver_ = false, isClosed_ = false, mayLeave_ = false;
};

}
