#pragma once

#include <memory>
#include <vector>

#include "engine/render/Material.h"
#include "engine/scene/SceneObject.h"

namespace character {
struct GearVFX;
struct GearVFXInstance;
}
namespace gear {
class GearAbilities;
}

namespace match {

class CourtCharacter;

/// Shows gear abilities on the court as long as they work: on champs, their rackets and halves, or the ball. A curse
/// flies over to its victim, which flashes.
class GearVFXManager : public engine::Component {
public:
    // Set by the scene.

    std::shared_ptr<const character::GearVFX> gearVFXAssets;
    engine::Ref<engine::SceneObject> playerCenterCourt, opponentCenterCourt, courtCenter;
    /// Seconds of a curse's flight.
    float CURSE_TRAIL_SPEED = 1;

    void OnStart() override;
    void OnStatModificationsStarted(const gear::GearAbilities& ability, bool playerTargeted, bool opponentRequested);
    void OnStatModificationsEnded(const gear::GearAbilities& ability, bool playerTargeted);

    /// Where an effect belongs; none for effects that are no matter of the court.
    engine::Ref<engine::SceneObject> GetVFXTarget(const character::GearVFXInstance& effect, bool playerTargeted) const;

private:
    using Effect = character::GearVFXInstance;
    std::vector<const Effect*> EffectsOf(const gear::GearAbilities& ability) const;
    static engine::Ref<CourtCharacter> Champ(bool player);
    /// The champ's object, also when it shows no champ.
    static engine::Ref<engine::SceneObject> Root(bool player);

    void AddVFXEffect(const Effect& effect, bool playerTargeted);
    void RemoveVFXEffect(const Effect& effect, bool playerTargeted);
    static engine::Ref<engine::SceneObject> Spawn(const Effect& effect, engine::Ref<engine::SceneObject> anchor,
                                                  engine::Ref<engine::SceneObject> followed);

    void DoCurseTrail(bool playerTargeted);
    engine::Routine CurseTrailAnimation(engine::Ref<engine::SceneObject> trail, bool toPlayer);
    static engine::Routine HitFlash(std::vector<std::shared_ptr<engine::Material>> materials);
};

}
