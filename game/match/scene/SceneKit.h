#pragma once
// What the things on and around the court are put together from.

#include <memory>
#include <vector>

#include "engine/animation/ParticleSystem.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/render/MeshRenderer.h"
#include "engine/sound/AudioClip.h"
#include "game/Namespaces.h"

namespace match {

/// Heights of what lies on the ground: the higher covers the lower.
struct GroundLevel {
    static constexpr float surroundings = -0.02f, court = -0.01f, lines = 0, target = 0.005f, shadows = 0.01f,
                           marks = 0.02f;
};

Ref<SceneObject> MakeAt(const char* name, Ref<SceneObject> parent, Vec3 place, Vec3 euler = Vec3(0));
Ref<SceneObject> MakeHidden(const char* name, Ref<SceneObject> parent = {});

std::shared_ptr<Material> Paint(Color color, const char* name = "Paint");
std::shared_ptr<AudioClip> Sound(std::string name, float seconds);

// Shapes that lie flat. Without a colour they have their material's.
Solid Patch(Vec3 middle, Vec2 size, std::optional<Color> color = {});
Solid Disc(float width, float level, std::optional<Color> color = {});
Solid Circle(float width, float line, float level, std::optional<Color> color = {});

Ref<MeshRenderer> AddShape(SceneObject& object, std::vector<Solid> solids, Color color = {});

/// Flies apart once.
Ref<ParticleSystem> AddBurst(SceneObject& object, Color color, const Spray& spray, float seconds);
/// Goes on until it is stopped.
Ref<ParticleSystem> AddStream(SceneObject& object, Color color, const Spray& spray, float lifetime);

}
