/*
 * A shop entry step tied to the quests page, which hands its base class the quest panel's closing
 * as the event that counts as closed.
 */
#pragma once

#include "game/common/remoteconfig/Constant.h"
#include "game/fue/steps/ShopEntryStep.h"
#include "game/ui/lobby/HomeHooks.h"

namespace fue {

/// Leads from the quests towards the shop.
class FueQuestShopPurchase : public ShopEntryStep {
public:
    FueQuestShopPurchase() : ShopEntryStep(Constant::FUE_QUEST_SHOP_PURCHASE, UiPage::Quests) {}

protected:
    Event<>& Closed() override { return *launchpad::HomeHooks::OnChallengeLobbyPanelClosed; }
};

}
