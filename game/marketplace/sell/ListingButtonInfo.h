#pragma once

#include "engine/ui/Button.h"
#include "game/core/presentation/TextSlideAndFadeTweener.h"
#include "game/marketplace/sell/SellState.h"

namespace marketplace {

/// The button that leads through a sale, and the one that ends it.
class ListingButtonInfo : public Component {
public:
    Ref<Button> listForSaleButton, endSaleButton;
    Ref<TextSlideAndFadeTweener> listForSaleTextTweener;
    /// For champs; seen while the sale can't be ended.
    Ref<SceneObject> notificationMsg;

    static Ref<ListingButtonInfo> Make(SceneObject& parent, const std::string& notification);

    /// The caption slides in after a press.
    void Show(const SellState& state, bool slides);

private:
    std::string caption_;
};

}
