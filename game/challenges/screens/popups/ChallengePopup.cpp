/*
 * Runs the life of a popup: it listens for the back key while enabled, and Close plays the sound
 * and the animation and calls CleanUp half a second later. A subclass that overrides CleanUp must
 * still call this one, which deactivates the popup.
 */
#include "game/challenges/screens/popups/ChallengePopup.h"

#include "engine/routine/Calls.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/device/DeviceBackManager.h"
#include "game/ui/OptionalParts.h"

namespace challenges {

PopupCard ChallengePopup::MakeCardOn(SceneObject& screen, std::string name, const CardStyle& style) {
    PopupCard card = MakeCard(std::move(name), style);
    card.root.SetActive(false);
    card.root.SetParent(&screen);
    card.root.transform.SetLocalScale(1);
    card.root.Get<Rect>()->FillParent();
    return card;
}

void ChallengePopup::OnEnabled() { DeviceBackManager::RegisterListener(this); }

void ChallengePopup::OnDisabled() {
    DeviceBackManager::UnregisterListener(this);
    isClosing_ = false;
    // Still active itself means that a parent was switched off, so the popup cleans up now and
    // won't be open when its screen returns. After CleanUp's own SetActive(false) the test fails,
    // which prevents a second round.
    if (Owner().ActiveSelf()) CleanUp();
}

bool ChallengePopup::OnDeviceBack() {
    Close();
    return true;
}

void ChallengePopup::Close(std::function<void()> then) {
    // A call that is turned away here also drops its `then`.
    if (!Owner().ActiveInHierarchy() || std::exchange(isClosing_, true)) return;
    AudioManager::Instance()->PlaySFX("UIclose");
    Trigger(popupAnimator, "Hide");
    StartRoutine(CallAfter(0.5, [this, then] {
        CleanUp();
        if (then) then();
    }));
}

}
