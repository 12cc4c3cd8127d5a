/*
 * Looks up one bone for each blob and writes its position and size into the shadow's material in
 * each frame. The two lists share their index, so after a change of blobObjects FindBones has to
 * run again.
 */
#include "game/character/model/BlobBoneShadow_BoneTracker.h"

namespace character {

namespace {

Ref<SceneObject> FindActive(SceneObject& object, const std::string& name) {
    // An inactive object hides everything below it. Otherwise the first match counts, depth first.
    if (!object.ActiveSelf()) return {};
    if (object.name == name) return &object;
    Ref<SceneObject> found;
    object.EachChild([&](SceneObject& child) {
        if (!found) found = FindActive(child, name);
    });
    return found;
}

}

void BlobBoneShadow_BoneTracker::OnCreated() {
    meshRenderer = Get<MeshRenderer>();
    FindBones(characterRig);
    if (!meshRenderer) return;
    // The shared material goes in first; then the renderer gives its own copy, so one champ's
    // values don't reach another's shadow.
    meshRenderer->materials = {blobBoneShadowMaterial};
    blobBoneShadowMaterial = meshRenderer->OwnMaterial();
}

void BlobBoneShadow_BoneTracker::FindBones(Ref<SceneObject> rig) {
    characterRig = rig;
    boneObjects.clear();
    for (const BlobObject& blob : blobObjects) boneObjects.push_back(FindBoneByName(blob.boneName));
}

Ref<SceneObject> BlobBoneShadow_BoneTracker::FindBoneByName(const std::string& searchName) const {
    return characterRig ? FindActive(*characterRig, searchName) : nullptr;
}

void BlobBoneShadow_BoneTracker::OnFrame() {
    if (!blobBoneShadowMaterial) return;
    for (size_t i = 0; i < boneObjects.size(); ++i) {
        const Ref<SceneObject>& bone = boneObjects[i];
        Vec4 data = bone ? Vec4(bone->transform.Position(), blobObjects[i].boneSize) : Vec4(0);
        blobBoneShadowMaterial->Set(fmt::format("_bone{}_data", i), data);
    }
}

}
