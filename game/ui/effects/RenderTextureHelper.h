#pragma once

#include "engine/render/Camera.h"
#include "engine/ui/RawImage.h"
#include "game/Namespaces.h"

namespace ui {

/// Brings what a camera sees into images, across scenes.
class RenderTextureHelper : public Component {
public:
    Ref<Camera> renderingCamera;
    std::shared_ptr<RenderTexture> renderTexture;

    /// With a new texture.
    void Initialize(glm::ivec2 renderTextureResolution, int depth);
    /// Without a texture it is the one that it has.
    void SetRenderTexture(Ref<RawImage> targetImage, std::shared_ptr<RenderTexture> renderTextureToSet = nullptr);

    void OnCreated() override;
};

}
