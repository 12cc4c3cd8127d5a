/*
 * Takes a battle session from matchmaking to result and rematch, and checks the helpers that
 * derive fees, labels and ids. Match and End wrap JSON in the server's message form and pass it
 * through BattleUtility's parsers, so parsing and session updates are tested together. The order
 * matters: a partial match gives the player no game state, scores and player states need the
 * players of a found match, and a result is read on top of what came before. The label and fee
 * tests need no match and call BattleUtility directly.
 */
#include "game/battle/flow/BattleSession.h"

#include "game/battle/flow/BattleUtility.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/tournament/data/BattleSessionResult.h"
#include "game/ui/currency/CurrencyTextSpriteData.h"
#include "game/wallet_and_xp/fees/DeductResourceRequest.h"
#include "tests/support/SignedInPlayer.h"

namespace battle {
namespace {

using namespace testing;
using gameContent::BattleEvent;

class Session : public SignedInPlayer {
protected:
    // The default event id 7 and the game id g both end up in the session's pvpGameId, from which
    // the id test reads them back.
    static std::shared_ptr<BattleSession> Make(const std::string& event = R"({"id": 7})") {
        return std::make_shared<BattleSession>(FromJson<std::shared_ptr<BattleEvent>>(event),
                                               FromJson<std::shared_ptr<gameContent::GameData>>(R"({"gameID": "g"})"),
                                               nullptr);
    }
    // The signed-in player is 42 and is placed second on purpose, so that code which takes the
    // first entry for the player's own would fail. The command alone decides how the session
    // treats these same three players.
    void Match(const std::string& command) {
        session->UpdateMatchResponse(BattleUtility::GetMatchmakingResponseFromMessage<MatchFoundResponse>(
            R"({"command": ")" + command + R"(", "data": {"gameSessionId": "s", "players":
                [{"userId": "Zoe", "gameLevel": 1}, {"userId": "42", "gameLevel": 2}, {"userId": "ann"}]}})"));
    }
    // Expects a complete JSON array, since the text is pasted into the message unchanged.
    void End(const std::string& summaries) {
        session->UpdateGameResult(BattleUtility::GetGamePlayResponseFromMessage<SessionEndResponse>(
            R"({"command": "GAME_RESULT", "data": {"sessionSummaries": )" + summaries + "}}"));
    }

    std::shared_ptr<BattleSession> session = Make();
};

TEST_F(Session, ListsThePlayerFirstButSeatsAllByTheirIds) {
    Match("PARTIAL_MATCH_FOUND");
    EXPECT_THAT(session->UserIdArray(), ElementsAre("42", "Zoe", "ann"));
    EXPECT_FALSE(session->getMyGameState());

    // The same three players arrive a second time and replace the partial list, so maxPlayer is 3
    // and not 6.
    Match("MATCH_FOUND");
    EXPECT_EQ(session->opponentPlayerInfo->UserId, "Zoe");
    gameInteraction::MatchInfo info = session->GetUserSummaryInfo();
    std::vector<std::pair<std::string, int>> seats{{info.myInfo->userId, info.myInfo->position}};
    for (const auto& opponent : info.Opponents()) seats.emplace_back(opponent.userId, opponent.position);
    // Seats follow the ids without regard to case: ann comes before Zoe, though by byte value a
    // capital Z would sort first. The server's order, which UserIdArray keeps for the opponents,
    // plays no part here.
    EXPECT_THAT(seats, ElementsAre(Pair("42", 0), Pair("ann", 1), Pair("Zoe", 2)));
    EXPECT_EQ(info.difficultyLevel, 2) << "of the server's second entry";
    EXPECT_EQ(info.roomName, "s");
    EXPECT_EQ(info.maxPlayer, 3);
}

TEST_F(Session, OnlyThoseWhoPlayedToTheEndHaveFinished) {
    // With no opponents known the answer is false, not true for want of anyone still playing.
    EXPECT_FALSE(session->HasAllOtherPlayerFinished().first);
    Match("MATCH_FOUND");
    session->UpdateUserScore("Zoe", 9);
    session->UpdateUserScore("ann", 4);
    session->UpdatePlayerState(PlayerState::ABANDONED, "Zoe");
    session->UpdatePlayerState(PlayerState::ENDED, "ann");
    // An id that isn't in the match is ignored, so it neither joins the players nor keeps the
    // others from being finished.
    session->UpdatePlayerState(PlayerState::PLAYING, "nobody");
    // Zoe's 9 is left out while she counts as having abandoned the match, so the score is ann's 4.
    // Once Zoe has ended too, the result is true with 9.
    EXPECT_THAT(session->HasAllOtherPlayerFinished(), Pair(false, 4));
    EXPECT_FALSE(session->HasAllOtherPlayerDisconnected());
    session->UpdatePlayerState(PlayerState::ENDED, "Zoe");
    EXPECT_THAT(session->HasAllOtherPlayerFinished(), Pair(true, 9));
}

TEST_F(Session, AnAsyncMatchStartsWithThoseThatTheServerNames) {
    Match("PLAY_ASYNC");
    // The command narrows the found players to those it names: Zoe and ann drop out, and nobody
    // isn't added because matchmaking never brought that id. The group id then replaces the
    // session id "s" as the room name.
    session->OnGameStartCommandReceived(
        {.data = {{.playerIdsArray = {{"42", "nobody"}}, .gameSessionGroupId = "group"}}});
    EXPECT_EQ(session->gamePlayersMap.Size(), 1u);
    EXPECT_EQ(session->getMyGameState()->playerState, PlayerState::PLAYING);
    EXPECT_EQ(session->GetUserSummaryInfo().roomName, "group");
}

TEST_F(Session, TheServersResultHoldsOverTheDevicesAndThatOverTheLiveScore) {
    EXPECT_EQ(session->GetMyScore(), -1);
    Match("MATCH_FOUND");
    session->UpdateUserScore("42", 3);
    EXPECT_EQ(session->GetMyScore(), 3);
    session->SetLocalResultList({{"42", 2, 4, false, GameResult::LOSE, std::nullopt}});
    // An empty list doesn't wipe the earlier local result; the score stays 4.
    session->SetLocalResultList({});
    EXPECT_EQ(session->GetMyScore(), 4);
    EXPECT_TRUE(session->GetLastOpponentId().IsNone());

    // Doubled braces stand for single ones in the JSON, and only {0} is filled in. The currency is
    // lowered on purpose, as it must be recognized whatever its case.
    End(Fill(R"([{{"userId": "Zoe"}}, {{"userId": "42", "result": "WIN", "reward": {{"amount": 0}},
        "bonusReward": {{"amount": 2}}, "virtualRewards": [{{"currencyType": "{0}"}}]}}])",
             ToLower(GameConfigManager::Instance->GetTicketCurrency())));
    // The server's summary carries no score, and that reads as 0 instead of falling back to the
    // device's 4.
    EXPECT_EQ(session->GetMyScore(), 0);
    EXPECT_EQ(session->GetMyResult(), GameResult::WIN);
    EXPECT_EQ(session->GetLastOpponentId(), "Zoe");
    const UserPvpSessionSummary& own = *session->GetMyResultSummary();
    // The summary held only a user id, so the user model was added on the way in. A reward of 0
    // still counts as real money here, with a bonus of 2 beside it, and tickets are kept apart
    // from the virtual currency.
    EXPECT_TRUE(own.UserModel && own.IsSelf() && own.IsRealCurrencyReward() && own.IsTicketCurrencyReward());
    EXPECT_FALSE(own.IsVirtualCurrencyReward());

    // A rematch drops the results but remembers the session that was just played.
    session->OnRematch();
    EXPECT_FALSE(session->ResultList());
    EXPECT_EQ(session->lastSessionId, "s");
}

TEST_F(Session, ARealFeeIsAskedForAlone) {
    // Wraps the given fields in a single entry fee and writes each resulting request as type,
    // amount, currency and bonus percentage.
    auto requestsOf = [](const std::string& step) {
        std::vector<std::string> requests;
        for (const auto& one : BattleUtility::GetDeductionRequest(Make(R"({"entryFeeList": [{)" + step + "}]}")))
            requests.push_back(fmt::format("{} {} {} {}", EnumName(one->resourceType), one->deductAmount,
                                           one->currencyCode, one->bonusWalletPercent));
        return requests;
    };
    std::string coins =
        R"("virtualAmountList": [{"amount": 9, "currencyType": "A"}, {"amount": 1, "currencyType": "B"}])";
    EXPECT_THAT(requestsOf(""), IsEmpty());
    EXPECT_THAT(requestsOf(coins), ElementsAre("key 9 A 0", "key 1 B 0"));
    // The real amount displaces both coin requests. It must keep its digits as written: a
    // floating-point number would print as 2.5 here.
    EXPECT_THAT(
        requestsOf(coins + R"(, "realAmount": {"amount": 2.50, "currency": "USD", "maxBonusCutPercentage": 20})"),
        ElementsAre("money 2.50 USD 20"));
}

TEST_F(Session, ASessionsIdNamesItsGameAndEvent) {
    // The suffix has dashes and an underscore of its own, which must not shift where the game and
    // event ids are cut out.
    std::string id = session->pvpGameId + "-17_2-x";
    EXPECT_EQ(BattleUtility::GetGameIdFrom(id), "g");
    EXPECT_EQ(BattleUtility::GetBattleIdFrom(id), "7");
    EXPECT_EQ(BattleUtility::GetGameIdFrom("plain-1"), "plain");
    EXPECT_EQ(BattleUtility::GetBattleIdFrom("plain-1"), "");
}

TEST_F(Session, LabelsJoinTheAmountsThatThereAre) {
    // The columns are cash, tickets, coins and points. Zero and negative amounts are skipped,
    // coins move ahead of tickets when there is no cash, and points show only when nothing else
    // does, so the 9 is lost in the third row but is the label in the last.
    const std::tuple<int, int, int, int, const char*> fees[] = {{0, 0, 0, 0, "FREE"},
                                                                {5, 2, 100, 0, "$5 + 2 + 100"},
                                                                {0, 2, 100, 9, "100 + 2"},
                                                                {5, 0, -100, 0, "$5"},
                                                                {0, 0, 0, 9, "9"}};
    for (auto [cash, tickets, coins, points, label] : fees)
        EXPECT_EQ(BattleUtility::GetEntryFeeText(cash, tickets, coins, false, points, nullptr), label);
    EXPECT_EQ(BattleUtility::GetRewardText(0, 0, 0, 3, false, " | ", "", nullptr, false), "- | 3Bonus\nCash");

    std::string coin = GameConfigManager::Instance->GetVirtualCurrency();
    std::string range = R"({"virtualRewards": [{"amount": 40, "currencyType": ")" + coin + R"("}]})";
    auto event = FromJson<BattleEvent>(R"({"playerCountToRewardList": {"2": [)" + range + "," + range + "]}}");
    CurrencyTextSpriteData sprites;
    std::string text = BattleUtility::GetRewardText(event, " + ", &sprites);
    // The two equal rewards are added up, 40 + 40 = 80, behind one sprite; the icons show that
    // sprite once and no amount.
    EXPECT_EQ(text, sprites.coinSpriteData.GetFormat() + "80");
    EXPECT_EQ(BattleUtility::GetRewardIcons(event, " + ", &sprites), sprites.coinSpriteData.GetFormat());

    using enum gameContent::RewardType;
    std::vector<gameContent::RewardsList> list{{.rewardType = XPMultiplier, .amount = 1.5f}};
    EXPECT_EQ(BattleUtility::GetRewardText(list, " + ", nullptr, false), "1.5x");
    // The 7 is appended last but printed first, so the order of the label doesn't follow the list.
    list.push_back({.dailyRewardType = VirtualCurrency, .rewardType = AbsoluteXP, .amount = 7, .currencyType = coin});
    EXPECT_EQ(BattleUtility::GetRewardText(list, " + ", nullptr, false), "7 + 1.5x");
    list = {
        {.rewardType = VirtualCurrency, .amount = 2, .currencyType = GameConfigManager::Instance->GetTicketCurrency()},
        {.rewardType = VirtualCurrency, .amount = 5, .currencyType = "BALANCE_S"},
        {.DisplayName = "Silver", .rewardType = LootBox, .amount = 1}};
    // The pattern fixes the order and the names, BALANCE_S as shard_balance and Silver as
    // box_silver, and leaves open the markup around them.
    EXPECT_THAT(BattleUtility::GetRewardText(list, " ", nullptr, false),
                testing::MatchesRegex("2 .*shard_balance.*5.*box_silver.*1"));
}

TEST(Standings, AGamesResultIsReadByItsExactNameOrNumber) {
    auto standings = FromJson<tournament::Tournament>(R"({"asyncPlayerResultDataList": [{"underlyingGameStatsList":
        [{"gameResult": "WIN"}, {"gameResult": "6"}, {"gameResult": "win"}, {"gameResult": ""}, {}]}]})");
    std::vector<GameResult> results;
    for (const auto& game : standings.AsyncPlayerResultDataList.at(0).UnderlyingGameStatsList)
        results.push_back(game.GameResult());
    using enum GameResult;
    // The text "6" is read as the number of WIN. A name in the wrong case, an empty text and a
    // missing field give unknown instead of an error.
    EXPECT_THAT(results, ElementsAre(WIN, WIN, unknown, unknown, unknown));
}

}
}
