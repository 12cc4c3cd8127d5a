/*
 * Swaps the face's first material for a copy when the component is created, so that the frame
 * sequence is written to the copy and not to the material it came from.
 */
#include "game/match/stage/FlipbookManager.h"

#include "engine/scene/SceneObject.h"

namespace match {

void FlipbookManager::OnCreated() {
    auto face = Owner().GetInChildren<SkinnedMeshRenderer>();
    if (!face || face->materials.empty() || !face->materials[0]) return;
    faceMaterial = face->materials[0]->Copy();
    faceMaterial->Set("_FlipbookFrameSequence", flipbookArray);
    SetSkinnedMaterial(0, faceMaterial);
}

void FlipbookManager::SetSkinnedMaterial(int materialIndex, std::shared_ptr<Material> material) {
    auto face = Owner().GetInChildren<SkinnedMeshRenderer>();
    // An index outside the list is ignored.
    if (face && materialIndex >= 0 && materialIndex < std::ssize(face->materials))
        face->materials[materialIndex] = std::move(material);
}

}
