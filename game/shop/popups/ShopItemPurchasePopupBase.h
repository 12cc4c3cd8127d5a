#pragma once

#include "engine/event/Event.h"
#include "game/gameContent/data/ShopItemDto.h"
#include "game/shop/ShopPurchaseState.h"
#include "game/ui/build/PopupCard.h"

namespace character {
struct ResponseData;
}
namespace ui {
class TabItem;
}

namespace shop {

/// Asks whether the player wants an item of the shop, buys it for the game's own currencies and tells how that ended.
/// Or only tells, when it was bought elsewhere. It is destroyed when it has closed.
///
///     auto popup = ShopPurchaseConfirmationPopupSelector::GetConfirmationPopup(*item);
///     popup->RequestId = requestId;
///     popup->Show(item, ShopPurchaseState::Unowned);
class ShopItemPurchasePopupBase : public PopupBase {
public:
    using State = ShopPurchaseState;
    using Item = std::shared_ptr<gameContent::ShopItemDto>;
    using Response = std::shared_ptr<character::ResponseData>;

    /// It has gone; false when the player left it before there was a result.
    static inline Global<Event<bool>> OnPopupClosed;

    // Set by whoever opens it, before `Show`.

    std::string RequestId, SourceForServerBi;
    /// The shop's category that it was opened from, for analytics.
    Ref<TabItem> CurrentTabItem;
    /// A guide leads the player: he can only buy.
    bool TriggeredFromFue = false;

    using PopupBase::Show;
    /// `Unowned` asks; the results tell what happened, a failed one with the answer's reason.
    void Show(Item item, State initialState, Response responseData = nullptr);
};

}
