/*
 * Changes how an assembled champ is shown: its layer, materials, swinging bones and place. Body
 * and props are handled apart, the body through its CharacterBase and the props through their
 * attach points. An override remembers the props' own materials until SwitchToStandardMaterial
 * gives them back or CleanUp drops them.
 */
#include "engine/tween/Tween.h"
#include "game/character/model/CharacterModel.h"
#include "game/ui/OptionalParts.h"

namespace character {

void CharacterModel::SetLayer(int layerId, Ref<SceneObject> object) {
    if (!object) {
        for (PropAttachPoint point : attachPoints)
            if (Ref<SceneObject> props = AttachPoint(point)) props->SetLayerBelow(layerId);
        // Without separate meshes the layer goes to the whole model.
        object = characterBase && characterBase->meshes ? characterBase->meshes : Ref(&Owner());
    }
    object->SetLayerBelow(layerId);
}

void CharacterModel::SetMaterialOverride(const std::shared_ptr<Material>& overrideMaterial, bool disableFace) {
    if (characterBase) characterBase->SetMaterialOverride(overrideMaterial);
    SetPartEnabled(facePlate, !disableFace);
    for (PropAttachPoint point : attachPoints) {
        Ref<SceneObject> props = AttachPoint(point);
        if (!props) continue;
        for (const auto& renderer : props->GetAllInChildren<MeshRenderer>(true)) {
            // Keeps the first entry: when a second override follows the first, the saved materials
            // are still the standard ones.
            standardMaterials_.try_emplace(renderer, renderer->materials);
            renderer->materials = {overrideMaterial};
        }
    }
}

void CharacterModel::SwitchToStandardMaterial() {
    if (characterBase) characterBase->SwitchToStandardMaterial();
    SetPartEnabled(facePlate, true);
    // Emptying the map lets the next override save afresh. Renderers destroyed meanwhile are
    // skipped.
    for (auto& [renderer, materials] : std::exchange(standardMaterials_, {}))
        if (renderer) renderer->materials = materials;
}

void CharacterModel::EnableDynamicBones(bool enable) {
    dynamicBones = Owner().GetAllInChildren<DynamicBone>();
    for (const Ref<DynamicBone>& bone : dynamicBones) {
        bone->SetEnabled(enable);
        if (!enable) continue;
        // Fades the swinging in from 0 to 1, so that the bones don't jump when enabled.
        bone->blendWeight = 0;
        Tween::To(bone, &DynamicBone::blendWeight, 1, 0.1);
    }
}

void CharacterModel::SetPosition(Vec3 position, bool isLocalPosition) {
    isLocalPosition ? Place().SetLocalPosition(position) : Place().SetPosition(position);
}

void CharacterModel::SetRotation(Vec3 degrees, bool isLocalRotation) {
    isLocalRotation ? Place().SetLocalEuler(degrees) : Place().SetEuler(degrees);
}

void CharacterModel::CleanUp() {
    for (PropAttachPoint point : attachPoints) {
        RemoveProp(point);
        DestroyChildren(AttachPoint(point));
    }
    standardMaterials_.clear();
}

}
