/*
 * Turns the step events of the champ's clips into footprints on the ground. OnCreated subscribes
 * to the animator on the same object, AddFootstep looks up the effect of the worn shoes and spawns
 * it below the foot, and OnFrame clears away the footprints whose particles have ended.
 */
#include "game/character/model/Footsteps.h"

#include "engine/animation/Animator.h"

namespace character {

void Footsteps::OnCreated() {
    if (auto animator = Get<Animator>()) animator->On("AddFootstep", this, &Footsteps::AddFootstep);
}

void Footsteps::AddFootstep(const std::string& footText) {
    if (!gearVFXAssets) {
        CustomLogger::Log("GEAR_VFX",
                          "Gear VFX Assets object not set in Footsteps! No Footstep VFX regardless of Gear.");
        return;
    }
    const GearVFXInstance* effect = gearID.empty() ? nullptr : gearVFXAssets->GetVFX(gearID, VFXCategory::Footstep);
    Ref<SceneObject> foot = footText == "right" ? rightSpawn : leftSpawn;
    if (!effect || effect->VFXAsset.empty() || !foot) return;

    footstepVfx = effect->VFXAsset;
    Vec3 place = foot->transform.Position();
    Ref<SceneObject> footprint = Instantiate(footstepVfx, {}, [&](SceneObject& object) {
        // Only x and z come from the foot: one lifted to 0.3 still leaves its print at a height of
        // 0.01.
        object.transform.SetPosition({place.x, 0.01f, place.z});
        object.transform.SetEuler({0, foot->transform.Euler().y, 0});
    });
    Ref<SceneObject> child = footprint ? footprint->Child(0) : nullptr;
    if (auto particles = child ? child->Get<ParticleSystem>() : nullptr) footstepParticleSystems.push_back(particles);
}

void Footsteps::OnFrame() {
    std::erase_if(footstepParticleSystems, [](const Ref<ParticleSystem>& particles) {
        if (particles && particles->Alive()) return false;
        // The particles sit on the footprint's first child, so the parent has to go to remove all
        // of it.
        if (particles) Destroy(particles->Owner().Parent());
        return true;
    });
}

}
