/*
 * Lets a script play on one or two phones beside a back end. Use and UseTwo open the phones and
 * note their apps in open_; Step moves those apps and then the back end by the same simulated
 * time. Step also chooses how long a frame is and how much of the wall clock it gets, depending on
 * what is awaited. It may run only during a script, since open_ points to phones that live no
 * longer than that.
 */
#include "apps/phone/ScriptedPhone.h"

#include <ctime>
#include <thread>

#include "engine/app/Background.h"
#include "engine/device/Device.h"
#include "engine/input/Input.h"
#include "engine/paint/Capture.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/web/CurlWebClient.h"
#include "game/battle/flow/BattleFlowCoordinator.h"
#include "game/core/platform/FakeCloudPlatform.h"
#include "game/match/scene/GameManager.h"
#include "game/match/simulation/GameInstance.h"
#include "game/messaging/LSMessageService.h"
#include "game/ui/panel/PanelManager.h"

using namespace engine;
using std::chrono::duration;
using std::chrono::steady_clock;

namespace {

constexpr double Frame = 1.0 / 60, LongFrame = 0.5;
/// A frame while an answer is awaited.
constexpr double Moment = 0.001;
/// The waits of a battle are long and their limits wide, so they may pass so many times faster than the wall clock.
constexpr double Haste = 4;

/// For an opponent, the start or the result.
bool IsWaitingInBattle() {
    using battle::BattleFlowCoordinator;
    using enum ui::PanelType;
    for (auto shown : {ResultsScreenPanel, TournamentResultsPanel, LevelUpPopup, StoryDialogPanel})
        if (ui::PanelManager::TopPanel() == shown) return false;
    Ref<match::GameInstance> game = match::GameManager::CurrentGame();
    return BattleFlowCoordinator::HasInstance() && BattleFlowCoordinator::Instance()->IsUnderWay() &&
           !(game && game->matchInProgress);
}

bool IsWaitingForAnswer() {
    auto channel = messaging::LSMessageService::Instance();
    // A channel counts only from its initialization on. The cast throws std::bad_cast if the web
    // client is of another kind.
    return dynamic_cast<CurlWebClient&>(Web()).IsBusy() || Background::Current->IsBusy() ||
           (channel->IsInitialized() && !channel->Connected());
}

}

// folder_ is declared before server_, so it is there for the back end's files and goes only after
// the server.
ScriptedPhone::ScriptedPhone(Options options, bool tells)
    : realTime(options.realTime),
      options_(std::move(options)),
      tells_(tells),
      server_(folder_.Path() + "/backend", options_.showLog) {
    patience = std::chrono::minutes(1); // however busy the machine is
    if (!options_.soundFile.empty()) recording_.emplace(options_.soundFile);
}

Phone::Setup ScriptedPhone::SetupOf(int phone, bool byHand) {
    // Runs when a phone opens, so guidesNewPlayers and hints count as they stand then, not when
    // the setup was made.
    auto connect = [this] {
        Time().utc = server_.GetApp().clock.utc;
        auto& settings = core::FakeCloudPlatform::Use()->settings.fetched;
        settings["fue_enabled"] = guidesNewPlayers ? "true" : "false";
        if (!hints.empty()) settings["fue_contextual"] = hints;
        server_.Connect();
    };
    return {.showLog = options_.showLog,
            .tells = tells_ && phone == 0,
            .byHand = byHand,
            .home = Home(phone),
            .connect = connect};
}

void ScriptedPhone::Use(const std::function<void()>& script, int phone) {
    Phone used(SetupOf(phone));
    open_ = {&used.GetApp()};
    used.GetApp()(script);
}

void ScriptedPhone::UseTwo(const std::function<void(App&, App&)>& script) {
    Phone first(SetupOf(0)), second(SetupOf(1));
    open_ = {&first.GetApp(), &second.GetApp()};
    script(first.GetApp(), second.GetApp());
}

void ScriptedPhone::Picture(std::string_view name, double rest) {
    Run(rest);
    if (!options_.pictureFolder.empty())
        SaveScreen(fmt::format("{}/{:03}-{}.png", options_.pictureFolder, ++pictures_, name));
}

void ScriptedPhone::Rest(double seconds) {
    Run(seconds);
    WaitFor("the back end", std::not_fn(&IsWaitingForAnswer));
    Run(0.1);
}

void ScriptedPhone::PassTimeUntil(int period, int seconds) {
    auto now = [this] { return duration<double>(server_.GetApp().clock.utc.time_since_epoch()).count(); };
    // With period 60 and seconds 10, a clock at 135 gives ceil(125 / 60) = 3 and an end of 190; at
    // exactly 130 nothing has to pass.
    double end = std::ceil((now() - seconds) / period) * period + seconds;
    isPassingTime_ = !realTime;
    while (now() < end) Step();
    isPassingTime_ = false;
}

void ScriptedPhone::Scroll(const ScrollView& view, float units) {
    constexpr int Moves = 12;
    auto corners = view.Get<Rect>()->WorldCorners();
    float height = corners[2].y - corners[0].y;
    // The drag is centred on the view and covers at most 0.8 of it, so both ends stay inside. In a
    // view of 1000 units, 300 move the finger by 0.3 of the height, and 2000 only by 0.8.
    Vec2 way(0, std::clamp(units / view.ViewSize().y, -0.8f, 0.8f) * height);
    Vec2 from = Vec2(corners[0] + corners[2]) * 0.5f - way * 0.5f;
    Input::Current->Press(from);
    for (int move = 1; move <= Moves; ++move) {
        Step();
        Input::Current->Move(from + way * (static_cast<float>(move) / Moves));
    }
    // The finger rests before it lifts, so that no speed is left for a swing.
    Run(0.5);
    Input::Current->Release(from + way);
    Run(0.2);
}

void ScriptedPhone::ScrollTo(const std::string& text) {
    WaitForText(text);
    const ScrollView& view = *LabelReading(text)->Owner().GetInParents<ScrollView>();
    // Minus infinity lets the first pass run; after that, an offset that moved by 1 or less means
    // the list has ended.
    for (float before = -std::numeric_limits<float>::infinity(); std::abs(view.Offset(1) - before) > 1;) {
        before = view.Offset(1);
        WaitForText(text); // a list may make its rows anew
        Ref<Label> label = LabelReading(text);
        float depth = view.Get<Rect>()->Max().y - view.Get<Rect>()->Place().ToLocal(label->Place().Position()).y;
        if (depth > 0 && depth < view.ViewSize().y / 2) return;
        // Aims at a quarter below the top: in a view of 800 units, a label at depth 700 asks for
        // 500 and lands at 200.
        Scroll(view, depth - view.ViewSize().y / 4);
    }
}

void ScriptedPhone::ScrollTo(const ScrollView& list, const std::string& text) {
    // The condition itself scrolls on, in one direction only, so a text above the present position
    // isn't found.
    WaitFor('"' + text + '"', [&] {
        if (!Shows(text)) Scroll(list, list.ViewSize().y * 0.6f);
        return Shows(text);
    });
    ScrollTo(text);
}

double ScriptedPhone::ThreadMilliseconds() {
    timespec now;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
    return static_cast<double>(now.tv_sec) * 1e3 + static_cast<double>(now.tv_nsec) * 1e-6;
}

double ScriptedPhone::LongestFrameOf(const std::function<void()>& script) {
    // Step raises this maximum, so a nested call would reset that of the outer one.
    longestFrame_ = 0;
    script();
    return longestFrame_;
}

double ScriptedPhone::Step() {
    auto onAny = [this](bool (*is)()) { return std::ranges::any_of(open_, [is](App* app) { return (*app)(is); }); };
    bool isBrief = !realTime && onAny(&IsWaitingForAnswer);
    bool waits = realTime || isBrief || onAny(&IsWaitingInBattle);
    // An awaited answer outranks passing time, as half-second frames would soon use up its
    // time-out.
    double seconds = isBrief ? Moment : isPassingTime_ ? LongFrame : Frame;
    // In a battle's wait, a frame of 1/60 second gets about 4 ms of the wall clock; for an answer,
    // 1 ms gets 1 ms.
    duration<double> pause(realTime || isBrief ? seconds : seconds / Haste);
    auto began = steady_clock::now();
    double before = ThreadMilliseconds();
    for (App* app : open_) app->Step(seconds);
    if (recording_) recording_->Follow(*open_.front(), seconds);
    lastFrameCost_ = ThreadMilliseconds() - before;
    longestFrame_ = std::max(longestFrame_, lastFrameCost_);
    // The server steps in the middle of the pause, which leaves messages some wall-clock time
    // before and after it.
    if (waits) std::this_thread::sleep_until(began + pause / 2);
    server_.Step(seconds);
    if (waits) std::this_thread::sleep_until(began + pause);
    return seconds;
}
