/*
 * Builds scene objects, paints, flat solids and particle systems from a few values. Patch, Disc
 * and Circle only describe shapes; AddShape turns a list of them into a mesh named after its
 * object. AddStream is AddBurst made to loop.
 */
#include "game/match/scene/SceneKit.h"

namespace match {

Ref<SceneObject> MakeAt(const char* name, Ref<SceneObject> parent, Vec3 place, Vec3 euler) {
    auto object = SceneObject::Make(name, parent);
    object->transform.SetLocalPosition(place);
    object->transform.SetLocalEuler(euler);
    return object;
}

Ref<SceneObject> MakeHidden(const char* name, Ref<SceneObject> parent) {
    auto object = SceneObject::Make(name, parent);
    object->SetActive(false);
    return object;
}

std::shared_ptr<Material> Paint(Color color, const char* name) {
    auto material = std::make_shared<Material>(name);
    material->SetColor(color);
    return material;
}

std::shared_ptr<AudioClip> Sound(std::string name, float seconds) {
    return std::make_shared<AudioClip>(std::move(name), seconds);
}

Solid Patch(Vec3 middle, Vec2 size, std::optional<Color> color) {
    // The second part of size runs along z, as the patch lies flat and has no height.
    return {Solid::Kind::Box, middle, {size.x, 0, size.y}, color};
}

Solid Disc(float width, float level, std::optional<Color> color) {
    return {Solid::Kind::Ball, {0, level, 0}, {width, 0, width}, color};
}

Solid Circle(float width, float line, float level, std::optional<Color> color) {
    Solid circle{Solid::Kind::Ring, {0, level, 0}, {width, 0, width}, color};
    // The hole is a fraction of the outer width, and the line takes its thickness on both sides:
    // width 10 with a line of 0.625 gives 1 - 1.25 / 10 = 0.875.
    circle.hole = 1 - 2 * line / width;
    return circle;
}

Ref<MeshRenderer> AddShape(SceneObject& object, std::vector<Solid> solids, Color color) {
    return object.Add<MeshRenderer>([&](MeshRenderer& shown) {
        shown.mesh = std::make_shared<Mesh>(object.name, std::move(solids));
        shown.materials = {Paint(color)};
    });
}

Ref<ParticleSystem> AddBurst(SceneObject& object, Color color, const Spray& spray, float seconds) {
    return object.Add<ParticleSystem>([&](ParticleSystem& particles) {
        // The duration is a sixth of the lifetime: 1.2 seconds of life give 0.2.
        particles.duration = seconds / 6;
        particles.lifetime = seconds;
        particles.startColor = color;
        particles.spray = spray;
    });
}

Ref<ParticleSystem> AddStream(SceneObject& object, Color color, const Spray& spray, float lifetime) {
    auto particles = AddBurst(object, color, spray, lifetime);
    particles->loop = true;
    return particles;
}

}
