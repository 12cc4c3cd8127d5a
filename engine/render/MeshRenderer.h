#pragma once

#include "engine/render/Mesh.h"
#include "engine/render/Renderer.h"

namespace engine {

/// Shows a mesh where its object stands.
class MeshRenderer : public Renderer {
public:
    std::shared_ptr<Mesh> mesh;
};

}
