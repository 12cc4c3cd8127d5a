#pragma once

#include "game/character/carousel/Carousel.h"
#include "game/character/carousel/CharacterCarouselItem.h"

namespace character {

/// The carousel of champs: it takes over their models as its items.
class CharacterCarousel : public Carousel {
public:
    void InitItemList(const ItemViewModels& viewModels, bool showFilteredItems) override;
    void AddItem(const std::shared_ptr<ItemViewModel>& viewModel, int atIndex) override;

    /// By the champ's display name; none when it isn't here.
    Ref<CharacterCarouselItem> GetCharacterViewModel(const CharacterModelInfoData& champ) const;
};

}
