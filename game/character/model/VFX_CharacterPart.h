#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/scene/SceneObject.h"
#include "game/character/model/GearVFX.h"

namespace character {

/// Shows the effect of a gear item on the head, the body or the feet of the champ that wears it.
class VFX_CharacterPart : public Component {
public:
    /// Each gets a copy of the effect.
    std::vector<Ref<SceneObject>> characterBones;
    std::shared_ptr<const GearVFX> gearVFXAssets;

    /// What the gear's effect looks like now; empty without one.
    std::string vfxBoneTemplate;
    std::vector<Ref<SceneObject>> vfxBoneTemplateInstances;
    std::optional<GearVFXInstance> gearVFXInstance;

    /// Adds the effect of one more gear item, not yet playing. An empty id takes all away.
    void UpdateVFXID(const std::string& id, VFXCategory category);
    void Init();
    void PlayVFX();
    void StopVFX();

    /// Puts the effect's materials on the champ's meshes, once.
    void AddMeshVFX(Ref<SceneObject> meshes);
    void RemoveMeshVFX(Ref<SceneObject> meshes);
};

}
