#pragma once
// What all flights of reward icons have in common. Templates are named by their addresses; an empty one is none.

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/scene/SceneObject.h"
#include "engine/sound/AudioClip.h"
#include "engine/tween/TweenSequence.h"
#include "game/Namespaces.h"

namespace ui {

using AudioClips = std::vector<std::shared_ptr<AudioClip>>;

/// What is heard when a coin, or another reward, arrives.
AudioClips ArrivalSounds();

struct FlyIconsConfig {
    /// Both appear at the destination: one for each icon that sets out, one for each that arrives.
    std::string VFX_spawnTemplate, VFX_destinationTemplate;
    /// One of them sounds at each arrival.
    AudioClips SFX_destinationAudioClip = ArrivalSounds();
    float SFX_pitchVariance = 0.05f, SFX_volumeVariance = 0.1f;
    std::string rewardTemplate;
    Ref<SceneObject> destinationSceneObject;
    /// Of icons and effects.
    Ref<SceneObject> parent;
    int32_t amount = 10;
    /// Half the side of the square into which the icons burst.
    float spawnRadius = 100;
    float spawnRandomDurationMin = 0.25f, spawnRandomDurationMax = 0.5f;
    float destinationDurationMin = 0.25f, destinationDurationMax = 0.5f;
};

/// One icon whose sequence is being put together.
struct FlyingIcon {
    int index = 0;
    Ref<SceneObject> object;
    /// Holds the burst so far.
    TweenSequence sequence;
    /// Where the burst ends, and the destination.
    Vec3 from, to;
    float travelDuration = 0;
};

/// How the icons of one flight move.
struct FlightPlan {
    /// The arrivals sound from here.
    Ref<SceneObject> source;
    Vec3 start;
    Ease burstEase = Ease::OutBack;
    /// Appends the way to the destination.
    std::function<void(const FlyingIcon&)> travel;
    /// May append what follows the arrival.
    std::function<void(const FlyingIcon&)> afterArrival;
};

/// Bursts icons out of a place and flies them to their destination; answers their sequences. An icon ends when its
/// sequence completes or is killed: it is destroyed and `onOne` is called. `onAll` comes once, after the last one, or
/// at once when there is no destination. With an amount below 1 nothing happens.
std::vector<TweenHandle> FlyIcons(const FlyIconsConfig& config, const FlightPlan& plan, std::function<void()> onOne,
                                  std::function<void()> onAll);

/// Unrotated at a place in the world; none for an empty address.
Ref<SceneObject> SpawnAt(const std::string& address, Vec3 place, Ref<SceneObject> parent);
/// Anywhere in the square around a place, at z 0.
Vec3 ScatterAround(Vec3 place, float radius);
/// One of the clips by chance, each time a little higher or lower and a little softer than the player's sounds are.
void PlayArrivalSound(Ref<SceneObject> source, const AudioClips& clips, float pitchVariance, float volumeVariance);

}
