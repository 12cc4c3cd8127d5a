#pragma once

#include <functional>

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/shop/ShopPurchaseState.h"
#include "game/ui/popup/PopupBase.h"

namespace battlepass {

using shop::ShopPurchaseState;

/// Tells how the purchase of the pass has ended. Made for one use.
class ConfirmBattlePassBuyPopup : public PopupBase {
public:
    Ref<Label> titleText;
    /// For a success.
    Ref<SceneObject> itemTitleParent, particleEffect;
    /// For a failure.
    Ref<SceneObject> statusText, lowerDescParent, fadePanel;
    /// For a payment that is still to come.
    Ref<SceneObject> waitingText;
    Ref<Button> button;

    static Ref<ConfirmBattlePassBuyPopup> Make();

    /// The callback hears of the success when the popup has gone.
    void ShowPopup(float delay, std::function<void(bool)> onHide);
    void Initialize(ShopPurchaseState state, float) { SetPurchaseState(state); }
    void PopulateData() { SetPurchaseState(purchaseState_); }
    void SetPurchaseState(ShopPurchaseState state);
    void OnCTAClicked() { Hide(0.5f); }

    void Hide(float delay) override;
    void OnHideCompleted() override;

private:
    std::function<void(bool)> onHide_;
    ShopPurchaseState purchaseState_{};
};

}
