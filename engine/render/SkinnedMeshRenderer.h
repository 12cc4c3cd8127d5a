#pragma once

#include "engine/render/Mesh.h"
#include "engine/render/Renderer.h"

namespace engine {

/// Shows a mesh that moves with the bones of a rig.
class SkinnedMeshRenderer : public Renderer {
public:
    std::shared_ptr<Mesh> mesh;
    Ref<SceneObject> rootBone;
    /// In the mesh's order; a slot may be empty.
    std::vector<Ref<SceneObject>> bones;
};

}
