/*
 * Plays the stadium's sounds, setting each source's volume from the player's setting times a
 * factor just before it starts. The ambiance alone is steered afterwards: PlayAmbiance notes its
 * usual volume in hum_, and OnFrame moves the source towards that volume times Excitement. Long
 * fades are tweens with an id, so that a later call can end them.
 */
#include "game/match/stage/EnvironmentSFX.h"

#include "engine/routine/Waits.h"
#include "engine/tween/Tween.h"
#include "game/core/audio/AudioManager.h"
#include "game/match/scene/GameManager.h"
#include "game/match/simulation/BallStatus.h"
#include "game/match/simulation/GameInstance.h"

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
    // A fade still running would lower the restarted ambiance and then stop it.
    Tween::Kill("ambiance");
    // Emptied before the fade out, as OnFrame would otherwise push the volume back up.
    hum_.reset();
    holdsBreath_ = false;
    if (!play) return FadeAway(stadiumAmbiance, 4, "ambiance");
    Play(stadiumAmbiance, ambiance, ambianceVolumeAdjustMultiplier);
    // Set only when the source exists, which is why OnFrame can use the source after testing hum_
    // alone.
    if (stadiumAmbiance) hum_ = stadiumAmbiance->volume;
}

float EnvironmentSFX::Excitement() const {
    Ref<GameInstance> match = GameManager::CurrentGame();
    float hits = match && match->ball && match->ball->InPlay() ? static_cast<float>(match->ball->rallyLength) : 0;
    // The hum grows from the fourth hit and stops growing at the fifteenth: 3 hits give 1, 9 give
    // 1.3, 15 or more give 1.6. A held breath cuts 1.3 to 0.39.
    return (holdsBreath_ ? 0.3f : 1) * (1 + 0.05f * std::clamp(hits - 3, 0.0f, 12.0f));
}

void EnvironmentSFX::OnFrame() {
    if (!hum_) return;
    constexpr float perSecond = 1.5f;
    float& volume = stadiumAmbiance->volume;
    // A frame of 0.02 seconds covers 3% of the remaining way; the cap keeps a very long frame from
    // overshooting.
    volume = Lerp(volume, *hum_ * Excitement(), std::min(Time().FrameTime() * perSecond, 1.0f));
}

void EnvironmentSFX::PointScored(bool pointWon) {
    // The point is decided, so the hush that MatchPoint began ends here.
    holdsBreath_ = false;
    Play(crowdReaction, pointWon ? scorePoint : losePoint);
}

void EnvironmentSFX::Fault() { Play(crowdReaction, faultSigh); }

void EnvironmentSFX::CheerOnce(const Clip& clip) {
    if (!crowdReaction) return;
    crowdReaction->volume = Volume(cheerVolumeAdjustMultiplier);
    crowdReaction->PlayOnce(clip);
}

void EnvironmentSFX::ExcitedMaleCheer() { core::AudioManager::Instance()->PlaySFX(excitedMaleCheer); }

void EnvironmentSFX::TutorialHit(bool hit) {
    Play(crowdReaction, hit ? tutorialHitBall : tutorialMissBall, tutotialhitVolumeAdjustMultiplier);
    // Only a hit is cut short: it plays for 0.8 seconds, then fades over 2 and stops.
    if (hit) StartRoutine(FadeTutorialHit());
}

Routine EnvironmentSFX::FadeTutorialHit() {
    co_await Seconds(0.8f);
    FadeAway(crowdReaction, 2, "tutorialHit");
}

void EnvironmentSFX::CamerasFlashing() { Play(cameraFlashSource, flashVolumeAdjustMultiplier); }
void EnvironmentSFX::RiskyAffair() { Play(effectsSource, riskyAffair); }
void EnvironmentSFX::ServeAce() { Play(effectsSource, serveAces); }

void EnvironmentSFX::LongRallyStart() {
    if (!rallySource) return;
    Tween::Kill("longRally");
    // Starts silent so that the tween can raise it to full volume in 1.5 seconds.
    Play(rallySource, 0);
    Tween::To(rallySource, &AudioSource::volume, Volume(), 1.5).Id("longRally");
}

void EnvironmentSFX::LongRallyStop() {
    // Ends the rise first, so that two tweens don't pull the same volume in opposite directions.
    Tween::Kill("longRally");
    FadeAway(rallySource, 0.5, "longRally");
}

}
