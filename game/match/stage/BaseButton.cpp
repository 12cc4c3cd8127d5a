/*
 * Plays a named sound effect on each tap by listening to the button while the component is
 * enabled. OnDisabled removes the listener, so enabling again doesn't double the sound.
 */
#include "game/match/stage/BaseButton.h"

#include "game/core/audio/AudioManager.h"

namespace match {

void BaseButton::OnEnabled() {
    if (!button) button = Get<Button>();
    if (button) button->onClick.Add(this, &BaseButton::PlayClickSound);
}

void BaseButton::OnDisabled() {
    if (button) button->onClick.Remove(this, &BaseButton::PlayClickSound);
}

void BaseButton::DelayedSound() {
    if (!audioClipName.empty()) AudioManager::Instance()->PlaySFX(audioClipName);
}

}
