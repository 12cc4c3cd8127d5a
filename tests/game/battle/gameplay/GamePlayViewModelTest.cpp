/*
 * Drives the view model of a match from getting ready through play to the result, and along the
 * ways out in between. Input comes from the fake game, from messages on the scripted stream, from
 * the loss of the channel or the internet, and from the clock. Outcomes are read from flow->exits,
 * the messages sent, the commands the game received and the session. Messages and Sent empty the
 * queue and let another second pass, so their place among timed steps matters.
 */
#include "engine/net/FakePinger.h"
#include "game/battle/gameplay/LocalResults.h"
#include "game/character/CharactersModelInfoUseCase.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/ui/popup/PopUp.h"
#include "game/wallet_and_xp/XP.h"
#include "tests/game/battle/gameplay/RunningMatch.h"
#include "tests/support/Mutate.h"

namespace battle {
namespace {

using namespace testing;
using wallet_and_xp::UserXPUpdateReason;

constexpr const char* FailedToConnect = "Failed to connect. Please try again";

void GainXp(UserXPUpdateReason trigger) { wallet_and_xp::XP::Instance()->Set({.level = 4, .trigger = trigger}); }
void GainChampPoints() { (*character::CharactersModelInfoUseCase::CharacterXpValueUpdateEvent)("{}"); }

// To the start.

TEST_F(RunningMatch, IsReadyWhenBothTheGameAndTheItemAreAndStartsOnce) {
    // Sets the level to 4 before the match opens; it comes back as the last field of GAME_READY.
    GainXp(UserXPUpdateReason::USER_REQUEST);
    game->restartsAtOnce = false;
    Open();
    // The item is subscribed by now but the game has not finished its restart, so nothing may be
    // sent yet. OnRestartCompletion supplies the missing half.
    EXPECT_THAT(Messages(), IsEmpty());
    game->OnRestartCompletion();
    std::vector<Json> sent = Messages();
    ASSERT_THAT(sent, SizeIs(1));
    EXPECT_THAT(
        sent[0].ToString(),
        AllOf(
            StartsWith(R"({"gameSessionId":"s1","command":"GAME_READY","userId":"42","battleId":12,"gameId":"fake",)"
                       R"("playerPreference":[2],"disconnectionBufferTime":15,"appVersion":"","platform":"Android",)"),
            EndsWith(R"("level":4})")));

    Push("GAME_START");
    Push("GAME_START");
    // Forty seconds outlast the wait of about 20 for a start, so an exit here would mean that the
    // wait was not stopped by GAME_START.
    app.Run(40);
    EXPECT_THAT(game->commands, Contains("Start").Times(1));
    EXPECT_THAT(flow->exits, IsEmpty());
    EXPECT_EQ(ReaderWriter::GetData("LAST_PLAYED_BATTLE"), "12");
}

TEST_F(RunningMatch, AnOpponentWhoNeverGetsReadyLeadsToANewSearch) {
    Open();
    // Open has already used 0.1 seconds, so the two checks stand at 19.6 and 20.8 seconds, on
    // either side of the limit.
    app.Run(19.5);
    EXPECT_TRUE(stream->subscriptions.contains(Item));
    app.Run(1.2);
    EXPECT_FALSE(stream->subscriptions.contains(Item));
    EXPECT_THAT(game->commands, Contains("CleanUp true"));
    app.Run(1);
    EXPECT_THAT(flow->exits, ElementsAre("search"));
    // The model reference does not own its object. That it is empty shows that the panel has let
    // go of the view model after the exit.
    EXPECT_FALSE(model);
}

TEST_F(RunningMatch, ThreePlayersGoOnWithoutTheOneWhoIsNotReady) {
    Open({"ann", "bob"});
    app.Run(21);
    // With more than two players the same limit sends a timeout message instead of leaving, and
    // the match still starts when the server says so.
    EXPECT_THAT(Sent(), ElementsAre("GAME_READY 42", "GAME_READY_TIMEOUT 42"));
    Push("GAME_START");
    EXPECT_TRUE(model->IsGameStarted());
}

TEST_F(RunningMatch, AGameThatFailsToSetUpLeadsToOneNewSearch) {
    game->restartsAtOnce = false;
    Open();
    game->OnMatchFailed();
    // Neither the second failure nor the channel coming back may add another exit or subscribe to
    // the item again.
    game->OnMatchFailed();
    stream->Lose();
    stream->Accept();
    app.Run(3);
    EXPECT_THAT(flow->exits, ElementsAre("search"));
    EXPECT_FALSE(stream->subscriptions.contains(Item));
}

// Else his phone, which asks for the result, would let it begin without him.
TEST_F(RunningMatch, AMatchServerThatIsLostBeforeTheStartLeadsToANewSearch) {
    Open();
    // The game calls this when it has lost its match server. In play the same call leads to a
    // result, as ALostMatchServerIsNotTakenForALostNetwork shows, but before the start it must
    // lead to a new search.
    game->ShowResultScreen();
    app.Run(3);
    EXPECT_THAT(flow->exits, ElementsAre("search"));
}

TEST_F(RunningMatch, ARefusedFeeIsToldAlsoBehindAnotherPopup) {
    Open();
    PopUp::Show({.type = PopUpTypes::YES, .message = "News", .yesString = "Fine"});
    Push("WALLET_DEBIT_FAILED");
    // The exit does not wait for the popup in front. The message about the fee does, and appears
    // once "Fine" has closed the other one.
    EXPECT_THAT(flow->exits, ElementsAre("lobby"));
    app.Run(0.5);
    TapButton("Fine");
    app.Run(1);
    EXPECT_TRUE(LabelReading("Wallet debit failed. Please try again later."));
}

TEST_F(RunningMatch, AnotherMatchFoundTakesThePlaceOfThisOne) {
    Open();
    // Takes the messages of session s1 out of the queue, so that the last one read below belongs
    // to what followed MATCH_FOUND.
    Messages();
    Push("MATCH_FOUND", R"({"gameSessionId": "s2", "players": [{"userId": "42"}, {"userId": "bot", "gameLevel": 1}]})");
    EXPECT_FALSE(stream->subscriptions.contains(Item));
    EXPECT_TRUE(stream->subscriptions.contains("gameSession::s2::42"));
    EXPECT_EQ(Messages().back()["gameSessionId"].AsText(), "s2");
}

// In play.

TEST_F(RunningMatch, RelaysScoresEventsAndPings) {
    // The address is the gameServerAddress that Open puts into the match, and 40 is the ping that
    // the game and the opponent must be told.
    FakePinger::Use()->times["match.test"] = {40};
    Begin();
    game->Score("42", 2);
    game->OnGamePlayEvent("wave");
    game->OnCustomDataUpdate("court");
    EXPECT_THAT(Sent(), ElementsAre("SCORE_CHANGE 42 2", "GAME_EVENT 42", "SET_CUSTOM_DATA 42"));
    Push("SCORE_CHANGE", R"({"userId": "ann", "score": 3})");
    EXPECT_EQ(session->gamePlayersMap["ann"].score, 3);

    // The opponent's ping travels inside gamePlayData, which is JSON within a JSON string. The
    // game gets it twice: as the plain event and as "Ping 90 other".
    Push("GAME_EVENT", R"({"userId": "ann", "gamePlayData": "{\"PING_UPDATE\": 90}"})");
    // This message concerns the player himself, so its value of 1 must not reach the game. His own
    // ping comes from the pinger.
    stream->Push(Item, R"({"command": "PING_UPDATE", "userId": "42", "pingValue": 1})");
    app.Run(3);
    EXPECT_THAT(game->commands, ElementsAre(R"(Event ann {"PING_UPDATE": 90})", "Ping 90 other", "Ping 40 own"));
    EXPECT_EQ(Messages().at(0)["gamePlayEventData"].AsText(), R"({"PING_UPDATE":40})");
}

TEST_F(RunningMatch, TheEndOfABotMatchIsReportedForBoth) {
    Begin({"bot"});
    game->Score("bot", 30);
    game->Score("42", 100);
    EXPECT_THAT(Sent(), ElementsAre("SCORE_CHANGE bot 30", "SCORE_CHANGE 42 100"));
    game->End();
    std::vector<Json> sent = Messages();
    ASSERT_THAT(sent, SizeIs(3));
    // The order is fixed: the bot's end goes out before the own one. The bot has no phone, so this
    // one reports both of its scores and its end.
    auto bot = FromJson<PlayerUpdate>(sent[1]), own = FromJson<PlayerUpdate>(sent[2]);
    EXPECT_EQ(std::tuple(bot.command, bot.userId, bot.score, bot.updateTrueSkill, bot.hasWon),
              std::tuple("GAME_END", "bot", 30, false, false));
    EXPECT_EQ(std::tuple(own.command, own.userId, own.score, own.updateTrueSkill, own.hasWon),
              std::tuple("GAME_END", "42", 100, true, true));
    EXPECT_THAT(own.gamePlayStats, Optional(ElementsAre(1, 2, 3)));
    EXPECT_THAT(own.roundWiseAdaptiveBotConfig, Optional(ElementsAre("bold")));
    // Both values lie equally far from the own score of 100, on opposite sides: a nearWin of 112
    // needs a nearLoss of 88.
    EXPECT_THAT(own.nearWin, AllOf(Ge(105), Le(119), Eq(200 - own.nearLoss)));
}

TEST_F(RunningMatch, PassingAnOpponentWhoHasFinishedIsReportedOnceAndTheEndAgain) {
    Begin();
    Push("PLAYER_GAME_END", R"({"userId": "ann", "score": 6})");
    // ann has finished with 6. A score of 6 only draws level, 7 passes her and sends GAME_END
    // ahead of its SCORE_CHANGE, and 8 must not send a second one. The real end below then reports
    // the final 8.
    for (int score : {6, 7, 8}) game->Score("42", score);
    EXPECT_THAT(Sent(), ElementsAre("SCORE_CHANGE 42 6", "GAME_END 42 7", "SCORE_CHANGE 42 7", "SCORE_CHANGE 42 8"));
    game->End();
    EXPECT_THAT(Sent(), ElementsAre("SCORE_CHANGE 42 8", "GAME_END 42 8"));
}

TEST_F(RunningMatch, AnEndThatFailsIsTriedThreeMoreTimes) {
    app.Expect("Failed From on");
    app.Expect("GAME_END LS msg failed after multiple Tries");
    Begin();
    // With each send refused, the first try and three more make four. The last second of the 4.8
    // allowed for them passes inside Sent.
    stream->answer = [](const auto&) { return MessageOutcome::Aborted; };
    game->End();
    app.Run(3.8);
    EXPECT_THAT(Sent(), Contains("GAME_END 42").Times(4));
    EXPECT_TRUE(app.Logged("  GAME_END LS msg failed after multiple Tries"));
}

TEST_F(RunningMatch, AnOpponentWhoVanishesIsToldToTheGame) {
    Begin();
    Push("OPPONENT_DC", R"({"userId": "ann"})");
    EXPECT_THAT(game->commands, Contains("Abandoned ann"));
    EXPECT_THAT(analytics->Sent(), Contains(HasSubstr("opponent_abandoned")));
    game->End();
    // No result is pushed, so the exit comes from the wait running out and the list read below was
    // made on this phone.
    app.Run(6);
    EXPECT_THAT(flow->exits, ElementsAre("result"));
    EXPECT_EQ(session->ResultList()->back().GameAbandoned, true);
}

// The result.

TEST_F(RunningMatch, TheResultWaitsForTheRewardsOfThisMatch) {
    Begin();
    // A reward told before the own end cannot belong to this match, so it must not count towards
    // the three things awaited: the result, the champ points and the XP.
    GainXp(UserXPUpdateReason::GAME_END);
    game->End();
    PushResult();
    GainChampPoints();
    // Its reason is not GAME_END, so it does not complete the set. The update with the right
    // reason two lines below does, and the exit follows with no further time passing.
    GainXp(UserXPUpdateReason::DAILY_REWARD);
    EXPECT_THAT(flow->exits, IsEmpty());
    GainXp(UserXPUpdateReason::GAME_END);
    EXPECT_THAT(flow->exits, ElementsAre("result"));
    EXPECT_EQ(session->GetMyResult(), GameResult::WIN);
    EXPECT_THAT(game->commands, Contains("CleanUp false"));
    EXPECT_FALSE(stream->subscriptions.contains(Item));
    // Long enough for the two-second wait for rewards to run out, which must not bring a second
    // exit.
    app.Run(3);
    EXPECT_THAT(flow->exits, SizeIs(1));
    EXPECT_FALSE(model);
}

TEST_F(RunningMatch, AResultAmidTheMatchEndsItWithItsRewards) {
    Begin();
    PushResult();
    // The game has not reported its end here. The result itself has ended the match, so rewards
    // that follow it count.
    GainXp(UserXPUpdateReason::GAME_END);
    GainChampPoints();
    EXPECT_THAT(flow->exits, ElementsAre("result"));
}

TEST_F(RunningMatch, WithoutRewardsAResultThatCanBeReadShowsAfterTwoSeconds) {
    Begin();
    // Neither this summary of the wrong type nor the empty result after it may start the
    // two-second wait. Otherwise the three seconds that follow would already have led to an exit.
    Push("GAME_RESULT", R"({"sessionSummaries": 5})");
    Push("GAME_RESULT");
    app.Run(3);
    PushResult();
    // The wait counts from the readable result, and PushResult has used 0.1 of it: the checks
    // stand at 1.9 and 2.2 seconds.
    app.Run(1.8);
    EXPECT_THAT(flow->exits, IsEmpty());
    app.Run(0.3);
    EXPECT_EQ(session->GetMyResult(), GameResult::WIN);
}

TEST_F(RunningMatch, AResultInTheLastSecondOfTheWaitIsNotThrownAway) {
    Begin();
    game->End();
    // The result arrives 4.5 seconds after the end and its rewards stay away. At 5.2 seconds the
    // session must still hold the WIN, not AWAITING_RESULT.
    app.Run(4.5);
    PushResult();
    app.Run(0.6);
    EXPECT_EQ(session->GetMyResult(), GameResult::WIN);
}

TEST_F(RunningMatch, TheStandingsOfATournamentNameTheNextEntry) {
    event->isAsyncEnabled = true;
    event->forcedAsyncPlayerCount = 5;
    // Three fees make the indexes 0 to 2 valid. The standings name 1 as the latest for player 42,
    // so the next entry is 2, the last there is.
    event->entryFeeList.resize(3);
    Begin({"bot"});
    game->End();
    Push("GAME_RESULT", R"({"AsyncPlayerResultDataList": [{"userModel": {"userId": "ann"}},
                            {"userModel": {"userId": "42"}, "latestEntryFeeIndex": 1}]})");
    app.Run(2);
    EXPECT_THAT(flow->exits, ElementsAre("result"));
    EXPECT_THAT(session->AsyncPlayerResultDataList, SizeIs(2));
    EXPECT_EQ(event->entryFeeIndex, 2);
}

TEST_F(RunningMatch, LocalResultsRankThoseWhoHaveEndedFirst) {
    using enum PlayerState;
    Open({"ann", "bob", "cy"});
    auto rank = [&](std::vector<std::pair<PlayerState, int>> players) {
        auto next = players.begin();
        // The states are handed out in the order of the map's keys: 42, ann, bob, cy.
        for (auto& [id, player] : session->gamePlayersMap) std::tie(player.playerState, player.score) = *next++;
        std::string line;
        for (const auto& result : LocalResults(*session, GameResult::unknown))
            line += Fill("{0}:{1} ", result.UserId, *result.Rank);
        return line;
    };
    // ann and cy have ended and share rank 1 with 10 points, so the next rank is 3. The 12 points
    // of 42 and bob do not lift them above those who have ended.
    EXPECT_EQ(rank({{PLAYING, 12}, {ENDED, 10}, {DISCONNECTED, 12}, {ENDED, 10}}), "ann:1 cy:1 42:3 bob:4 ");
    EXPECT_EQ(rank({{DISCONNECTED, 1}, {ENDED, 2}, {ABANDONED, 3}, {ENDED, 4}}), "");
}

TEST_F(RunningMatch, AResultMadeHereTellsThePointsOfAnAsyncMatchAndNotItsPackedScore) {
    Begin({"bot"});
    session->isAsyncSession = true;
    // The game reports 32, which stands for 3 points. The lines made here must hold the 3, and the
    // bot, which has not scored, gets 0.
    game->Score("42", 32);
    for (const auto& line : LocalResults(*session, GameResult::INTERNET_DISCONNECTED))
        EXPECT_EQ(line.FinalScore, line.UserId == "42" ? 3 : 0);
    // The server's summary carries no score, so the 3 read below has to come from what this phone
    // knows.
    Push("GAME_RESULT", R"({"sessionSummaries": [{"userId": "42", "result": "ASYNC_CANCELLED"}]})");
    app.Run(3);
    EXPECT_EQ(session->GetMyScore(), 3);
}

// The channel is lost.

enum Length { ThreeSeconds, AMinute, ForGood };

/// Against a person the match moves the channel and hears from it; against a bot it doesn't.
class LostChannel : public RunningMatch, public WithParamInterface<std::tuple<std::string, Length>> {
protected:
    LostChannel() { app.Expect("Failed From on"); }

    /// The server forgets a connection after half a minute. `meanwhile` happens at the start of the loss.
    void Lose(const std::function<void()>& meanwhile = [] {}) {
        stream->Lose();
        app.Run(0.1);
        meanwhile();
        // Three seconds stay within the time the server remembers a connection. The other lengths
        // pass 30 seconds, have the connection forgotten, and wait 30 more, a minute in all.
        app.Run(length == ThreeSeconds ? 3 : 30);
        if (length != ThreeSeconds) {
            stream->LoseForLong();
            app.Run(30);
        }
        // For good means that neither the channel nor an internet that `meanwhile` switched off
        // comes back, and the test goes on in that state.
        if (length == ForGood) return;
        SetOnline(true);
        stream->Accept();
        app.Run(0.1);
    }

    const std::string opponent = std::get<0>(GetParam());
    const Length length = std::get<1>(GetParam());
};

// Two opponents and three lengths give six runs of each TEST_P below.
INSTANTIATE_TEST_SUITE_P(, LostChannel, Combine(Values("ann", "bot"), Values(ThreeSeconds, AMinute, ForGood)));

TEST_P(LostChannel, BeforeTheItemIsConfirmed) {
    // The screen opens while the channel is already down, so its subscription cannot be confirmed
    // before the loss is over.
    Lose([&] { Open({opponent}); });
    if (length == ThreeSeconds) {
        EXPECT_THAT(Sent(), ElementsAre("GAME_READY 42"));
        return;
    }
    // After a minute the channel is back, yet GAME_READY must not go out any more, because the
    // attempt was given up and the player told.
    EXPECT_THAT(Sent(), IsEmpty());
    EXPECT_TRUE(LabelReading(FailedToConnect));
    TapButton("Okay");
    // Waits once more after the tap, to show that no timer left over brings a second exit or
    // another popup.
    app.Run(30);
    EXPECT_THAT(flow->exits, ElementsAre("lobby"));
    EXPECT_FALSE(PopUp::IsPopUpShowing());
}

TEST_P(LostChannel, WhileWaitingForTheStart) {
    Open({opponent});
    // The start is pushed during the loss. It takes effect if the server still knows the
    // connection when the channel returns; after a longer loss the wait for the start has ended in
    // a new search.
    Lose([&] { Push("GAME_START"); });
    if (length == ThreeSeconds)
        EXPECT_TRUE(model->IsGameStarted());
    else
        EXPECT_THAT(flow->exits, ElementsAre("search"));
    EXPECT_FALSE(PopUp::IsPopUpShowing());
}

TEST_P(LostChannel, InPlayWithTheInternet) {
    Begin({opponent});
    Lose([] { SetOnline(false); });
    // Three seconds offline are less than the buffer of 15. The 20 seconds after them would
    // outlast it, so they prove that the countdown stopped when the internet came back.
    app.Run(20);
    if (length == ThreeSeconds) {
        EXPECT_THAT(flow->exits, IsEmpty());
        EXPECT_EQ(session->getMyGameState()->playerState, PlayerState::PLAYING);
    } else {
        EXPECT_THAT(flow->exits, ElementsAre("result"));
        EXPECT_EQ(session->GetMyResult(), GameResult::INTERNET_DISCONNECTED);
    }
}

TEST_P(LostChannel, InPlayByItself) {
    Begin({opponent});
    Lose([&] { game->Score("42", 1); });
    // The phone itself is online, so even a channel that is gone for good does not end the match
    // in play.
    EXPECT_THAT(flow->exits, IsEmpty());
    std::vector<std::string> sent = Sent();
    // Times takes the comparison as 1 or 0. The score arrives once if the channel returns, and
    // GAME_READY is repeated only after a minute, when the server has forgotten the connection.
    EXPECT_THAT(sent, Contains("SCORE_CHANGE 42 1").Times(length != ForGood));
    EXPECT_THAT(sent, Contains("GAME_READY 42").Times(length == AMinute));
    game->End();
    app.Run(21);
    EXPECT_THAT(flow->exits, ElementsAre("result"));
}

TEST_P(LostChannel, AtTheOwnEnd) {
    Begin({opponent});
    Lose([&] { game->End(); });
    PushResult();
    app.Run(2);
    EXPECT_THAT(Sent(), Contains("GAME_END 42").Times(length != ForGood));
    EXPECT_THAT(flow->exits, ElementsAre("result"));
    // After a minute the wait for the result is over and the match has been left with
    // AWAITING_RESULT. The result pushed afterwards must not change that.
    EXPECT_EQ(session->GetMyResult(), length == ThreeSeconds ? GameResult::WIN : GameResult::AWAITING_RESULT);
}

TEST_F(RunningMatch, ANewConnectionGetsTheEndsAgain) {
    Begin({"bot"});
    game->Score("42", 7);
    game->End();
    // Drops the first reports of both ends, so that those found below were sent again on the new
    // connection. The bot's line has no number because its score is 0.
    Messages();
    stream->LoseForLong();
    stream->Accept();
    EXPECT_THAT(Sent(), ElementsAre("GAME_END bot", "GAME_END 42 7"));
}

TEST_F(RunningMatch, AnItemThatIsLostBeforeTheGameIsLoadedIsNotAwaitedForEver) {
    game->restartsAtOnce = false;
    Open();
    app.Run(35);
    // The item was confirmed when the screen opened and is lost before the game has loaded. Being
    // ready later must not rest on that old confirmation, and the failure is told within 31
    // seconds.
    stream->LoseForLong();
    app.Run(0.1);
    game->OnRestartCompletion();
    app.Run(31);
    EXPECT_TRUE(LabelReading(FailedToConnect));
}

TEST_F(RunningMatch, ThreePlayersDoNotWaitForEverOnAChannelThatIsGone) {
    Open({"ann", "bob"});
    // Past the limit of about 20 seconds for getting ready, after which three players go on
    // waiting for the server. The loss of the channel must still bring that wait to an end.
    app.Run(35);
    stream->Lose();
    app.Run(31);
    EXPECT_TRUE(LabelReading(FailedToConnect));
}

TEST_F(RunningMatch, WithoutABufferALossEndsTheMatchAtOnce) {
    data->gameControlParams.disconnectionBufferTime = 0;
    Begin();
    SetOnline(false);
    app.Run(0.05);
    EXPECT_EQ(session->GetMyResult(), GameResult::INTERNET_DISCONNECTED);
}

TEST_F(RunningMatch, ALostMatchServerIsNotTakenForALostNetwork) {
    // The game gives the same signal in both rounds. The reachability of the phone alone decides
    // which result is noted.
    for (bool isOnline : {true, false}) {
        Begin();
        SetOnline(isOnline);
        game->ShowResultScreen();
        EXPECT_EQ(session->GetMyResult(), isOnline ? GameResult::AWAITING_RESULT : GameResult::INTERNET_DISCONNECTED);
    }
}

TEST_F(RunningMatch, AMatchPlayedAloneIsEndedByItsOwnFlow) {
    event->isAsyncEnabled = true;
    event->forcedAsyncPlayerCount = 1;
    // There is no opponent and no GAME_START from a server, so Open stands in for Begin and
    // StartGameInModule starts the play.
    Open({});
    model->SetViewModelForBullsEyeSolo(flow);
    model->StartGameInModule();
    SetOnline(false);
    // One second more than the buffer. The end goes to the solo flow, and neither the server nor
    // the embedded game hears of it.
    app.Run(16);
    EXPECT_THAT(flow->exits, ElementsAre("solo INTERNET_DISCONNECTED"));
    EXPECT_THAT(game->commands, IsEmpty());
    EXPECT_THAT(Sent(), IsEmpty());
}

// The app is put aside.

TEST_F(RunningMatch, OnlyAPauseThatIsTooLongAbandonsTheMatch) {
    Begin();
    app.Run(20);
    auto putAside = [&](double seconds) {
        app.Focus(false);
        // Moves the clock without running a frame, as when the app is suspended. The length of the
        // pause must therefore come from the time at which focus was lost and regained.
        Time().realTime += seconds;
        app.Focus(true);
    };
    // Focus regained without having been lost must not count as a pause, though 20 seconds of play
    // have gone by.
    app.Focus(true);
    putAside(14);
    EXPECT_THAT(flow->exits, IsEmpty());
    // The limit lies between 14 and 16 seconds and holds for a single pause: this one alone is too
    // long.
    putAside(16);
    EXPECT_THAT(flow->exits, ElementsAre("result"));
    EXPECT_EQ(session->GetMyResultSummary()->GameAbandoned, true);
}

TEST_F(RunningMatch, WhereNoPauseIsAllowedOneBeforeTheStartLeadsToTheLobby) {
    data->gameControlParams.acceptablePauseTime = 0;
    Open();
    app.Focus(false);
    app.Focus(true);
    // Outlasts the wait for the start as well. The player stays until he has confirmed the
    // message, and then goes to the lobby and not to a new search.
    app.Run(40);
    EXPECT_THAT(flow->exits, IsEmpty());
    TapButton("Okay");
    EXPECT_THAT(flow->exits, ElementsAre("lobby"));
}

// Rubbish.

TEST_F(RunningMatch, MessagesThatCannotBeReadHaveNoEffect) {
    Begin();
    // Covers empty text, JSON that is no object or is cut short, a command of the wrong type, and
    // known commands whose data is absent, empty or of the wrong type.
    for (const char* rubbish :
         {"", "[]", "7", "{", R"({"command": 3})", R"({"command": "OPPONENT_DC"})",
          R"({"command": "OPPONENT_DC", "data": {}})", R"({"command": "MATCH_FOUND", "data": []})",
          R"({"command": "SCORE_CHANGE", "data": {"userId": "ann", "score": "many"}})"})
        stream->Push(Item, rubbish);
    EXPECT_THAT(Sent(), IsEmpty());
    EXPECT_THAT(game->commands, IsEmpty());
    EXPECT_EQ(session->gamePlayersMap["ann"].playerState, PlayerState::MATCHED);
}

TEST_F(RunningMatch, SurvivesMutatedMessages) {
    const char* messages[] = {
        R"({"command":"GAME_START","data":{"playerIdsArray":["42","ann"],"userUpdates":[{"userId":"ann","score":1}]}})",
        R"({"command":"PLAYER_GAME_END","data":{"userId":"ann","score":3,"opponentState":1}})",
        R"({"command":"GAME_EVENT","data":{"userId":"ann","gamePlayData":"{\"PING_UPDATE\":90}"}})",
        R"({"command":"PING_UPDATE","userId":"ann","pingValue":90})",
        R"({"command":"OPPONENT_DC","data":{"userId":"ann"}})",
        R"({"command":"MATCH_FOUND","data":{"gameSessionId":"s1","players":[{"userId":"42"},{"userId":"ann"}]}})",
        R"({"command":"GAME_RESULT","data":{"sessionSummaries":[{"userId":"42","rank":1,"result":"WIN","reward":{"amount":2.5}}]}})",
    };
    // The fixed seed makes a failure repeatable. Seven messages, mutated three times each, give 21
    // per match and 840 over the 40 matches.
    std::mt19937 luck(7);
    for (size_t match = 1; match <= 40; ++match) {
        Open();
        for (const char* message : messages)
            for (int i = 0; i < 3; ++i) stream->Push(Item, Mutated(message, luck));
        app.Run(0.1);
        // Whatever state the mutated messages left behind, each match must end with exactly one
        // exit, so the count of exits equals the number of the match.
        model->ShowResultPending();
        ASSERT_THAT(flow->exits, SizeIs(match));
    }
}

}
}
