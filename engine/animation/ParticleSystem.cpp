/*
 * Derives an effect from the clock instead of simulating it: the only record is whether it was
 * played, when it started and when it was stopped. Play renews that record, Stop sets its end, and
 * the questions about liveness and single particles are answered from it and game time.
 */
#include "engine/animation/ParticleSystem.h"

#include <algorithm>

#include "engine/app/App.h"
#include "engine/scene/SceneObject.h"

namespace engine {

template <class Work>
void ParticleSystem::ForEach(bool withChildren, Work work) {
    if (!withChildren) return work(*this);
    for (auto& system : Owner().GetAllInChildren<ParticleSystem>(true)) work(*system);
}

void ParticleSystem::Play(bool withChildren) {
    ForEach(withChildren, [](ParticleSystem& system) {
        if (!system.ActiveAndEnabled() || system.Emitting()) return;
        system.life_ = {};
        system.life_.played = true;
        system.life_.start = Time().GameTime();
    });
}

void ParticleSystem::Stop(bool withChildren) {
    // The earlier time stays, so a second Stop doesn't prolong the effect.
    ForEach(withChildren,
            [](ParticleSystem& system) { system.life_.stop = std::min(system.life_.stop, Time().GameTime()); });
}

bool ParticleSystem::EndsLaterThan(double secondsAgo) const {
    constexpr double tolerance = 1e-6;
    // A loop has no end until Stop replaces the infinite `stop`.
    double end = loop ? life_.stop : std::min(life_.stop, life_.start + duration);
    return life_.played && Time().GameTime() - secondsAgo < end - tolerance;
}

bool ParticleSystem::Alive(bool withChildren) const {
    // Asks about the past to allow for the last particle's flight: with duration 5 and lifetime 5,
    // an effect that isn't stopped lives for 10 seconds.
    if (EndsLaterThan(lifetime)) return true;
    if (!withChildren) return false;
    auto below = Owner().GetAllInChildren<ParticleSystem>(true);
    return std::any_of(below.begin(), below.end(), [](auto& system) { return system->Alive(false); });
}

/// They set out at equal distances, and in a loop again when they have faded.
std::optional<float> ParticleSystem::AgeOf(int particle) const {
    if (!life_.played || lifetime <= 0) return {};
    double now = Time().GameTime();
    // With 24 particles and duration 5, particle 12 sets out after 2.5 seconds.
    double age = now - life_.start - double(loop ? lifetime : duration) * particle / spray.count;
    // std::fmod keeps the sign, so a particle that hasn't set out yet stays negative and is turned
    // away below.
    if (loop) age = std::fmod(age, lifetime);
    // `now - age` is when the particle last set out; one that would have done so after the stop
    // doesn't exist.
    if (age < 0 || age >= lifetime || now - age > life_.stop) return {};
    return static_cast<float>(age);
}

void ParticleSystem::OnEnabled() {
    if (playOnEnabled) Play(false);
}

}
