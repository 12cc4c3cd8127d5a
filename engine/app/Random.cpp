#include "engine/app/Random.h"

#include "engine/app/App.h"

namespace engine {

Random& Chance() { return *App::Current().random; }

int Random::Range(int min, int max) {
    if (max <= min) return min;
    int64_t count = static_cast<int64_t>(max) - min;
    return static_cast<int>(min + std::min(static_cast<int64_t>(Draw() * static_cast<double>(count)), count - 1));
}

Vec2 Random::InUnitDisc() {
    float angle = Range(0.0f, 2 * Pi), radius = std::sqrt(Value());
    return {radius * std::cos(angle), radius * std::sin(angle)};
}

Vec3 Random::InUnitSphere() {
    float height = Range(-1.0f, 1.0f), angle = Range(0.0f, 2 * Pi), radius = std::cbrt(Value());
    float across = std::sqrt(1 - height * height);
    return Vec3(across * std::cos(angle), across * std::sin(angle), height) * radius;
}

}
