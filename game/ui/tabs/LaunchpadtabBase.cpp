/*
 * Places a page on the lobby's strip, moves it and lets its items come and go. `MoveTo` either
 * jumps or tweens, and both ways end in `OnMoved`, which clears the flag and calls back.
 */
#include "game/ui/tabs/LaunchpadtabBase.h"

#include "engine/input/Screen.h"
#include "engine/tween/Tween.h"
#include "game/ui/panel/UiManager.h"
#include "game/ui/tabs/LaunchpadItemsTransitioner.h"

namespace launchpad {

void LaunchpadtabBase::ShowTab(const std::string& triggerSource) {
    // Set before the object is activated, so that code run by the activation finds the new source.
    UiManager::TriggerSource = triggerSource;
    Owner().SetActive(true);
}

void LaunchpadtabBase::Hide() {
    CustomLogger::Log("Launchpad", "Hide");
    Owner().SetActive(false);
}

void LaunchpadtabBase::Arrange(int index) {
    // Pages stand one screen width apart: on a screen 1080 wide, index 2 lies at 2160.
    Place().SetLocalPosition({static_cast<float>(index * Screen::Current->width), 0, 0});
}

void LaunchpadtabBase::MoveTo(float target, UiPage, bool snapping, std::function<void()> onTransitionComplete) {
    IsInTransition = true;
    onTransitionComplete_ = std::move(onTransitionComplete);
    if (snapping) {
        // Only x changes; y is kept, and z goes to 0.
        Place().SetPosition({target, Place().Position().y, 0});
        return OnMoved();
    }
    Tween::Complete(Ref<SceneObject>(&Owner()));
    Tween::MoveX(Owner(), target, TWEEN_DURATION)
        .Ease(Ease::InOutCirc)
        .OnComplete(WhileAlive(this, &LaunchpadtabBase::OnMoved));
}

/// The callback may begin the next move.
void LaunchpadtabBase::OnMoved() {
    // Cleared before the callback, or it would wipe the flag of that next move. The callback is
    // copied because `MoveTo` replaces the member.
    IsInTransition = false;
    if (auto callback = onTransitionComplete_) callback();
}

// Looked up at the first need; a page without one is searched again at each call.
Ref<LaunchpadItemsTransitioner> LaunchpadtabBase::ItemsTransitioner() {
    if (!itemsTransitioner_) itemsTransitioner_ = Get<LaunchpadItemsTransitioner>();
    return itemsTransitioner_;
}

void LaunchpadtabBase::TransitionItems(bool show, std::function<void()> onComplete) {
    if (auto transitioner = ItemsTransitioner()) return transitioner->Transition(show, std::move(onComplete));
    // With no items to wait for, the caller hears at once.
    if (onComplete) onComplete();
}

}
