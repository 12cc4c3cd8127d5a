#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/shop/popups/drops/LootBoxDropsInfo.h"

namespace shop {

/// One thing that a chest may hold, in a list: its picture, what it is, and its chance.
class ShopPossibleLootBoxDropRewardInfoBase : public Component {
public:
    Ref<Image> imageToLoad, pictureGround;
    Ref<Label> nameText, probabilityText;

    /// Builds its parts.
    virtual void Fill(SceneObject& row);
    virtual void Initialize(const LootBoxDropsInfo& drop);

protected:
    virtual std::string NameOf(const LootBoxDropsInfo& drop) const = 0;
    virtual void LoadImage(const LootBoxDropsInfo& drop) = 0;

    /// Beside the picture; holds the name.
    Ref<SceneObject> texts;
};

}
