/*
 * Builds the floor and the main camera for scenes without a court, and picks a champ from the
 * loaded character data.
 */
#include "game/match/devtools/Scenery.h"

#include "game/character/CharacterDataHandler.h"
#include "game/match/scene/SceneKit.h"

namespace match {

Ref<SceneObject> MakeFloor(Vec3 middle, float width) {
    auto floor = MakeAt("Floor", {}, middle);
    AddShape(*floor, {Disc(width, GroundLevel::surroundings)}, {0.27f, 0.3f, 0.5f});
    return floor;
}

Ref<Camera> MakeCamera(Ref<SceneObject> parent, Vec3 place, Vec3 lookAt, float fieldOfView) {
    return MakeAt("Camera", parent, place)->Add<Camera>([&](Camera& camera) {
        camera.isMain = true;
        camera.fieldOfView = fieldOfView;
        camera.background = {0.16f, 0.18f, 0.36f};
        camera.Place().LookAt(lookAt);
    });
}

character::Item ShippedChamp(size_t index) {
    const auto& champs = **character::CharacterDataHandler::CharactersInfo;
    // An index past the end gives the last champ: with three of them, 7 becomes 2. This lets
    // callers count on without knowing how many there are.
    return champs.at(std::min(index, champs.size() - 1));
}

}
