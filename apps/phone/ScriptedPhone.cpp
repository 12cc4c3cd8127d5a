#include "apps/phone/ScriptedPhone.h"

#include <thread>

#include "engine/device/Device.h"
#include "engine/paint/Capture.h"
#include "engine/web/CurlWebClient.h"
#include "game/battle/flow/BattleFlowCoordinator.h"
#include "game/match/scene/GameManager.h"
#include "game/match/simulation/GameInstance.h"
#include "game/messaging/LSMessageService.h"

using namespace engine;
using std::chrono::duration;
using std::chrono::steady_clock;

namespace {

constexpr double Frame = 1.0 / 60;
/// A frame while an answer is awaited.
constexpr double Moment = 0.001;
/// The waits of a battle are long and their limits wide, so they may pass so many times faster than the wall clock.
constexpr double Haste = 4;

/// For an opponent, the start or the result.
bool IsWaitingInBattle() {
    using battle::BattleFlowCoordinator;
    Ref<match::GameInstance> game = match::GameManager::CurrentGame();
    return BattleFlowCoordinator::HasInstance() && BattleFlowCoordinator::Instance()->IsUnderWay() &&
           !(game && game->matchInProgress);
}

bool IsWaitingForAnswer() {
    auto channel = messaging::LSMessageService::Instance();
    return dynamic_cast<CurlWebClient&>(Web()).IsBusy() || (channel->IsInitialized() && !channel->Connected());
}

}

ScriptedPhone::ScriptedPhone(Options options, bool tells)
    : realTime(options.realTime),
      options_(std::move(options)),
      tells_(tells),
      server_(folder_.Path() + "/backend", options_.showLog) {
    patience = std::chrono::minutes(1); // however busy the machine is
}

Phone::Setup ScriptedPhone::SetupOf(int phone, bool byHand) {
    auto connect = [this] {
        Time().utc = server_.GetApp().clock.utc;
        server_.Connect();
    };
    return {.showLog = options_.showLog,
            .tells = tells_ && phone == 0,
            .byHand = byHand,
            .home = Home(phone),
            .connect = connect};
}

void ScriptedPhone::Use(const std::function<void()>& script) {
    Phone phone(SetupOf(0));
    open_ = {&phone.GetApp()};
    phone.GetApp()(script);
}

void ScriptedPhone::UseTwo(const std::function<void(App&, App&)>& script) {
    Phone first(SetupOf(0)), second(SetupOf(1));
    open_ = {&first.GetApp(), &second.GetApp()};
    script(first.GetApp(), second.GetApp());
}

void ScriptedPhone::Picture(std::string_view name, double rest) {
    Run(rest);
    if (!options_.pictureFolder.empty())
        SaveScreen(fmt::format("{}/{:02}-{}.png", options_.pictureFolder, ++pictures_, name));
}

double ScriptedPhone::Step() {
    auto onAny = [this](bool (*is)()) { return std::ranges::any_of(open_, [is](App* app) { return (*app)(is); }); };
    bool isBrief = !realTime && onAny(&IsWaitingForAnswer);
    bool waits = realTime || isBrief || onAny(&IsWaitingInBattle);
    double seconds = isBrief ? Moment : Frame;
    duration<double> pause(realTime || isBrief ? seconds : seconds / Haste);
    auto began = steady_clock::now();
    for (App* app : open_) app->Step(seconds);
    lastFrameCost_ = duration<double, std::milli>(steady_clock::now() - began).count();
    if (waits) std::this_thread::sleep_until(began + pause / 2);
    server_.Step(seconds);
    if (waits) std::this_thread::sleep_until(began + pause);
    return seconds;
}
