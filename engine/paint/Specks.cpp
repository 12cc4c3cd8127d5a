/*
 * Works out where the particles of a system are from their number and age alone. No state is kept
 * between calls, so the same moment gives the same specks again. Each particle gets its direction
 * from its number, flies along a curve and fades.
 */
#include "engine/paint/Specks.h"

#include "engine/animation/ParticleSystem.h"

namespace engine {

namespace {

/// Numbers from 0 to 1 that look drawn by chance and spread evenly, a sequence for each step.
float Scattered(int particle, float step) { return std::fmod(0.5f + static_cast<float>(particle) * step, 1.0f); }

Color BrightColor(int particle) {
    constexpr Color colors[] = {
        {1, 0.35f, 0.4f}, {1, 0.85f, 0.25f}, {0.35f, 0.9f, 0.55f}, {0.4f, 0.75f, 1}, {1, 0.55f, 0.9f}};
    return colors[static_cast<size_t>(particle) % std::size(colors)];
}

Vec3 OffsetOf(const Spray& spray, int particle, float age) {
    // Different steps keep the two numbers from moving together. With up spread evenly from -1 to
    // 1 and the root below, the directions spread evenly over a ball.
    float angle = 2 * Pi * Scattered(particle, 0.618034f), up = 2 * Scattered(particle, 0.754878f) - 1;
    Vec3 outwards(std::cos(angle), 0, std::sin(angle));
    Vec3 velocity = spray.speed * (outwards * std::sqrt(1 - up * up) + Vec3(0, up, 0));
    // Half the gravity, because the velocity is multiplied by the age once more below: together
    // that makes the fall g * t * t / 2.
    velocity.y += spray.rise - spray.gravity * age / 2;
    return outwards * spray.radius + velocity * age;
}

}

std::vector<Speck> SpecksOf(const ParticleSystem& system) {
    std::vector<Speck> specks;
    for (int particle = 0; particle < system.spray.count; ++particle) {
        std::optional<float> age = system.AgeOf(particle);
        if (!age) continue;
        float used = *age / system.lifetime;
        Color color = system.spray.motley ? BrightColor(particle) : system.startColor;
        // Fades slowly at first: 75% is left at half the lifetime, 19% at nine tenths.
        specks.push_back({system.Place().Position() + OffsetOf(system.spray, particle, *age), system.spray.size,
                          color.WithAlpha(color.a * (1 - used * used))});
        // Each scrap turns at its own speed, 3 to 7 radians per unit of age, and starts at another
        // angle.
        if (system.spray.motley)
            specks.back().tumbled = *age * (3 + 4 * Scattered(particle, 0.41f)) + static_cast<float>(particle);
    }
    return specks;
}

}
