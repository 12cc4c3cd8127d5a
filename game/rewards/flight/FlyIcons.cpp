/*
 * Builds one tween sequence for each icon: the burst to a scattered point, the travel steps that
 * the plan appends, the arrival effects, and whatever the plan adds after them. Completion and
 * killing both end in the same `OnKill` handler, which destroys the icon and counts down a number
 * shared by the whole flight. The caller gets the handles and can kill them to cut the flight
 * short.
 */
#include "game/rewards/flight/FlyIcons.h"

#include "engine/sound/AudioSource.h"
#include "engine/tween/Tween.h"
#include "game/core/audio/AudioManager.h"

namespace ui {

namespace {

FlyingIcon Burst(const FlyIconsConfig& config, const FlightPlan& plan, int index) {
    FlyingIcon icon{.index = index, .to = config.destinationSceneObject->transform.Position()};
    SpawnAt(config.VFX_spawnTemplate, icon.to, config.parent);
    icon.object = SpawnAt(config.rewardTemplate, plan.start, config.parent);
    icon.from = ScatterAround(plan.start, config.spawnRadius);
    float burstDuration = Chance().Range(config.spawnRandomDurationMin, config.spawnRandomDurationMax);
    icon.travelDuration = Chance().Range(config.destinationDurationMin, config.destinationDurationMax);
    icon.sequence.Append(Tween::Move(icon.object, icon.from, burstDuration).Ease(plan.burstEase));
    return icon;
}

void Arrive(const FlyIconsConfig& config, Ref<SceneObject> source) {
    // The destination is tested again because it may have gone while the icon was on its way.
    if (config.destinationSceneObject)
        SpawnAt(config.VFX_destinationTemplate, config.destinationSceneObject->transform.Position(), config.parent);
    PlayArrivalSound(source, config.SFX_destinationAudioClip, config.SFX_pitchVariance, config.SFX_volumeVariance);
}

}

AudioClips ArrivalSounds() { return {std::make_shared<AudioClip>("Reward_Arrives", 0.2f)}; }

std::vector<TweenHandle> FlyIcons(const FlyIconsConfig& config, const FlightPlan& plan, std::function<void()> onOne,
                                  std::function<void()> onAll) {
    std::vector<TweenHandle> sequences;
    if (config.amount < 1) return sequences;
    if (!config.destinationSceneObject || !Templates::Has(config.rewardTemplate)) {
        if (onAll) onAll();
        return sequences;
    }
    auto flying = std::make_shared<int>(config.amount);
    for (int index = 0; index < config.amount; ++index) {
        FlyingIcon icon = Burst(config, plan, index);
        plan.travel(icon);
        // The config is copied since this call runs after `FlyIcons` has returned. The plan's own
        // functions run inside this loop, so they may refer to the caller's locals.
        icon.sequence.AppendCall([config, source = plan.source] { Arrive(config, source); });
        if (plan.afterArrival) plan.afterArrival(icon);
        sequences.push_back(icon.sequence.OnKill([object = icon.object, flying, onOne, onAll] {
            Destroy(object);
            // Decided before `onOne`, which may itself kill other icons. With two left, this one
            // makes the count 1; if `onOne` then kills the other, that one's handler reaches 0 and
            // calls `onAll`, and a test made afterwards would call it a second time.
            bool isLast = --*flying == 0;
            if (onOne) onOne();
            if (isLast && onAll) onAll();
        }));
    }
    return sequences;
}

Ref<SceneObject> SpawnAt(const std::string& address, Vec3 place, Ref<SceneObject> parent) {
    if (address.empty()) return {};
    return Instantiate(address, parent, [&](SceneObject& made) {
        made.transform.SetPosition(place);
        made.transform.SetEuler(Vec3(0));
    });
}

Vec3 ScatterAround(Vec3 place, float radius) {
    return {Chance().Range(place.x - radius, place.x + radius), Chance().Range(place.y - radius, place.y + radius), 0};
}

void PlayArrivalSound(Ref<SceneObject> source, const AudioClips& clips, float pitchVariance, float volumeVariance) {
    if (!source || clips.empty()) return;
    auto audio = source->GetOrAdd<AudioSource>();
    audio->pitch = Chance().Range(1 - pitchVariance, 1 + pitchVariance);
    audio->volume = Chance().Range(1 - volumeVariance, 1.0f) * core::AudioManager::Instance()->SfxAudioVolume;
    audio->PlayOnce(Chance().Pick(clips));
}

}
