#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/render/MeshRenderer.h"
#include "engine/scene/SceneObject.h"
#include "game/Namespaces.h"

namespace character {

/// Lets the soft shadow under a champ follow its bones: tells the shader in each frame where they are.
class BlobBoneShadow_BoneTracker : public Component {
public:
    struct BlobObject {
        std::string boneName;
        float boneSize = 0.1f;
    };

    Ref<SceneObject> characterRig;
    /// A copy of its own once the shadow is there.
    std::shared_ptr<Material> blobBoneShadowMaterial;
    Ref<MeshRenderer> meshRenderer;
    std::vector<BlobObject> blobObjects;
    /// One for each blob; empty where the champ has no such bone.
    std::vector<Ref<SceneObject>> boneObjects;

    /// Follows this champ from now on.
    void FindBones(Ref<SceneObject> rig);
    /// Among the active objects of the champ.
    Ref<SceneObject> FindBoneByName(const std::string& searchName) const;

    void OnCreated() override;
    void OnFrame() override;
};

}
