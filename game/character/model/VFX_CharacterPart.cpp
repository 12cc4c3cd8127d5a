/*
 * Hangs copies of a gear item's effect on the champ's bones and lays the effect's materials over
 * the champ's meshes. `UpdateVFXID` looks the effect up and has `Init` make the copies, which stay
 * stopped until `PlayVFX`. The record found is kept in `gearVFXInstance`; it gives the offset at
 * the bone and the materials for the meshes, so `AddMeshVFX` and `RemoveMeshVFX` do nothing
 * without it.
 */
#include "game/character/model/VFX_CharacterPart.h"

#include "engine/animation/ParticleSystem.h"
#include "engine/render/SkinnedMeshRenderer.h"
#include "engine/text/Strings.h"

namespace character {

namespace {

using Assignments = std::vector<GearVFXMaterialAssignment>;

/// Calls for each mesh that an assignment names.
template <class Work>
void ForEachMesh(const Ref<SceneObject>& meshes, const Assignments& assignments, Work work) {
    if (!meshes) return;
    for (const auto& renderer : meshes->GetAllInChildren<SkinnedMeshRenderer>(true)) {
        // The first assignment whose `MeshName` occurs in the object's name wins. With "Body"
        // listed before "BodyArm", a mesh called "BodyArm_L" gets what "Body" asks for.
        auto named = std::ranges::find_if(assignments, [&](const GearVFXMaterialAssignment& assignment) {
            return Contains(renderer->Owner().name, assignment.MeshName);
        });
        if (named != assignments.end() && named->MeshMaterial) work(renderer->materials, *named->MeshMaterial);
    }
}

void PutOn(std::vector<std::shared_ptr<Material>>& materials, const Material& effect) {
    // Compared by name, because the list receives a copy and not `effect` itself.
    bool isOn = std::ranges::any_of(materials, [&](const auto& other) { return other && other->name == effect.name; });
    if (!isOn) materials.push_back(effect.Copy());
}

void TakeOff(std::vector<std::shared_ptr<Material>>& materials, const Material& effect) {
    // A prefix is enough: for an effect named "Glow", a material named "Glow 2" goes too.
    std::erase_if(materials, [&](const auto& other) { return other && other->name.starts_with(effect.name); });
}

}

void VFX_CharacterPart::UpdateVFXID(const std::string& id, VFXCategory category) {
    vfxBoneTemplate.clear();
    if (id.empty()) {
        // The list is emptied before the first copy is destroyed. `gearVFXInstance` stays set, as
        // `RemoveMeshVFX` still needs it to know which materials to take off.
        for (const Ref<SceneObject>& effect : std::exchange(vfxBoneTemplateInstances, {})) Destroy(effect);
        return;
    }
    const GearVFXInstance* effect = gearVFXAssets ? gearVFXAssets->GetVFX(id, category) : nullptr;
    // An unknown id clears the record, but copies made for earlier gear stay on the bones.
    gearVFXInstance = effect ? std::optional(*effect) : std::nullopt;
    if (effect) vfxBoneTemplate = effect->VFXAsset;
    if (!vfxBoneTemplate.empty()) Init();
}

void VFX_CharacterPart::Init() {
    if (vfxBoneTemplate.empty()) return;
    for (const Ref<SceneObject>& bone : characterBones) {
        if (!bone) continue;
        Ref<SceneObject> effect = Instantiate(vfxBoneTemplate, bone);
        if (!effect) continue;
        if (gearVFXInstance) effect->transform.SetLocalPosition(gearVFXInstance->VfxPlacementOffset);
        vfxBoneTemplateInstances.push_back(effect);
    }
    // Stops all copies, also those of earlier gear that were already playing.
    StopVFX();
}

void VFX_CharacterPart::PlayVFX() {
    for (const Ref<SceneObject>& effect : vfxBoneTemplateInstances)
        if (auto particles = effect ? effect->GetInChildren<ParticleSystem>() : nullptr) particles->Play();
}

void VFX_CharacterPart::StopVFX() {
    for (const Ref<SceneObject>& effect : vfxBoneTemplateInstances)
        if (auto particles = effect ? effect->GetInChildren<ParticleSystem>() : nullptr) particles->Stop();
}

void VFX_CharacterPart::AddMeshVFX(Ref<SceneObject> meshes) {
    if (gearVFXInstance) ForEachMesh(meshes, gearVFXInstance->MaterialAssignments, PutOn);
}

void VFX_CharacterPart::RemoveMeshVFX(Ref<SceneObject> meshes) {
    if (gearVFXInstance) ForEachMesh(meshes, gearVFXInstance->MaterialAssignments, TakeOff);
    // Dropped last, since the step above reads the assignments from it. A second call then does
    // nothing.
    gearVFXInstance.reset();
}

}
