/*
 * Makes separate copies of materials.
 */
#include "engine/render/Material.h"

namespace engine {

std::shared_ptr<Material> Material::Copy() const {
    auto copy = std::make_shared<Material>(*this);
    // The copy belongs to no renderer yet.
    copy->renderer_ = 0;
    return copy;
}

}
