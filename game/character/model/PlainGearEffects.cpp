/*
 * Makes the effects of each charm and the list by which gear finds them. For each pair of charm
 * and category, Make registers a template that runs one of the Fill functions, and adds an entry
 * with the same address, so that a lookup in GearVFX leads to that template. The finished list is
 * kept in one global, which All hands out.
 */
#include "game/character/model/PlainGearEffects.h"

#include "engine/animation/ParticleSystem.h"
#include "engine/render/TrailRenderer.h"

namespace character {

namespace {

struct Charm {
    const char* id;
    Color color;
    bool surroundsChamp = false;
};
constexpr Charm charms[] = {{"fox", {1, 0.55f, 0.25f}},
                            {"owl", {0.72f, 0.5f, 1}},
                            {"ice", {0.65f, 0.92f, 1}},
                            {"tiger", {1, 0.72f, 0.1f}, true},
                            {"dragon", {0.3f, 0.95f, 0.5f}, true}};

void AddSparks(SceneObject& object, Color color, const Spray& spray, float seconds, bool goesOn = false) {
    object.Add<ParticleSystem>([&](ParticleSystem& sparks) {
        // A sixth of the particles' lifetime: the 0.55 of a footprint gives a duration of about
        // 0.09.
        sparks.duration = seconds / 6;
        sparks.lifetime = seconds;
        sparks.loop = goesOn;
        sparks.startColor = color;
        sparks.spray = spray;
    });
}

// The sparks need an object of their own as the first child: Footsteps looks for the particles
// there, and destroys that child's parent when they have ended.
void FillSteps(SceneObject& steps, Color color) {
    AddSparks(*SceneObject::Make("Sparks", &steps), color,
              {.count = 7, .size = 0.14f, .radius = 0.12f, .speed = 0.35f, .rise = 0.8f}, 0.55f);
}

void FillHit(SceneObject& hit, Color color) {
    AddSparks(hit, color, {.count = 18, .size = 0.19f, .speed = 3.6f}, 0.35f);
}

/// From the middle of the strings.
void FillSwing(SceneObject& swing, Color color) {
    auto trace = SceneObject::Make("Trace", &swing);
    trace->transform.SetLocalPosition({0, 0.6f, 0});
    trace->Add<TrailRenderer>([&](TrailRenderer& trail) {
        trail.time = 0.25f;
        trail.width = 0.4f;
        trail.materials = {std::make_shared<Material>("Trace")};
        trail.materials[0]->SetColor(color.WithAlpha(0.8f));
    });
}

void FillAura(SceneObject& aura, Color color) {
    AddSparks(aura, color, {.count = 10, .size = 0.11f, .radius = 0.4f, .rise = 1.3f}, 0.6f, true);
}

std::shared_ptr<const GearVFX> Make() {
    auto effects = std::make_shared<GearVFX>();
    for (const Charm& charm : charms) {
        auto add = [&](VFXCategory category, void (*fill)(SceneObject&, Color)) {
            // For the first charm and its steps this gives "GearEffect/fox/Footstep".
            std::string address = fmt::format("GearEffect/{}/{}", charm.id, EnumName(category));
            // Captures by value, because the function outlives this call and its parameters.
            Templates::Register(address, [fill, color = charm.color] {
                auto effect = SceneObject::Make("GearEffect");
                fill(*effect, color);
                return effect;
            });
            effects->GearVFXAssets.push_back({.gearID = charm.id, .category = category, .VFXAsset = address});
        };
        add(VFXCategory::Footstep, &FillSteps);
        add(VFXCategory::RacketHit, &FillHit);
        add(VFXCategory::RacketSwing, &FillSwing);
        // Three charms get three effects and two get four, which makes 17 entries in all.
        if (charm.surroundsChamp) add(VFXCategory::Body, &FillAura);
    }
    return effects;
}

Global<std::shared_ptr<const GearVFX>> all{&Make};

}

std::shared_ptr<const GearVFX> PlainGearEffects::All() { return *all; }

}
