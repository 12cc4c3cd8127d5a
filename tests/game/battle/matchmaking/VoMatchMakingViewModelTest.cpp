/*
 * Drives VoMatchMakingViewModel through whole searches in simulated time. Encrypted requests leave
 * through a scripted stream, plain JSON answers come back through Push or straight into
 * OnMessageReceived, and SearchEnd notes how the search ended. Begin comes before the other steps
 * of a search, because it builds the session and the view model that RunUntilSecond and Status
 * read. The game's loading is reported by hand through LoadGame and FailGame, so a test chooses
 * whether the match or the game is ready first.
 */
#include "game/battle/matchmaking/VoMatchMakingViewModel.h"

#include "engine/crypto/Aes.h"
#include "engine/net/FakePinger.h"
#include "engine/stream/ScriptedStreamingClient.h"
#include "game/api/AppModule.h"
#include "game/authentication/UserEncryptedKey.h"
#include "game/battle/flow/BattleSession.h"
#include "game/battle/gameplay/bridge/GameMessageHandler.h"
#include "game/battle/ping/PingIPsUseCase.h"
#include "game/common/gameInteraction/GameLoader.h"
#include "game/common/gameInteraction/PellmarGameState.h"
#include "game/core/utilities/Utility.h"
#include "game/messaging/LSMessageService.h"
#include "game/ui/SharedViews.h"
#include "tests/game/battle/matchmaking/SearchEnd.h"
#include "tests/support/ApiTest.h"
#include "tests/support/FakeEmbeddedGame.h"
#include "tests/support/Mutate.h"
#include "tests/support/Screens.h"

namespace battle {
namespace {

using namespace testing;
using engine::Ref;
using namespace gameInteraction;
using enum MatchStatus;

// Sixteen characters, a valid AES key length. The fixture registers it as the user's key and
// Requests decrypts with it, so both must use the same text.
constexpr const char* Key = "0123456789abcdef";
// The stream item on which answers arrive. Its middle part equals the pvpGameId of the requests
// and its end is the user id, so it fits events with id 7 and user 42.
constexpr const char* Item = "matchmakingSession::prod_tessivo.ralvanto_7_fake::42";
constexpr const char* Async = R"({"id": 7, "isAsyncEnabled": true, "forcedAsyncPlayerCount": 2})";
// Differs from Async just in the player count, 5 instead of 2, which is enough to drop the pause
// before the battle.
constexpr const char* Tournament = R"({"id": 7, "isAsyncEnabled": true, "forcedAsyncPlayerCount": 5})";

// Builds an answer in which two levels compete: gameDifficultyLevel is 2, while the bot's
// gameLevel is 1003001. The session is expected to end up with the bot's.
std::string Answer(const std::string& command) {
    return R"({"command": ")" + command +
           R"(", "data": {"matchId": "m1", "gameSessionId": "s1", "gameDifficultyLevel": 2,
        "botProfiles": [4, 5], "players": [{"userId": "42"}, {"userId": "bot", "gameLevel": 1003001}]}})";
}

class Search : public ApiTest {
protected:
    // The members below are initialised before this body runs, so the scripted stream is already
    // in use when the message service is initialised here.
    Search() {
        SignIn();
        authentication::UserEncryptedKey::CreateBase64Key(Key);
        FakeEmbeddedGame::Register();
        MakeSharedViews();
        SetRegions("{}");
        messaging::LSMessageService::Instance()->Initialize("42", api::AppModule::GetLSUrl(), false);
        app.Run(0.1);
    }

    void SetRegions(const std::string& json) {
        LoadRemoteSettings({{"server_regions", json}, {"ping_threshold_value", "100"}});
    }
    /// The test itself says when the game is loaded.
    void Begin(const std::string& event = R"({"id": 7})") {
        // Several tests call Begin in a loop. Emptying both records makes the counts that follow
        // refer to the new search alone.
        end->heard.clear();
        stream->messages.clear();
        session =
            std::make_shared<BattleSession>(FromJson<std::shared_ptr<gameContent::BattleEvent>>(event), game, nullptr);
        search = std::make_shared<VoMatchMakingViewModel>(game, session, messaging::LSMessageService::Instance(), end);
        search->OnViewDidAppear();
        GameLoader::Instance()->Init(Ref<IPellmarGameStateListener>());
        app.Run(0.3);
    }
    void LoadGame() { GameMessageHandler::Instance()->OnGameStateUpdated(PellmarGameState::Loaded("")); }
    void FailGame() { GameMessageHandler::Instance()->OnGameStateUpdated(PellmarGameState::LoadingFailed("")); }
    void Push(const std::string& message) {
        stream->Push(Item, message);
        app.Run(0.05);
    }
    // RemainingTime counts upwards here, despite its name. The loop returns at once if the second
    // has already been reached, and gives up silently after 2000 frames of 0.05, that is 100
    // seconds, so the caller's own checks must notice a clock that stands still.
    void RunUntilSecond(int second) {
        for (int frame = 0; frame < 2000 && search->RemainingTime.Value() < second; ++frame) app.Step(0.05);
    }
    // Returns the requests sent since the messages were last cleared, oldest first. Each envelope
    // holds Base64 text in msg and iv; msg is decrypted with AES-CBC under Key and then parsed as
    // JSON.
    std::vector<Json> Requests() const {
        std::vector<Json> requests;
        for (const StreamMessage& message : stream->messages) {
            const Json envelope = Json::Parse(message.text);
            requests.push_back(Json::Parse(AsText(
                AesCbcDecrypt(Base64Decode(envelope["msg"].AsText()), Key, Base64Decode(envelope["iv"].AsText())))));
        }
        return requests;
    }
    MatchStatus Status() const { return search->MatchStatusObservable.Value(); }

    std::shared_ptr<ScriptedStreamingClient> stream = ScriptedStreamingClient::Use();
    std::shared_ptr<gameContent::GameData> game = FakeEmbeddedGame::Data();
    std::shared_ptr<SearchEnd> end = std::make_shared<SearchEnd>();
    std::shared_ptr<BattleSession> session;
    std::shared_ptr<VoMatchMakingViewModel> search;
};

TEST_F(Search, RepeatsOneRequestUntilTheTimeIsUpAndBeginsAfreshOnARetry) {
    Begin();
    RunUntilSecond(23);
    EXPECT_EQ(Status(), Running);
    RunUntilSecond(24);
    EXPECT_EQ(Status(), Failed);
    app.Run(5);
    // The extra five seconds show that a failed search gives up its subscription and sends nothing
    // more, as the count of eight below confirms.
    EXPECT_FALSE(stream->subscriptions.contains(Item));
    std::vector<Json> first = Requests();
    ASSERT_THAT(first, SizeIs(8));
    // The attempt number goes up from 1 to 8 while the request id stays the one kept in the
    // session, which marks the messages as repeats of a single request.
    for (int attempt = 0; const Json& request : first) {
        EXPECT_EQ(request["currAttemptCount"], ++attempt);
        EXPECT_EQ(request["maxAttempt"], 8);
        EXPECT_EQ(request["requestId"].AsText(), session->battleBiData.MatchRequestId.Str());
    }
    EXPECT_THAT(analytics->Sent(), Contains(AllOf(HasSubstr("match_not_found"), HasSubstr("str_field6=retry"))));

    // The second click must change nothing: the list was not cleared, so 8 old requests and 1 new
    // one make 9.
    search->RetryClicked();
    search->RetryClicked();
    // This advances time only if the retry has set the clock back. With the clock still at 24 the
    // loop would end immediately and no ninth request would be found.
    RunUntilSecond(2);
    EXPECT_EQ(Status(), Running);
    ASSERT_THAT(Requests(), SizeIs(9));
    EXPECT_EQ(Requests().back()["currAttemptCount"], 1);
    EXPECT_NE(Requests().back()["requestId"], first[0]["requestId"]);
}

// The numbers fit three seconds per attempt: an undisturbed search makes 8 attempts in 24 seconds,
// while here the channel opens at second 6 and 7 attempts of three seconds lead to second 27.
TEST_F(Search, ALateFirstRequestStillGetsTheWholeTime) {
    Begin();
    RunUntilSecond(24);
    stream->Lose();
    search->RetryClicked();
    RunUntilSecond(6);
    // Drops the requests of the first search, so that at(0) below is the first one sent after the
    // channel has opened again.
    stream->messages.clear();
    stream->Accept();
    RunUntilSecond(26);
    EXPECT_EQ(Status(), Running);
    EXPECT_EQ(Requests().at(0)["maxAttempt"], 7);
    RunUntilSecond(27);
    EXPECT_EQ(Status(), Failed);
}

// The time limit must not depend on a request having been sent. The stream is lost before Begin,
// so the search runs out with an empty list.
TEST_F(Search, FailsWhenTheChannelNeverLetsARequestOut) {
    stream->acceptsAtOnce = false;
    stream->LoseForLong();
    app.Run(0.1);
    Begin();
    app.Run(24);
    EXPECT_EQ(Status(), Failed);
    EXPECT_THAT(Requests(), IsEmpty());
}

TEST_F(Search, TheRequestSaysWhatTheEventOverrides) {
    // Has to be set before Begin, which hands the game data to the new view model. Fields not
    // named here take their defaults.
    game->matchMakingConfig = {.retryTime = 0};
    Begin(R"({"id": 7, "matchMakingTime": 10, "isAsyncEnabled": true, "forcedAsyncPlayerCount": 4,
        "entryFeeList": [{"virtualAmountList": [{"amount": 5, "currencyType": "COIN"}]}],
        "additionalParams": {"gameIdToGameDataMap": {"ralvanto": {"botsEnabled": true, "difficultyMaxLevel": 3,
            "botConfig": {"fixedBotConfigRequestList": [{"botUserId": "b"}]}}}}})");
    // Eight seconds would bring repeats in an ordinary search, so a single request shows that this
    // event does not repeat.
    app.Run(8);
    ASSERT_THAT(Requests(), SizeIs(1)) << "a tournament asks once";
    const Json request = Requests()[0], expected = Json::Parse(R"({
        "command": "MATCH_REQ", "userId": "42", "pvpGameId": "prod_tessivo.ralvanto_7_fake", "gameMode": "BATTLE",
        "forceAsyncOnly": true, "botsEnabled": true, "playerPreference": [2], "difficultyMinLevel": 0,
        "difficultyMaxLevel": 3, "maxAttempt": 13, "matchId": null, "realMoneyFlag": 1, "dsi": -1, "rc1stAsync": true,
        "cashMeanSkill": 25.0, "affinityScore": 100.0})");
    // Compares in one direction: the request may hold further fields, but those listed must match.
    // The nested objects are checked by one field each below.
    for (const auto& [key, value] : expected.Members()) EXPECT_EQ(request[key], value) << key;
    EXPECT_EQ(request["fixedBotConfigRequestList"][0]["botUserId"], "b");
    EXPECT_EQ(request["userModel"]["userId"], "42");
}

// A search needs both a full match and a loaded game before it moves on. A partial match does not
// count, but its match id goes into the following requests.
TEST_F(Search, MovesOnOnceWhenMatchAndGameAreThereInEitherOrder) {
    for (bool isGameFirst : {true, false}) {
        Begin();
        if (isGameFirst) LoadGame();
        Push(Answer("PARTIAL_MATCH_FOUND"));
        app.Run(4);
        EXPECT_EQ(Requests().back()["matchId"], "m1");
        EXPECT_THAT(end->heard, IsEmpty());

        Push(Answer("MATCH_FOUND"));
        // With the game loaded first, the match completes the pair at once; otherwise the step
        // waits for LoadGame below.
        EXPECT_THAT(end->heard, SizeIs(isGameFirst ? 1 : 0));
        LoadGame();
        // None of these late events, not even a refusal or a close, may add a second entry once
        // the search has moved on.
        search->SetGameStatus(GameLoadingStatus::LOADED);
        search->OnMessageReceived(Answer("TOURNAMENT_FULL"));
        search->CloseClicked();
        EXPECT_THAT(end->heard, ElementsAre("next"));
        EXPECT_TRUE(end->handler);
        // Taken from the bot's gameLevel, not from the gameDifficultyLevel of 2 in the same
        // answer.
        EXPECT_EQ(session->difficultyLevel, 1003001);
        EXPECT_THAT(search->PlayersArray.Value(), SizeIs(2));
    }
}

TEST_F(Search, AReconnectionDoesNotUndoAFoundMatch) {
    Begin();
    Push(Answer("MATCH_FOUND"));
    search->OnStreamConnected();
    // Well past the 24 seconds after which an unanswered search fails, so neither the new
    // connection nor the old time limit may touch the found match.
    app.Run(40);
    EXPECT_EQ(Status(), Found);
}

TEST_F(Search, AnAsyncOpponentIsShownForFourSecondsButNotInATournament) {
    struct Case {
        const char *event, *command;
        MatchStatus status;
        bool waits;
    };
    // The first element names its type so that the list's type can be deduced; the plain braces
    // after it are converted to the same type.
    for (Case one : {Case{Async, "ASYNC_MATCH_FOUND", Found, true},
                     {Async, "PLAY_ASYNC", StartAsync, true},
                     {Tournament, "ASYNC_MATCH_FOUND", Found, false},
                     {Tournament, "PLAY_ASYNC", StartAsync, false}}) {
        Begin(one.event);
        Push(Answer(one.command));
        LoadGame();
        EXPECT_EQ(Status(), one.status);
        // The two runs lie on either side of the four seconds: 3.8 is too early for the step, and
        // 3.8 + 0.5 = 4.3 is late enough. A tournament has moved on by the first check.
        app.Run(3.8);
        EXPECT_EQ(end->heard.empty(), one.waits) << one.command;
        app.Run(0.5);
        EXPECT_THAT(end->heard, ElementsAre("next"));
    }
}

// The close comes during the pause after PLAY_ASYNC, when a "next" is already due. Thirty seconds
// outlast both that pause and the search limit, and the second click must neither clean up nor
// report again.
TEST_F(Search, NothingHappensAfterTheClose) {
    Begin(Async);
    LoadGame();
    Push(Answer("PLAY_ASYNC"));
    search->CloseClicked();
    search->CloseClicked();
    search->OnStreamConnected();
    app.Run(30);
    EXPECT_THAT(end->heard, ElementsAre("closed"));
    EXPECT_THAT(Requests(), SizeIs(1));
    EXPECT_THAT(FakeEmbeddedGame::Current()->commands, ElementsAre("CleanUp false"));
    EXPECT_THAT(analytics->Sent(), Contains(HasSubstr("cancel_matchmaking")).Times(1));
}

// Refusals end in different ways: a reached limit stays on the screen as a status, command 7
// closes without a notice, and a failed debit closes with one.
TEST_F(Search, TheServerMayRefuse) {
    Begin();
    Push(R"({"command": "EVENT_LIMIT_REACHED"})");
    app.Run(30);
    EXPECT_EQ(Status(), LimitReached);
    EXPECT_THAT(end->heard, IsEmpty());

    Begin();
    // A command may also be a number. This one closes the search, while 99 is ignored in
    // RubbishHasNoEffect.
    Push(R"({"command": 7})");
    EXPECT_THAT(end->heard, ElementsAre("closed"));
    EXPECT_FALSE(LabelReading("Entry Failed!"));

    Begin();
    Push(R"({"command": "WALLET_DEBIT_FAILED", "data": "no money"})");
    app.Run(0.5);
    EXPECT_THAT(end->heard, ElementsAre("closed"));
    EXPECT_TRUE(LabelReading("Entry Failed!"));
}

// A failed load alone does not end the search; the explanation comes once a match is there too. In
// the first round the failure is reported twice, yet the search closes once.
TEST_F(Search, AMatchWhoseGameFailsToLoadEndsWithAnExplanation) {
    for (bool failsFirst : {true, false}) {
        Begin();
        if (failsFirst) FailGame();
        EXPECT_THAT(end->heard, IsEmpty());
        Push(Answer("MATCH_FOUND"));
        FailGame();
        app.Run(0.5);
        EXPECT_THAT(end->heard, ElementsAre("closed"));
        EXPECT_TRUE(LabelReading("Sorry! Game couldn't load"));
        // The notice has to be gone before the next round, or its check could find the old text.
        TapButton("Okay");
        app.Run(0.5);
        EXPECT_FALSE(LabelReading("Okay"));
    }
}

TEST_F(Search, RubbishHasNoEffect) {
    Begin();
    // With the game already loaded, any answer wrongly taken for a match would end the search at
    // once and show up in the checks.
    LoadGame();
    for (const char* message :
         {"", "null", "[]", "{}", "{", R"({"data": {}})", R"({"command": 99})", R"({"command": "WHAT"})",
          R"({"command": "MATCH_FOUND"})", R"({"command": "GAME_REMATCH"})",
          R"({"command": "MATCH_FOUND", "data": {"matchId": "m", "players": 3}})"})
        Push(message);
    EXPECT_EQ(Status(), Running);
    // The last message carries a usable matchId beside a broken player list, so this shows that a
    // bad answer is not taken over in part.
    EXPECT_TRUE(session->matchId.IsNone());

    // The fixed seed starts the generator in the same state on each run, so a failure can be
    // repeated.
    std::mt19937 luck(1);
    for (int turn = 0; turn < 300; ++turn) {
        search->OnMessageReceived(Mutated(Answer(turn % 2 ? "MATCH_FOUND" : "PARTIAL_MATCH_FOUND"), luck));
        // A damaged answer must either leave the search running or end it properly: a changed
        // status without a recorded end, or the reverse, fails. No frames pass between turns, so
        // the time limit cannot interfere.
        ASSERT_EQ(end->heard.empty(), Status() == Running);
        if (Status() == Running) continue;
        // The result does not matter; reading the summary shows that data accepted from a damaged
        // answer can still be used.
        session->GetUserSummaryInfo();
        Begin();
        LoadGame();
    }
}

TEST_F(Search, OnlyNearRegionsGoIntoTheRequest) {
    auto pinger = FakePinger::Use();
    // The threshold is 100 and must be undercut: 99 is near, 100 is not. "gone" has no time at
    // all, and "near" is listed twice in the regions but may appear once in the map.
    pinger->times = {{"near", {99}}, {"far", {100}}, {"forced", {5}}};
    SetRegions(R"({"regions": [{"IP": "near"}, {"IP": "far"}, {"IP": "gone"}, {"IP": "near"}]})");
    // Runs one complete search and returns the region map of its first request. Closing it keeps
    // the searches from overlapping.
    auto sentMap = [&](const std::string& event = R"({"id": 7})") {
        Begin(event);
        app.Run(1.5);
        search->CloseClicked();
        return Requests().at(0)["pingServerMap"].ToString();
    };
    EXPECT_EQ(sentMap(), "{}") << "the first match";
    Utility::SetFueMatchCompleted();
    EXPECT_EQ(sentMap(Async), "{}");
    EXPECT_EQ(sentMap(R"({"id": 7, "additionalParams": {"gameIdToGameDataMap": {"ralvanto":
        {"botConfig": {"fixedBotConfigRequestList": [{}]}}}}})"),
              "{}");
    // The three searches so far had an empty map because nothing was pinged, not because the
    // answers were too slow.
    EXPECT_THAT(pinger->started, IsEmpty());
    EXPECT_EQ(sentMap(), R"({"near":99})");

    // The 99 measured a moment ago must not be reused when the region no longer answers.
    pinger->times.erase("near");
    EXPECT_EQ(sentMap(), "{}");
    EXPECT_THAT(analytics->Sent(), Contains(HasSubstr("mm_game_server_not_found")));
    LoadRemoteSettings({{"forced_server_ip", R"({"IP": "forced"})"}});
    EXPECT_EQ(sentMap(), R"({"forced":5})");
    (*splash::PingIPsUseCase::Instance()->PingMap)["known"] = 12;
    // An entry already in PingMap goes into the request as it stands; none of the pinger's times
    // is 12.
    EXPECT_EQ(sentMap(), R"({"known":12})");
}

}
}
