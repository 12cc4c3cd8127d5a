#pragma once

#include "engine/event/Event.h"
#include "engine/ui/list/ListView.h"
#include "game/shop/ShopHandler.h"
#include "game/shop/popups/drops/LootBoxDropsInfo.h"
#include "game/ui/build/PopupCard.h"

namespace shop {

class ShopLootBoxGuaranteedItemImageLoader;

/// Shows what a chest holds for certain, and what it may hold with which chance. It is destroyed when it has closed.
class ShopLootBoxDropsInfoPopUp : public PopupBase {
public:
    using Item = ShopHandler::Item;

    /// It has gone, with the chest that it told of.
    static inline Global<Event<Item>> OnPopupHideComplete;

    Ref<Label> titleText, guaranteedItemText, possibleDropsText;
    Ref<SceneObject> guaranteedItemImageParent, loading, dropsContent;
    Ref<ShopLootBoxGuaranteedItemImageLoader> guaranteedItemImageLoader;
    Ref<ListView> loopGridView;

    static Ref<ShopLootBoxDropsInfoPopUp> Make();

    using PopupBase::Show;
    void Show(Item item);
    void OnHideCompleted() override;

private:
    void ShowGuaranteed();
    void OnAnswer(const api::NetworkResponse& answer);
    Ref<ListItem> CardAt(int index);

    Item itemData_;
    std::vector<LootBoxDropsInfo> drops_;
};

}
