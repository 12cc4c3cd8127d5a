/*
 * Plays a champ's racket, shoe and voice sounds, each with a clip drawn at random from a list. Hit
 * sets up the racket's source, picks the clips by type and hands its delay on to Grunt, so that
 * both are heard together. Volumes are scaled from volume_, which stays 1 until SetSFXVolume reads
 * the settings.
 */
#include "game/match/players/PlayerSFX.h"

#include "game/core/audio/AudioManager.h"

namespace match {

namespace {

// The seed is fixed, and drawing a voice leaves the sequence behind Chance() as it was.
struct VoiceChance : SeededRandom {
    VoiceChance() : SeededRandom(1) {}
};
Global<VoiceChance> voices;

}

void PlayerSFX::SetSFXVolume() {
    volume_ = AudioManager::Instance()->GetSFXVolume();
    for (const auto& source : {hitSource, footSource, chargeSource})
        if (source) source->volume = volume_;
    if (gruntSource) gruntSource->volume = volume_ * gruntVolmeAdjust;
}

void PlayerSFX::Play(Ref<AudioSource> source, const Clips& clips, Random& chance) {
    if (!source || clips.empty()) return;
    source->Stop();
    source->clip = chance.Pick(clips);
    source->Play();
}

void PlayerSFX::PlayRandom(Ref<AudioSource> source, const Clips& clips) { Play(source, clips, Chance()); }

void PlayerSFX::PlayFeet(const Clips& clips, bool loop) {
    // Steps and squeak share one source, so starting the squeak is what ends the looping steps.
    if (footSource) footSource->loop = loop;
    PlayRandom(footSource, clips);
}

const PlayerSFX::Clips& PlayerSFX::HitClips(HitType type, HitStrength strength) const {
    switch (type) {
        case HitType::Hit:
            break;
        case HitType::Volley:
            return volley;
        case HitType::Serve:
            return serve;
        case HitType::Miss:
            return miss;
        case HitType::Net:
            return hitNet;
        case HitType::Crit:
            return crit;
        case HitType::Slam:
            return slam;
        case HitType::Lob:
            return lob;
    }
    // Only a plain hit gets here; the other types ignore the strength.
    return strength == HitStrength::Medium ? hitMedium : hitSoft;
}

void PlayerSFX::Hit(HitType type, HitStrength strength, bool male, float delay, float force) {
    if (hitSource) {
        hitSource->delay = delay;
        // Force 0 gives half of volume_ at pitch 0.96, force 0.5 gives 0.75 of it at 0.99.
        hitSource->volume = volume_ * Lerp(0.5f, 1, force);
        hitSource->pitch = Lerp(0.96f, 1.02f, force);
    }
    PlayRandom(hitSource, HitClips(type, strength));
    if (type == HitType::Crit) PlayRandom(chargeSource, critCharge);
    Grunt(male, GruntType::Normal, delay);
}

void PlayerSFX::Grunt(bool male, GruntType type, float delay) {
    const Clips& clips = type == GruntType::Normal ? male ? maleGrunts : femaleGrunts
                         : type == GruntType::Miss ? male ? maleMissGrunts : femaleMissGrunts
                         : male                    ? maleScoreGrunts
                                                   : femaleScoreGrunts;
    if (gruntSource) gruntSource->delay = delay;
    Play(gruntSource, clips, *voices);
}

}
