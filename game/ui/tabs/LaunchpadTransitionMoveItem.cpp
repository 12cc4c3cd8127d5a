/*
 * Slides an item between its own place and one beyond the screen's edge. `PreShow` or `PreHide`
 * has to run before `Transition`, since they set the target. The first call of the three also
 * fixes direction, duration and ease for good.
 */
#include "game/ui/tabs/LaunchpadTransitionMoveItem.h"

#include "engine/input/Screen.h"
#include "engine/tween/Tween.h"
#include "engine/ui/CanvasScaler.h"

namespace launchpad {

void LaunchpadTransitionMoveItem::OnCreated() {
    LaunchpadTransitionItemBase::OnCreated();
    // The place at creation is the one that later moves return to.
    if (rectTransform) initialAnchoredPos_ = rectTransform->anchoredPosition;
}

void LaunchpadTransitionMoveItem::SetDirectionData(bool show) {
    if (!currentDirectionData_) currentDirectionData_ = show ? directionToShowFrom : directionToHideTo;
}

Vec2 LaunchpadTransitionMoveItem::PlaceOutside() const {
    auto scaler = Owner().GetInParents<CanvasScaler>();
    // At 1920 by 1080, an item resting at (100, 50) goes to (-1920, 50) for Left and to (100,
    // 1080) for Up.
    Vec2 size = glm::trunc(scaler ? scaler->referenceResolution : Screen::Current->Size());
    switch (currentDirectionData_->direction) {
        case TransitionDirection::Left:
            return {-size.x, initialAnchoredPos_.y};
        case TransitionDirection::Right:
            return {size.x, initialAnchoredPos_.y};
        case TransitionDirection::Down:
            return {initialAnchoredPos_.x, -size.y};
        case TransitionDirection::Up:
            break;
    }
    return {initialAnchoredPos_.x, size.y};
}

void LaunchpadTransitionMoveItem::PreShow() {
    SetDirectionData(true);
    targetAnchoredPos_ = initialAnchoredPos_;
    if (!rectTransform) return;
    // Stays off until the delayed switch in `Transition`.
    Owner().SetActive(false);
    rectTransform->anchoredPosition = PlaceOutside();
}

void LaunchpadTransitionMoveItem::PreHide() {
    // Only the target is set: the slide out starts from wherever the item stands.
    SetDirectionData(false);
    targetAnchoredPos_ = PlaceOutside();
}

void LaunchpadTransitionMoveItem::Transition(bool show, std::function<void()> onComplete) {
    SetDirectionData(show);
    if (!rectTransform) return CompleteAtOnce(std::move(onComplete));
    onTransitionComplete = std::move(onComplete);
    // Finishes a slide still running, so that two don't pull at the same rect.
    Tween::Complete(rectTransform);
    const TransitionDirectionData& way = *currentDirectionData_;
    Tween::MoveAnchored(rectTransform, targetAnchoredPos_, way.duration)
        .Ease(way.easeType)
        .OnComplete(WhileAlive(this, [this] { TransitionComplete(); }));
    // For a slide of 0.25 s the item goes on after 0.0625 s when showing, and off after 0.1875 s
    // when hiding, before the slide itself is over.
    Tween::Pass(way.duration * (show ? 0.25 : 0.75)).OnComplete(WhileAlive(this, [this, show] {
        Owner().SetActive(show);
    }));
}

}
