/*
 * Gives a renderer its own copy of a shared material, marked with the renderer's id so later calls
 * reuse it.
 */
#include "engine/render/Renderer.h"

namespace engine {

std::shared_ptr<Material> Renderer::OwnMaterial(size_t slot) {
    if (slot >= materials.size() || !materials[slot]) return nullptr;
    std::shared_ptr<Material>& material = materials[slot];
    uint64_t self = Ref(this).Id();
    if (material->renderer_ != self) {
        material = material->Copy();
        material->renderer_ = self;
    }
    return material;
}

}
