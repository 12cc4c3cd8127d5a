#pragma once

#include "engine/render/Material.h"
#include "engine/scene/Component.h"

namespace engine {

/// Base of what cameras see in the world.
class Renderer : public Component {
public:
    /// One slot for each part of the mesh. These are shared: what is changed in one changes wherever it is shown.
    std::vector<std::shared_ptr<Material>> materials;
    /// For this renderer alone; they go before the materials' values.
    ShaderValues values;

    /// Puts a copy into the slot, once, and answers it. None when the slot is empty or isn't there.
    std::shared_ptr<Material> OwnMaterial(size_t slot = 0);
};

}
