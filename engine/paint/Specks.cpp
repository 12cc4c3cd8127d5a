#include "engine/paint/Specks.h"

#include "engine/animation/ParticleSystem.h"

namespace engine {

std::vector<Speck> SpecksOf(const ParticleSystem& system) {
    constexpr float count = 24, goldenAngle = 2.39996f, rise = 4, fall = 1.6f, size = 0.16f;
    if (!system.Alive(false) || system.lifetime <= 0) return {};
    std::vector<Speck> specks;
    Vec3 source = system.Place().Position();
    for (float i = 0; i < count; ++i) {
        float used = static_cast<float>(std::fmod(Time().GameTime() / system.lifetime + i / count, 1.0));
        float age = used * system.lifetime;
        Vec3 way(std::cos(i * goldenAngle), rise - fall * age, std::sin(i * goldenAngle));
        specks.push_back(
            {source + way * age, size, system.startColor.WithAlpha(system.startColor.a * (1 - used * used))});
    }
    return specks;
}

}
