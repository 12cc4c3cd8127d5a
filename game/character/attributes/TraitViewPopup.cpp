/*
 * Shows the traits of a champ in a popup that can be opened again and again. ShowPopup keeps the
 * callback, opens the popup and fills the rows. The button behind the card closes it, but works
 * only from the end of the opening to the start of the closing. When the popup has closed, the
 * callback runs and the object is switched off.
 */
#include "game/character/attributes/TraitViewPopup.h"

#include "game/ui/build/Build.h"
#include "game/ui/theme/CollectionHue.h"

namespace character {

Ref<TraitViewPopup> TraitViewPopup::Make() {
    AreaHue hue(inventory::CollectionHue::Champs);
    auto made = MakeFeaturePopup<TraitViewPopup>(
        "TraitViewPopup", {.title = "Traits", .close = true}, [](TraitViewPopup& popup, PopupCard& card) {
            using enum CharacterTraitTypes;
            for (auto type : {Character, Moves, Bling, Feels, Mood})
                popup.characterInfoTraitViews.push_back(CharacterInfoTraitView::Make(card.body, type));
            card.buttons.SetActive(false);
            card.shade->Owner().Add<Button>();
        });
    made->Owner().SetActive(false);
    return made;
}

void TraitViewPopup::OnCreated() {
    blockerButton_ = transparentBGImage->Get<Button>();
    blockerButton_->onClick.Add(this, &TraitViewPopup::OnBlockerTapped);
    // Off until OnShowCompleted, so that a tap during the opening can't start the closing.
    blockerButton_->interactable = false;
}

void TraitViewPopup::ShowPopup(const CharacterDisplayConfig& config, std::string triggerSource,
                               std::function<void()> onHideCompleted) {
    onHideCompleted_ = std::move(onHideCompleted);
    Show(0);
    triggerViewSource_ = std::move(triggerSource);
    for (const auto& view : characterInfoTraitViews) view->SetTraitData(config);
}

void TraitViewPopup::Show(float delay) {
    // Make and OnHideCompleted leave the object inactive, so it is switched on before the base
    // shows it.
    Owner().SetActive(true);
    PopupBase::Show(delay);
}

void TraitViewPopup::OnShowCompleted() { blockerButton_->interactable = true; }

void TraitViewPopup::Hide(float delay) {
    blockerButton_->interactable = false;
    PopupBase::Hide(delay);
}

void TraitViewPopup::OnHideCompleted() {
    // The member is emptied before the call, so a callback serves one showing only.
    if (auto callback = std::exchange(onHideCompleted_, nullptr)) callback();
    Owner().SetActive(false);
}

}
