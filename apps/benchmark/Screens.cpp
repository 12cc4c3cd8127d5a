/*
 * Takes one scripted phone through the home page, a match, the story's map and three long lists,
 * and prints the frame costs of each. For the length of a measurement a window is open, and the
 * phone's step paints into it and notes the cost of stepping alone and with painting. Sign-in,
 * waits and ways back between screens run outside the measurements, so they are neither painted
 * nor counted.
 */
#include "apps/benchmark/Screens.h"

#include "apps/benchmark/EventList.h"
#include "apps/benchmark/ManyEvents.h"
#include "apps/benchmark/Market.h"
#include "apps/benchmark/Shop.h"
#include "apps/benchmark/StoryMap.h"
#include "apps/phone/Steps.h"
#include "engine/paint/Desk.h"

using namespace engine;

namespace {

/// While it measures, each frame is also painted in a window.
class PaintedPhone : public ScriptedPhone {
public:
    PaintedPhone() : ScriptedPhone({}, false) {}

    void Measure(const char* what, const std::function<void()>& script) {
        // Each measurement starts with empty lists, so the figures of one screen don't run into
        // the next.
        steps_.clear(), frames_.clear();
        Desk desk;
        desk.Open(App::Current(), "Benchmark");
        desk.Show(); // makes the fonts
        desk_ = &desk;
        script();
        // The desk is a local of this method. Clearing the pointer stops later steps from painting
        // into a window that is gone.
        desk_ = nullptr;
        std::ranges::sort(frames_);
        // After sorting, the position gives the share: of 200 frames, index 100 is the median and
        // index 198 the 99 % mark. The last column is the longest step without painting, which may
        // belong to another frame than the longest in total. The script must run at least one
        // frame.
        fmt::print("{:8.1f} {:8.1f} {:8.1f} {:8.1f}  {}\n", frames_[frames_.size() / 2],
                   frames_[frames_.size() * 99 / 100], frames_.back(), std::ranges::max(steps_), what);
    }

protected:
    // Replaces the phone's step, so whatever the script does to pass time is painted and recorded
    // without knowing of it.
    double Step() override {
        double seconds = ScriptedPhone::Step();
        if (!desk_) return seconds;
        double before = ThreadMilliseconds();
        desk_->Show();
        steps_.push_back(LastFrameCost());
        // Adds the painting's thread time to the cost of the step, which makes the whole frame's
        // cost.
        frames_.push_back(LastFrameCost() + ThreadMilliseconds() - before);
        return seconds;
    }

private:
    Desk* desk_ = nullptr;
    std::vector<double> steps_, frames_;
};

void MeasureMatch(PaintedPhone& phone) {
    TapContest(phone, "Friendly Rally");
    WaitForFirstServe(phone);
    phone.Measure("a match, for 20 seconds", [&] { phone.Run(20); });
    // The rest of the match is played without a window, so its length doesn't matter to the
    // figures.
    WaitForLastPoint(phone);
    phone.Measure("its result", [&] { WaitForResult(phone), phone.Run(2); });
    LeaveResult(phone);
    GoHome(phone);
}

void MeasureLists(PaintedPhone& phone) {
    phone.WaitForButton("Events");
    phone.Measure("the list of events opens", [&] { phone.Tap("Events"), phone.Run(2); });
    phone.Measure("200 events are scrolled through", [&] { ScrollThroughEvents(phone); });
    GoHome(phone);
    phone.Measure("the market opens", [&] { OpenLargeMarket(phone); });
    phone.Measure("200 offers are scrolled through", [&] { ScrollThroughMarket(phone); });
    GoHome(phone);
    FillShop();
    phone.Measure("the shop opens", [&] { phone.Tap("Shop"), phone.Run(2); });
    phone.Measure("300 items are scrolled through", [&] { ScrollThroughShop(phone); });
    GoHome(phone);
}

}

void MeasureScreens() {
    // Without this, showing a frame could wait for the display's next refresh. Both variables are
    // set before the first desk is made.
    setenv("SDL_RENDER_VSYNC", "0", 1);
    setenv("LP_NUM_THREADS", "0", 1); // all of OpenGL's work is then the main thread's
    Desk display;                     // a virtual one starts over when its last program leaves
    PaintedPhone phone;
    // Paints the portraits of a new player.
    phone.Use([&] { SignInQuietly(phone), WaitForLobby(phone), phone.Rest(5); });
    fmt::print("Milliseconds of the main thread\n{:>8} {:>8} {:>8} {:>8}\n", "median", "99 %", "longest", "of step");
    phone.Use([&] {
        WaitForLobby(phone);
        phone.Measure("the home page", [&] { phone.Rest(3); });
        MeasureMatch(phone);
        GoToLastStage(phone);
        phone.Measure("the story's map", [&] { phone.Tap("Story"), phone.Run(5); });
    });
    // The events must be in place before a launch, so they are swapped between two uses of the
    // phone.
    ServeManyEvents(phone, ManyEvents, {"Seasonal", "Daily"});
    phone.Use([&] { MeasureLists(phone); });
}
