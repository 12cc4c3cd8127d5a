#pragma once

#include "game/shop/cards/ShopItemBase.h"

namespace shop {

class ContentsRow;

/// The large card, which has a row of the list for itself.
class ShopSpecialItem : public ShopItemBase {
public:
    Ref<Label> subtitleText;
    /// Absent on the card of gear.
    Ref<ContentsRow> contents;

    static void Fill(SceneObject& card);

    void Initialize(const Item& itemData, bool showTimer, const Callback& buyClicked,
                    const Callback& infoClicked) override;

protected:
    void OnItemTimerEndingSoon() override { InitializeNewBanner(); }
    void OnItemTimerEnded() override;
};

}
