#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/ui/popup/CurrencyType.h"

namespace shop {

/// How much of the season's currency the player has, beside its icon.
class SeasonalCurrencyUI : public Component {
public:
    /// Another kind keeps its text.
    CurrencyType currencyType = CurrencyType::SeasonalCurrency;
    Ref<Label> valueText;
    Ref<Image> icon;

    static Ref<SeasonalCurrencyUI> Make(SceneObject& parent);

    void Initialize();
};

}
