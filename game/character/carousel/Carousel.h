#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/render/Camera.h"
#include "engine/tween/TweenHandle.h"
#include "engine/ui/Rect.h"
#include "game/character/carousel/CarouselItem.h"
#include "game/ui/panel/UiPage.h"

namespace character {

class BlobBoneShadow_BoneTracker;

/// Carries a row of 3D items before a camera, and slides one of them to the front when its owner says so. A drag spins
/// that item. The items' objects belong to the owner.
class Carousel : public Component {
public:
    using OnSelected = std::function<void(Ref<CarouselItem> item, bool initialSnap)>;

    Ref<Camera> camera;
    /// Where the camera rests, and how long it takes to return there.
    Vec3 startCameraPos{0, 0, 0};
    float cameraTransitionTime = 0;
    /// A spin begins only between its lower and its upper anchor.
    Ref<Rect> tappableArea;
    Ref<BlobBoneShadow_BoneTracker> blobBoneTracker;

    float distanceBetweenItems = 1.25f;
    float defaultItemRotationY = -36;
    /// "Max" is the item in front, "min" any other; that one's height is the negation.
    float minItemScale = 1.2f, maxItemScale = 1.9f;
    float minItemYPos = -0.1f, maxItemYPos = 0.12f;
    /// 2 shows the item in front, 3 its neighbours too.
    int NumVisibleItems = 1;

    /// In pixels: the most that one frame of a spin counts, and the most that a tap may move.
    float maxSwipeThresold = 50, minSwipeThresold = 10;
    /// Degrees for each pixel, and how quickly the item follows.
    float swipeSpeed = 1, rotateSpeed = 1;
    bool AllowTouchInput = true;
    bool isDragging = false;

    std::vector<Ref<CarouselItem>> ItemList;
    /// -1 before the first move.
    int currentCharacterIndex = -1;
    /// The end of `MoveScroller`.
    float maxDistance = 0;
    /// An item was added.
    Event<> OnCarouselUpdated;

    // Filling. None of it moves.

    virtual void Initialize(const ItemViewModels& viewModels, OnSelected onItemSelection,
                            std::function<void()> onItemTap);
    virtual void InitItemList(const ItemViewModels&, [[maybe_unused]] bool showFilteredItems) {}
    /// Last with a negative index.
    virtual void AddItem(const std::shared_ptr<ItemViewModel>&, [[maybe_unused]] int atIndex) {}
    /// Adds those that are missing, and counts the first item as the current one.
    void UpdateItemList(const ItemViewModels& viewModels, bool showFilteredItems);
    void SwapItems(int a, int b);

    // Finding. None, an empty name or -1 where there is no such item.

    int GetItemCount() const { return static_cast<int>(ItemList.size()); }
    int GetItemIndex(std::string_view name) const;
    Ref<CarouselItem> GetItemAtIndex(int index) const;
    Ref<CarouselItem> GetCarouselItem(std::string_view name) const { return GetItemAtIndex(GetItemIndex(name)); }
    Ref<CarouselItem> CurrentItem() const { return GetItemAtIndex(currentCharacterIndex); }
    std::string GetNftName(int index) const;
    int CurrentCharacterIndex() const { return currentCharacterIndex; }
    int PreviousCharacterIndex() const { return previousCharacterIndex_; }

    // Moving. Where there is no such item, the first one comes.

    /// The row slides unless one of the first two flags is set; `tweenTransform` lets the items grow and shrink.
    void MoveToItemIndex(int itemIndex, bool initialSnap, bool instanceMove, bool tweenTransform);
    void SnapToItem(std::string_view itemName, bool initialSnap, bool instanceMove, bool tweenTransform);
    void SnapToLastCharacter();
    void MoveToItem(bool next) { MoveToItemIndex(IndexAfterStep(next), false, false, true); }
    /// After the last item comes the first; before the first there is none.
    int IndexAfterStep(bool next) const;
    /// False while the row slides.
    bool AllowItemSelect() const { return allowItemSelect_; }
    /// A champ that isn't the selected one stands a little aside. This is for when it has just become that.
    void AdjustPosForActive();
    /// False at either end.
    bool MoveScroller(float distance);
    Vec3 LocalPosition() const { return Place().LocalPosition(); }
    void SetLocalPosition(Vec3 position) { Place().SetLocalPosition(position); }
    void ResetCameraToNormalPosition();
    void PauseAllItems(int exceptIndex);

    /// Tells the owner that the item in front is chosen.
    void SetSelectedItem();
    void HandleItemTap(const std::string& name);
    void CurrentPageChangedListener(UiPage current, UiPage previous);

    void OnEnabled() override;
    void OnDisabled() override;
    void OnFrame() override;

private:
    void SetLocalX(float x);
    void SlideTo(float x, bool atOnce);
    float AdjustPositionForAnimation(int index, float x) const;
    void UpdateItemTransforms(bool tween);
    void PlaceItem(int index, bool tween);

    void OnFingerDown(Vec2 position);
    void OnFingerMove(Vec2 position);
    void OnFingerUp();
    void TrackTap();

    OnSelected onItemSelection_;
    std::function<void()> onItemTap_;
    int previousCharacterIndex_ = -1;
    bool allowItemSelect_ = false;
    TweenHandle slide_;

    Vec2 prevWorldPosition_{0, 0};
    Quat targetRotation_{1, 0, 0, 0};
    /// A touch has begun and hasn't moved too far.
    bool tapRequested_ = false;
    std::optional<Vec2> touchBeganPosition_;
};

}
