/*
 * Drives a PellmarGame through a three-player match and checks what reaches its listener, then
 * checks the match, summary and state types that travel with it. Played puts a recording host into
 * the static MessageHandler, adds the game and restarts it, so a test that uses Played begins with
 * "register" and "restarted" already heard. Scores are fixed at 11 for "me" and 7 for anyone else,
 * and the ranks are set by the test, which makes each result predictable. The MatchInfo,
 * EmbeddedGameSummary and PellmarGameState tests need no game at all.
 */
#include <filesystem>
#include <fstream>

#include "engine/device/Device.h"
#include "game/common/gameInteraction/NullPellmarGameMessageListener.h"
#include "game/common/gameInteraction/PellmarGame.h"
#include "game/common/gameInteraction/PellmarGameState.h"
#include "tests/support/Test.h"

using namespace engine;
using namespace gameInteraction;

namespace {

/// Writes down what it hears.
class TestHost : public Component, public NullPellmarGameMessageListener {
public:
    std::vector<std::string> heard;
    EmbeddedGameSummary summary;

    void Hear(std::string line) { heard.push_back(std::move(line)); }

    void RegisterPellmarGame(Ref<PellmarGame>) override { Hear("register"); }
    void OnUpdateScoreAsync(int score) override { Hear("async " + std::to_string(score)); }
    void OnRestartCompletion() override { Hear("restarted"); }
    void OnGamePlayStarted(const std::string& payload) override { Hear("start " + payload); }
    void OnPlayerStatsRecieved(const std::vector<int>& stats, const std::vector<std::string>& bots) override {
        Hear(fmt::format("stats {} {}", stats.size(), bots.size()));
    }
    void OnGamePlayEnded(int score) override { Hear("end " + std::to_string(score)); }
    void OnPlayerStateUpdated(const EmbeddedGameSummary& players) override {
        summary = players;
        Hear("players");
    }
};

struct TickCounter : NullRemoteGameManager {
    int ticks = 0;
    void OnRepeatingTimerTick() override { ++ticks; }
};

class TestGame : public PellmarGame {
public:
    // Empty until a test fills it, in which case the game offers no rank map. The single-player
    // test relies on that for its "userIdToRank map null" line.
    std::optional<std::map<std::string, int>> ranks;
    // The same object is returned each time the game asks for a manager, so the test can read the
    // ticks that the game causes.
    std::shared_ptr<TickCounter> manager = std::make_shared<TickCounter>();

    // Answers at once, so the restart is already complete when the constructor of Played returns.
    void SetupGame(const MatchInfo&) override { OnRestartCompletion(); }
    void StartGamePlay(const std::vector<std::string>&) override { OnGamePlayStarted("0"); }
    void CleanUp(bool) override {}
    void MuteStatus(bool) override {}
    int CalculateScore(const std::string& userId) override { return userId == "me" ? 11 : 7; }
    void OnNewMatchClicked() override {}
    GameArchetype GetGameArchetype() const override { return GameArchetype::GenericRemote; }
    std::optional<std::map<std::string, int>> GetUserIdToRankMap() override { return ranks; }

protected:
    std::shared_ptr<INonGameSpecificCommandHandler> createGenericGameManager() override { return manager; }
};

// "me" is given no position and so keeps the default, which the seating test shows to be 0. Ann
// sits at 1 and the bot at 2.
MatchInfo ThreePlayers() {
    MatchInfo match;
    match.myInfo = UserInfo{.userId = "me"};
    match.opponentArray = {{{.userId = "ann", .position = 1}, {.userId = "bot", .position = 2, .gameLevel = 3}}};
    return match;
}

// The player's own score comes first, then the opponents in array order. Both members are
// dereferenced unchecked, so the summary must hold them.
std::vector<int> Scores(const EmbeddedGameSummary& summary) {
    std::vector<int> scores{summary.myInfo->score};
    for (const auto& opponent : *summary.opponentArray) scores.push_back(opponent.score);
    return scores;
}

// The app is the first member, so it exists before the scene objects are made and is destroyed
// after the references to them. The host has to be in MessageHandler before the game is added, or
// the registration would not reach it.
struct Played {
    TestApp app;
    Ref<TestHost> host = SceneObject::Make()->Add<TestHost>();
    Ref<TestGame> game;
    Played() {
        PellmarGame::MessageHandler = host;
        game = SceneObject::Make()->Add<TestGame>();
        game->Restart(ThreePlayers());
    }
};

}

TEST(PellmarGame, ReportsAMatchInTheOrderThatTheHostReliesOn) {
    Played match;
    match.game->StartGamePlay({});
    match.game->ranks = {{"me", 1}};
    match.game->OnGamePlayEnded(true, {1, 2}, {}, {"bot-7"});
    // The players are sent before the stats, and the final score comes last. "stats 2 1" counts
    // the two numbers and the one bot name passed above.
    EXPECT_EQ(match.host->heard,
              (std::vector<std::string>{"register", "restarted", "start 0", "players", "stats 2 1", "end 11"}));
    EXPECT_EQ(Scores(match.host->summary), (std::vector{11, 7, 7}));
    // Ann is missing from the rank map, so her rank is -1.
    EXPECT_EQ(match.host->summary.opponentArray->front().rank, -1);
}

TEST(PellmarGame, ASinglePlayerMatchSendsNoPlayers) {
    Played match;
    (*PellmarGame::pellmarGameInfo)->gameplayMode = GameplayMode::SinglePlayer;
    // Drops the lines heard during set-up, so that only those caused by ending the match are
    // compared.
    match.host->heard.clear();
    match.game->OnGamePlayEnded(true, {}, {}, {});
    EXPECT_EQ(match.host->heard, (std::vector<std::string>{"stats 0 0", "end 11"}));
    EXPECT_TRUE(match.app.Logged("userIdToRank map null"));
}

TEST(PellmarGame, ARankedSceneScoresByRank) {
    TestFolder packaged;
    std::filesystem::create_directories(packaged.path + "/settings");
    std::ofstream(packaged.path + "/settings/InGameConfigs.json")
        << R"({"gameConfigs": [{"sceneAddressableName": "Ranked", "nonScoreGame": true}]})";
    Played match;
    Device::Current->packaged = packaged.path;
    match.game->GameLoadComplete({.sceneAddress = "Ranked"});
    match.game->ranks = {{"me", 1}, {"bot", 3}};
    // With three players the scores fit 4 minus the rank: rank 1 gives 3 and rank 3 gives 1. Ann
    // has no rank and gets 0 instead of the 7 that CalculateScore would return.
    EXPECT_EQ(Scores(match.game->GetPlayersState(EndTrigger::COMPLETE)), (std::vector{3, 0, 1}));
}

TEST(PellmarGame, TicksOnceASecondAndOnceAFrameAtMost) {
    Played match;
    // Six half seconds make three seconds and three ticks.
    for (int i = 0; i < 6; ++i) match.app.Step(0.5);
    EXPECT_EQ(match.game->manager->ticks, 3);
    // A long frame of 2.5 s still gives one tick, not two. The whole second left over is dropped
    // but the half second counts, so 0.5 + 0.25 is too little for a tick and another 0.25
    // completes it.
    match.app.Step(2.5);
    EXPECT_EQ(match.game->manager->ticks, 4);
    match.app.Step(0.25);
    EXPECT_EQ(match.game->manager->ticks, 4);
    match.app.Step(0.25);
    EXPECT_EQ(match.game->manager->ticks, 5);
}

TEST(PellmarGame, CountsRoundsAgainstTheLimit) {
    Played match;
    // A limit of 0 means that the rounds never run out, while a limit of 3 is reached as soon as
    // the third round starts. The count is static, hence the reset before each case.
    for (auto [limit, over] : {std::pair{0, false}, {3, true}}) {
        PellmarGame::resetRoundCount(limit);
        for (int i = 0; i < 3; ++i) match.game->OnGamePlayStarted("");
        EXPECT_EQ(PellmarGame::IsAllRoundOver(), over);
    }
}

TEST(MatchInfo, SeatsFollowTheStartingPlayer) {
    auto order = [](const Text& start) {
        std::string seats;
        for (const UserInfo& player : ThreePlayers().GetOrderedPlayers(start)) seats += std::to_string(player.position);
        return seats;
    };
    // Seating goes round from the starting player: 1, 2, then back to 0. An id that nobody has
    // starts at the last seat, and no id at all leaves the order as it is.
    EXPECT_EQ(order("ann"), "120");
    EXPECT_EQ(order("nobody"), "201");
    EXPECT_EQ(order(Text::None()), "012");

    MatchInfo match = ThreePlayers();
    // The list names those who remain. Ann is not in it, so the bot moves up to first opponent and
    // the total falls from 3 to 2.
    match.UpdateActiveOpponentPlayers({"me", "bot"});
    EXPECT_EQ(match.FirstOpponent().userId, "bot");
    EXPECT_EQ(match.TotalPlayersCount(), 2);
}

TEST(MatchInfo, ReadsWhatItWroteAndKeepsItsDefaults) {
    MatchInfo empty = MatchInfo::InitWithJson("{}");
    EXPECT_EQ(empty.roundCount, 1);
    EXPECT_TRUE(empty.isDebugMode && empty.IsSinglePlayerGame());
    std::string text = WriteJson(ThreePlayers());
    // Comparing text with text reveals a written member that is lost or altered on the way back
    // in.
    EXPECT_EQ(WriteJson(MatchInfo::InitWithJson(text)), text);
    EXPECT_NE(text.find(R"("IsStoryMode":false,"TotalPlayersCount":3,"IsSinglePlayerGame":false})"), text.npos) << text;
}

TEST(EmbeddedGameSummary, AbsentMembersDifferFromNullOnes) {
    MatchInfo match = ThreePlayers();
    EmbeddedGameSummary summary(&match, ZandorGameStatus::ENDED, EndTrigger::COMPLETE, 0);
    std::string text = WriteJson(summary);
    EXPECT_TRUE(
        text.starts_with(R"({"myInfo":{"userId":"me","score":0,"rank":-1,"playerState":0,"expTime":0,"expScore":-1},)"))
        << text;
    EXPECT_TRUE(text.ends_with(R"("status":1,"endTrigger":1})"));
    EXPECT_EQ(WriteJson(FromJson<EmbeddedGameSummary>(text)), text);

    // A null in the text empties expTime, whereas the missing expScore keeps its default of 0. The
    // constructor used above writes -1 for expScore, so the two ways of making a user differ.
    auto user = FromJson<EmbeddedGameBattleUser>(R"({"expTime": null})");
    EXPECT_EQ(user.expTime, std::nullopt);
    EXPECT_EQ(user.expScore, 0);
    EXPECT_TRUE(user.userId.IsNone());
}

TEST(PellmarGameState, ReadsItsDataInTheFormAskedFor) {
    TestApp app;
    // The type of the fallback argument selects the form in which the data is read. The call to
    // size() merely supplies a fallback of type size_t.
    EXPECT_EQ(PellmarGameState::Score(5)->GetData(std::string().size()), 5u);
    EXPECT_EQ(PellmarGameState::Start("0")->GetData(-1), 0);
    EXPECT_EQ(PellmarGameState::Start("abc")->GetData(-1), -1);
    // "true" is text that reads as a bool but not as a number, so the int form falls back to -1. A
    // state made from a real bool does read as 1, as the tutorial action shows.
    EXPECT_EQ(PellmarGameState::Start("true")->GetData(-1), -1);
    EXPECT_TRUE(PellmarGameState::Start("true")->GetData(false));
    EXPECT_EQ(PellmarGameState::Score(5)->GetData(Text("x")), "5");
    EXPECT_EQ(PellmarGameState::Score(5)->GetData(GameDownloadState{.downloadPercent = 3}).downloadPercent, 3);
    EXPECT_EQ(PellmarGameState::OnTutorialAction(true)->GetData(0), 1);
    // Loaded carries a scene name and no data: the int form returns its fallback, but the text
    // form returns none and not "x".
    auto loaded = PellmarGameState::Loaded("Court");
    EXPECT_EQ(loaded->GetData(7), 7);
    EXPECT_TRUE(loaded->GetData(Text("x")).IsNone());
    // The scene name is shared between states: Score was given none, yet it reports the one that
    // Loaded set.
    EXPECT_EQ(PellmarGameState::Score(1)->GetSceneName(), "Court");
    EXPECT_EQ(
        PellmarGameState::DownloadComplete({.sceneAddress = "A"}, 9)->GetData(GameDownloadState{}).downloadPercent,
        100);
}
