#pragma once

#include <memory>
#include <vector>

#include "engine/render/SkinnedMeshRenderer.h"

namespace match {

/// Gives a face a material of its own that plays a sequence of pictures.
class FlipbookManager : public engine::Component {
public:
    std::shared_ptr<engine::Material> faceMaterial;
    std::vector<float> flipbookArray = std::vector<float>(16);

    void SetSkinnedMaterial(int materialIndex, std::shared_ptr<engine::Material> material);

    void OnCreated() override;
};

}
