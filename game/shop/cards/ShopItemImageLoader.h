#pragma once

#include "engine/ui/Image.h"
#include "game/gameContent/data/ShopItemDto.h"

namespace shop {

/// Shows the picture of an item. The icon of its first reward stands for one that hasn't come yet, or that there is
/// none of.
class ShopItemImageLoader : public Component {
public:
    using Item = std::shared_ptr<gameContent::ShopItemDto>;

    Ref<Image> image;
    bool preserveImageAspect = true;

    virtual void LoadImage(const Item& itemData, bool showSmallImage);

    /// Of gear the address that the item has; else below the address of the game's pictures. Empty for none.
    static std::string AddressOf(const gameContent::ShopItemDto& itemData, bool showSmallImage);

private:
    void ShowStandIn();

    Item itemData_;
};

}
