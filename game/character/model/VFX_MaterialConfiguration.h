#pragma once

#include <memory>
#include <vector>

#include "engine/render/Material.h"
#include "game/Namespaces.h"

namespace character {

/// Materials of an effect with the colours that they came with.
struct VFX_MaterialConfiguration {
    std::vector<std::shared_ptr<Material>> materials;
    std::vector<Color> initialColors;
};

}
