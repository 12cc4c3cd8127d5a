#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/data/Enum.h"
#include "engine/math/Math.h"
#include "engine/render/Material.h"
#include "game/Namespaces.h"

namespace character {

ENUM(VFXCategory, Footstep, RacketHit, Foot, Body, Head, None, RacketSwing, Racket)
ENUM(VFXTarget, Gear, Opponent, OpponentCourt, Player, PlayerCourt, Ball, BallBounce, CourtCenter, Racket, Foot)

/// A further material for the champ's meshes whose name contains this.
struct GearVFXMaterialAssignment {
    std::string MeshName;
    std::shared_ptr<Material> MeshMaterial;
};

struct GearVFXInstance {
    /// What gear templates call their effect; "DEFAULT_HIT" for rackets without one.
    std::string gearID;
    /// What abilities call their effect.
    std::string effectID;
    VFXCategory category{};
    /// Where the match places it.
    VFXTarget VfxTarget{};
    /// The address of a template.
    std::string VFXAsset;
    std::vector<GearVFXMaterialAssignment> MaterialAssignments;
    Vec3 VfxPlacementOffset{0, 0, 0};
    /// On the other player than the targeted one.
    bool TargetReversed = false;
};

/// All effects of gear and its abilities.
struct GearVFX {
    std::vector<GearVFXInstance> GearVFXAssets;

    // Null when there is none.

    /// By effect id, else by gear id.
    const GearVFXInstance* GetVFX(std::string_view id) const;
    const GearVFXInstance* GetVFX(std::string_view gearId, VFXCategory category) const;
};

}
