/*
 * Builds a complete figure in code and registers the builder under an address, so that
 * instantiating the address yields a fresh one. The skeleton is made first, because the skin and
 * all accessories are then tied to bones looked up in it. The hats and hair styles are attached
 * side by side, and the references go to `ModifyOutfit`, which later shows at most one of each and
 * colours the parts.
 */
#include "game/match/devtools/prototype/Mannequin.h"

#include "engine/animation/Animator.h"
#include "engine/render/SkinnedMeshRenderer.h"
#include "game/character/model/PlainPose.h"
#include "game/character/model/PlainWardrobe.h"
#include "game/match/devtools/prototype/ModifyOutfit.h"
#include "game/match/scene/Player.h"
#include "game/match/scene/SceneKit.h"

namespace match {

using character::PlainSkeleton;
using character::PlainWardrobe;

namespace {

// The position in these arrays is the number by which an outfit chooses: `hatType` 2 shows
// "owl_hood", `hairType` 1 "bun_hair". Reordering them changes what existing outfits look like.
constexpr const char* hats[] = {"sun_visor", "ice_beanie", "owl_hood", "tiger_hood", "dragon_horns"};
constexpr const char* hairStyles[] = {"base_hair", "bun_hair"};

Ref<SceneObject> Attach(const char* name, Ref<SceneObject> bone, std::shared_ptr<Mesh> mesh) {
    auto object = SceneObject::Make(name, bone);
    object->Add<MeshRenderer>([&](MeshRenderer& renderer) {
        renderer.mesh = std::move(mesh);
        // The glasses keep this material; on the racket, hair, skirt and chosen hat, `SetOutfit`
        // replaces slot 0.
        renderer.materials = {Paint({})};
    });
    return object;
}

std::shared_ptr<Mesh> Glasses() {
    constexpr Color dark{0.1f, 0.1f, 0.15f};
    std::vector<Solid> solids{{Solid::Kind::Box, {0, 0.02f, 0.32f}, {0.1f, 0.02f, 0.02f}, dark}};
    // Mirrors one lens: side -1 puts it at x = -0.13 turned by -22, side 1 at 0.13 turned by 22.
    for (float side : {-1.0f, 1.0f})
        solids.push_back(
            {Solid::Kind::Ball, {side * 0.13f, 0.01f, 0.3f}, {0.2f, 0.17f, 0.05f}, dark, {0, side * 22, 0}});
    return std::make_shared<Mesh>("Glasses", solids);
}

std::shared_ptr<Mesh> Skirt() {
    return std::make_shared<Mesh>("Skirt",
                                  std::vector<Solid>{{Solid::Kind::Dome, {0, -0.24f, 0}, {0.66f, 0.6f, 0.56f}}});
}

Ref<Renderer> AddBody(SceneObject& figure) {
    return SceneObject::Make("Skin", &figure)->Add<SkinnedMeshRenderer>([&](SkinnedMeshRenderer& body) {
        body.mesh = PlainWardrobe::Figure();
        // The bones are found by path below the figure, so `PlainSkeleton::Make` must have run on
        // it before.
        for (const std::string& bone : PlainSkeleton::Paths()) body.bones.push_back(figure.Find(bone));
    });
}

Ref<SceneObject> MakeMannequin() {
    auto object = SceneObject::Make("Mannequin");
    object->transform.SetLocalEuler({0, 180, 0});
    object->Add<Player>();
    AddShape(*SceneObject::Make("Shadow", object), {Disc(0.9f, GroundLevel::shadows)}, {0, 0, 0, 0.25f});
    AddStream(*SceneObject::Make("Dust", object), Color().WithAlpha(0.4f), {.count = 6, .size = 0.2f, .radius = 0.3f},
              0.4f);
    SceneObject& figure = *SceneObject::Make("Figure", object);
    PlainSkeleton::Make(figure);
    figure.Add<Animator>();
    figure.Add<character::PlainPose>();
    auto bone = [&](PlainSkeleton::Bone which) { return PlainSkeleton::Find(figure, which); };
    object->Add<ModifyOutfit>([&](ModifyOutfit& clothes) {
        clothes.character = AddBody(figure);
        clothes.racket =
            Attach("Racket", bone(PlainSkeleton::RightProp), PlainWardrobe::MeshOf("plain_racket"))->Get<Renderer>();
        for (const char* hat : hats) {
            clothes.hats.push_back(Attach(hat, bone(PlainSkeleton::Head), PlainWardrobe::MeshOf(hat)));
            clothes.hatRenderers.push_back(clothes.hats.back()->Get<Renderer>());
        }
        for (const char* style : hairStyles)
            clothes.hair.push_back(Attach(style, bone(PlainSkeleton::Head), PlainWardrobe::MeshOf(style)));
        clothes.glasses = Attach("Glasses", bone(PlainSkeleton::Head), Glasses());
        clothes.skirt = Attach("Skirt", bone(PlainSkeleton::Hips), Skirt());
        // Whoever instantiates the figure dresses it; otherwise `OnCreated` would load the next
        // opponent's outfit from the preferences.
        clothes.dontUpdateOnCreate = true;
    });
    return object;
}

}

// Needed before `PlayerShop::LineUp`, which leaves the row empty if the address is unknown.
void Mannequin::Register() { Templates::Register(address, &MakeMannequin); }

}
