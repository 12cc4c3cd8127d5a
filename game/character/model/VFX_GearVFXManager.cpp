/*
 * Colours an effect once, on start. Particle systems get the base or the additive tint as their
 * start colour, and renderers below the parent get the base tint if they show one of the listed
 * base materials. Without a parent only the particles are tinted.
 */
#include "game/character/model/VFX_GearVFXManager.h"

#include "engine/render/Renderer.h"

namespace character {

namespace {

void Tint(const std::vector<Ref<ParticleSystem>>& systems, Color color) {
    for (const Ref<ParticleSystem>& system : systems)
        if (system) system->startColor = color;
}

}

void VFX_GearVFXManager::OnStart() {
    Tint(particleSystemListTintBase, colorTintBase);
    Tint(particleSystemListTintAdditive, colorTintAdditive);
    if (parentObject) ApplyInitialColors(parentObject);
}

void VFX_GearVFXManager::ApplyInitialColors(Ref<SceneObject> parent) {
    for (const auto& material : materialListTintBase) SetMaterialColorRecursive(parent, material, colorTintBase);
}

void VFX_GearVFXManager::SetMaterialColorRecursive(Ref<SceneObject> parent, const std::shared_ptr<Material>& material,
                                                   Color color) {
    // Only a renderer's first material counts, and it must be the very same object: a copy with
    // equal values doesn't match.
    for (const auto& renderer : parent->GetAllInChildren<Renderer>(true))
        if (!renderer->materials.empty() && renderer->materials.front() == material)
            renderer->values.Set(Material::MainColor, color);
}

}
