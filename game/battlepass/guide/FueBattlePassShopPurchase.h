/*
 * Ties the shop entry step to the battle pass page, and takes the event raised by
 * BattlePassPanel::Hide() as the sign of its closing.
 */
#pragma once

#include "game/battlepass/BattlePassPanel.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/fue/steps/ShopEntryStep.h"

namespace fue {

/// Leads from the battle pass to the shop.
class FueBattlePassShopPurchase : public ShopEntryStep {
public:
    FueBattlePassShopPurchase() : ShopEntryStep(Constant::FUE_BATTLE_PASS_SHOP_PURCHASE, UiPage::BattlePass) {}

protected:
    Event<>& Closed() override { return *battlepass::BattlePassPanel::OnBattlePassHide; }
};

}
