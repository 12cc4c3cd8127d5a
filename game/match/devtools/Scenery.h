#pragma once
// What the scenes for developers show in the world.

#include "engine/render/Camera.h"
#include "game/Namespaces.h"
#include "game/character/ItemList.h"

namespace match {

/// A round floor, in its own colour until it gets another material.
Ref<SceneObject> MakeFloor(Vec3 middle, float width);
/// The main one.
Ref<Camera> MakeCamera(Ref<SceneObject> parent, Vec3 place, Vec3 lookAt, float fieldOfView = 38);
/// Of those that ship with the app. Once the harness was open, there is only its own one.
character::Item ShippedChamp(size_t index);

}
