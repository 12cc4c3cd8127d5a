#pragma once

#include "engine/ui/Label.h"
#include "game/marketplace/sell/SellState.h"

namespace marketplace {

/// The price of an item that is for sale, and since when it has it.
class ListedInfo : public Component {
public:
    Ref<Label> headerText, listedToSellPriceText, listingToSellDateText;

    static Ref<ListedInfo> Make(SceneObject& parent);

    void UpdateListedData(const SellState::Record& record, const SellState& state, bool fades);
};

}
