#pragma once

#include "game/battlepass/purchase/ConfirmBattlePassBuyPopup.h"
#include "game/battlepass/purchase/PassSale.h"
#include "game/shop/IStorePurchases.h"

namespace battlepass {

/// Offers the pass, and buys it in the app store or through the live offer that has opened it. Made for one use.
class BattlePassBuyPopup : public PopupBase {
public:
    static constexpr const char* BULLET_FORMAT = "•";

    Ref<Button> infoButton, buyButton;
    // These may be absent.
    Ref<Image> bgImage, ribbonImage;
    Ref<Label> ribbonText, descText, conditionText, buttonText;

    // For analytics; set by whoever opens it.
    int MilestoneNum = -1;
    std::string TriggerCTAForBI;

    static Ref<BattlePassBuyPopup> Make();

    using PopupBase::Show;
    void Show(PassSale::Item item, PassSale::OfferCallback offer, float delay, PassSale::OnEnd onHide);
    /// Listens to its buttons.
    void Initialize();
    void ShowInfoPopup();
    void OnCancel();
    void OnBuyClicked();
    void OnClose(bool isPurchased);
    void SetBuyButtonInteractable(bool interactable) { buyButton->interactable = interactable; }
    void OnShopItemPurchasedResponseEvent(int64_t code);

    /// As the cross.
    bool OnDeviceBack() override;
    void OnHideCompleted() override { Destroy(Ref(&Owner())); }

private:
    void Populate();
    std::string SourceForServer() const;
    void HandleOfferBuyClickedAppStore();
    void OnStoreDeferred();
    void OnStoreEnd(ShopPurchaseState state);
    void ShowPurchaseStatusPopup(ShopPurchaseState state);
    void Report(const std::string& action, const std::string& state) const;

    PassSale::Item battlePassItem_;
    PassSale::OfferCallback offer_;
    PassSale::OnEnd onHide_;
    Ref<ConfirmBattlePassBuyPopup> status_;
    std::string requestId_;
    bool isListening_ = false, isClosed_ = false;
};

}
