#pragma once

#include <string>

#include "engine/data/Decimal.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/core/data/RewardsList.h"

namespace ui {

/// A currency's icon beside an amount, which is red when the player can't afford it.
class CurrencyIconWithValue : public Component {
public:
    Ref<Rect> holder;
    Ref<Image> icon;
    Ref<Label> amount;

    /// On a bright ground, since the amount is black.
    static Ref<CurrencyIconWithValue> Make(SceneObject& parent);

    /// `size` holds that of the icon and that of the font; zero keeps both.
    void Initialize(gameContent::RewardType rewardType, const std::string& currencyType, Decimal value,
                    bool insufficient, Vec2 size = {0, 0});
    void SetSize(int iconSize, int fontSize);
    void SetAmount(Decimal value);
};

}
