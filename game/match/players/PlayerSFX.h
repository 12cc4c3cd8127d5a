#pragma once

#include <memory>
#include <vector>

#include "engine/app/Random.h"
#include "engine/scene/Component.h"
#include "engine/sound/AudioSource.h"

namespace match {

/// The sounds of a champ on the court: its racket, its shoes and its voice. Each is drawn from a list of clips; a list
/// without clips is silent. Voices have a chance of their own, so that they don't change how a match goes.
class PlayerSFX : public engine::Component {
public:
    using Clips = std::vector<std::shared_ptr<engine::AudioClip>>;

    enum class HitType { Hit, Volley, Serve, Miss, Net, Crit, Slam, Lob };
    enum class HitStrength { Medium, Soft };
    enum class GruntType { Normal, Miss, Score };

    engine::Ref<engine::AudioSource> hitSource, footSource, gruntSource, chargeSource;
    Clips hitNet, hitSoft, hitMedium, volley, serve, miss, crit, critCharge, slam, lob;
    Clips footstepLoop, shoeSqueek;
    Clips femaleGrunts, femaleMissGrunts, femaleScoreGrunts, maleGrunts, maleMissGrunts, maleScoreGrunts;
    float gruntVolmeAdjust = 1.5f;

    /// As loud as the player's settings say now.
    void SetSFXVolume();
    /// The racket, and the effort, which are heard so many seconds later. A gentle hit, of force 0, is softer and
    /// lower.
    void Hit(HitType type, HitStrength strength = HitStrength::Soft, bool male = true, float delay = 0,
             float force = 1);
    void Grunt(bool male, GruntType type, float delay = 0);
    void StartFootsteps() { PlayFeet(footstepLoop, true); }
    /// With one squeak.
    void StopFootsteps() { PlayFeet(shoeSqueek, false); }
    /// In place of what the source plays.
    static void PlayRandom(engine::Ref<engine::AudioSource> source, const Clips& clips);

private:
    static void Play(engine::Ref<engine::AudioSource> source, const Clips& clips, engine::Random& chance);
    void PlayFeet(const Clips& clips, bool loop);
    const Clips& HitClips(HitType type, HitStrength strength) const;

    float volume_ = 1;
};

}
