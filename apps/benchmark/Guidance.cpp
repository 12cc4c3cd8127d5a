/*
 * Measures what FueManager spends per frame on 30 steps that can't begin yet, first with nothing
 * in the way and then with a popup over their button. ListSteps puts names and data into the fake
 * cloud's settings before the phone signs in. MakePage later adds step objects under the same
 * names, and PrintCost calls the manager's OnFrame itself, 2000 times in a row.
 */
#include "apps/benchmark/Guidance.h"

#include <ctime>

#include "apps/benchmark/Figures.h"
#include "apps/phone/Steps.h"
#include "engine/ui/Widgets.h"
#include "game/challenges/guide/FueChallenges.h"
#include "game/core/platform/FakeCloudPlatform.h"
#include "game/fue/FueManager.h"
#include "game/launchpad/guide/FueAppTracking.h"
#include "game/launchpad/guide/FuePlaygroundQuest.h"
#include "game/launchpad/guide/FueQuickPlay.h"

#include "game/ui/popup/CommonPopUps.h"

using namespace fue;

namespace {

constexpr int Waiting = 30, Frames = 2000;

// The link between settings and objects: ListSteps and MakePage both take their names from here,
// and PrintCost looks up the last one.
std::string NameOf(int step) { return fmt::format("fue_step_of_the_lobby_{}", step); }

/// Each with as much data as a usual one.
void ListSteps() {
    std::string names;
    FueStepDataConfig steps;
    for (int i = 0; i < Waiting; ++i) {
        names += NameOf(i) + ",";
        DialogBoxData words{.Title = "Your first prize", .Description = "You have finished a quest. Come and take it."};
        steps.FueSteps.push_back({.Name = NameOf(i), .DialogBoxes = {words, words}, .CustomData = {{}}});
    }
    auto& settings = core::FakeCloudPlatform::Use()->settings.fetched;
    settings["fue_gameplay"] = "";
    settings["fue_contextual"] = names;
    settings["fue_step_data"] = WriteJson(steps);
}

/// On a page of its own.
template <class... Steps>
Ref<SceneObject> MakePage() {
    SceneObject& page = *SceneObject::Make("Steps");
    // The page stays inactive until all its steps have their names.
    page.SetActive(false);
    // Each pass adds one step of every given type, and i counts on within the pass: three types
    // make ten of each, one type makes thirty. The number of types has to divide Waiting, or the
    // last pass would use names that ListSteps hasn't written.
    for (int i = 0; i < Waiting;) (page.Add<Steps>([&](Steps& step) { step.Name = NameOf(i++); }), ...);
    page.SetActive(true);
    return &page;
}

void PrintCost(const char* what) {
    FueManager& manager = *FueManager::Instance();
    std::clock_t before = std::clock();
    for (int i = 0; i < Frames; ++i) {
        // The phone isn't stepped in this loop, so the clock has to be moved by hand.
        Time().realTime += 1 / 60.0;
        manager.OnFrame();
    }
    // The figure is worth something only if the steps were known and none of them began. Otherwise
    // this throws instead of printing.
    if (!manager.GetFueStepByName(NameOf(Waiting - 1)) || manager.GetCurrentStep())
        throw std::logic_error("the steps don't wait");
    // Turns processor time into microseconds per frame: 50 ms over 2000 frames are 25 us.
    Print(static_cast<double>(std::clock() - before) * 1e6 / CLOCKS_PER_SEC / Frames, "us", what);
}

}

void MeasureGuidance() {
    ScriptedPhone phone({}, false);
    phone.guidesNewPlayers = true;
    phone.Use([&] {
        ListSteps();
        SignInQuietly(phone);
        WaitForLobby(phone);
        phone.Rest(2);
        auto page = MakePage<FuePlaygroundQuest, FueAppTracking, FueChallenges>();
        PrintCost("a frame's questions to 30 steps that wait for their moment");
        // The second page uses the same names, so the first has to be gone before it is made.
        DestroyNow(page);
        CommonPopUps::ShowSomethingWentWrong();
        phone.Rest(1);
        auto button = MakeButton("Play", MakeCanvas("Covered")->Owner(), "Play");
        page = MakePage<FueQuickPlay>();
        // Both fields of every step lead to the one button, so the popup's cover concerns all
        // thirty.
        for (auto& step : page->GetAll<FueQuickPlay>()) step->quickPlayButton = step->playButton = button->Get<Rect>();
        PrintCost("the same while a popup covers what they point at");
    });
}
