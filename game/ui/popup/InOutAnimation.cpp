/*
 * Plays an object's entrance or exit with its sound, then sets its active state after a delay.
 * Both directions share one routine handle.
 */
#include "game/ui/popup/InOutAnimation.h"

#include "game/core/audio/AudioManager.h"
#include "game/ui/OptionalParts.h"

namespace ui {

void InOutAnimation::PlayInAnim() {
    // The object must be active before the check below, or the routine would not start.
    Owner().SetActive(true);
    AudioManager::Instance()->PlaySFX("UIpopup");
    if (Owner().ActiveInHierarchy()) StartRoutine(playing_, Play("Show", true));
}

void InOutAnimation::PlayOutAnim() {
    AudioManager::Instance()->PlaySFX("UIclose");
    if (Owner().ActiveInHierarchy()) StartRoutine(playing_, Play("Hide", false));
}

Routine InOutAnimation::Play(std::string trigger, bool active) {
    Trigger(anim, trigger);
    co_await Seconds(delayTime);
    Owner().SetActive(active);
}

}
