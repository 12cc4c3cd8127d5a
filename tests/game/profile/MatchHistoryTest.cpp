/*
 * Checks the match history: which fetched page is kept, and what the row of a match shows and
 * does. Fetch answers one page request through MatchHistoryUseCase, while Show skips the network
 * and builds a row from a piece of JSON. The rows go onto one shared page, where tests find them
 * by their texts. Times are counted from the moment the fixture is made.
 */
#include "engine/scene/World.h"
#include "game/core/time/DateTimeExtensions.h"
#include "game/match/simulation/GameInstance.h"
#include "game/profile/history/HistoryRows.h"
#include "game/profile/history/MatchHistoryUIEntity.h"
#include "game/profile/history/MatchHistoryUseCase.h"
#include "game/tournament/prizes/TournamentLobbyPrizeRewardItem.h"
#include "game/ui/build/Build.h"
#include "tests/support/Screens.h"
#include "tests/support/SignedInPlayer.h"

using namespace profile;

namespace {

class MatchHistoryTest : public SignedInPlayer {
protected:
    void Fetch(int number, int status, const char* body) {
        app.web.On("GET", "matchHistoryWithUserData", {.status = status, .body = body});
        // Asks for the page with this number, ten matches to a page.
        MatchHistoryUseCase::Get()->GetUserMatchHistory(nullptr, number, 10);
        app.Run(0.1);
    }
    // "own" holds fields of the player's own summary, with the id "42". "more" holds fields of the
    // match and has to end with a comma, while "others" holds further summaries and has to start
    // with one.
    Ref<HistoryRow> Show(const std::string& own, const std::string& more = "", const std::string& others = "") {
        auto entry = FromJson<UserMatchHistoryResponse>("{" + more + R"("userSummaries": [{"userId": "42", )" + own +
                                                        "}" + others + "]}");
        // Timestamps are in milliseconds, so this match was three minutes ago.
        entry.Timestamp = now * 1000 - 180'000;
        return MakeHistoryRow(page.body, std::make_shared<UserMatchHistoryResponse>(std::move(entry)));
    }

    Page page = MakePage("History");
    int64_t now = DateTimeExtensions::CurrentTimeMillis() / 1000;
};

TEST_F(MatchHistoryTest, OnlyAFirstPageThatHasComeIsKept) {
    MatchHistoryUseCase::Register();
    auto& kept = *match::GameInstance::KeptMatchCount;
    Fetch(0, 200, "[{}, {}]");
    EXPECT_THAT(app.web.requests.back().url, testing::HasSubstr("/user/42/matchHistoryWithUserData?pn=0&ps=10"));
    // Neither a later page nor a failed first page touches the two matches kept from the first
    // fetch.
    Fetch(1, 200, "[{}]");
    Fetch(0, 500, "[{}]");
    EXPECT_EQ(kept(), 2);
    // An empty page that arrives properly does replace them, which sets it apart from the failure
    // above.
    Fetch(0, 200, "[]");
    EXPECT_EQ(kept(), 0);
}

TEST_F(MatchHistoryTest, EachKindOfMatchHasItsRow) {
    std::string fee = R"("virtualEntryFees": [{"amount": 1000000, "currencyType": "COINS"}],)";
    Show(R"("result": "WIN", "finalScore": 7, "virtualRewards": [{"amount": 1800000, "currencyType": "COINS"}])", fee,
         R"(, {"userId": "7", "finalScore": 3})");
    Show(R"("result": "LOSE", "gameAbandoned": true)", R"("entryFee": {"amount": 2.50, "currency": "QEL"},)",
         R"(, {"userId": "7", "finalScore": 1})");
    Show(R"("result": "SINGLEPLAYER_COMPLETED", "pvpSessionType": "SINGLE_PLAY", "finalScore": 1250)");
    Show(R"("result": "ASYNC_AWAITING", "finalScore": 90)", fee + R"("battleSessionGroupId": "",)");
    Show(R"("result": "ASYNC_AWAITING", "finalScore": 70)", fee,
         R"(, {"userId": "7", "userModel": {"userName": "<b>TheLongestNameThatThereIs"}})");
    // The rival's name arrives with a bold tag in front and is looked for without it.
    for (const char* text : {"YOU WON", "MATCH ABANDONED", "Free", "IN PROGRESS", "TBD", "TheLongestNameThatThereIs"})
        EXPECT_TRUE(LabelReading(text)) << text;
    ExpectNoScreenFaults("history");
}

TEST_F(MatchHistoryTest, AMatchWithoutAChallengerCountsDownToItsRefund) {
    SetRemote("nasync_battle_refund_time", "100");
    // The refund is due 100 seconds after the time at the end of the session id. That was 35
    // seconds ago, so 65 seconds are left, shown as 01:05.
    auto pending = Show(R"("result": "ASYNC_AWAITING")", Fill(R"("gameSessionId": "a_1_b-{0}",)", now - 35));
    // A tournament brings its own refund time. The three zeros behind {0} turn seconds into
    // milliseconds, and 65 seconds from now gives the same text.
    auto cup =
        Show(R"("result": "ASYNC_AWAITING")", Fill(R"("battleSessionGroupId": "g", "refundTime": {0}000,)", now + 65));
    for (const auto& row : {pending, cup}) EXPECT_EQ(row->refundText->text, "Refund in 01:05");
    // One second past the end of both countdowns.
    app.Step(66);
    for (const auto& row : {pending, cup}) EXPECT_EQ(row->refundText->text, "Refunded");
}

TEST_F(MatchHistoryTest, AFinishedTournamentShowsWhatWasPaid) {
    using Texts = std::vector<std::string>;
    // A reward of 0 is left out. A bonus of 5 shows beside a reward, even one of 0, but not
    // without any reward; of 0 coins and 20 tickets the tickets remain.
    const std::pair<std::string, Texts> cases[] = {
        {R"("reward": {"amount": 0, "currency": "QEL"}, "bonusReward": {"amount": 5})", {"5"}},
        {R"("bonusReward": {"amount": 5})", {}},
        {R"("virtualRewards": [{"amount": 0, "currencyType": "COINS"}, {"amount": 20, "currencyType": "TICKETS"}])",
         {"20"}}};
    for (const auto& [paid, prizes] : cases) {
        auto row = Show(R"("result": "WIN", "rank": 2, "finalScore": 90, )" + paid, R"("battleSessionGroupId": "g",)");
        app.Run(0.1);
        TapButton("Your Rank");
        app.Run(0.5);
        Texts shown;
        for (const auto& item : FindAll<tournament::TournamentLobbyPrizeRewardItem>())
            shown.push_back(item->rewardValueText->text);
        EXPECT_EQ(shown, prizes);
        EXPECT_TRUE(LabelReading("2nd"));
        // The consoling line appears exactly when no prize is listed.
        EXPECT_EQ(bool(LabelReading("No prize this time")), prizes.empty());
        TapButton("OKAY");
        app.Run(0.5);
        EXPECT_FALSE(LabelReading("2nd"));
        // Removes the row, so the next round's tap on "Your Rank" cannot land on this one.
        Destroy(&row->Owner());
    }
}

TEST_F(MatchHistoryTest, ATiedTournamentIsPlayedAgainAndACancelledOneIsNot) {
    int plays = 0;
    // Keeps the subscriptions beyond the loop that makes them, since the taps come later.
    std::vector<Subscription> listening;
    for (std::string result : {"TIE", "ASYNC_CANCELLED"}) {
        auto row = Show(R"("result": ")" + result + '"', R"("battleSessionGroupId": "g",)").As<MatchHistoryUIEntity>();
        listening.push_back(row->OnPlayAgainClicked.Add([&](auto) { ++plays; }));
    }
    app.Run(0.1);
    // Two taps on the tie and one on the cancelled match: 2 plays mean that the cancelled one did
    // nothing.
    for (const char* title : {"YOU TIED", "FAILED TO FIND PLAYERS", "YOU TIED"}) TapButton(title);
    EXPECT_EQ(plays, 2);
}

}
