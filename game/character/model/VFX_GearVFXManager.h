#pragma once

#include <memory>
#include <vector>

#include "engine/animation/ParticleSystem.h"
#include "engine/render/Material.h"
#include "engine/scene/SceneObject.h"
#include "game/character/model/VFX_MaterialConfiguration.h"

namespace character {

/// Tints the particles and materials of an effect when it appears.
class VFX_GearVFXManager : public Component {
public:
    Ref<SceneObject> parentObject;
    Color colorTintBase, colorTintAdditive;
    std::vector<Ref<ParticleSystem>> particleSystemListTintBase, particleSystemListTintAdditive;
    std::vector<std::shared_ptr<Material>> materialListTintBase, materialListTintAdditive;
    std::shared_ptr<VFX_MaterialConfiguration> materialConfiguration;
    Ref<SceneObject> parentSceneObject;

    void ApplyInitialColors(Ref<SceneObject> parent);
    /// Here and below, for renderers that show this material; the material itself stays as it is.
    static void SetMaterialColorRecursive(Ref<SceneObject> parent, const std::shared_ptr<Material>& material,
                                          Color color);

    void OnStart() override;
};

}
