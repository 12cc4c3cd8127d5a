/*
 * Checks the loading overlays, the loading button with its dots, and the small transitions between
 * screens. The overlays are driven through static calls that act on the one loading screen in the
 * scene, so a test builds that screen first and then looks at which parts are active. Several
 * effects must run while the game's time scale is 0, since waiting is shown while the game itself
 * stands still.
 */
#include "engine/animation/Animator.h"
#include "engine/ui/Slider.h"
#include "game/core/presentation/HourGlass.h"
#include "game/ui/widgets/FadeLoading.h"
#include "game/ui/widgets/LoadingButton.h"
#include "game/ui/widgets/ScreenTransition.h"
#include "game/ui/widgets/UiTransitionHelper.h"
#include "tests/game/ui/Phone.h"

using namespace ui;
using Texts = std::vector<std::string>;

namespace {

// Builds the smallest loading screen the calls can work on. Its parts start switched off, so an
// active part was switched on by the call under test.
Ref<LoadingScreen> MakeLoadingScreen() {
    auto root = SceneObject::Make("loading");
    auto part = [&](Ref<SceneObject> parent) {
        auto object = SceneObject::Make("part", parent);
        object->SetActive(false);
        return object;
    };
    return root->Add<LoadingScreen>([&](LoadingScreen& screen) {
        screen.loadingGO = part(root);
        // The generic part and the bar hang below loadingGO, which must therefore exist first;
        // switching it off hides both.
        screen.genericLoadingGO = part(screen.loadingGO);
        screen.loadingGIF = part(screen.genericLoadingGO);
        screen.barLoadingGO = part(screen.loadingGO);
        screen.genericLoadingText = MakeLabel("text", *screen.genericLoadingGO, "");
        screen.barLoadingTest = MakeLabel("text", *screen.barLoadingGO, "");
        screen.barSlider = MakeWidget<Slider>("bar", *screen.barLoadingGO);
        // Pointers to members fill the remaining overlays in one loop, each directly below the
        // root.
        for (auto overlay : {&LoadingScreen::spinnerGO, &LoadingScreen::blockerScreen, &LoadingScreen::unicornLoading,
                             &LoadingScreen::mmTransitionLoading, &LoadingScreen::battleBG})
            screen.*overlay = part(root);
    });
}

}

TEST(LoadingScreen, CoversTheScreenWithOnePartAtATime) {
    TestApp app;
    auto screen = MakeLoadingScreen();
    EXPECT_TRUE(LoadingScreen::ShowGenericLoading("Loading..."));
    // The first call returns true and shows its own starting text. Only the second, made while the
    // overlay is up, shows the text it was given and returns false.
    EXPECT_EQ(screen->genericLoadingText->text, "App Initializing");
    EXPECT_FALSE(LoadingScreen::ShowGenericLoading("Loading..."));
    EXPECT_EQ(screen->genericLoadingText->text, "Loading...");

    auto progress = LoadingScreen::LoadBarLoading("Downloading");
    progress(0.5f);
    EXPECT_EQ(screen->barSlider->Value(), 0.5f);
    LoadingScreen::HideBarLoading();
    EXPECT_FALSE(LoadingScreen::IsActive());
    EXPECT_TRUE(LoadingScreen::ShowGenericLoading("Again"));
    EXPECT_TRUE(screen->genericLoadingGO->ActiveSelf());
    // The bar was used last, so showing the generic part has to leave it switched off.
    EXPECT_FALSE(screen->barLoadingGO->ActiveSelf());
}

TEST(LoadingScreen, OnlyLoadersCountAsLoading) {
    struct {
        void (*show)();
        void (*hide)();
        // Tells whether the overlay makes IsLoadingActive true while it is shown.
        bool counts;
    } overlays[] = {
        {LoadingScreen::ShowSpinner, LoadingScreen::HideSpinner, true},
        {LoadingScreen::ShowUnicornLoading, LoadingScreen::HideUnicornLoading, true},
        {LoadingScreen::ShowScreenBlocker, LoadingScreen::HideBlocker, false},
        {[] { LoadingScreen::ShowMmLoading(true); }, LoadingScreen::HideMmLoading, false},
    };
    TestApp app;
    // There is no loading screen yet, so this must pass without effect.
    LoadingScreen::ShowSpinner();
    EXPECT_FALSE(LoadingScreen::IsLoadingActive());
    MakeLoadingScreen();
    for (auto& overlay : overlays) {
        overlay.show();
        EXPECT_EQ(LoadingScreen::IsLoadingActive(), overlay.counts);
        overlay.hide();
        EXPECT_FALSE(LoadingScreen::IsLoadingActive());
    }
}

TEST(LoadingScreen, StaysUntilTheNextSceneIsThere) {
    TestApp app;
    MakeLoadingScreen();
    bool loaded = false;
    Scenes::Register("Main", [&] { loaded = true; }, 1);
    LoadingScreen::LoadScene(1, "LOADING...");
    // The overlay is up as soon as the call returns, and goes once the scene is there.
    EXPECT_TRUE(LoadingScreen::IsActive());
    app.Run(0.1);
    EXPECT_TRUE(loaded);
    EXPECT_FALSE(LoadingScreen::IsActive());
}

TEST(Loading, ThePanelThatArrivesTakesTheOverlayAway) {
    Phone phone;
    MakeLoadingScreen();
    // The overlay has to go both when the panel is already active from the start and when showing
    // it switches it on.
    for (bool enabled : {true, false}) {
        auto panel = SceneObject::Make()->Add<Panel>([&](Panel& made) {
            made.panelTypeStr = "WalletPanel";
            made.enableOnStart = enabled;
        });
        phone.Step(0);
        LoadingScreen::ShowGenericLoading("Loading...");
        PanelManager::ShowPanel(PanelType::WalletPanel);
        phone.Run(0.3);
        EXPECT_FALSE(LoadingScreen::IsActive());
        PanelManager::ClearStack();
        // The panel has to be gone before the next round registers another of the same type, which
        // would be reported as a mistake.
        DestroyNow(&panel->Owner());
    }
}

TEST(Loading, EndsWhenThereIsNoSuchPanel) {
    Phone phone;
    phone.Expect("StoryPanel is null");
    MakeLoadingScreen();
    PanelManager::ShowContentPanel(PanelType::StoryPanel);
    // No time passes before this check: the overlay has to go within the call when the panel can't
    // be found.
    EXPECT_FALSE(LoadingScreen::IsActive());
}

TEST(LoadingButton, ShowsThatItsWorkIsUnderWay) {
    TestApp app;
    auto canvas = MakeCanvas("Shop");
    auto button = MakeButton("Buy", canvas->Owner(), "Buy now");
    auto dots = SceneObject::Make("dots", &button->Owner())->Add<FadeLoading>();
    dots->Owner().SetActive(false);
    auto loading = button->Owner().Add<LoadingButton>();
    app.Step(0);
    // Dots and text take turns: while loading the dots show, the text is hidden and presses are
    // refused.
    for (bool status : {true, false}) {
        loading->ShowLoading(status);
        EXPECT_EQ(dots->Owner().ActiveSelf(), status);
        EXPECT_EQ(loading->buttonTextGO->ActiveSelf(), !status);
        EXPECT_EQ(loading->IsInteractable(), !status);
    }
    loading->SetLoadingText("Sold");
    EXPECT_EQ(button->Owner().GetInChildren<Label>()->text, "Sold");
}

TEST(FadeLoading, ItsDotsPulseOneAfterAnotherWhileTheGameStandsStill) {
    TestApp app;
    // Stops game time; the dots below can only change if they follow unscaled time.
    app.clock.timeScale = 0;
    auto canvas = MakeCanvas("Shop");
    auto fading = SceneObject::Make("dots", &canvas->Owner())->Add<FadeLoading>([&](FadeLoading& made) {
        for (int i = 0; i < 3; ++i) made.dotImages.push_back(MakeWidget<Image>("dot", canvas->Owner()));
        made.minAlpha = 0.2f;
    });
    auto& dots = fading->dotImages;
    // After 0.1 seconds only the first dot has begun. At 0.65 it is near its minimum of 0.2 and
    // the third has set out; at 1.2 the first is bright again.
    app.Run(0.1);
    EXPECT_LT(dots[0]->color.a, 1);
    EXPECT_EQ(dots[1]->color.a, 1);
    app.Run(0.5 + 0.05);
    EXPECT_NEAR(dots[0]->color.a, 0.2, 0.05);
    EXPECT_LT(dots[2]->color.a, 1);
    app.Run(0.55);
    EXPECT_NEAR(dots[0]->color.a, 1, 0.05);

    fading->Owner().SetActive(false);
    // The value is kept to show that a dot caught in mid-pulse stays as it is once the object is
    // off.
    float alpha = dots[2]->color.a;
    app.Run(0.2);
    EXPECT_EQ(dots[2]->color.a, alpha);
}

TEST(UiTransitionHelper, ANewMoveCompletesTheOneUnderWay) {
    TestApp app;
    auto header = SceneObject::Make("header");
    Texts story;
    auto started = UiTransitionHelper::OnTweenAnimationStartedEvent->Add([&] { story.push_back("started"); });
    auto completed = UiTransitionHelper::OnTweenAnimationCompletedEvent->Add([&] { story.push_back("completed"); });
    UiTransitionHelper::TweenMoveHorizontal(header, 100, 1, [&] { story.push_back("there"); });
    app.Run(0.5);
    UiTransitionHelper::TweenLocalMoveVertical(header, 50, 1);
    // The second start is told before the first move is brought to its end, which calls its
    // callback and then the completed event.
    EXPECT_EQ(story, (Texts{"started", "started", "there", "completed"}));
    EXPECT_FALSE(*UiTransitionHelper::IsInTransition);
    app.Run(1.1);
    // x is the full 100 although the first move was cut short at half its time. The fifth entry
    // below is the completion of the second move.
    EXPECT_EQ(header->transform.Position(), Vec3(100, 50, 0));
    EXPECT_EQ(story.size(), 5u);
}

TEST(ScreenTransition, FadesAwayAlsoWhileTheGameStandsStill) {
    TestApp app;
    auto canvas = MakeCanvas("Transition");
    auto image = MakeWidget<Image>("image", canvas->Owner());
    canvas->Owner().Add<ScreenTransition>([&](ScreenTransition& made) { made.transitionImage = image; });
    // Lets the transition start before time is stopped.
    app.Step(0);
    app.clock.timeScale = 0;
    ScreenTransition::ShowTransition();
    // Covers the screen at once and catches touches, so that nothing below can be pressed until it
    // has faded.
    EXPECT_EQ(image->color.a, 1);
    EXPECT_TRUE(image->catchesTouches);
    app.Run(0.4);
    EXPECT_EQ(image->color.a, 0);
    EXPECT_FALSE(image->catchesTouches);
}
