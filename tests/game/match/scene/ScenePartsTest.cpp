// The small helpers that scenes put on their objects.

#include "engine/scene/Scenes.h"
#include "engine/ui/Widgets.h"
#include "game/core/audio/AudioManager.h"
#include "game/match/stage/BaseButton.h"
#include "game/match/stage/DeviceManager.h"
#include "game/match/stage/FaceCamera.h"
#include "game/match/stage/FlipbookManager.h"
#include "game/match/stage/Lifetime.h"
#include "game/match/stage/MoveUp.h"
#include "game/match/stage/RandomPitch.h"
#include "game/match/stage/RewardBtn.h"
#include "game/match/stage/SafeAreaManager.h"
#include "game/match/stage/SimpleFloating.h"
#include "game/match/stage/UI_Container_Positioner_Horizontal.h"
#include "game/match/stage/VFX_Particle_RandomStartColor.h"
#include "tests/game/match/scene/MatchHost.h"

using namespace engine;
using namespace match;
using testing::ElementsAre;

namespace {

// Allows for the rounding of rotations and sines, and prints both vectors when they differ.
void ExpectNear(Vec3 a, Vec3 b) { EXPECT_LT(glm::distance(a, b), 1e-4f) << testing::PrintToString(std::pair(a, b)); }

/// Both corners in one.
Vec4 Anchors(const Ref<Rect>& rect) { return {rect->anchorMin, rect->anchorMax}; }
void ExpectAnchors(const Ref<Rect>& rect, Vec4 expected) {
    EXPECT_LT(glm::distance(Anchors(rect), expected), 1e-5f) << testing::PrintToString(Anchors(rect));
}

Ref<Rect> MakePanel(SceneObject& parent, Vec4 anchors) {
    auto panel = MakeWidget<Rect>("Panel", parent);
    panel->anchorMin = {anchors.x, anchors.y};
    panel->anchorMax = {anchors.z, anchors.w};
    return panel;
}

// The round size makes pixels easy to turn into anchors: 100 across is 0.1, and 100 up is 0.05.
void SetScreen(Area safe) {
    Screen::Current->width = 1000;
    Screen::Current->height = 2000;
    Screen::Current->safeArea = safe;
}

}

TEST(SafeArea, PanelsKeepClearOfWhatCoversTheScreen) {
    using Setup = void (*)(match::SafeAreaManager&);
    // As anchors, notch ends at 0.95 at the top, sides runs from 0.1 to 0.9 across, and allAround
    // spans 0.1 to 0.9 across and 0.1 to 0.95 upwards.
    constexpr Area notch{0, 0, 1000, 1900}, sides{100, 0, 800, 2000}, allAround{100, 200, 800, 1700};
    constexpr Vec4 whole{0, 0, 1, 1};
    struct Case {
        Area safe;
        Vec4 panel, expected;
        Setup setup = [](match::SafeAreaManager&) {};
        Orientation device = Orientation::Portrait;
    };
    // A half-width panel is moved, not squeezed: its left edge goes from 0 to 0.1 and its right
    // edge from 0.5 to 0.6. With the maximum handled first, 0.5 to 1 becomes 0.4 to 0.9 instead.
    // The flags free less than their names suggest: onlyHorizontal leaves just the bottom at 0 and
    // onlyVertical just the left, while the top and right are still fitted. respectOnlyTopSide
    // frees the right side, or the left when the phone is upside down.
    const Case cases[] = {
        {notch, whole, {0, 0, 1, 0.95f}},
        {sides, whole, {0.1f, 0, 0.9f, 1}},
        {sides, {0, 0, 0.5f, 1}, {0.1f, 0, 0.6f, 1}},
        {sides, {0.5f, 0, 1, 1}, {0.4f, 0, 0.9f, 1}, [](auto& fitter) { fitter.updateMaxAnchorFirst = true; }},
        {allAround, whole, {0, 0, 0.9f, 0.95f}, [](auto& fitter) { fitter.updateMinAnchor = false; }},
        {allAround, whole, {0.1f, 0.1f, 1, 1}, [](auto& fitter) { fitter.updateMaxAnchor = false; }},
        {allAround, whole, {0.1f, 0, 0.9f, 0.95f}, [](auto& fitter) { fitter.onlyHorizontal = true; }},
        {allAround, whole, {0, 0.1f, 0.9f, 0.95f}, [](auto& fitter) { fitter.onlyVertical = true; }},
        {allAround, whole, {0.1f, 0.1f, 1, 0.95f}, [](auto& fitter) { fitter.respectOnlyTopSide = true; }},
        {allAround,
         whole,
         {0, 0.1f, 0.9f, 0.95f},
         [](auto& fitter) { fitter.respectOnlyTopSide = true; },
         Orientation::PortraitUpsideDown},
    };
    for (const Case& one : cases) {
        // Names a failing row by its index, since its setup is a function and says nothing when
        // printed.
        SCOPED_TRACE(&one - cases);
        TestApp app;
        SetScreen(one.safe);
        Screen::Current->device = one.device;
        auto canvas = MakeCanvas("Hud");
        auto panel = MakePanel(canvas->Owner(), one.panel);
        // The lambda sets the fields before the component does its first fitting. No frame passes
        // before the check, so the fitting has to happen while the component is added; screen and
        // panel must be ready by then.
        canvas->Owner().Add<match::SafeAreaManager>([&](match::SafeAreaManager& fitter) {
            fitter.targetRectTransfromList = {panel};
            one.setup(fitter);
        });
        ExpectAnchors(panel, one.expected);
    }
}

TEST(SafeArea, EachPanelIsFittedAnewFromItsOwnAnchors) {
    TestApp app;
    SetScreen({100, 0, 900, 2000});
    auto canvas = MakeCanvas("Hud");
    app.Step(0);
    auto background = MakePanel(canvas->Owner(), {0, 0, 1, 1}), panel = MakePanel(canvas->Owner(), {0.05f, 0, 0.5f, 1});
    // The tag exempts this panel even though it is in the list.
    background->Owner().tag = "NotSafeArea";
    app.Expect("RT IS NULL Hud");
    // The null entry is logged and skipped, and the panels behind it are still handled.
    canvas->Owner().Add<match::SafeAreaManager>(
        [&](match::SafeAreaManager& made) { made.targetRectTransfromList = {nullptr, background, panel}; });
    app.Step(0);
    EXPECT_TRUE(app.Logged("RT IS NULL Hud"));
    ExpectAnchors(background, {0, 0, 1, 1});
    // The left edge moves by 0.05 to reach the safe 0.1, and the right edge moves with it from 0.5
    // to 0.55.
    ExpectAnchors(panel, {0.1f, 0, 0.55f, 1});

    // Without a safe area the panel returns to the anchors it was made with. Fitting from the last
    // result would leave it at 0.1 to 0.55.
    Screen::Current->safeArea.reset();
    Screen::Current->height = 1900;
    app.Step(0);
    ExpectAnchors(panel, {0.05f, 0, 0.5f, 1});
}

TEST(DeviceManager, ReportsHowThePhoneIsHeldButNotLandscape) {
    TestApp app;
    std::vector<Orientation> reported;
    auto listening = DeviceManager::OnOrientationChange->Add([&](Orientation now) { reported.push_back(now); });
    // Waits 0.6 seconds for the change to be noticed, then hands over the reports and empties the
    // list, so each turn sees its own.
    auto turn = [&](Orientation device) {
        Screen::Current->device = device;
        app.Run(0.6);
        return std::exchange(reported, {});
    };
    auto watcher = SceneObject::Make("Device")->Add<DeviceManager>();
    app.Step(0);
    Scenes::Register("Next", [] {});
    // The watcher was made before this change of scene and has to keep reporting after it.
    Scenes::Load("Next");
    struct Case {
        Orientation device;
        bool isReported;
    };
    // The rows build on each other. A landscape or unknown position is neither reported nor
    // remembered: after FaceUp, Unknown and LandscapeRight, a second FaceUp is no change and stays
    // silent. For the same reason Portrait is silent after the first landscape.
    for (auto [device, isReported] : {Case{Orientation::LandscapeLeft, false},
                                      {Orientation::Portrait, false},
                                      {Orientation::FaceUp, true},
                                      {Orientation::Unknown, false},
                                      {Orientation::LandscapeRight, false},
                                      {Orientation::FaceUp, false},
                                      {Orientation::PortraitUpsideDown, true}})
        EXPECT_EQ(turn(device), isReported ? std::vector{device} : std::vector<Orientation>()) << int(device);

    Destroy(&watcher->Owner());
    // A destroyed watcher must report nothing more, and a new one must be able to take its place.
    EXPECT_TRUE(turn(Orientation::Portrait).empty());
    SceneObject::Make("Device")->Add<DeviceManager>();
    app.Step(0);
    EXPECT_EQ(turn(Orientation::FaceDown), std::vector{Orientation::FaceDown});
}

TEST(SceneParts, ButtonsCanBeHeard) {
    TestApp app;
    auto audio = SceneObject::Make("Audio")->Add<core::AudioManager>();
    SceneObject::Make("Source", &audio->Owner())->Add<AudioSource>();
    audio->PreloadAllClips(nullptr);
    auto canvas = MakeCanvas("Hud");

    auto button = MakeButton("Ok", canvas->Owner());
    auto sound = button->Owner().Add<BaseButton>([](BaseButton& made) { made.audioClipName = ""; });
    button->onClick();
    // The clip is not loaded, so trying to play it would leave this message. The log thus shows
    // whether a click tried to make a sound.
    EXPECT_FALSE(app.Logged("clip data not found"));
    sound->audioClipName = "Generic_Button";
    // The button itself still works; it is the disabled sound component that has to stay quiet.
    sound->SetEnabled(false);
    button->onClick();
    EXPECT_FALSE(app.Logged("clip data not found"));
    sound->SetEnabled(true);
    button->onClick();
    EXPECT_TRUE(app.Logged("clip data not found/loaded for Generic_Button"));

    auto collect = MakeButton("Collect", canvas->Owner());
    collect->Owner().Add<RewardBtn>([](RewardBtn& made) { made.rewardclip = std::make_shared<AudioClip>("coins"); });
    app.Step(0);
    collect->onClick();
    // The sound comes 0.1 seconds after the click, so nothing has been played yet.
    EXPECT_THAT(AudioSource::PlayedNames(), ElementsAre());
    app.Run(0.2);
    EXPECT_THAT(AudioSource::PlayedNames(), ElementsAre("coins"));
    EXPECT_TRUE(app.Logged("started courotine coins 0.1"));
}

TEST(SceneParts, ObjectsMoveByThemselves) {
    TestApp app;
    SceneObject::Make("Camera")->Add<Camera>([](Camera& camera) {
        camera.isMain = true;
        camera.Place().SetPosition({10, 0, 0});
    });
    auto sign = SceneObject::Make("Sign")->Add<FaceCamera>();
    // From here the camera lies 10 along x and 10 along z, which gives the expected direction (1,
    // 0, 1) once normalized.
    sign->Place().SetPosition({0, 0, -10});

    auto bubble = SceneObject::Make("Bubble")->Add<MoveUp>([](MoveUp& made) { made.speed = 3; });
    // Turned by 90 degrees its own up points along negative x, so one second at speed 3 takes it
    // to -3 on that axis.
    bubble->Place().SetEuler({0, 0, 90});
    bubble->Owner().Add<Lifetime>([](Lifetime& made) { made.lifetime = 1.5f; });

    auto chest = SceneObject::Make("Chest");
    chest->transform.SetLocalPosition({1, 2, 3});
    chest->transform.SetLocalEuler({0, 30, 0});
    chest->transform.SetLocalScale(2);
    chest->Add<SimpleFloating>([](SimpleFloating& made) {
        made.animScale = true;
        // The offsets follow the sine of speed times time. After one second half a Pi gives the
        // full swing, so y goes from 2 to 3, while 0 and Pi both give none and leave x and z
        // alone. Rotation swings by 20 degrees and scale by 0.2 in the same way.
        made.posSpeed = {0, Pi / 2, Pi};
        made.rotSpeed = made.scaleSpeed = {Pi / 2, Pi / 2, 0};
    });

    app.Step(1);
    ExpectNear(sign->Place().Forward(), glm::normalize(Vec3(1, 0, 1)));
    ExpectNear(bubble->Place().Position(), {-3, 0, 0});
    ExpectNear(chest->transform.LocalPosition(), {1, 3, 3});
    ExpectNear(chest->transform.LocalEuler(), {20, 50, 0});
    ExpectNear(chest->transform.LocalScale(), {2.2f, 2.2f, 2});
    app.Run(1.6);
    // A lifetime of 1.5 seconds is over after 2.6, and the reference turns false with its object.
    EXPECT_FALSE(bubble);
}

TEST(SceneParts, AMarkerStandsWhereItsValueLies) {
    TestApp app;
    auto marker = MakeWidget<Rect>("Marker", MakeCanvas("Hud")->Owner());
    marker->anchoredPosition = {0, 7};
    auto positioner = marker->Owner().Add<UI_Container_Positioner_Horizontal>();
    positioner->posX_range = {-50, 50};
    positioner->Initialize(100, 200);
    // 125 lies a quarter of the way from 100 to 200, hence -25 between -50 and 50. Values outside
    // stop at the ends, and the height of 7 is kept.
    for (auto [value, x] : {std::pair{125, -25}, {300, 50}, {0, -50}}) {
        positioner->SetCurrentValue(value);
        app.Step(0);
        EXPECT_EQ(marker->anchoredPosition, Vec2(x, 7));
    }
}

TEST(SceneParts, AFaceHasItsOwnFlipbook) {
    TestApp app;
    auto shared = std::make_shared<Material>("face");
    auto champ = SceneObject::Make("Champ");
    auto skin = SceneObject::Make("Skin", champ)->Add<SkinnedMeshRenderer>();
    // Both slots hold the same material, so writing the frames straight into it would change
    // everything else that uses it.
    skin->materials = {shared, shared};
    champ->Add<FlipbookManager>([](FlipbookManager& made) { made.flipbookArray = {1, 4, 2}; });
    constexpr const char* frames = "_FlipbookFrameSequence";
    // The first slot must have received a copy that carries the frames; the second keeps the
    // shared material, which stays without them.
    EXPECT_EQ(skin->materials[0]->Get<std::vector<float>>(frames), (std::vector<float>{1, 4, 2}));
    EXPECT_EQ(skin->materials[1], shared);
    EXPECT_FALSE(shared->Has(frames));
}

TEST(SceneParts, AnAceHasTheColourOfItsSplash) {
    MatchHost match;
    core::AudioManager::Instance()->PreloadAllClips(nullptr);
    auto effect = SceneObject::Make("Splash")->Add<ParticleSystem>();
    effect->Owner().Add<VFX_Particle_RandomStartColor>([&](VFX_Particle_RandomStartColor& made) {
        made.listColorPalette = {{1, 0, 0, 1}, {0, 0, 1, 1}};
        // The null entry must be passed over without keeping the next system from its colour.
        made.listParticleSystems = {nullptr, effect};
    });
    match.app.Step(0);
    // The choice between red and blue is random, but either one sums to 1 here.
    EXPECT_EQ(effect->startColor.r + effect->startColor.b, 1);
    EXPECT_EQ(match.Scene().splatColor, effect->startColor);

    // The sound goes through the audio manager's own player, so this source has to be in place
    // before Set.
    auto speaker = core::AudioManager::Instance()->sfxPlayer = SceneObject::Make("Sounds")->Add<AudioSource>();
    SceneObject::Make("Blast")->Add<RandomPitch>()->Set();
    ASSERT_TRUE(speaker->clip);
    EXPECT_EQ(speaker->clip->name, "Confetti_Blast_v1");
}
