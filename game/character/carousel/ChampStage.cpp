#include "game/character/carousel/ChampStage.h"

#include "engine/render/MeshRenderer.h"
#include "game/character/carousel/CharacterCarousel.h"
#include "game/core/presentation/Layer.h"
#include "game/ui/build/Style.h"

namespace character {

namespace {

const Vec3 cameraPlace{0, 0.85f, 2.8f}, cameraAim{0, 0.43f, 0};

Ref<SceneObject> MakeShape(const char* name, Ref<SceneObject> parent, std::vector<Solid> solids) {
    auto shape = SceneObject::Make(name, parent);
    shape->Add<MeshRenderer>()->mesh = std::make_shared<Mesh>(name, std::move(solids));
    return shape;
}

Solid Disc(float height, float width, Color color) {
    return {.kind = Solid::Kind::Tube, .center = {0, height, 0}, .size = {width, 0, width}, .color = color};
}

/// Of flat discs, which are painted before anybody who stands on them.
void MakePedestal(Ref<SceneObject> parent, float top) {
    std::vector<Solid> discs;
    for (int slice = 10; slice > 0; --slice)
        discs.push_back(Disc(top - 0.005f * static_cast<float>(slice), 0.66f, Tone::Card()));
    discs.push_back(Disc(top - 0.003f, 0.66f, Tone::Accent()));
    discs.push_back(Disc(top - 0.002f, 0.61f, Tone::Quiet()));
    discs.push_back(Disc(top - 0.001f, 0.34f, {0, 0, 0, 0.25f}));
    MakeShape("Pedestal", parent, std::move(discs));
}

Ref<Camera> MakeCamera(Ref<SceneObject> parent) {
    return SceneObject::Make("Camera", parent)->Add<Camera>([](Camera& camera) {
        camera.fieldOfView = 36;
        camera.background = Tone::Back();
        camera.cullingMask = 1u << Layer::UICharacter;
        camera.Place().SetLocalPosition(cameraPlace);
        camera.Place().LookAt(cameraAim);
    });
}

}

Ref<SceneObject> MakeHalo(Ref<SceneObject> parent, Vec3 center, float width, Color color) {
    constexpr int rings = 6;
    std::vector<Solid> discs;
    for (int ring = rings; ring > 0; --ring) discs.push_back(Disc(0, width * static_cast<float>(ring) / rings, color));
    auto halo = MakeShape("Halo", parent, std::move(discs));
    halo->transform.SetLocalPosition(center);
    halo->transform.SetLocalEuler({90, 0, 0});
    return halo;
}

Ref<CharacterSpawner> MakeChampStage(Ref<Rect> tappableArea) {
    auto root = SceneObject::Make("ChampStage");
    auto shown = SceneObject::Make("Shown", root);
    auto carousel = SceneObject::Make("Carousel", shown)->Add<CharacterCarousel>([&](CharacterCarousel& made) {
        made.camera = MakeCamera(shown);
        made.startCameraPos = cameraPlace;
        made.cameraTransitionTime = 0.4f;
        made.tappableArea = tappableArea;
        made.defaultItemRotationY = -20;
        made.swipeSpeed = 0.45f;
        made.rotateSpeed = 14;
    });
    // Far behind it is lower than the pedestal, and so painted before that.
    MakeHalo(shown, {0, 0.03f, -3.6f}, 3.4f, Tone::Accent().WithAlpha(0.075f));
    MakePedestal(shown, carousel->maxItemYPos);
    shown->SetLayerBelow(Layer::UICharacter);
    return shown->Add<CharacterSpawner>([&](CharacterSpawner& spawner) {
        spawner.carousel = carousel;
        spawner.idleItemParent = SceneObject::Make("Pool", root);
    });
}

}
