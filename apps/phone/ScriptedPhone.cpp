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

void ScriptedPhone::Use(const std::function<void()>& script) {
    Phone phone({.showLog = options_.showLog, .tells = tells_, .home = Home(), .connect = [this] {
                     Time().utc = server_.GetApp().clock.utc;
                     server_.Connect();
                 }});
    phone.GetApp()(script);
}

void ScriptedPhone::Picture(std::string_view name, double rest) {
    Run(rest);
    if (!options_.pictureFolder.empty())
        SaveScreen(fmt::format("{}/{:02}-{}.png", options_.pictureFolder, ++pictures_, name));
}

double ScriptedPhone::Step() {
    bool isBrief = !realTime && IsWaitingForAnswer();
    bool waits = realTime || isBrief || IsWaitingInBattle();
    double seconds = isBrief ? Moment : Frame;
    auto began = steady_clock::now();
    App::Current().Step(seconds);
    lastFrameCost_ = duration<double, std::milli>(steady_clock::now() - began).count();
    if (waits) std::this_thread::sleep_until(began + duration<double>(seconds / 2));
    server_.Step(seconds);
    if (waits) std::this_thread::sleep_until(began + duration<double>(seconds));
    return seconds;
}
