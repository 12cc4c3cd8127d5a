#pragma once

#include "game/shop/offer/MerchandizeOfferPopupData.h"
#include "game/ui/popup/PopupBase.h"

namespace gameContent {
struct ShopItemDto;
}

namespace shop {

/// Offers one item of the shop, or a live offer, and sells it. Made for one use by `ShopHandler`. It raises
/// `LobbyHooks::OnMerchandizeOfferPopupShown` and `OnMerchandizeOfferPopupClose`.
class MerchandizeOfferPopup : public PopupBase {
public:
    using Item = std::shared_ptr<gameContent::ShopItemDto>;
    using Offer = std::shared_ptr<MerchandizeOfferPopupData>;

    /// It goes with its parent, if there is one.
    static Ref<MerchandizeOfferPopup> Make(Ref<SceneObject> parent = {});

    using PopupBase::Show;
    /// Without `data` it isn't a live offer. A `callback` buys in the popup's place.
    void Show(Item itemDto, Offer data, std::string source, std::function<void()> callback, std::string triggerReason,
              std::string triggerCriteria);
};

}
