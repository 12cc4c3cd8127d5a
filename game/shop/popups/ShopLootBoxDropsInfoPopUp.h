#pragma once

#include "engine/event/Event.h"
#include "game/gameContent/data/ShopItemDto.h"
#include "game/ui/build/PopupCard.h"

namespace shop {

/// Shows what a chest holds for certain, and what it may hold with which chance. It is destroyed when it has closed.
class ShopLootBoxDropsInfoPopUp : public PopupBase {
public:
    using Item = std::shared_ptr<gameContent::ShopItemDto>;

    /// It has gone, with the chest that it told of.
    static inline Global<Event<Item>> OnPopupHideComplete;

    static Ref<ShopLootBoxDropsInfoPopUp> Make();

    using PopupBase::Show;
    void Show(Item item);
};

}
