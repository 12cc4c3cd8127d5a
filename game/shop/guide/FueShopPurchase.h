#pragma once

#include <memory>

#include "game/common/remoteconfig/Constant.h"
#include "game/fue/steps/LobbyStep.h"
#include "game/shop/page/ShopTab.h"

namespace fue {

/// Points at an item of the shop that the player can pay for. The shop says when he has bought something. If he says no
/// to its question, the guide asks him once more.
class FueShopPurchase : public LobbyStep {
public:
    Ref<shop::ShopTab> shopTab;

    FueShopPurchase()
        : LobbyStep(Constant::FUE_SHOP_PURCHASE,
                    {.page = UiPage::SeasonalShop, .blocksBackKey = true, .hasTrigger = true}) {}

    void OnDisabled() override;

protected:
    bool IsWanted() override;
    Ref<Rect> Target() override;
    void OnTargetTapped() override { std::exchange(hasAsked_, true) ? Complete() : WaitAgain(); }

private:
    void LookUpItem();

    shop::ShopTab::Item shopItemDto_;
    /// Each look asks the server for the counts.
    double nextLook_ = 0;
    double settled_ = 0;
    bool hasAsked_ = false;
    /// Once for each time that the shop opens.
    bool hasScrolled_ = false;
};

}
