#pragma once

#include "game/character/carousel/CharacterSpawner.h"

namespace character {

/// A camera that fills the screen, and the player's champs on a pedestal before it. A screen above it must leave its
/// ground out. The stage is switched on and off with the spawner's object, and ends with that one's root.
Ref<CharacterSpawner> MakeChampStage(Ref<Rect> tappableArea);

/// Rings of light, ever fainter outwards. They stand upright in the parent's x and y.
Ref<SceneObject> MakeHalo(Ref<SceneObject> parent, Vec3 center, float width, Color color);

}
