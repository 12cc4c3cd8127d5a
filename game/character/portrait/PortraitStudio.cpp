/*
 * Builds the place where portraits are taken, with a spawner, a camera that draws into a texture,
 * a spot for the champ and one background per rarity. All that can be seen hangs below a holder
 * that starts inactive; `CharacterRendererView` activates it for each render and picks the
 * background. The camera and the parts it should see are tied together by the `CharacterRender`
 * layer.
 */
#include "game/character/portrait/PortraitStudio.h"

#include "engine/render/MeshRenderer.h"
#include "game/character/RarityColorData.h"
#include "game/character/carousel/ChampStage.h"
#include "game/character/portrait/CharacterRendererView.h"
#include "game/core/presentation/Layer.h"

namespace character {

namespace {

/// Beyond what any other camera sees.
const Vec3 studioPlace{0, 1100, 0};

void MakeCamera(Ref<SceneObject> parent, std::shared_ptr<RenderTexture> target) {
    SceneObject::Make("Camera", parent)->Add<Camera>([&](Camera& camera) {
        camera.target = target;
        camera.fieldOfView = 24;
        // A mask with one bit set: other layers stay out of the portrait, and anything new that
        // should show in it must be on this one.
        camera.cullingMask = 1u << Layer::CharacterRender;
        camera.Place().SetLocalPosition({0, 0.24f, 1.35f});
        // The half turn makes the camera look back from z 1.35 past the champ to the wall at z
        // -0.7.
        camera.Place().SetLocalEuler({0, 180, 0});
    });
}

Ref<SceneObject> MakeBackground(Ref<SceneObject> parent, const std::string& name, Color color) {
    auto background = SceneObject::Make(name, parent);
    auto wall = SceneObject::Make("Wall", background);
    wall->transform.SetLocalPosition({0, 0, -0.7f});
    // The wall's solid has no height and so lies flat; a quarter turn stands it up.
    wall->transform.SetLocalEuler({90, 0, 0});
    // The wall gets 70 percent of the rarity's colour, so a channel of 0.5 becomes 0.35.
    Color dark{color.r * 0.7f, color.g * 0.7f, color.b * 0.7f, 1};
    wall->Add<MeshRenderer>()->mesh =
        std::make_shared<Mesh>("Wall", std::vector{Solid{.size = {2, 0, 2}, .color = dark}});
    MakeHalo(background, {0, 0.3f, -0.6f}, 0.95f, {1, 1, 1, 0.07f});
    return background;
}

}

Ref<SceneObject> MakePortraitStudio() {
    auto studio = SceneObject::Make("PortraitStudio");
    studio->transform.SetLocalPosition(studioPlace);
    studio->Add<CharacterRendererView>([&](CharacterRendererView& view) {
        view.spawner = studio->Add<CharacterSpawner>([](CharacterSpawner& spawner) {
            spawner.isRendererSpawner = true;
            spawner.useRealData = false;
        });
        view.holder = SceneObject::Make("Holder", studio);
        view.holder->SetActive(false);
        view.renderTexture = std::make_shared<RenderTexture>(view.renderWidth, view.renderHeight);
        MakeCamera(view.holder, view.renderTexture);
        view.characterParent = SceneObject::Make("Champ", view.holder);
        view.characterParent->transform.SetLocalEuler({0, -15, 0});
        for (const CharacterRarityColor& look : CharacterRarityColorData().rarityColors) {
            // `SetBG` compares with the rarity in upper case. A name in another case would never
            // match, and the first background would show instead.
            std::string name = ToUpper(EnumName(look.rarity));
            view.rarityBGs.push_back({name, MakeBackground(view.holder, name, look.bgColor)});
        }
        // Comes after the camera, the champ's place and all backgrounds are made, so that it
        // reaches them. The champ is spawned later and gets its layer in
        // `CharacterRendererView::Capture`.
        view.holder->SetLayerBelow(Layer::CharacterRender);
    });
    return studio;
}

}
