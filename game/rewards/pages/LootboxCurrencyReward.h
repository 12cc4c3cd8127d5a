#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/rewards/pages/MarqueeRewardBase.h"

namespace rewards {

/// The card of an amount of a currency or collectible.
class LootboxCurrencyReward : public MarqueeRewardBase {
public:
    /// May be absent.
    Ref<Image> currencyIcon;
    Ref<Label> amountText;

protected:
    void PopulateRewardData() override;
};

}
