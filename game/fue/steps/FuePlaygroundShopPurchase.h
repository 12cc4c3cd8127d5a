#pragma once

#include "game/common/remoteconfig/Constant.h"
#include "game/fue/steps/LobbyStep.h"

namespace fue {

/// Points at the shop's button below the lobby. Once the player knows the way, no other screen shows him his.
class FuePlaygroundShopPurchase : public LobbyStep {
public:
    FuePlaygroundShopPurchase() : LobbyStep(Constant::FUE_PLAYGROUND_SHOP_PURCHASE, {.page = UiPage::Playground}) {}

    void OnCreated() override;

protected:
    bool IsWanted() override;
    Ref<Rect> Target() override;

private:
    void OnShopTabOpened();
};

}
