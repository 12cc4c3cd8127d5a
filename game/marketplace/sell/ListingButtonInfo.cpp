/*
 * Shows a sale's state on its two buttons and the notification.
 */
#include "game/marketplace/sell/ListingButtonInfo.h"

#include "game/ui/OptionalParts.h"

namespace marketplace {

void ListingButtonInfo::Show(const SellState& state, bool slides) {
    listForSaleButton->interactable = state.canPress;
    SetVisible(endSaleButton, state.canEndSale);
    SetVisible(notificationMsg, !state.canEndSale);
    // An unchanged caption is left alone, so that a refresh doesn't cut off a slide still running.
    if (slides)
        listForSaleTextTweener->Tween(state.caption);
    else if (caption_ != state.caption)
        listForSaleTextTweener->SetText(state.caption);
    caption_ = state.caption;
}

}
