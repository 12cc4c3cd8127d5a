#pragma once

#include "engine/ui/Button.h"
#include "game/marketplace/page/MarketplaceTabs.h"

namespace marketplace {

/// A button that leads to the market. Only the platform's page lets it choose the sub-tab.
class BuyFromMarketplace : public Component {
public:
    Ref<Button> buyButton;
    MarketplaceTabs::Enum marketplaceTabToDisplay = MarketplaceTabs::CHAMPS;

    void OnCreated() override { buyButton->onClick.Add(this, &BuyFromMarketplace::SwitchToMarketplaceTab); }
    void SwitchToMarketplaceTab();
};

}
