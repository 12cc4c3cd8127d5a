/*
 * Keeps a camera's texture across scenes and hands it to images. Initialize must come before
 * SetRenderTexture unless the caller brings a texture.
 */
#include "game/ui/effects/RenderTextureHelper.h"

#include "engine/render/RenderTexture.h"
#include "game/common/lifetime/PersistentObjectManager.h"

namespace ui {

void RenderTextureHelper::OnCreated() { PersistentObjectManager::DontDestroyOnLoad(&Owner(), false); }

void RenderTextureHelper::Initialize(glm::ivec2 renderTextureResolution, int depth) {
    // Images that were given the earlier texture keep it until SetRenderTexture is called for them
    // again.
    renderTexture = std::make_shared<RenderTexture>(renderTextureResolution.x, renderTextureResolution.y, depth);
    renderingCamera->target = renderTexture;
}

void RenderTextureHelper::SetRenderTexture(Ref<RawImage> targetImage,
                                           std::shared_ptr<RenderTexture> renderTextureToSet) {
    // The camera's target stays as it is.
    if (renderTextureToSet) renderTexture = std::move(renderTextureToSet);
    targetImage->texture = renderTexture;
}

}
