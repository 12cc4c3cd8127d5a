#pragma once

#include "engine/stream/ScriptedStreamingClient.h"
#include "game/battle/flow/BattleSession.h"
#include "game/battle/gameplay/GamePlayViewModel.h"
#include "game/bi/FakeStrellBi.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/gameContent/data/GameData.h"
#include "tests/support/FakeEmbeddedGame.h"
#include "tests/support/Screens.h"

namespace battle {

/// The player "42" on the game-play screen, with a fake game and a scripted channel.
class RunningMatch : public testing::Test {
protected:
    static constexpr const char* Item = "gameSession::s1::42";

    /// Leads from step to step, and notes how this one ends.
    struct Flow : Object, IGamePlayClosure, ISinglePlayFlow {
        std::vector<std::string> exits;

        void OnGameNextStep() override { Leave("result"); }
        void OnMatchFailed() override { Leave("lobby"); }
        void OnGameAbandon(const Text&) override { Leave("search"); }
        void UnsubscribePrepareSummaryAndExit(GameResult result) override { Leave("solo " + EnumName(result)); }
        void SubscribeToXPUpdateEvent() override {}
        void Leave(std::string exit);
    };

    RunningMatch();

    /// Opens the screen. Opponents whose id begins with "bot" are bots.
    void Open(const std::vector<std::string>& opponents = {"ann"});
    /// The same, up to the first moment of play, with nothing sent yet.
    void Begin(const std::vector<std::string>& opponents = {"ann"});
    void Push(const std::string& command, const std::string& data = "{}");
    void PushResult() { Push("GAME_RESULT", R"({"sessionSummaries": [{"userId": "42", "result": "WIN"}]})"); }
    /// What has reached the server since the last call, a second from now.
    std::vector<Json> Messages();
    /// The same as "GAME_END 42 7".
    std::vector<std::string> Sent();
    static void SetOnline(bool online);
    gameContent::OverridablePlatformGameModeData& Mode();

    TestApp app;
    std::shared_ptr<FakeStrellBi> analytics = FakeStrellBi::Use();
    std::shared_ptr<ScriptedStreamingClient> stream = ScriptedStreamingClient::Use();
    Ref<FakeEmbeddedGame> game = FakeEmbeddedGame::Make();
    std::shared_ptr<gameContent::GameData> data = FakeEmbeddedGame::Data();
    std::shared_ptr<gameContent::BattleEvent> event = std::make_shared<gameContent::BattleEvent>();
    std::shared_ptr<BattleSession> session;
    std::shared_ptr<IEmbeddedGameHandler> handler;
    std::shared_ptr<Flow> flow = std::make_shared<Flow>();
    /// Only the screen holds it.
    Ref<GamePlayViewModel> model;
};

}
