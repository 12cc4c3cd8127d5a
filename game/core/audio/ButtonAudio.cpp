/*
 * On creation hooks a button's click to AudioManager, which plays the clip named in audioClipName;
 * an empty name plays nothing.
 */
#include "game/core/audio/ButtonAudio.h"

#include "engine/ui/Button.h"
#include "game/core/audio/AudioManager.h"

namespace core {

void ButtonAudio::OnCreated() {
    if (!button) button = Get<Button>();
    if (button) button->onClick.Add(this, &ButtonAudio::HandleButtonClick);
}

void ButtonAudio::HandleButtonClick() {
    if (!audioClipName.empty()) AudioManager::Instance()->PlaySFX(audioClipName);
}

}
