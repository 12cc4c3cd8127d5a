/*
 * Waits a quarter of a second in a routine, then plays the clip.
 */
#include "game/match/lesson/AnimationEventAudioTrigger.h"

#include "game/core/audio/AudioManager.h"

namespace fue {

Routine AnimationEventAudioTrigger::EventAudio() {
    co_await Seconds(0.25);
    AudioManager::Instance()->PlaySfxType(zoomAudio, false);
}

}
