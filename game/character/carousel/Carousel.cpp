/*
 * Keeps items in a row and moves the whole row sideways until the wanted one stands before the
 * camera. Item i sits at -distanceBetweenItems * i within the row, and the row goes to the same
 * distance with a plus, so the two cancel out. MoveToItemIndex drives this: it slides the row,
 * updates the current and previous index, and then places, shows and pauses the items by them.
 * OnFrame handles the finger apart from that: a drag spins the item in front, and a touch that
 * stays put is kept as a tap for HandleItemTap. InitItemList is empty here, so a derived class
 * fills the list.
 */
#include "game/character/carousel/Carousel.h"

#include "engine/input/Input.h"
#include "engine/input/Screen.h"
#include "engine/tween/Tween.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/character/model/BlobBoneShadow_BoneTracker.h"
#include "game/core/audio/AudioManager.h"
#include "game/ui/panel/UiManager.h"

namespace character {

namespace {

constexpr double MoveSeconds = 0.5;
constexpr float UnselectedOffset = 0.05f;

}

// Filling.

void Carousel::Initialize(const ItemViewModels& viewModels, OnSelected onItemSelection,
                          std::function<void()> onItemTap) {
    onItemSelection_ = std::move(onItemSelection);
    onItemTap_ = std::move(onItemTap);
    InitItemList(viewModels, false);
    // With 1, UpdateItemTransforms would hide even the item in front, as its distance of 0 isn't
    // below 0.
    NumVisibleItems = std::max(NumVisibleItems, 2);
    if (!ItemList.empty()) allowItemSelect_ = true;
    AllowTouchInput = true;
}

void Carousel::UpdateItemList(const ItemViewModels& viewModels, bool showFilteredItems) {
    InitItemList(viewModels, showFilteredItems);
    // This sets the index alone; the row matches it only after the next move.
    currentCharacterIndex = 0;
    previousCharacterIndex_ = -1;
}

void Carousel::SwapItems(int a, int b) {
    // Only the order in the list changes. The objects keep their old places until the next move.
    if (GetItemAtIndex(a) && GetItemAtIndex(b)) std::iter_swap(ItemList.begin() + a, ItemList.begin() + b);
}

// Finding.

int Carousel::GetItemIndex(std::string_view name) const {
    // Null items are skipped, and the first match wins where two share a name.
    auto found =
        std::ranges::find_if(ItemList, [&](const auto& item) { return item && item->GetDisplayName() == name; });
    return found != ItemList.end() ? static_cast<int>(found - ItemList.begin()) : -1;
}

Ref<CarouselItem> Carousel::GetItemAtIndex(int index) const {
    return index >= 0 && index < GetItemCount() ? ItemList[static_cast<size_t>(index)] : Ref<CarouselItem>();
}

std::string Carousel::GetNftName(int index) const {
    Ref<CarouselItem> item = GetItemAtIndex(index);
    return item ? item->GetDisplayName() : "";
}

// Moving.

void Carousel::MoveToItemIndex(int itemIndex, bool initialSnap, bool instanceMove, bool tweenTransform) {
    // The -1 of GetItemIndex ends here too, so an unknown name brings the first item.
    if (itemIndex < 0 || itemIndex >= GetItemCount()) itemIndex = 0;
    Ref<CarouselItem> item = GetItemAtIndex(itemIndex);
    if (!item) return;
    // Compared with the index before the move, so it must come before the exchange below.
    item->Highlight(itemIndex != currentCharacterIndex, initialSnap);
    // At a distance of 1.25, item 2 takes the row to 2.5, or to 2.55 if another champ is the
    // selected one.
    SlideTo(AdjustPositionForAnimation(itemIndex, distanceBetweenItems * static_cast<float>(itemIndex)),
            initialSnap || instanceMove);
    item->Place().SetLocalEuler({0, defaultItemRotationY, 0});
    // A drag still going on would otherwise pull this item towards the last one's target.
    targetRotation_ = item->Place().Rotation();
    previousCharacterIndex_ = std::exchange(currentCharacterIndex, itemIndex);
    // Needs both new indexes: PlaceItem tells by them which item comes to the front and which one
    // leaves it.
    UpdateItemTransforms(tweenTransform);
    PauseAllItems(itemIndex);
    if (blobBoneTracker) blobBoneTracker->FindBones(&item->Owner());
}

void Carousel::SnapToItem(std::string_view itemName, bool initialSnap, bool instanceMove, bool tweenTransform) {
    MoveToItemIndex(itemName.empty() ? 0 : GetItemIndex(itemName), initialSnap, instanceMove, tweenTransform);
}

// In an empty list the name is empty and the move finds no item, so nothing happens.
void Carousel::SnapToLastCharacter() { SnapToItem(GetNftName(GetItemCount() - 1), false, true, false); }

int Carousel::IndexAfterStep(bool next) const {
    // With 4 items, a step on from 3 gives 4 % 4 = 0; a step back from 0 gives max(-1, 0) = 0 and
    // stays.
    return ItemList.empty() ? 0 : std::max(currentCharacterIndex + (next ? 1 : -1), 0) % GetItemCount();
}

void Carousel::SetLocalX(float x) { SetLocalPosition({x, LocalPosition().y, LocalPosition().z}); }

void Carousel::SlideTo(float x, bool atOnce) {
    if (atOnce) {
        // A slide still running would go on to change x after it was set here.
        slide_.Complete();
        return SetLocalX(x);
    }
    slide_.Kill();
    // Set again by the callback at the end of the slide, so selecting waits for half a second.
    allowItemSelect_ = false;
    slide_ = Tween::MoveLocalX(this, x, MoveSeconds).OnComplete(WhileAlive(this, [this] { allowItemSelect_ = true; }));
}

float Carousel::AdjustPositionForAnimation(int index, float x) const {
    const Item& selected = *CharacterDataHandler::SelectedCharacter;
    // Where no champ is selected, or he has no config, nothing stands aside.
    bool isAnother =
        selected && selected->CharacterConfig() && selected->GetCharacterDisplayName(false).Str() != GetNftName(index);
    return isAnother ? x + UnselectedOffset : x;
}

void Carousel::AdjustPosForActive() {
    // The slide must reach its end first, since the new target counts from where the row is now:
    // 2.55 goes to 2.5.
    slide_.Complete();
    slide_ = Tween::MoveLocalX(this, LocalPosition().x - UnselectedOffset, 0.1);
}

bool Carousel::MoveScroller(float distance) {
    // With a maxDistance of 5, a step of 1 from 4.5 wants 5.5, stops at 5 and returns false.
    float wanted = LocalPosition().x + distance, x = std::max(std::min(wanted, maxDistance), 0.0f);
    SetLocalX(x);
    return x == wanted;
}

void Carousel::UpdateItemTransforms(bool tween) {
    AudioManager::Instance()->PlaySFX("Character_Scroll");
    for (int index = 0; index < GetItemCount(); ++index) {
        Ref<CarouselItem> item = GetItemAtIndex(index);
        if (!item) continue;
        // Hidden items are placed too, so they stand right when they come into view.
        PlaceItem(index, tween);
        bool isShown = std::abs(index - currentCharacterIndex) < NumVisibleItems - 1;
        item->Owner().SetActive(isShown);
        // The item in front gets this call as well as the one from MoveToItemIndex.
        if (isShown) item->Highlight(true, false);
    }
}

void Carousel::PlaceItem(int index, bool tween) {
    SceneObject& item = GetItemAtIndex(index)->Owner();
    // Tweens left from an earlier move would work against the new place and scale.
    Tween::Kill(Ref(&item));
    Vec3 place{-distanceBetweenItems * static_cast<float>(index), item.transform.LocalPosition().y, 0};
    // The new x holds at once even with a tween: the row's slide does the sideways part, and the
    // items animate height and scale.
    item.transform.SetLocalPosition(place);

    // After two moves to the same index both indexes are equal, and the item counts as current
    // only.
    bool isCurrent = index == currentCharacterIndex, wasCurrent = !isCurrent && index == previousCharacterIndex_;
    if (isCurrent) place.y = maxItemYPos;
    // With the defaults the item in front rises to 0.12 and the one that left it goes to 0.1.
    // Others keep their height.
    if (wasCurrent) place.y = -minItemYPos;
    float scale = isCurrent ? maxItemScale : minItemScale;
    if (tween) {
        // OutBack overshoots at the end, InBack draws back at the start.
        Ease ease = wasCurrent ? Ease::OutBack : Ease::InBack;
        Tween::Scale(item, scale, MoveSeconds).Ease(ease);
        Tween::MoveLocal(item, place, MoveSeconds).Ease(ease);
    } else {
        item.transform.SetLocalScale(scale);
        item.transform.SetLocalPosition(place);
    }
}

void Carousel::ResetCameraToNormalPosition() { Tween::MoveLocal(camera, startCameraPos, cameraTransitionTime); }

void Carousel::PauseAllItems(int exceptIndex) {
    for (int index = 0; index < GetItemCount(); ++index)
        if (Ref<CarouselItem> item = GetItemAtIndex(index); item && index != exceptIndex) item->Pause();
}

// The player's finger.

void Carousel::SetSelectedItem() {
    // There is no current item before the first move, so nothing is told.
    if (onItemSelection_ && CurrentItem()) onItemSelection_(CurrentItem(), true);
}

void Carousel::HandleItemTap(const std::string&) {
    // The request is used up even without a listener, so one touch gives one tap at most.
    if (std::exchange(tapRequested_, false) && onItemTap_) onItemTap_();
}

void Carousel::CurrentPageChangedListener(UiPage current, UiPage) {
    // This stops new drags only; OnFrame goes by isDragging for one that has begun.
    AllowTouchInput = current != UiPage::CharacterRecruitAnimation;
}

void Carousel::OnEnabled() { UiManager::OnCurrentPageChangedEvent->Add(this, &Carousel::CurrentPageChangedListener); }

void Carousel::OnDisabled() {
    UiManager::OnCurrentPageChangedEvent->Remove(this, &Carousel::CurrentPageChangedListener);
    // The finger may be lifted while the carousel is off, so the drag ends here.
    OnFingerUp();
}

void Carousel::OnFrame() {
    // Each frame covers a share of the way that is left: a rotateSpeed of 14 at 60 frames a second
    // gives about 0.23.
    if (Ref<CarouselItem> item = CurrentItem(); item && isDragging)
        item->Place().SetRotation(Slerp(item->Place().Rotation(), targetRotation_, Time().FrameTime() * rotateSpeed));
    const Input& input = *Input::Current;
    if (input.Pressed())
        OnFingerDown(input.Position());
    else if (input.Held())
        OnFingerMove(input.Position());
    else if (input.Released())
        OnFingerUp();
    TrackTap();
}

void Carousel::OnFingerDown(Vec2 position) {
    if (!CurrentItem()) return;
    // The anchors are parts of the screen's height: 0.2 and 0.8 of 1000 pixels let a spin begin
    // from 200 to 800.
    float height = Screen::Current->Size().y;
    if (tappableArea &&
        (position.y < tappableArea->anchorMin.y * height || position.y > tappableArea->anchorMax.y * height))
        return;
    if (AllowTouchInput) isDragging = true;
    prevWorldPosition_ = position;
    targetRotation_ = CurrentItem()->Place().Rotation();
}

void Carousel::OnFingerMove(Vec2 position) {
    // 80 pixels to the right give -80, which the default limit cuts to -50, so one jump can't
    // whirl the item round.
    float pixels = std::clamp(prevWorldPosition_.x - position.x, -maxSwipeThresold, maxSwipeThresold);
    // Touches outside the tappable area come here too, but without isDragging the item doesn't
    // follow, and the next accepted touch resets the target.
    targetRotation_ *= FromEuler({0, pixels * swipeSpeed, 0});
    prevWorldPosition_ = position;
}

void Carousel::OnFingerUp() {
    prevWorldPosition_ = {0, 0};
    isDragging = false;
}

void Carousel::TrackTap() {
    const std::vector<Touch>& touches = Input::Current->Touches();
    if (touches.empty()) return;
    const Touch& touch = touches.front();
    if (touch.phase == Touch::Phase::Began) {
        touchBeganPosition_ = touch.position;
        tapRequested_ = true;
    } else if (touch.phase == Touch::Phase::Ended) {
        // The request stays, as HandleItemTap may come after the finger is up.
        touchBeganPosition_.reset();
    } else if (touchBeganPosition_ && glm::distance(*touchBeganPosition_, touch.position) > minSwipeThresold) {
        // Measured from where the touch began, so a slow drag of 11 pixels ends the tap too when
        // 10 are allowed. With the start gone, moving back doesn't revive it.
        touchBeganPosition_.reset();
        tapRequested_ = false;
    }
}

}
