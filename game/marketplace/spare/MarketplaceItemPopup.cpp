/*
 * Stores the caller's close callback before the inherited Show opens the popup, so that TellClosed
 * can hand it the refresh flag later.
 */
#include "game/marketplace/spare/MarketplaceItemPopup.h"

#include "engine/web/WebRequest.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/ui/widgets/ShowPicture.h"

namespace marketplace {

Ref<MarketplaceItemPopup> MarketplaceItemPopup::Make() {
    return MakeFeaturePopup<MarketplaceItemPopup>(
        "MarketplaceItem", {.title = " ", .close = true},
        [](MarketplaceItemPopup& popup, PopupCard& card) { popup.Fill(card); });
}

void MarketplaceItemPopup::Show(const Item& record, PurchaseState initialState, const Response& responseData,
                                CloseCallback onPopupClosed) {
    onPopupClosed_ = std::move(onPopupClosed);
    Show(record, initialState, responseData);
}

void MarketplaceItemPopup::LoadImage() {
    auto config = currentInfoData->CharacterConfig();
    // A default champ, or one without a config or display, takes the shared background; the null
    // checks here guard the use of display below.
    bool hasOwnCard = !currentInfoData->IsDefault() && config && config->display;
    std::string card =
        hasOwnCard ? config->display->GetNFTCardUrl(false) : character::CharacterDisplay::DefaultCardBgUrl();
    ShowPicture(image, IsWebAddress(card) ? card : "");
}

}
