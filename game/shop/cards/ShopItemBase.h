#pragma once

#include <functional>

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/core/time/TimerStatusDisplay.h"
#include "game/gameContent/data/ShopItemDto.h"

namespace launchpad {
class NewNotificationUI;
}

namespace shop {

class GearFacts;
class ShopItemBanner;
class ShopItemImageLoader;

/// A card that sells one item of the shop. Cards are used again for other items.
class ShopItemBase : public Component {
public:
    using Item = std::shared_ptr<gameContent::ShopItemDto>;
    using Callback = std::function<void(const Ref<ShopItemBase>&)>;

    Ref<Label> titleText, purchaseLimitText, buyAmountText;
    Ref<Image> buyCurrencyImage, buyButtonBg;
    Ref<ShopItemImageLoader> imageLoader;
    /// Both buy.
    Ref<Button> cardButton, buyButton;
    Ref<TimerStatusDisplay> timer;
    /// Over an item that can't be bought now, and the word on it that says why.
    Ref<SceneObject> disabledUi;
    Ref<Label> disabledText;
    Ref<ShopItemBanner> newItemBanner;
    Ref<launchpad::NewNotificationUI> newNotificationUI;
    /// Leads to a chest's offer.
    Ref<Button> infoButton;

    virtual void Initialize(const Item& itemData, bool showTimer, const Callback& buyClicked,
                            const Callback& infoClicked);
    /// Off while the section's header counts down for all. Shows with the next update.
    void LetTimerShow(bool show);
    /// Time has passed, or something was bought.
    void UpdateOnEnable();
    void OnItemPurchaseDone(bool isSuccessful);
    void SetBuyButtonInteractable(bool interactable);
    void SetDisabledUiVisibility(bool visible);

    const Item& ItemData() const { return itemData_; }
    /// Where a guide's hand points.
    Ref<Rect> PositionForHandGesture() const { return buyButton->Get<Rect>(); }

    void OnCreated() override;

protected:
    virtual void InitializeNewBanner();
    virtual void UpdateNewBannerVisibility(bool visible);
    virtual void OnItemTimerEndingSoon() {}
    virtual void OnItemTimerEnded();
    /// On the cards of gear, after the rest.
    void ShowGear(const Ref<GearFacts>& gearFacts);

private:
    void OnBuyClicked();
    void OnInfoClicked() { infoClicked_(this); }
    void UpdateBuyAmount();
    void UpdateItemVisibility();
    void UpdatePurchaseLimit();
    void UpdateTimer();
    void ShowNews();

    Item itemData_;
    Callback buyClicked_, infoClicked_;
    bool showTimer_ = false, isItemDisabled_ = false;
    Running next_;
};

}
