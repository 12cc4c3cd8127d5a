/*
 * Ties a collect button to the popup's hiding. Show subscribes to the button, Hide locks it and
 * runs once, and OnHideCompleted unsubscribes, destroys the popup and calls back.
 */
#include "game/rewards/popups/CollectPopup.h"

#include "game/ui/OptionalParts.h"

namespace rewards {

void CollectPopup::ShowPopup(float delay, std::function<void()> onHideCallback) {
    onHide = std::move(onHideCallback);
    Show(delay);
}

void CollectPopup::SetTitleText(std::string title) { SetText(titleText, std::move(title)); }

void CollectPopup::Show(float delay) {
    collecting_ = collectButton->onClick.Add([this] { OnCollectButtonClicked(); });
    collectButton->interactable = true;
    Owner().SetActive(true);
    PopupBase::Show(delay);
}

void CollectPopup::Hide(float delay) {
    if (std::exchange(isHiding_, true)) return;
    collectButton->interactable = false;
    PopupBase::Hide(delay);
}

void CollectPopup::OnHideCompleted() {
    collecting_ = {};
    // Taken out of the member first, so that it can run after Destroy and can't run a second time.
    auto callback = std::exchange(onHide, nullptr);
    Destroy(&Owner());
    if (callback) callback();
}

}
