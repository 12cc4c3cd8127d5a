/*
 * Builds a chest from rounded shapes and icons in the colours of its kind, and animates it by
 * calculation. `Clips` holds only names, lengths and timed events; the motion comes from `PoseAt`,
 * which `ChestPose` asks for the animator's current clip and writes into the parts. The events
 * drive the `ChestAnimationController` on the same object. Poses move the body, while the
 * controller's tweens move the chest object around it, so the two don't overwrite each other. A
 * new clip needs an entry in `Clips` and a branch in `PoseAt`.
 */
#include "game/rewards/chest/ChestModel.h"

#include <numbers>

#include "engine/tween/Ease.h"
#include "engine/ui/Widgets.h"
#include "game/rewards/Glitter.h"
#include "game/rewards/chest/ChestAnimationController.h"
#include "game/ui/build/Build.h"
#include "game/ui/widgets/Turning.h"

namespace rewards {

namespace {

using Chest = ChestAnimationController;

// Height of the rim above the floor of the chest; the lids, the treasure, the rays and the lock
// are placed from it.
constexpr float BoxHeight = 190;
constexpr Color Hollow{0.13f, 0.07f, 0.10f, 1}, Light{1, 0.88f, 0.45f, 1};

/// By the kinds' order: bronze, silver and gold of each family.
constexpr Color Metals[] = {{0.85f, 0.52f, 0.28f, 1}, {0.82f, 0.87f, 0.93f, 1}, {1, 0.80f, 0.22f, 1}};
// Each family covers three kinds in a row, one for each metal, so the order here decides which
// kind gets which wood and emblem.
constexpr struct Family {
    Color wood;
    const char* emblem;
} Families[] = {{{0.50f, 0.27f, 0.15f, 1}, "star"},
                {{0.14f, 0.45f, 0.36f, 1}, "Racket"},
                {{0.68f, 0.18f, 0.22f, 1}, "champs"},
                {{0.18f, 0.42f, 0.76f, 1}, "collectible"},
                {{0.44f, 0.22f, 0.68f, 1}, "sparkles"}};

// The drop leads to waiting, which loops until the opening is triggered; that leads to the open
// clip, whose last event passes 0.4 as the delay of the move down. Event names must match those
// the controller binds. Event times are on the scale of `length`, while `PoseAt` works with parts
// from 0 to 1, so retiming a motion there means moving its event here.
std::shared_ptr<AnimatorController> Clips() {
    return std::make_shared<AnimatorController>(AnimatorController{
        .clips = {
            {"above"},
            {.name = Chest::CHEST_DROP_ANIM,
             .length = 0.9f,
             .events = {{0.33f, "PlayChestDropParticleFX"}, {0.9f, "PlayChestWaitingAnimation"}}},
            {.name = Chest::CHEST_WAITING_ANIM,
             .length = 1.6f,
             .loop = true,
             .events = {{1.1f, "PlayChestWaitingSfx"}}},
            {.name = Chest::CHEST_OPENING_ANIM,
             .length = 0.7f,
             .events = {{0.7f, "PlayChestOpeningParticle"}, {0.7f, "PlayChestOpenAnimation"}}},
            {.name = Chest::CHEST_OPEN_ANIM,
             .length = 0.4f,
             .events = {{0.1f, "PlayChestOpenParticle"}, {0.4f, "PlayChestDownAnim", "0.4"}}},
            {.name = Chest::CHEST_CLOSE_ANIM,
             .length = 0.35f,
             .events = {
                 {0, "StopOpenParticle"}, {0.2f, "PlayChestCloseSfx"}, {0.35f, "ChestClosingAnimationComplete"}}}}});
}

// What a branch of `PoseAt` leaves out keeps these values; waiting, for instance, gets its glow of
// 0.35 from here.
struct Pose {
    float height = 0, tilt = 0;
    /// Wider and lower; below 0 stretched.
    float squash = 0;
    /// From 0, shut, to 1.
    float lid = 0, shine = 0.35f;
};

Pose PoseAt(std::string_view clip, float time) {
    constexpr float Pi = std::numbers::pi_v<float>;
    const float part = Clamp01(time);
    if (clip == Chest::CHEST_DROP_ANIM) {
        // The first touch of the ground is at about 0.36 of the clip, or 0.32 s of 0.9, just
        // before the event for the dust and sound at 0.33 s. The squash is over at 0.56.
        float landed = Clamp01((part - 0.36f) / 0.2f);
        // After the touch, the bounces are cut to 0.35 of their height: where the ease is back at
        // 0.75, the chest is 1200 * 0.25 * 0.35 = 105 up instead of 300. The glow rises to the
        // 0.35 that waiting goes on with.
        return {.height = 1200 * (1 - Eased(Ease::OutBounce, part)) * (landed > 0 ? 0.35f : 1),
                .squash = 0.12f * std::sin(Pi * landed) * (1 - landed),
                .shine = 0.35f * landed};
    }
    if (clip == Chest::CHEST_WAITING_ANIM) {
        // Uses the unclamped time, because a looping clip runs past 1 and only the fraction
        // counts. The chest rests for 0.7 of each round and then hops: at 2.85 the hop is half
        // done, the height is 26 and the tilt is passing through 0.
        float hop = Clamp01((time - std::floor(time) - 0.7f) / 0.3f);
        return {.height = 26 * std::sin(Pi * hop), .tilt = 4 * std::sin(4 * Pi * hop)};
    }
    // Six shakes that grow towards 7 degrees and end upright.
    if (clip == Chest::CHEST_OPENING_ANIM)
        return {.tilt = 7 * part * std::sin(12 * Pi * part), .squash = 0.16f * part, .shine = 0.35f + 0.4f * part};
    // The lid is fully up after a third of the clip, while the leap peaks at half.
    if (clip == Chest::CHEST_OPEN_ANIM)
        return {.height = 60 * std::sin(Pi * part),
                .squash = -0.12f * std::sin(Pi * part),
                .lid = Clamp01(3 * part),
                .shine = 1};
    // The lid shuts in the first half and the squash follows in the second: at 0.25 the lid is
    // half shut, at 0.75 it is shut and the squash is at its full 0.1.
    if (clip == Chest::CHEST_CLOSE_ANIM)
        return {.squash = 0.1f * std::sin(Pi * Clamp01(2 * part - 1)), .lid = Clamp01(1 - 2 * part), .shine = 1 - part};
    // For "above" and any other name: out of sight over the screen, without rays, so nothing shows
    // before the drop.
    return {.height = 2000, .shine = 0};
}

/// Puts the parts where the animator's clip has them. Seen from the front, the lid's outside folds away and its inside
/// comes up.
class ChestPose : public Component {
public:
    Ref<Animator> animator;
    Ref<SceneObject> body, shutLid, openLid, treasure;
    Ref<Image> rays;

    // Poses at once, so that the chest isn't seen for a frame in the place where it was built.
    void OnEnabled() override { OnLateFrame(); }
    void OnLateFrame() override {
        const Pose pose = PoseAt(animator->Clip()->name, animator->NormalizedTime());
        body->transform.SetLocalPosition({0, pose.height, 0});
        body->transform.SetLocalRotation(glm::angleAxis(glm::radians(pose.tilt), Vec3(0, 0, 1)));
        body->transform.SetLocalScale({1 + pose.squash, 1 - pose.squash, 1});
        // The two lids share the movement and are never shown together. With the lid at 0.75 the
        // shut one is off (-0.5), the open one is at half height and the treasure at 0.75.
        Unfold(*shutLid, 1 - 2 * pose.lid);
        Unfold(*openLid, 2 * pose.lid - 1);
        Unfold(*treasure, pose.lid);
        rays->SetAlpha(pose.shine);
    }

private:
    static void Unfold(SceneObject& part, float height) {
        part.SetActive(height > 0);
        part.transform.SetLocalScale({1, Clamp01(height), 1});
    }
};

// A point without size in the middle of the parent. Children are placed and scaled around it,
// which makes it the hinge for the lids and the treasure.
SceneObject& Point(SceneObject& parent, const char* name, float height = 0) {
    return Pin(MakeWidget<Rect>(name, parent)->Owner(), Vec2(0.5f), Vec2(0), {0, height});
}

/// With round corners of this radius.
void Piece(SceneObject& parent, Vec2 middle, Vec2 size, Color color, float radius = 10) {
    auto piece = RoundGround(Pin(Point(parent, "Piece"), Vec2(0.5f), size, middle), color);
    // A larger multiplier gives smaller corners: radius 12 makes it 2, radius 48 makes it 0.5. The
    // radius must not be 0.
    piece->pixelsPerUnitMultiplier = 24 / radius;
    piece->catchesTouches = false;
}

void Picture(SceneObject& parent, const char* name, Vec2 middle, float size) {
    Pin(Icon(parent, name)->Owner(), Vec2(0.5f), Vec2(size), middle);
}

Color Shaded(Color color, float by) { return Lerp(color, Hollow, by); }

void FillBox(SceneObject& box, Color wood, Color metal) {
    Piece(box, {0, BoxHeight / 2}, {400, BoxHeight}, wood, 22);
    for (float y : {68.0f, 118.0f}) Piece(box, {0, y}, {400, 5}, Shaded(wood, 0.4f), 2);
    for (float x : {-135.0f, 135.0f}) {
        Piece(box, {x, BoxHeight / 2}, {46, BoxHeight}, Shaded(metal, 0.12f), 4);
        for (float y : {60.0f, 125.0f}) Piece(box, {x, y}, Vec2(14), Shaded(metal, 0.5f), 7);
    }
    Piece(box, {0, 14}, {416, 30}, Shaded(metal, 0.25f), 12);
    Piece(box, {0, BoxHeight - 14}, {416, 30}, Shaded(metal, 0.12f));
}

void FillShutLid(SceneObject& lid, Color wood, Color metal) {
    Piece(lid, {0, 50}, {404, 170}, Lerp(wood, Color(), 0.1f), 64);
    Piece(lid, {0, 104}, {200, 12}, Lerp(wood, Color(), 0.35f), 6);
    // Same places and width as the bands in `FillBox`, so that they run on from box to lid.
    for (float x : {-135.0f, 135.0f}) Piece(lid, {x, 70}, {46, 140}, metal, 12);
    Piece(lid, {0, 16}, {424, 32}, metal);
}

// Parts are added from back to front: open lid, treasure, shut lid, box, lock. The box comes after
// the treasure so that it covers the lower halves of the coins.
void FillBody(ChestPose& pose, const Family& family, Color metal) {
    SceneObject& body = *pose.body;
    pose.openLid = &Point(body, "OpenLid", BoxHeight);
    Piece(*pose.openLid, {0, 80}, {404, 200}, Shaded(metal, 0.15f), 48);
    Piece(*pose.openLid, {0, 74}, {360, 168}, Shaded(family.wood, 0.6f), 34);
    pose.treasure = &Point(body, "Treasure", BoxHeight);
    Sunburst(*pose.treasure, 380, Light)->sprite = Glow(Color());
    // The heap rises towards the gem: the outer coins sit at 34 - 28 = 6 above the rim, the inner
    // ones at 34 - 15 = 19.
    for (float x : {-140.0f, 140.0f, -75.0f, 75.0f}) Picture(*pose.treasure, "coin", {x, 34 - std::abs(x) / 5}, 84);
    Picture(*pose.treasure, "gem", {0, 42}, 96);
    pose.shutLid = &Point(body, "ShutLid", BoxHeight);
    FillShutLid(*pose.shutLid, family.wood, metal);
    FillBox(body, family.wood, metal);
    Piece(body, {0, BoxHeight - 40}, Vec2(120), metal, 34);
    Piece(body, {0, BoxHeight - 40}, Vec2(98), Shaded(family.wood, 0.6f), 26);
    Picture(body, family.emblem, {0, BoxHeight - 40}, 70);
}

void AddSounds(ChestAudioPlayer& audio) {
    auto sound = [](const char* name) { return std::make_shared<AudioClip>(name, 0.6f); };
    audio.chestDropSfx = sound("Chest_Drop");
    audio.chestCloseSfx = sound("Chest_Close");
    audio.chestOpeningSfx = sound("Chest_Opening");
    audio.chestWaitingSfx = sound("Chest_Waiting");
    audio.chestFallAwaySfx = sound("Chest_Fall_Away");
}

void FillController(Chest& controller, SceneObject& chest) {
    controller.chestAudioPlayer = chest.Add<ChestAudioPlayer>(AddSounds);
    SceneObject& mouth = Point(chest, "Mouth", BoxHeight + 40);
    controller.chestDropVfx =
        Sparks(chest, "", {.count = 16, .size = 26, .radius = 190, .speed = 190, .rise = 170, .gravity = 300}, 0.55f);
    controller.chestOpeningVfx =
        Sparks(mouth, "star", {.count = 26, .size = 60, .speed = 520, .rise = 950, .gravity = 1400}, 1.2f);
    controller.chestOpenVfx =
        Sparks(mouth, "sparkles", {.count = 7, .size = 56, .radius = 160, .speed = 30, .rise = 150}, 1.4f, true);
    // Taken from where the chest was built, so it closes in the place where it dropped; the up
    // scale stays at its default of 1.
    controller.chestUpPosition = chest.transform.LocalPosition();
    controller.chestUpDuration = 0.3f;
    controller.chestDownPosition = {0, -520, 0};
    controller.chestDownScale = Vec3(0.6f);
    controller.chestDownDuration = 0.4f;
}

}

SceneObject& MakeChestModel(SceneObject& parent, LootBoxType kind) {
    // Kinds count from 1, and a 0 is treated like 1. Kind 8 gives index 7: family 7 / 3 = 2, metal
    // 7 % 3 = 1, so "champs" in silver. Five families of three metals allow kinds up to 15; a
    // further kind needs a new family first.
    const int index = std::max(static_cast<int>(kind) - 1, 0);
    SceneObject& model = Point(parent, "Chest");
    model.name = EnumName(kind);
    model.SetActive(false);
    SceneObject& chest = Point(model, "Chest", -190);
    // The controller looks for its animator on its own object, so both belong on `chest`, not on
    // `model`.
    auto animator = chest.Add<Animator>([](Animator& made) { made.controller = Clips(); });
    chest.Add<ChestPose>([&](ChestPose& pose) {
        pose.animator = animator;
        // Outside the body, so the rays follow the controller's tweens but not the hops and tilts.
        pose.rays = Sunburst(Point(chest, "Rays", BoxHeight), 1150, Light);
        pose.rays->Owner().Add<Turning>([](Turning& turn) { turn.degreesPerSecond = 14; });
        pose.body = &Point(chest, "Body");
        FillBody(pose, Families[index / std::size(Metals)], Metals[index % std::size(Metals)]);
    });
    chest.Add<Chest>([&](Chest& controller) { FillController(controller, chest); });
    return model;
}

}
