/*
 * Measures the story's map: how its frames cost while it opens, what painting it and the lobby
 * takes, and whether memory grows over repeated visits. A tour does the same memory check for
 * other pages. Both first move the player to a late stage, and each repeated path ends where it
 * began, so it can run again.
 */
#include "apps/benchmark/StoryMap.h"

#include "apps/benchmark/Figures.h"
#include "apps/phone/Steps.h"
#include "engine/paint/Desk.h"
#include "game/authentication/UserService.h"
#include "game/backend/story/Story.h"
#include "game/core/utilities/Utility.h"
#include "game/story/FirstVisit.h"
#include "game/story/StoryMissionService.h"

using namespace engine;

namespace {

constexpr int Visits = 20;

}

void GoToLastStage(ScriptedPhone& phone) {
    // Read on the phone's side and carried over as a plain string for the back end's lambda to
    // use.
    std::string user = authentication::UserService::GetUserId().Str();
    phone.Server()([&](backend::Backend& backend) {
        auto& place = backend.Get<backend::Story>().Of(user).progression;
        place.CurrentChapterId = 2;
        place.CurrentStageLevel = 6;
    });
    // Comes after the change in the back end, so that the service doesn't go on with the progress
    // it had before.
    story::StoryMissionService::Instance()->ForgetProgression();
    story::FirstVisit::End();
    core::Utility::SetFueMatchCompleted();
}

namespace {

void MeasureOpening(ScriptedPhone& phone) {
    double longest = phone.LongestFrameOf([&] { phone.Tap("Story"), phone.Run(5); });
    phone.WaitForButton("Boss");
    Print(longest, "ms", "the longest frame while the map opens, without painting");
    // The map stands by now, so this is one ordinary frame, to be compared with the longest one
    // above.
    Print(phone.LastFrameCost(), "ms", "a frame of the open map, without painting");
}

void MeasurePainting(const char* what) {
    constexpr int frames = 200;
    setenv("SDL_RENDER_VSYNC", "0", 1);
    Desk desk;
    desk.Open(App::Current(), "Benchmark");
    // The first picture also makes the fonts, so it is shown before the clock starts.
    desk.Show();
    double start = Milliseconds();
    for (int frame = 0; frame < frames; ++frame) desk.Show();
    // Vertical sync is off, so the average of the 200 pictures is work and not waiting for the
    // display.
    Print((Milliseconds() - start) / frames, "ms", fmt::format("painting {} in a window of 540 x 1080", what));
}

void MeasureVisits(ScriptedPhone& phone) {
    // Starts and ends with the map open: from the boss's dialog to the brief, back to the map,
    // back to the lobby and into the map again. Memory is printed after visits 1, 10 and 20, so
    // growth after the first loading can be seen.
    for (int visit = 1; visit <= Visits; ++visit) {
        phone.Tap("Boss");
        phone.Tap("Skip");
        phone.WaitForButton("PLAY");
        phone.PressBack();
        phone.WaitForButton("Boss");
        phone.PressBack();
        phone.Tap("Story");
        if (visit == 1 || visit % 10 == 0)
            Print(HeapMegabytes(), "MB", fmt::format("in use after visit {} to map, dialog and brief", visit));
    }
}

}

void MeasureTour() {
    ScriptedPhone phone({}, false);
    // Runs a tour 20 times and prints the memory after rounds 1, 10 and 20. A tour must end on a
    // page from which its first button can be tapped again.
    auto measure = [&](const char* screens, const std::function<void()>& tour) {
        for (int number = 1; number <= Visits; ++number) {
            tour();
            if (number == 1 || number % 10 == 0)
                Print(HeapMegabytes(), "MB", fmt::format("in use after {} times {}", number, screens));
        }
    };
    phone.Use([&] {
        SignInQuietly(phone);
        phone.WaitForButton("Story");
        GoToLastStage(phone);
        measure("list, map and leaderboard", [&] {
            for (const char* button : {"Events", "Story", "Ranks"}) {
                phone.Tap(button);
                phone.Rest(5);
                GoHome(phone);
            }
        });
        measure("champ, inventory and market", [&] {
            for (const char* button : {"Champs", "Inventory", "Gear", "Market"}) phone.Tap(button), phone.Rest(3);
            GoHome(phone);
        });
    });
}

void MeasureStoryMap() {
    ScriptedPhone phone({}, false);
    phone.Use([&] {
        SignInQuietly(phone);
        phone.WaitForButton("Story");
        GoToLastStage(phone);
        MeasureOpening(phone);
        MeasureVisits(phone);
        phone.WaitForButton("Boss");
        MeasurePainting("the map");
        // Leaves the map that MeasureVisits left open, so that the lobby is what gets painted
        // next.
        phone.PressBack();
        phone.WaitForButton("Story");
        MeasurePainting("the lobby");
    });
}
