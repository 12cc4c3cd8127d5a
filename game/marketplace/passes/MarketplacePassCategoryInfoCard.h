#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/character/ItemList.h"
#include "game/character/attributes/CharacterInfoAttributeView.h"

namespace marketplace {

/// All passes of one type and category that are for sale.
class MarketplacePassCategoryInfoCard : public Component {
public:
    Ref<Button> cardButton, buyButton;
    Ref<Image> cardImage;
    Ref<Label> categoryText;
    std::vector<Ref<character::CharacterInfoAttributeView>> characterAttributeViews;

    /// The row of a long list becomes a card.
    static void Fill(SceneObject& row);

    void Initialize(const character::Item& record);

    void OnCreated() override;

private:
    void HandleCardClicked();

    character::Item currentInfoData_;
};

}
