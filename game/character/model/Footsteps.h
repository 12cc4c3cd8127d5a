#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/animation/ParticleSystem.h"
#include "game/character/model/GearVFX.h"

namespace character {

/// Leaves the footprints of the champ's shoes on the ground.
class Footsteps : public Component {
public:
    Ref<SceneObject> leftSpawn, rightSpawn;
    std::shared_ptr<const GearVFX> gearVFXAssets;
    /// The effect id of the shoes; empty for none.
    std::string gearID;

    /// The template of the last footprint.
    std::string footstepVfx;
    std::vector<Ref<ParticleSystem>> footstepParticleSystems;

    void SetFootstepID(std::string newID) { gearID = std::move(newID); }
    /// Clips call it at each step: "right" or anything else for left.
    void AddFootstep(const std::string& footText);

    void OnCreated() override;
    void OnFrame() override;
};

}
