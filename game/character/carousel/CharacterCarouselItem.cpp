/*
 * Lets a champ's model act as an entry of the carousel: it sizes the tap box, passes poses on to
 * the model and reports a tap as the champ's display name. For taps, OnFrame notes at the press
 * whether a widget lies under the finger, and CharacterTapped looks at that note as well as at the
 * present state.
 */
#include "game/character/carousel/CharacterCarouselItem.h"

#include "engine/input/Input.h"
#include "engine/ui/HitTest.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/character/model/CharacterModel.h"

namespace character {

std::string CharacterCarouselItem::GetDisplayName() const {
    if (!CharacterItemData) return "";
    const auto& builtFrom = CharacterItemData->View->charOption;
    return builtFrom ? builtFrom->GetDisplayName(false).Str() : CharacterItemData->GetDisplayName();
}

void CharacterCarouselItem::Initialize(const std::shared_ptr<ItemViewModel>& viewModel) {
    if (initialized || !Owner().ActiveSelf()) return;
    CharacterItemData = std::dynamic_pointer_cast<CharacterViewModel>(viewModel);
    boxCollider = Get<BoxCollider>();
    if (!boxCollider && CharacterItemData) boxCollider = CharacterItemData->View->Get<BoxCollider>();
    if (!boxCollider) return;
    boxCollider->center = {0.02f, 0.2f, 0.03f};
    boxCollider->size = {0.2f, 0.4f, 0.3f};
}

void CharacterCarouselItem::Highlight(bool, bool initialSnap) {
    if (!CharacterItemData) return;
    if (initialSnap) Initialize(CharacterItemData);
    Play(CharacterItemData->Data->AnimState);
}

void CharacterCarouselItem::Play(CharacterAnimState state) {
    if (!CharacterItemData) return;
    CharacterItemData->Data->AnimState = state;
    // The record takes the state even while the model is hidden, when nothing is played. Highlight
    // reads it from there and plays it later.
    if (Owner().ActiveInHierarchy()) CharacterItemData->View->PlayAnimation(state);
}

void CharacterCarouselItem::CharacterTapped() {
    // Both moments count: either a press that began on a widget or a widget under the finger now
    // drops the tap.
    if (!wasPressedOverUi_ && !IsPointerOverUIObject()) CarouselItem::OnTapped(GetDisplayName());
}

void CharacterCarouselItem::OnFrame() {
    if (Input::Current->Pressed()) wasPressedOverUi_ = IsPointerOverUIObject();
}

bool CharacterCarouselItem::IsPointerOverUIObject() { return PointerOverUi(); }

}
