#include "game/match/stage/EnvironmentSFX.h"

#include "engine/routine/Waits.h"
#include "engine/tween/Tween.h"
#include "game/core/audio/AudioManager.h"

namespace match {

namespace {

float Volume(float factor = 1) { return core::AudioManager::Instance()->GetSFXVolume() * factor; }

void Play(const Ref<AudioSource>& source, float factor = 1) {
    if (!source) return;
    source->volume = Volume(factor);
    source->Play();
}

void Play(const Ref<AudioSource>& source, const EnvironmentSFX::Clip& clip, float factor = 1) {
    if (!source) return;
    source->clip = clip;
    Play(source, factor);
}

void FadeAway(const Ref<AudioSource>& source, double seconds, const char* id) {
    if (!source) return;
    Tween::To(source, &AudioSource::volume, 0, seconds).Id(id).OnComplete([source] {
        if (source) source->Stop();
    });
}

}

void EnvironmentSFX::PlayAmbiance(bool play) {
    Tween::Kill("ambiance");
    if (play)
        Play(stadiumAmbiance, ambiance, ambianceVolumeAdjustMultiplier);
    else
        FadeAway(stadiumAmbiance, 4, "ambiance");
}

void EnvironmentSFX::PointScored(bool pointWon) { Play(crowdReaction, pointWon ? scorePoint : losePoint); }

void EnvironmentSFX::CheerOnce(const Clip& clip) {
    if (!crowdReaction) return;
    crowdReaction->volume = Volume(cheerVolumeAdjustMultiplier);
    crowdReaction->PlayOnce(clip);
}

void EnvironmentSFX::ExcitedMaleCheer() { core::AudioManager::Instance()->PlaySFX(excitedMaleCheer); }

void EnvironmentSFX::TutorialHit(bool hit) {
    Play(crowdReaction, hit ? tutorialHitBall : tutorialMissBall, tutotialhitVolumeAdjustMultiplier);
    if (hit) StartRoutine(FadeTutorialHit());
}

Routine EnvironmentSFX::FadeTutorialHit() {
    co_await Seconds(0.8f);
    FadeAway(crowdReaction, 2, "tutorialHit");
}

void EnvironmentSFX::CamerasFlashing() { Play(cameraFlashSource, flashVolumeAdjustMultiplier); }
void EnvironmentSFX::RiskyAffair() { Play(effectsSource, riskyAffair); }
void EnvironmentSFX::ServeAce() { Play(effectsSource, serveAces); }
void EnvironmentSFX::LongRallyStart() { Play(rallySource); }

void EnvironmentSFX::LongRallyStop() {
    if (rallySource) rallySource->Stop();
}

}
