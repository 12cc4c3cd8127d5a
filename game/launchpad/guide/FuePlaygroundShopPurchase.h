#pragma once

#include "engine/ui/Toggle.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/fue/steps/LobbyStep.h"

namespace fue {

/// Points at the shop's button below the lobby. Other screens then needn't show the player their way there.
class FuePlaygroundShopPurchase : public LobbyStep {
public:
    FuePlaygroundShopPurchase()
        : LobbyStep(Constant::FUE_PLAYGROUND_SHOP_PURCHASE, {.page = UiPage::Playground, .hasTrigger = true}) {}

protected:
    bool IsWanted() override;
    Ref<Rect> Target() override;
    void OnShown() override;
    void OnHidden() override;

private:
    void OnShopButtonChanged(bool on);

    Ref<Toggle> shopButton_;
};

}
