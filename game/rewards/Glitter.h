#pragma once
// What makes a reward shine on a screen. None of it catches touches.

#include <memory>
#include <string>

#include "engine/animation/ParticleSystem.h"
#include "engine/ui/Image.h"
#include "game/Namespaces.h"

namespace rewards {

/// A light that fades towards its rim.
std::shared_ptr<Sprite> Glow(Color color);
/// Rays around the parent's middle.
Ref<Image> Sunburst(SceneObject& parent, float size, Color color);
/// A large picture before rays that turn slowly, for a column.
Ref<Image> ShiningIcon(SceneObject& column, const std::string& picture, float size, Color rays);
/// Behind all else on the parent: rays from this height, from 0 to 1, and scraps of paper that tumble down once.
SceneObject& Celebration(SceneObject& parent, float height = 0.72f);
/// Particles that fly from the parent's middle, with the spray's lengths in canvas units. They are the picture, or
/// without one dots. It is inactive, and plays when it is activated.
Ref<ParticleSystem> Sparks(SceneObject& parent, const std::string& picture, const Spray& spray, float lifetime,
                           bool loop = false);

}
