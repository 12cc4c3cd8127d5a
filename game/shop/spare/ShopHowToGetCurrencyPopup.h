#pragma once

#include "game/ui/build/PopupCard.h"

namespace shop {

/// Tells how a player gets more of a currency. Made for one use.
class ShopHowToGetCurrencyPopup : public PopupBase {
public:
    static constexpr const char* HOW_TO_GET_TITLE_FORMAT = "HOW TO GET {0} CURRENCY";

    Ref<Label> title, description;

    static Ref<ShopHowToGetCurrencyPopup> Make();

    using PopupBase::Show;
    void Show(bool isSeasonalCurrency);
    void OnOkay() { Hide(0); }
    void OnHideCompleted() override { Close(); }
};

}
