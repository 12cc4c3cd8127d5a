/*
 * Lets a camera draw particles into a texture that an image shows, and hides the object after
 * `playTime`. Every Play starts a Hide of its own; the first to finish calls the latest callback
 * and deactivates the object, and OnDisabled then stops the rest.
 */
#include "game/ui/effects/RenderParticlesEffect.h"

#include "engine/render/RenderTexture.h"
#include "game/common/threading/RoutineRunner.h"

namespace ui {

void RenderParticlesEffect::Init() {
    if (renderTexture_) return;
    renderTexture_ = std::make_shared<RenderTexture>(imageResolution.x, imageResolution.y, 32);
    particlesCamera->target = renderTexture_;
    targetImage->texture = renderTexture_;
}

void RenderParticlesEffect::SetTargetImage(Ref<RawImage> image) {
    targetImage = image;
    // Before Init there is no texture yet; Init gives it to the image that is set by then.
    if (renderTexture_) targetImage->texture = renderTexture_;
}

void RenderParticlesEffect::Play(std::function<void()> onHide) {
    Owner().SetActive(true);
    Init();
    for (const Ref<ParticleSystem>& particles : particleSystems)
        if (particles) particles->Play();
    onHide_ = std::move(onHide);
    hideRoutines_.push_back(RoutineRunner::IStartRoutine(Hide()));
}

Routine RenderParticlesEffect::Hide() {
    co_await Seconds(playTime);
    if (auto onHide = std::exchange(onHide_, nullptr)) onHide();
    Owner().SetActive(false);
}

void RenderParticlesEffect::OnDisabled() {
    // They run on RoutineRunner, not on this component, so without this an old Hide could cut a
    // later Play short.
    for (Running& routine : std::exchange(hideRoutines_, {})) RoutineRunner::IStopRoutine(routine);
}

}
