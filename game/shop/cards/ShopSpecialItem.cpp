/*
 * Extends the base card with a subtitle and a row of contents, and forgets the last seen event
 * under the item's id when its timer ends. Both methods let the base do its part first.
 */
#include "game/shop/cards/ShopSpecialItem.h"

#include "game/shop/ShopHandler.h"
#include "game/shop/cards/ContentsRow.h"
#include "game/ui/OptionalParts.h"

namespace shop {

void ShopSpecialItem::Initialize(const Item& itemData, bool showTimer, const Callback& buyClicked,
                                 const Callback& infoClicked) {
    ShopItemBase::Initialize(itemData, showTimer, buyClicked, infoClicked);
    const Text& subtitle = itemData->UiMetaData()->Subtitle;
    SetText(subtitleText, subtitle.Str());
    SetVisible(subtitleText, !subtitle.IsEmpty());
    if (contents) contents->Show(itemData->RewardsList);
}

void ShopSpecialItem::OnItemTimerEnded() {
    ShopItemBase::OnItemTimerEnded();
    ShopHandler::Instance()->ClearLastSeenEventId(ToText(ItemData()->Id));
}

}
