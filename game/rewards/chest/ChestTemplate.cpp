/*
 * Registers the maker of the chest opening screen. Each call of it builds a new layer with a sky,
 * one inactive chest for each kind, a banner and a tap target over the whole screen, and hands
 * them to the `LootBoxObject` along with its timings. That component runs the screen; the code
 * here only wires it up, apart from `BannerMotion`, which turns the banner's clip into size and
 * opacity.
 */
#include "game/rewards/chest/ChestTemplate.h"

#include "engine/tween/Ease.h"
#include "game/rewards/chest/ChestModel.h"
#include "game/rewards/chest/LootBoxObject.h"
#include "game/ui/build/Build.h"

namespace rewards {

namespace {

Gradient Sky(Color above, Color below) { return {.colorKeys = {{above, 0}, {below, 1}}}; }

/// Lets its object pop up while the animator plays "Intro", and shrink away with "Outro".
class BannerMotion : public Component {
public:
    Ref<Animator> animator;

    void OnEnabled() override { OnLateFrame(); }
    void OnLateFrame() override {
        const std::string& clip = animator->Clip()->name;
        float part = Clamp01(animator->NormalizedTime());
        // Other clips, such as "Hidden", give 0. The part is clamped, so the banner keeps its full
        // size after "Intro" until "Outro" begins. The ease overshoots, so the size goes a little
        // above 1 before it settles.
        float size = clip == "Intro" ? Eased(Ease::OutBack, part) : clip == "Outro" ? 1 - part : 0;
        Place().SetLocalScale(size);
        Get<CanvasGroup>()->alpha = size;
    }
};

void AddBanner(LootBoxObject& screen, SceneObject& root) {
    SceneObject& banner = Row(root, {.inset = 24, .color = Tone::Back(), .align = Align::Center});
    // The group fades the text and its ground together, and lets touches through.
    Pin(banner, Vec2(0.5f), {620, 120}, {0, 400}).Add<CanvasGroup>([](CanvasGroup& group) {
        group.blocksTouches = false;
    });
    screen.bannerText = WriteLine(banner, "{0} Chest", Title, Tone::Gold());
    screen.bannerAnimator = banner.Add<Animator>([](Animator& made) {
        made.controller = std::make_shared<AnimatorController>(
            AnimatorController{.clips = {{"Hidden"}, {"Intro", 0.45f}, {"Outro", 0.2f}}});
    });
    banner.Add<BannerMotion>([&](BannerMotion& motion) { motion.animator = screen.bannerAnimator; });
}

void FillScreen(LootBoxObject& screen, SceneObject& root) {
    SceneObject& background = Cover(root, Color(), "Background")->Owner();
    screen.backgroundCanvasGroup = background.Add<CanvasGroup>();
    screen.backgroundGradient = background.Add<CurveGradient>([](CurveGradient& sky) {
        sky.gradient = ChestSky::Usual();
        sky.direction = {0, 1};
    });
    // Counts through the enum, so the values from Bronze to Mystery_Gold must have no gaps, and
    // `MakeChestModel` must have colours for each of them.
    for (int kind = int(LootBoxType::Bronze); kind <= int(LootBoxType::Mystery_Gold); ++kind)
        screen.lootBoxTypeData.push_back({LootBoxType(kind), &MakeChestModel(root, LootBoxType(kind))});
    // Bronze comes first in the list, so its chest and controller fill these fields to begin with.
    screen.chestObject = screen.lootBoxTypeData.front().lootBoxObject;
    screen.chestAnimationController = screen.chestObject->Children().front()->Get<ChestAnimationController>();
    AddBanner(screen, root);

    // Added after the chests and the banner, so that it lies over them and gets the taps.
    SceneObject& target = Cover(root, Tone::None, "TapToOpen")->Owner();
    screen.tapToOpenButton = target.Add<Button>();
    auto prompt = Write(target, "<sprite=hand> Tap to open", Large);
    prompt->alignment = Align::Center;
    screen.tapToOpenTextSceneObject = &Pin(prompt->Owner(), Vec2(0.5f), {600, 80}, {0, -360});
    screen.delayToEnableTapTextObject = 0.1f;
    // The screen's own field, far below the middle; the chest controller has one of the same name,
    // which `MakeChestModel` sets to -520.
    screen.chestDownPosition = {0, -1500, 0};
    screen.closingDuration = 0.45f;
    screen.lootFadeOutDuration = 0.35f;
    screen.lootFadeInDuration = 0.3f;
}

}

Gradient ChestSky::Usual() { return Sky({0.10f, 0.30f, 0.62f, 1}, {0.03f, 0.06f, 0.20f, 1}); }
Gradient ChestSky::Epic() { return Sky({0.55f, 0.20f, 0.75f, 1}, {0.13f, 0.04f, 0.28f, 1}); }
Gradient ChestSky::Legendary() { return Sky({0.92f, 0.52f, 0.10f, 1}, {0.33f, 0.09f, 0.05f, 1}); }

void RegisterChestTemplate() {
    Templates::Register(LootBoxObject::Template, [] {
        SceneObject& root = MakeLayer("LootBox", SortingOrder::Rewards);
        root.Add<LootBoxObject>([&](LootBoxObject& screen) { FillScreen(screen, root); });
        return Ref<SceneObject>(&root);
    });
}

}
