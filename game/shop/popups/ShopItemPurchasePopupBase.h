#pragma once

#include "engine/event/Event.h"
#include "game/gameContent/data/ShopItemDto.h"
#include "game/shop/PurchaseOutcome.h"
#include "game/shop/ShopPurchaseState.h"
#include "game/ui/build/PopupCard.h"

namespace ui {
class TabItem;
}

namespace shop {

class ShopItemImageLoader;
class ShopTransactionProcessingPanel;

/// Asks whether the player wants an item of the shop, buys it for the game's own currencies and tells how that ended.
/// Or only tells, when it was bought elsewhere. While the purchase runs the card is away and a cover tells what
/// happens. It is destroyed when it has closed.
///
///     auto popup = ShopPurchaseConfirmationPopupSelector::GetConfirmationPopup(*item);
///     popup->RequestId = requestId;
///     popup->Show(item, ShopPurchaseState::Unowned);
class ShopItemPurchasePopupBase : public PopupBase {
public:
    using State = ShopPurchaseState;
    using Item = ShopHandler::Item;
    using Response = ShopHandler::Response;

    /// It has gone; false when the player left it before there was a result.
    static inline Global<Event<bool>> OnPopupClosed;

    // Set by whoever opens it, before `Show`.

    std::string RequestId, SourceForServerBi;
    /// The shop's category that it was opened from, for analytics.
    Ref<TabItem> CurrentTabItem;
    /// A guide leads the player here: a hand points at the button that buys. He may still cancel.
    bool TriggeredFromFue = false;

    // Set by the template.

    Ref<Label> title, itemNameTopText, itemNameBottomText, descriptionText, purchaseLimitText;
    Ref<Button> buyButton, cancel;
    Ref<Label> buyButtonText;
    Ref<Image> buyButtonIcon;
    Ref<ShopItemImageLoader> itemImageLoader;
    Ref<Image> pictureGround;
    Ref<SceneObject> insufficientFundsText, failedTransactionBanner, particleEffect, handGesture;
    Ref<ShopTransactionProcessingPanel> transactionProcessingPanel;
    /// Holds what only some kinds of items have.
    Ref<SceneObject> detailsParent;
    /// Is seen only while the player is asked. It may be absent.
    Ref<SceneObject> questionParent;

    using PopupBase::Show;
    /// `Unowned` asks; the results tell what happened, a failed one with the answer's reason. `StillProcessing` follows
    /// a purchase that was begun elsewhere.
    void Show(Item item, State initialState, Response responseData = nullptr);
    /// How the purchase in the app store has ended that it follows.
    void OnStoreAnswer(State state, const Response& responseData);
    void OnCreated() override;
    void Hide(float delay) override;
    void Close() override;
    void OnHideCompleted() override;
    /// As the cross; where there is none, as the button.
    bool OnDeviceBack() override;
    void OnDestroyed() override;

    State CurrentState() const { return currentState_; }

protected:
    virtual void InitializePopup() {}
    /// What it sells, as its question calls it.
    virtual std::string Thing() const = 0;

    /// An empty one hides both of its lines.
    void SetItemNameText(const std::string& text, bool isNameAtTop);

    Item itemData;
    std::string itemName;

private:
    /// What the card says in one state.
    struct Face {
        std::string title, description, button;
        bool isNameAtTop = true;
    };
    Face FaceOf(State state) const;
    Face FaceOfOffer() const;
    std::string DescriptionOfSuccess() const;
    std::string GetBuyTitleText() const;
    std::string FailureText() const;
    void SetPurchaseState(State state);
    void ShowFace(const Face& face);
    void ShowPrice();
    void OnCounts(int64_t, const Response&, bool) { RefreshOffer(); }
    void RefreshOffer();
    bool IsOnSale() const;
    /// It costs nothing.
    bool IsGift() const;

    void OnButton();
    void OnBuyButtonClicked();
    void OnConfirmPurchase();
    void StartInsufficiencyFlow();
    void OnOpenLootBox();
    void OnCancel();

    void FollowOutcome();
    void OnOutcome(int64_t responseCode, const Response& responseData);
    Routine ShowStillProcessingAfterResponseDelay();
    void ShowResult();

    State currentState_ = State::Unowned;
    /// Of the purchase that the player waits for.
    std::shared_ptr<PurchaseOutcome> outcome_;
    /// Once the answer has come.
    std::optional<int64_t> responseCode_;
    Response responseData_;
    Running waiting_, untilEnd_;
    bool shopRefreshNeeded_ = true;
    /// The player was told to wait.
    bool stillProcessingShown_ = false;
    bool isOpeningLootBox_ = false, isLeaving_ = false;
};

}
