/*
 * Plays a given clip after a delay, through the first audio source found under the audio manager;
 * that source gets the sound-effects volume once, at creation.
 */
#include "game/match/stage/ButtonBase.h"

#include "engine/routine/Waits.h"
#include "game/core/audio/AudioManager.h"

namespace match {

void ButtonBase::OnCreated() {
    AudioManager* audio = AudioManager::Instance();
    audioSource = audio->Owner().GetInChildren<AudioSource>();
    if (audioSource) audioSource->volume = audio->GetSFXVolume();
}

void ButtonBase::PlayClickSound(std::shared_ptr<AudioClip> clipToPlay, float soundDelay) {
    LogLine("base class click");
    // Each call starts its own routine, so a second tap doesn't cancel the first one's sound.
    if (audioSource && clipToPlay) StartRoutine(PlayLater(std::move(clipToPlay), soundDelay));
}

Routine ButtonBase::PlayLater(std::shared_ptr<AudioClip> clip, float delay) {
    LogLine("started courotine {} {}", clip->name, delay);
    co_await Seconds(delay);
    if (audioSource) audioSource->PlayOnce(clip);
}

}
