/*
 * Builds a row of champs out of models that already exist. InitItemList fixes the spacing and
 * hands each champ to AddItem, which puts the item component on the model's own object and moves
 * that object under the carousel. Nothing is copied, so a model that is destroyed elsewhere is
 * gone from the row too.
 */
#include "game/character/carousel/CharacterCarousel.h"

#include "engine/input/Screen.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/character/model/CharacterModel.h"

namespace character {

void CharacterCarousel::InitItemList(const ItemViewModels& viewModels, bool) {
    distanceBetweenItems = Screen::Current->Size().x / camera->PixelSize().x;
    for (const auto& viewModel : viewModels) AddItem(viewModel, -1);
    // Five champs have four gaps. The signed size makes an empty list count as -1 gap instead of
    // wrapping round.
    maxDistance = distanceBetweenItems * static_cast<float>(std::ssize(viewModels) - 1);
}

void CharacterCarousel::AddItem(const std::shared_ptr<ItemViewModel>& viewModel, int atIndex) {
    auto champ = std::dynamic_pointer_cast<CharacterViewModel>(viewModel);
    if (!champ || !champ->View) return;
    SceneObject& model = champ->View->Owner();
    Ref<CarouselItem> item = model.GetOrAdd<CharacterCarouselItem>();
    // GetOrAdd returns the component that the model already has, so adding a champ again ends here
    // and his place stays.
    if (std::ranges::count(ItemList, item)) return;
    item->SetEnabled(true);
    item->Initialize(champ);
    item->OnTapped.Remove(this, &Carousel::HandleItemTap); // it may have been here before
    item->OnTapped.Add(this, &Carousel::HandleItemTap);

    model.SetParent(&Owner());
    model.transform.SetRotation(LookRotation(-camera->Place().Forward()));
    model.transform.SetLocalPosition({0, -minItemYPos, 0});
    model.transform.SetLocalScale(minItemScale);
    // A negative index appends, and one past the end is cut to it: 9 in a row of three becomes 3.
    ItemList.insert(atIndex < 0 ? ItemList.end() : ItemList.begin() + std::min(atIndex, GetItemCount()), item);
    OnCarouselUpdated();
}

Ref<CharacterCarouselItem> CharacterCarousel::GetCharacterViewModel(const CharacterModelInfoData& champ) const {
    return GetCarouselItem(champ.GetCharacterDisplayName(false).Str()).As<CharacterCarouselItem>();
}

}
