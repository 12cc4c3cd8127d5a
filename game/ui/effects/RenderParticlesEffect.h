#pragma once

#include "engine/animation/ParticleSystem.h"
#include "engine/input/Screen.h"
#include "engine/render/Camera.h"
#include "engine/ui/RawImage.h"
#include "game/Namespaces.h"

namespace ui {

/// Shows particles in an image of a screen for a while.
class RenderParticlesEffect : public Component {
public:
    Ref<Camera> particlesCamera;
    Ref<RawImage> targetImage;
    std::vector<Ref<ParticleSystem>> particleSystems;
    float playTime = 2.5f;
    glm::ivec2 imageResolution{Screen::Current->width, Screen::Current->height};

    /// Makes the texture, once.
    void Init();
    /// While it plays, another call takes over the callback but doesn't make it last longer.
    void Play(std::function<void()> onHide = nullptr);
    void SetTargetImage(Ref<RawImage> image);
    void SetPlayTime(float playTimeToSet) { playTime = playTimeToSet; }

    void OnDisabled() override;

private:
    Routine Hide();

    std::shared_ptr<RenderTexture> renderTexture_;
    std::vector<Running> hideRoutines_;
    std::function<void()> onHide_;
};

}
