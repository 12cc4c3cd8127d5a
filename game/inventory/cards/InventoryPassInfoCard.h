#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "game/character/attributes/CharacterInfoAttributeView.h"
#include "game/inventory/cards/NewNftBannerInfo.h"

namespace inventory {

/// One of the player's passes. A tap leads to its sale.
class InventoryPassInfoCard : public Component {
public:
    using Item = character::Item;

    Item CurrentInfoData;
    Ref<Button> cardButton;
    Ref<Image> cardImage;
    std::vector<Ref<character::CharacterInfoAttributeView>> characterAttributeViews;
    /// Tells that the pass is for sale, or was sold.
    Ref<SceneObject> bannerSceneObject;
    Ref<Label> bannerText;
    Ref<NewNftBannerInfo> newNftBannerInfo;
    Ref<Image> disabledOverlay;

    void Initialize(const Item& record);
    void InitializeAsSold(const Item& record);
    void MarkSold();
    void UpdateBanner();
    void Reset();

private:
    void HandleCardClicked();
    void OnSellPopupHidden(const Item& pass);

    bool isSold_ = false;
};

}
