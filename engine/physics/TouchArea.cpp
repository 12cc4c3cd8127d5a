/*
 * Keeps a shared list of the enabled areas and picks from it those that hold a point.
 */
#include "engine/physics/TouchArea.h"

#include "engine/app/Global.h"
#include "engine/scene/SceneObject.h"

namespace engine {

namespace {

Global<std::vector<Ref<TouchArea>>> enabledAreas;

}

bool TouchArea::Contains(Vec2 worldPoint) const {
    // The point gets the object's own depth before it is turned into local units.
    Vec2 local = Vec2(Place().ToLocal({worldPoint, Place().Position().z})) - offset;
    return glm::all(glm::lessThanEqual(glm::abs(local), size * 0.5f));
}

std::vector<Ref<TouchArea>> TouchArea::At(Vec2 worldPoint) {
    auto areas = *enabledAreas;
    // This thins out a copy, so the shared list stays whole and the order is kept.
    std::erase_if(areas, [&](const Ref<TouchArea>& area) { return !area->Contains(worldPoint); });
    return areas;
}

void TouchArea::OnEnabled() { enabledAreas->push_back(this); }
void TouchArea::OnDisabled() { std::erase(*enabledAreas, Ref(this)); }

}
