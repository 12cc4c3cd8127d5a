#pragma once

#include "engine/event/Event.h"
#include "game/character/CharactersModelInfoUseCase.h"
#include "game/character/attributes/CharacterInfoAttributeView.h"
#include "game/marketplace/buy/MarketplaceTransactionProcessingPanel.h"
#include "game/marketplace/buy/PurchaseState.h"
#include "game/ui/build/PopupCard.h"
#include "game/ui/widgets/InlineTextSpriteData.h"

namespace character {
class CharacterGradesInfo;
}

namespace marketplace {

/// One item for sale, from the tap on its price to the item in the inventory. While the purchase runs the card is away
/// and a cover tells what happens. It is destroyed when it closes.
class MarketplaceItemPurchasePopupBase : public PopupBase {
public:
    using State = MarketplacePurchaseState;
    using Item = character::Item;
    using Response = std::shared_ptr<character::ResponseData>;

    /// It has closed; true when the listings may have changed.
    static inline Global<Event<bool>> OnPopupClosed;
    /// How a purchase ended whose popup the player has left.
    struct Result {
        Item item;
        State state = State::Failed;
        Response said;
    };
    /// Results that he hasn't heard of yet.
    static inline Global<std::vector<Result>> LateResults;
    static inline Global<Event<>> OnLateResult;

    /// Tells the oldest of them, unless a popup is open. False when there is none.
    static bool TellLateResult();

    /// The popup for this kind of item, above all panels. None while another one is open.
    static Ref<MarketplaceItemPurchasePopupBase> Open(const Item& record, State initialState,
                                                      const Response& responseData = nullptr);

    // Set by the template.

    Ref<Label> title, descriptionText, buyButtonText;
    Ref<SceneObject> insufficientFundsView;
    Ref<Button> buyButton, cancel;
    Ref<Image> image, rarityBGImage;
    Ref<SceneObject> failedTransactionBanner;
    Ref<Label> failedTransactionBannerText;
    std::vector<Ref<character::CharacterInfoAttributeView>> attributeViews;
    InlineTextSpriteData spriteData;
    Ref<MarketplaceTransactionProcessingPanel> transactionProcessingPanel;
    Ref<SceneObject> lineDividerGo;
    Ref<SceneObject> celebration;
    /// May be absent.
    Ref<character::CharacterGradesInfo> gradesInfo;

    using PopupBase::Show;
    /// `Success`, `Failed` and `Sold` tell what happened while no popup was open.
    void Show(const Item& record, State initialState, const Response& responseData);
    void Hide(float delay) override;
    void Close() override;
    bool OnDeviceBack() override;
    void OnHideCompleted() override;

    State CurrentState() const { return currentState_; }

protected:
    virtual void InitializePopup(const Item& record, State initialState, const Response& responseData);
    virtual void SetPurchaseState(State state);

    virtual std::string GetBuyOnOpenSeaText() const = 0;
    virtual std::string GetBuyTitleText() const = 0;
    virtual std::string GetTransactionSuccessfulDescriptionText() const = 0;
    virtual std::string GetTransactionFailedDescriptionAlreadySoldText() const = 0;
    /// The market's sub-tab of such items, and the inventory's.
    virtual std::string GetBiSectionName() const = 0;
    virtual std::string GetSoldTitle() const { return "SOLD!"; }
    virtual bool IsOpenToGuests() const { return false; }
    virtual void LoadImage();
    virtual void TellClosed(bool refreshNeeded) { (*OnPopupClosed)(refreshNeeded); }
    virtual PurchaseWaits GetWaits() const { return {}; }

    Item currentInfoData;

private:
    static inline Global<Ref<MarketplaceItemPurchasePopupBase>> open_;

    /// What the card says in one state.
    struct Face {
        std::string title, description, button, banner;
    };
    Face FaceOf(State state) const;
    Face FailedFace() const;
    std::string PriceButtonText() const;
    bool CanBeBought() const;
    void ShowFace(const Face& face, State state);
    void RegisterButtonListeners(State state);

    void OnBuyButtonClicked();
    void OnConfirmPurchase();
    void OnAnswer(int64_t status, const Response& said);
    Routine ShowStillProcessingAfterResponseDelay();
    void OnGotItClicked() { Hide(0); }
    void OnCancel();
    void OnGoToInventoryClicked();
    void PlayEffect();
    void VerifyBalance();
    void Report(State state) const;
    void SendBuyBi(const char* type, const char* value, const char* context) const;

    State currentState_ = State::Unowned;
    Response responseData_;
    /// The answer's status, once it has come.
    std::optional<int64_t> responseCode_;
    Running showStillProcessingRoutine_;
    bool marketplaceRefreshNeeded_ = true;
    /// The player was told to wait, or hears of a result later.
    bool stillProcessingShown_ = false;
    bool insufficientFunds_ = false;
    bool isLeaving_ = false;
};

}
