/*
 * Builds the scene in which champs stand before a camera, and returns the spawner that goes with
 * it. Camera, carousel, court and spot hang under "Shown", which also carries the spawner, so
 * switching its object off hides them together. "Pool", the parent for idle items, is its sibling
 * under the same root.
 */
#include "game/character/carousel/ChampStage.h"

#include "engine/render/MeshRenderer.h"
#include "game/character/carousel/CharacterCarousel.h"
#include "game/character/carousel/EveningCourt.h"
#include "game/core/presentation/Layer.h"
#include "game/ui/build/Style.h"

namespace character {

namespace {

const Vec3 cameraPlace{0, 0.66f, 2.8f}, cameraAim{0, 0.398f, 0};

Ref<SceneObject> MakeShape(const char* name, Ref<SceneObject> parent, std::vector<Solid> solids) {
    auto shape = SceneObject::Make(name, parent);
    shape->Add<MeshRenderer>()->mesh = std::make_shared<Mesh>(name, std::move(solids));
    return shape;
}

Solid Disc(float height, float width, Color color) {
    // A tube without height is a flat disc.
    return {.kind = Solid::Kind::Tube, .center = {0, height, 0}, .size = {width, 0, width}, .color = color};
}

/// Where the champ stands.
void MakeSpot(Ref<SceneObject> parent, float height) {
    // The discs lie a thousandth apart, the smallest on top; at one height they would flicker
    // through each other.
    MakeShape("Spot", parent,
              {Disc(height - 0.003f, 0.74f, Color(1, 1, 1, 0.9f)), Disc(height - 0.002f, 0.7f, Tone::Accent()),
               Disc(height - 0.001f, 0.34f, {0, 0, 0, 0.25f})});
}

Ref<Camera> MakeCamera(Ref<SceneObject> parent) {
    return SceneObject::Make("Camera", parent)->Add<Camera>([](Camera& camera) {
        camera.fieldOfView = 46;
        camera.background = Tone::Back();
        // The camera draws this layer alone, so whatever it should show has to be on it.
        camera.cullingMask = 1u << Layer::UICharacter;
        camera.Place().SetLocalPosition(cameraPlace);
        camera.Place().LookAt(cameraAim);
    });
}

}

Ref<SceneObject> MakeHalo(Ref<SceneObject> parent, Vec3 center, float width, Color color) {
    constexpr int rings = 6;
    std::vector<Solid> discs;
    // A width of 6 gives discs from 6 down to 1. The small ones lie over the large ones, so a
    // translucent colour adds up towards the middle.
    for (int ring = rings; ring > 0; --ring) discs.push_back(Disc(0, width * static_cast<float>(ring) / rings, color));
    auto halo = MakeShape("Halo", parent, std::move(discs));
    halo->transform.SetLocalPosition(center);
    // Discs lie flat in x and z; a quarter turn about x sets them upright.
    halo->transform.SetLocalEuler({90, 0, 0});
    return halo;
}

Ref<CharacterSpawner> MakeChampStage(Ref<Rect> tappableArea) {
    auto root = SceneObject::Make("ChampStage");
    auto shown = SceneObject::Make("Shown", root);
    auto carousel = SceneObject::Make("Carousel", shown)->Add<CharacterCarousel>([&](CharacterCarousel& made) {
        made.camera = MakeCamera(shown);
        // ResetCameraToNormalPosition returns here, so it has to be the place that MakeCamera
        // uses.
        made.startCameraPos = cameraPlace;
        made.cameraTransitionTime = 0.4f;
        made.tappableArea = tappableArea;
        made.defaultItemRotationY = -20;
        made.swipeSpeed = 0.45f;
        made.rotateSpeed = 14;
    });
    // PlaceItem raises the item in front to this height, so the ground has to lie there as well.
    MakeEveningCourt(shown)->transform.SetLocalPosition({0, carousel->maxItemYPos, 0});
    MakeSpot(shown, carousel->maxItemYPos);
    // Comes after the court and the spot are made, so that they are on the camera's layer too.
    shown->SetLayerBelow(Layer::UICharacter);
    return shown->Add<CharacterSpawner>([&](CharacterSpawner& spawner) {
        spawner.carousel = carousel;
        spawner.idleItemParent = SceneObject::Make("Pool", root);
    });
}

}
