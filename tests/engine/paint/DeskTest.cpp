/*
 * Feeds made-up SDL events to a desk with two phone apps and checks what the apps' input, screens
 * and listeners make of them. An event goes into SDL's queue, then Frame lets the desk hand out
 * what waits there, steps both apps and shows the windows, and the test looks at the state of the
 * current app. Frame timing and the sharing out of camera work go through the same desk.
 */
#include "engine/paint/Desk.h"

#include <SDL2/SDL.h>

#include <thread>

#include "engine/input/Input.h"
#include "engine/render/Camera.h"
#include "engine/render/RenderTexture.h"
#include "engine/ui/InputField.h"
#include "engine/ui/RawImage.h"
#include "tests/engine/paint/PaintTest.h"

using namespace engine;

namespace {

/// Two phones in windows of 100 x 200 that nobody sees. The test speaks inside the second.
struct DeskTest : testing::Test {
    TestApp other, app;
    // Members are initialised in the order they are declared, so this has to stay above desk: the
    // hint must be set before Desk is constructed.
    SDL_bool unseen = SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "dummy", SDL_HINT_OVERRIDE);
    Desk desk;
    // SDL gives out the window ids, so the constructor counts up from 1 until the title is "app".
    // An id without a window has an empty title and is passed over.
    uint32_t window = 1;

    DeskTest() {
        desk.Open(other, "other", 200);
        desk.Open(app, "app", 200);
        while (SDL_GetWindowTitle(SDL_GetWindowFromID(window)) != std::string("app")) ++window;
    }

    void Frame() {
        // A closed window makes HandleEvents return false, so a test of closing has to call it
        // directly and not through Frame.
        EXPECT_TRUE(desk.HandleEvents());
        other.Step(0.02);
        app.Step(0.02);
        desk.Show();
    }
    void Send(SDL_Event event) {
        SDL_PushEvent(&event);
        Frame();
    }
    void Hit(SDL_Keycode key) { Send({.key = {.type = SDL_KEYDOWN, .windowID = window, .keysym = {.sym = key}}}); }
};

}

TEST_F(DeskTest, MouseAndFingersReachOnlyTheAppOfTheirWindow) {
    Send({.button = {.type = SDL_MOUSEBUTTONDOWN, .windowID = window, .button = SDL_BUTTON_LEFT, .x = 25, .y = 150}});
    EXPECT_TRUE(Input::Current->Pressed());
    // The window's 100 x 200 stand for a screen of 1080 x 2160, 10.8 to one, and y turns to point
    // up: 25 * 10.8 = 270 and (200 - 150) * 10.8 = 540.
    EXPECT_EQ(Input::Current->Position(), Vec2(270, 540));
    Send({.motion = {.type = SDL_MOUSEMOTION, .windowID = window, .state = SDL_BUTTON_LMASK, .x = 50, .y = 50}});
    EXPECT_EQ(Input::Current->Position(), Vec2(540, 1620));

    // A finger's position is a share of the window, not a count of pixels. The mouse button is
    // still held, so it and the finger make two touches.
    Send({.tfinger = {.type = SDL_FINGERDOWN, .x = 0.5f, .y = 0.25f, .windowID = window}});
    EXPECT_EQ(Input::Current->Touches().size(), 2u);
    EXPECT_TRUE(other([] { return Input::Current->Touches().empty(); }));
    Send({.button = {.type = SDL_MOUSEBUTTONUP, .windowID = window, .button = SDL_BUTTON_LEFT}});
    EXPECT_TRUE(Input::Current->Released());
}

TEST_F(DeskTest, KeysEditTheFocusedFieldAndTheBackKeyLeavesItFirst) {
    auto field = MakeWidget<InputField>("name", MakeCanvas("canvas")->Owner());
    field->Focus();
    Send({.text = {.type = SDL_TEXTINPUT, .windowID = window, .text = "Zoëy"}});
    // The caret moves from the end to before the y, so the backspace takes the ë, which is two
    // bytes in UTF-8 and has to go as one letter.
    Hit(SDLK_LEFT);
    Hit(SDLK_BACKSPACE);
    EXPECT_EQ(field->Text(), "Zoy");
    EXPECT_GT(Screen::Current->keyboardHeight, 0);

    // The field uses up this press to lose its focus, so the app doesn't see the key. Only the
    // next press, with no field focused, gets through.
    Hit(SDLK_ESCAPE);
    EXPECT_FALSE(field->Focused());
    EXPECT_FALSE(Input::Current->Pressed(Key::Escape));
    EXPECT_EQ(Screen::Current->keyboardHeight, 0);
    Hit(SDLK_ESCAPE);
    EXPECT_TRUE(Input::Current->Pressed(Key::Escape));
}

TEST_F(DeskTest, AWindowGivesThePhoneItsShapeAndClosingOneEndsAll) {
    SDL_SetWindowSize(SDL_GetWindowFromID(window), 300, 400);
    Frame();
    // The height stays 2160 and the width follows the window: 2160 * 300 / 400 = 1620. The other
    // window keeps its shape, and so its 1080.
    EXPECT_EQ(Screen::Current->Size(), Vec2(1620, 2160));
    EXPECT_EQ(other([] { return Screen::Current->width; }), 1080);

    SDL_Event close{.window = {.type = SDL_WINDOWEVENT, .windowID = window, .event = SDL_WINDOWEVENT_CLOSE}};
    SDL_PushEvent(&close);
    EXPECT_FALSE(desk.HandleEvents());
}

TEST_F(DeskTest, AMinimizedWindowPutsItsAppAside) {
    struct Listener : Component {
        std::vector<bool> heard;
        void OnAppPaused(bool paused) override { heard.push_back(paused); }
    };
    auto listener = SceneObject::Make("listener")->Add<Listener>();
    // The first RESTORED reaches an app that isn't paused and must not be told, so three events
    // make two calls.
    for (SDL_WindowEventID event : {SDL_WINDOWEVENT_RESTORED, SDL_WINDOWEVENT_MINIMIZED, SDL_WINDOWEVENT_RESTORED})
        Send({.window = {.type = SDL_WINDOWEVENT, .windowID = window, .event = static_cast<Uint8>(event)}});
    EXPECT_EQ(listener->heard, std::vector({true, false}));
}

TEST_F(DeskTest, SlowFramesKeepPaceAndOnlyAStallIsCutShort) {
    // The first wait sets the starting point, so the second returns the time since then, the sleep
    // included.
    auto frameOf = [this](double seconds) {
        desk.WaitForFrame();
        std::this_thread::sleep_for(std::chrono::duration<double>(seconds));
        return desk.WaitForFrame();
    };
    EXPECT_GE(frameOf(0.2), 0.2);
    EXPECT_LT(frameOf(0.5), 0.5);
}

// Stands outside the fixture, whose members would build a desk before this body runs. The
// variables stay unset for the rest of the process.
TEST(Desk, RefusesToRunUnseen) {
    for (const char* name : {"DISPLAY", "WAYLAND_DISPLAY", "SDL_VIDEODRIVER"}) unsetenv(name);
    EXPECT_THROW(Desk(), std::runtime_error);
}

TEST_F(DeskTest, ManyCamerasPaintTheirPicturesInTurns) {
    std::vector<Ref<Camera>> cameras;
    auto canvas = MakeCanvas("canvas");
    for (int i = 0; i < 4; ++i) {
        auto camera = SceneObject::Make("camera")->Add<Camera>();
        camera->target = std::make_shared<RenderTexture>(8, 8);
        auto image = MakeWidget<RawImage>("image", canvas->Owner());
        image->texture = camera->target;
        float from = static_cast<float>(i) / 4;
        // Each picture takes a quarter of the width, 25 pixels of the window, so the pixels read
        // below at x = 12, 37, 62 and 87 lie in the middle of one picture each.
        image->GetRect().anchorMin = {from, 0}, image->GetRect().anchorMax = {from + 0.25f, 1};
        image->GetRect().SetOffsets({0, 0}, {0, 0});
        cameras.push_back(camera);
    }
    auto countAfterFrame = [&](Color color) {
        for (auto& camera : cameras) camera->background = color;
        Frame();
        int count = 0;
        for (int i = 0; i < 4; ++i) {
            Pixel pixel;
            SDL_Rect place{12 + 25 * i, 100, 1, 1};
            SDL_RenderReadPixels(SDL_GetRenderer(SDL_GetWindowFromID(window)), &place, SDL_PIXELFORMAT_RGBA32, &pixel,
                                 4);
            count += IsNear(pixel, ToPixel(color));
        }
        return count;
    };
    // The first frame paints all four targets. After the change to green, one frame repaints two
    // and leaves two red, and the next frame catches up with the rest.
    EXPECT_EQ(countAfterFrame(Red), 4) << "none is empty at first";
    EXPECT_EQ(countAfterFrame(Green), 2);
    EXPECT_EQ(countAfterFrame(Green), 4);
}
