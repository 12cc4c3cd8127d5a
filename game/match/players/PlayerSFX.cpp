#include "game/match/players/PlayerSFX.h"

#include "engine/app/Random.h"
#include "game/core/audio/AudioManager.h"

namespace match {

void PlayerSFX::SetSFXVolume() {
    float volume = AudioManager::Instance()->GetSFXVolume();
    for (const auto& source : {hitSource, footSource, chargeSource})
        if (source) source->volume = volume;
    if (gruntSource) gruntSource->volume = volume * gruntVolmeAdjust;
}

void PlayerSFX::PlayRandom(Ref<AudioSource> source, const Clips& clips) {
    if (!source || clips.empty()) return;
    source->Stop();
    source->clip = Chance().Pick(clips);
    source->Play();
}

void PlayerSFX::PlayFeet(const Clips& clips, bool loop) {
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
    return strength == HitStrength::Medium ? hitMedium : hitSoft;
}

void PlayerSFX::Hit(HitType type, HitStrength strength, bool male) {
    PlayRandom(hitSource, HitClips(type, strength));
    if (type == HitType::Crit) PlayRandom(chargeSource, critCharge);
    Grunt(male, GruntType::Normal);
}

void PlayerSFX::Grunt(bool male, GruntType type) {
    switch (type) {
        case GruntType::Normal:
            return PlayRandom(gruntSource, male ? maleGrunts : femaleGrunts);
        case GruntType::Miss:
            return PlayRandom(gruntSource, male ? maleMissGrunts : femaleMissGrunts);
        case GruntType::Score:
            return PlayRandom(gruntSource, male ? maleScoreGrunts : femaleScoreGrunts);
    }
}

}
