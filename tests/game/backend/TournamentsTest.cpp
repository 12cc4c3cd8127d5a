/*
 * Checks tournaments that players enter one by one and that pay by rank when their time is over:
 * first the ranking alone, then the whole way through web calls and pushed messages. Play() runs
 * one entry up to its GAME_RESULT and Standings() reads the table; then the clock is moved past
 * the end, and coins, history and pushes are compared. TheCup takes the rivals out so that a test
 * knows everyone in the table, while Rivals leaves them in. Players begin with 500 coins, and a
 * first entry to the cup costs 50.
 */
#include "game/backend/games/History.h"
#include "game/backend/games/Payouts.h"
#include "game/backend/games/TournamentGroup.h"
#include "game/backend/games/Tournaments.h"
#include "game/tournament/data/BattleSessionResult.h"
#include "tests/game/backend/MatchCalls.h"

namespace backend {
namespace {

using namespace testing;
using tournament::AsyncTournamentResult;

TEST(TournamentGroup, RanksByTheEventsRule) {
    auto entry = [](int score, GameResult result, bool left = false) {
        return PlayedEntry{{.Score = score, .GameAbandoned = left}, result};
    };
    using enum GameResult;
    // By BEST the first and third entrant tie at 9, for the 50 was abandoned and does not count;
    // both get rank 1 and the next one gets 3. TOTAL compares 10, 12 and 9, RECENT 1, 6 and 9, and
    // total_wins 1, 2 and 0. Who has played nothing gets no rank.
    std::vector<Entrant> entrants{{{}, {entry(9, WIN), entry(1, LOSE)}},
                                  {{}, {entry(6, WIN), entry(6, WIN)}},
                                  {{}, {entry(9, LOSE), entry(50, LOSE, true)}},
                                  {{}, {}}};
    constexpr int None = AsyncTournamentResult::NoRank;
    const std::pair<const char*, std::vector<int>> cases[] = {{"BEST", {1, 3, 1, None}},
                                                              {"TOTAL", {2, 1, 3, None}},
                                                              {"RECENT", {3, 2, 1, None}},
                                                              {"total_wins", {2, 1, 3, None}}};
    for (const auto& [logic, expected] : cases) {
        BattleEvent event;
        event.winScoreLogic = logic;
        TournamentGroup::Scores scores;
        // Scores and entrants belong together by their position, and the lines are expected in
        // that same order, not sorted by rank.
        for (const Entrant& entrant : entrants) scores.push_back(entrant.Score(logic));
        std::vector<int> ranks;
        for (const auto& line : TournamentGroup().LinesOf(entrants, scores, event)) ranks.push_back(line.Rank);
        EXPECT_EQ(ranks, expected) << logic;
    }
}

class TournamentCalls : public MatchCalls {
protected:
    void Play(Phone& phone, int score, int event = Cup, int seconds = 30) {
        StartAlone(phone, event, "PLAY_ASYNC", seconds);
        Say(phone, "GAME_END", score);
        // A failed ASSERT leaves this helper but not the test that called it, which then goes on.
        ASSERT_THAT(Heard(phone), ElementsAre("GAME_RESULT"));
    }
    Json Get(const std::string& path) { return Read(Ask(ann.player, "GET", "games/" + path)); }
    std::vector<AsyncTournamentResult> Standings(const std::string& of) {
        auto answer = FromJson<tournament::TournamentSessionResponse>(Get("apps/{app}/" + of + "/sessionResultData"));
        return answer.BattleSessionResult->PlayerResultDataList;
    }
    void PassHalfADay() {
        Rules().accessTokenSeconds = 100'000;
        // Both sign in again after the limit is raised, so that their new tokens last 100000
        // seconds, more than the 43200 that pass. The second of waiting afterwards is for the
        // settling.
        ann.player = SignIn(Ann, Ann), bob.player = SignIn(Bob, Bob);
        Pass(12 * 3600), Wait(1);
    }

    Phone ann = Join(Ann), bob = Join(Bob);
};

class TheCup : public TournamentCalls {
protected:
    TheCup() { Change(Cup, R"({"rivals": null})"); }

    /// So many with Ann's champ, and scores from 11 on. Gives the last one.
    LeanUser Crowd(int count, const std::string& rules = R"({"forcedAsyncPlayerCount": 2000, "rivals": null})") {
        Change(Cup, rules);
        std::string cup = PvpGameId(Cup);
        LeanUser player = server([&](Backend& backend) { return backend.Get<Players>().Person(ann.id, nullptr); });
        battle::UserPvpSessionSummary line;
        line.GameAbandoned = false, line.EntryFeeIndex = 0, line.Result = GameResult::WIN;
        // The players are entered straight in the backend, with Ann's data under other ids, and
        // pay no fee. Their scores rise with their number: player-1 has 11 points and player-50
        // has 60.
        for (int number = 1; number <= count; ++number)
            server([&](Backend& backend) {
                player.UserId = line.UserId = fmt::format("player-{}", number);
                line.UserModel = player;
                line.FinalScore = 10 + number;
                Match match{.event = backend.Get<Events>().Find(Cup), .seats = {Seat(player)}};
                match.groupId = backend.Get<Tournaments>().Enter(cup, match);
                backend.Get<Tournaments>().Record(match, line);
            });
        return player;
    }
};

TEST_F(TheCup, TakesRisingFeesAndPaysByRankOnceWhenItsDayIsOver) {
    EXPECT_THAT(Standings("liveEvents/108"), IsEmpty());
    Play(ann, 40), Play(bob, 60), Play(ann, 70), Play(ann, 10);
    AsyncTournamentResult own =
        FromJson<tournament::Tournament>(ann.last["GAME_RESULT"]).AsyncPlayerResultDataList.at(0);
    // The result of the third entry tells her best score, 70, and not the 10 just played. The fee
    // index counts from 0, so 2 stands for the third entry.
    EXPECT_EQ(std::tuple(*own.Score, own.Rank, own.LatestEntryFeeIndex), std::tuple(70, 1, 2));
    EXPECT_THAT(own.VirtualRewards, IsEmpty()) << "nothing is won yet";
    Search(ann, Cup);
    EXPECT_THAT(Heard(ann), ElementsAre("EVENT_LIMIT_REACHED"));
    EXPECT_EQ(std::pair(Coins(ann), Coins(bob)), std::pair(275, 450));

    std::string group = "sessionGroup/" + ann.match.gameSessionGroupId;
    EXPECT_EQ(Standings("liveEvents/108").size(), 2u);
    EXPECT_EQ(Get("apps/{app}/country/US/liveTournamentsPlayerCount")[0]["count"], 2);
    Json entries = Get("users/{user}/" + group + "/entryResultData");
    EXPECT_EQ(entries.Items().size(), 3u);
    EXPECT_EQ(entries[1]["score"], 70);
    EXPECT_EQ(Get("apps/{app}/users/{user}/liveEvents/108/entryResultData"), entries);
    EXPECT_EQ(PlayCounts(ann)[0]["occurenceCount"], 3);

    PassHalfADay();
    EXPECT_THAT(Pushed(ann), Contains("GAME_RESULT_UPDATE").Times(3)) << "one for each entry in her history";
    EXPECT_THAT(Pushed(bob), Contains("GAME_RESULT_UPDATE").Times(1));
    EXPECT_EQ(bob.last["GAME_RESULT_UPDATE"]["gameSessionId"], bob.match.gameSessionId.Str());
    // The prizes were paid before this restart and must not come again: 275 + 400 = 675 and 450 +
    // 150 = 600. The finished cup is still found by its group, while the event's own address
    // already shows the next one, which is empty.
    server.Kill(), Restart(), Change(Cup, R"({"rivals": null})"), Wait(1);
    EXPECT_EQ(std::pair(Coins(ann), Coins(bob)), std::pair(675, 600));
    EXPECT_EQ(Standings(group).at(1).Rank, 2);
    EXPECT_EQ(Standings(group).at(1).VirtualRewards.at(0).AmountValue(), 150);
    EXPECT_THAT(Standings("liveEvents/108"), IsEmpty());
    EXPECT_EQ(PlayCounts(ann)[0]["occurenceCount"], 0);
}

TEST_F(TheCup, AnEntryGoesOnWhileHisOtherPhonePlaysTheNextOne) {
    Phone tablet = Join(Ann);
    // This first entry, with fee index 0, ends after the second one on the tablet. Its late result
    // must raise the score from 40 to 60 without setting the index back from 1.
    StartAlone(ann, Cup, "PLAY_ASYNC");
    Play(tablet, 40);
    Say(ann, "GAME_END", 60);
    EXPECT_THAT(Heard(ann), ElementsAre("GAME_RESULT"));
    AsyncTournamentResult own = Standings("liveEvents/108").at(0);
    EXPECT_EQ(std::pair(*own.Score, own.LatestEntryFeeIndex), std::pair(60, 1)) << "by which phones know the next fee";
}

TEST_F(TheCup, ItsEntriesWaitInTheHistoryUntilItIsSettled) {
    auto page = [&](int number) {
        return Get("apps/{app}/user/{user}/matchHistoryWithUserData?ps=2&pn=" + ToText(number));
    };
    Play(ann, 40), Play(bob, 60), Play(ann, 70), Play(ann, 10);
    EXPECT_EQ(page(0).Items().size(), 2u);
    // Ann's three entries fill one page of two and a page of one, newest first, so her 40 comes
    // last. Bob's entry is not among them.
    EXPECT_EQ(page(1)[0]["UserSummaries"][0]["finalScore"], 40);
    EXPECT_THAT(page(2).Items(), IsEmpty());
    auto newest = [&] { return FromJson<battle::UserPvpSessionSummary>(page(0)[0]["UserSummaries"][0]); };
    EXPECT_EQ(newest().Result, battle::GameResult::ASYNC_AWAITING);

    PassHalfADay();
    server.Kill(), Restart(), Wait(1);
    EXPECT_EQ(newest().Result, battle::GameResult::WIN);
    // The newest entry has 10 points, far below her best, but it shows what Ann won in the cup as
    // a whole.
    EXPECT_EQ(newest().VirtualRewards.at(0).AmountValue(), 400);
}

TEST_F(TheCup, ItsPrizeInMoneyStandsInTheHistoryWithItsBonus) {
    Change(Cup, R"({"rivals": null, "playerCountToRewardList": {"8": [{"minRank": 1, "maxRank": 1, "realReward": {
        "winningAmount": {"amount": 4, "currency": "QEL"}, "bonusAmount": {"amount": 0.5, "currency": "QEL"}}}]}})");
    Play(ann, 70);
    PassHalfADay();
    auto own = FromJson<battle::UserPvpSessionSummary>(
        Get("apps/{app}/user/{user}/matchHistoryWithUserData?ps=1&pn=0")[0]["UserSummaries"][0]);
    EXPECT_EQ(own.RealReward->AmountValue(), Decimal::Parse("4.5"));
}

TEST_F(TheCup, ItsPrizeIsToldAsABoostHasRaisedIt) {
    Play(ann, 70);
    server(
        [&](Backend& backend) { backend.Get<Wallets>().Of(ann.id).Extend("VirtualCurrencyMultiplier", 2, 24 * 3600); });
    int coins = Coins(ann);
    PassHalfADay();
    Json history = Get("apps/{app}/user/{user}/matchHistoryWithUserData?ps=1&pn=0");
    auto own = FromJson<battle::UserPvpSessionSummary>(history[0]["UserSummaries"][0]);
    EXPECT_EQ(own.VirtualRewards.at(0).AmountValue(), 800);
    EXPECT_EQ(Coins(ann) - coins, 800);
    std::string group = "sessionGroup/" + ann.match.gameSessionGroupId;
    EXPECT_EQ(Standings(group).at(0).VirtualRewards.at(0).AmountValue(), 800) << "on its own page";
}

TEST_F(TheCup, ItsResultIsInTheHistoryHoweverManyMatchesFollowAnEntry) {
    Play(ann, 70);
    server([&](Backend& backend) {
        // The loop runs once more than the number of matches kept, so one of these falls out. The
        // cup entry is older than all of them but waits for its result, and it stays beside the
        // full number, hence the + 1 below.
        for (size_t number = 0; number <= History::MatchesKept; ++number) {
            Match match{.id = ToText(number), .event = backend.Get<Events>().Find(Free)};
            match.seats.emplace_back(backend.Get<Players>().Person(ann.id, nullptr));
            backend.Get<History>().Note(match, Judge(match));
        }
    });
    PassHalfADay();
    Json history = Get("apps/{app}/user/{user}/matchHistoryWithUserData?ps=100&pn=0");
    ASSERT_EQ(history.Items().size(), History::MatchesKept + 1);
    auto oldest = FromJson<battle::UserPvpSessionSummary>(history.Items().back()["UserSummaries"][0]);
    EXPECT_EQ(oldest.Result, battle::GameResult::WIN);
}

TEST_F(TheCup, AFullOneStaysOpenToItsEntrantsAndAPlaceNotUsedIsFreeAgain) {
    Change(Cup, R"({"forcedAsyncPlayerCount": 3, "rivals": null})");
    Phone cy = Join("+15550100003"), di = Join("+15550100004");
    // Cy searches but does not play, and so holds the third place for a while. Di is turned away,
    // Ann may play again because she is an entrant already, and after 45 seconds the unused place
    // goes to Di.
    Play(ann, 1), Play(bob, 2), Search(cy, Cup), Search(di, Cup);
    EXPECT_THAT(Heard(di), ElementsAre("TOURNAMENT_FULL"));
    Play(ann, 3);
    Wait(45);
    Play(di, 4);
}

// All lines together would be too large for a push, and the match would never end.
TEST_F(TheCup, TellsAPlayersResultHoweverMuchOthersHaveToldOfTheirChamps) {
    Change(Cup, R"({"forcedAsyncPlayerCount": 50, "rivals": null})");
    std::string cup = PvpGameId(Cup);
    server([&](Backend& backend) {
        Match match{.event = backend.Get<Events>().Find(Cup)};
        match.seats.emplace_back(backend.Get<Players>().Person(ann.id, nullptr));
        Seat& seat = match.seats.front();
        // In JSON each quotation mark takes two characters, so one champ needs at least 30000 and
        // the thirty together 900000. Play() below fails unless Ann's result still arrives.
        seat.userModel.CustomGameData = std::string(15'000, '"');
        for (int number = 0; number < 30; ++number) {
            seat.userId = fmt::format("player-{}", number);
            seat.userModel.UserId = seat.userId;
            backend.Get<Tournaments>().Enter(cup, match);
        }
    });
    Play(ann, 40);
}

TEST_F(TheCup, TellsEverybodyHowManyPlayOnceASecondHoweverManyEnter) {
    Phone cy = Join("+15550100003");
    // Bob's earlier pushes are taken out first. The two entries then fall into the same second and
    // make one push, which he gets without having entered.
    Wait(1), Pushed(bob);
    Search(ann, Cup), Search(cy, Cup), Wait(1);
    EXPECT_THAT(Pushed(bob), ElementsAre("ENTRY_COUNT_UPDATE"));
    EXPECT_EQ(bob.last["ENTRY_COUNT_UPDATE"]["count"], 2);
}

// A phone gets what it can show, and the back end reads no more.
TEST_F(TheCup, TellsTheBestAndThePlayerHimselfWhenThousandsPlay) {
    LeanUser player = Crowd(250);
    Play(ann, 5);
    std::vector<AsyncTournamentResult> table = Standings("liveEvents/108");
    // The table holds the 200 best and after them Ann, whose 5 points give her rank 251. The
    // player count still covers all 251.
    EXPECT_EQ(table.size(), 201u);
    EXPECT_EQ(table.front().UserModel->UserId, "player-250");
    EXPECT_EQ(table.front().UserModel->ProfileImage, player.ProfileImage);
    EXPECT_EQ(std::pair(table.back().UserModel->UserId.Str(), table.back().Rank), std::pair(ann.id, 251));
    EXPECT_EQ(Get("apps/{app}/country/US/liveTournamentsPlayerCount")[0]["count"], 251);
}

// All at once, thousands would hold up every phone.
TEST_F(TheCup, PaysItsPlayersOneAfterTheOtherAlsoAcrossARestart) {
    Crowd(50);
    Play(ann, 5);
    auto result = [&] {
        return server([&](Backend& backend) {
            return *backend.Get<History>().LinesOf(ann.id, ann.match.gameSessionId.Str()).at(0).Result;
        });
    };
    Pass(24 * 3600);
    // One step after the end does not reach Ann, who is last of 51 with her 5 points. The restart
    // comes in the middle of the payments, and they must be completed without paying anyone twice:
    // player-50 ends with 900 coins and player-49 with 650.
    server.Step(1);
    EXPECT_EQ(result(), GameResult::ASYNC_AWAITING);
    server.Kill(), Restart();
    Change(Cup, R"({"forcedAsyncPlayerCount": 2000, "rivals": null})");
    Wait(20);
    EXPECT_EQ(result(), GameResult::LOSE);
    server([](Backend& backend) {
        for (auto [place, coins] : {std::pair(50, 500 + 400), {49, 500 + 150}})
            EXPECT_EQ(backend.Get<Wallets>().Of(fmt::format("player-{}", place)).Virtual("COINS").Amount, coins);
    });
}

TEST_F(TheCup, AMatchThatOutlastsTheDayStillCounts) {
    Play(ann, 40);
    Rules().accessTokenSeconds = 100'000;
    bob.player = SignIn(Bob, Bob);
    // Bob starts a minute before the cup ends and reports his score when that minute is over. The
    // cup must wait for him: his 90 beats Ann's 40, and 500 - 50 + 400 = 850.
    Pass(12 * 3600 - 60);
    StartAlone(bob, Cup, "PLAY_ASYNC");
    Wait(60);
    Say(bob, "GAME_END", 90), Wait(1);
    EXPECT_EQ(Coins(bob), 850);
}

TEST_F(TheCup, WaitsForNobodyLongerThanAMatchCanTake) {
    constexpr int Day = 24 * 3600;
    Rules().accessTokenSeconds = 4 * Day;
    ann = Join(Ann), bob = Join(Bob);
    struct Case {
        const char *what, *rules;
        int minutesAtLeast, minutesAtMost;
    };
    for (const Case& one :
         {Case{"at the target", R"({"bullsEye": true, "bullsEyeMatchData": {"totalTime": 30}})", 4, 8},
          Case{"for points", "{}", 25, 35}}) {
        SCOPED_TRACE(one.what);
        Json game = Json().Set("botsEnabled", false).Set("gameSpecificParams", Json::Parse(one.rules));
        Change(Cup, Json().Set("rivals", nullptr).Set("game", game).ToString());
        Play(ann, 40);
        // Moves to 30 seconds before midnight, whatever time the case before has left. Bob tells
        // 70 points but never ends his match. It is ended for him within the limits of the case,
        // and his 70 still beats Ann's 40.
        Pass(Day - 30 - server([](Backend&) { return NowInSeconds(); }) % Day);
        StartAlone(bob, Cup, "PLAY_ASYNC");
        Say(bob, "SCORE_CHANGE", 70);
        // Read after the fee is paid, so that the rise to come is the prize alone.
        int coins = Coins(bob);
        Wait(one.minutesAtLeast * 60);
        EXPECT_EQ(Coins(bob), coins) << "he may still play";
        Wait((one.minutesAtMost - one.minutesAtLeast) * 60);
        EXPECT_EQ(Coins(bob), coins + 400);
        EXPECT_THAT(Heard(bob), ElementsAre("GAME_RESULT"));
    }
}

TEST_F(TheCup, ThatIsTakenAwayGivesBackWhatItsEntrantsHavePaid) {
    int coins = Coins(ann);
    Play(ann, 40), Play(ann, 70);
    EXPECT_LT(Coins(ann), coins);
    // The group's address is noted while the event still has its id; once that is 999, a look at
    // liveEvents/108 could no longer give it.
    std::string cup =
        "sessionGroup/" + Get("apps/{app}/liveEvents/108/sessionResultData")["battleSessionGroupId"].AsText();
    Change(Cup, R"({"id": 999})");
    PassHalfADay();
    EXPECT_THAT(Pushed(ann), Contains("GAME_RESULT_UPDATE"));
    EXPECT_EQ(Coins(ann), coins);
    Json history = Get("apps/{app}/user/{user}/matchHistoryWithUserData?ps=2&pn=0");
    EXPECT_EQ(FromJson<battle::UserPvpSessionSummary>(history[0]["UserSummaries"][0]).Result,
              battle::GameResult::ASYNC_CANCELLED);
    Change(Cup, R"({"rivals": null})");
    EXPECT_THAT(Standings(cup), IsEmpty()) << "a prize that nobody got";
}

TEST_F(TheCup, ThatIsTakenAwayWhileItPaysGivesNobodyHisFeeBesideHisPrize) {
    Crowd(50);
    int coins = Coins(ann);
    // With 90 points Ann stands before player-50, who has 60. The event is taken away one step
    // after the end, when payment has begun, and she must end with the prize of 400 and her fee of
    // 50 still spent.
    Play(ann, 90);
    Pass(24 * 3600);
    server.Step(1);
    Change(Cup, R"({"id": 999})");
    Wait(10);
    server([&](Backend& backend) {
        EXPECT_EQ(backend.Get<Wallets>().Of(ann.id).Virtual("COINS").Amount, coins - 50 + 400);
    });
}

TEST_F(TheCup, ThatIsProlongedBeginsAnewForWhoEntersWhileItPays) {
    Rules().accessTokenSeconds = 24 * 3600;
    ann = Join(Ann);
    int64_t start = server([](Backend&) { return NowInSeconds(); });
    auto lasting = [&](int hours) {
        Json dates = Json().Set("start", ToText(start)).Set("end", ToText(start + hours * 3600));
        Json plan = Json().Set("repetitionID", 1).Set("repetitionKeyValueMap", dates);
        Json rules = Json().Set("rivals", nullptr).Set("forcedAsyncPlayerCount", 2000);
        return rules.Set("repetitions", Json().Add(plan)).ToString();
    };
    // The crowd enters while the cup lasts one hour; then its end moves to two hours, with the
    // same start and repetition number. Ann enters after the first hour. Her 5 points would be
    // last behind scores from 11 to 260, so a first prize of 400 shows that she plays in a new
    // group.
    Crowd(250, lasting(1));
    Change(Cup, lasting(2));
    Pass(3600), server.Step(1);
    int coins = Coins(ann);
    Play(ann, 5);
    Pass(3600), Wait(2);
    EXPECT_EQ(Coins(ann), coins - 50 + 400);
}

// A single date has no number of its own.
TEST_F(TheCup, ThatIsHeldAgainOnAnotherDateBeginsAnew) {
    auto holdForAnHour = [&] {
        int64_t now = 0;
        server([&](Backend&) { now = NowInSeconds(); });
        Json dates = Json().Set("start", ToText(now)).Set("end", ToText(now + 3600));
        Json plan = Json().Set("repetitionID", 1).Set("repetitionKeyValueMap", dates);
        Change(Cup,
               Json().Set("rivals", nullptr).Set("maxEntryCount", 1).Set("repetitions", Json().Add(plan)).ToString());
    };
    // By the last time it has forgotten the ones before.
    for (int daysBefore : {0, 0, 31}) {
        Pass(daysBefore * 24 * 3600), Wait(1);
        ann = Join(Ann);
        holdForAnHour();
        int coins = Coins(ann);
        // One entry is allowed and the repetition number is 1 each time, so this works in the
        // later rounds only if the dates tell the cups apart.
        Play(ann, 40);
        EXPECT_EQ(Standings("liveEvents/108").size(), 1u);
        Search(ann, Cup);
        EXPECT_THAT(Heard(ann), ElementsAre("EVENT_LIMIT_REACHED"));
        PassHalfADay();
        EXPECT_GT(Coins(ann), coins) << "its prize";
    }
}

class Rivals : public TournamentCalls {
protected:
    static constexpr int AceChase = 113, FullHouse = 115;

    Rivals() { ServeAceChase(50); }

    /// With target practice that is over at once.
    void ServeAceChase(int places) {
        Json parameters = Json().Set("bullsEye", true).Set("bullsEyeMatchData", Json().Set("totalTime", 1));
        Json game = Json().Set("botsEnabled", false).Set("gameSpecificParams", parameters);
        Change(AceChase, Json().Set("forcedAsyncPlayerCount", places).Set("game", game).ToString());
    }
    void PlayAceChase(Phone& phone, int score) { Play(phone, score, AceChase, 0); }

    std::vector<AsyncTournamentResult> Table() { return Standings("liveEvents/113"); }
    AsyncTournamentResult AnnsLine() {
        for (const AsyncTournamentResult& line : Table())
            if (line.UserModel->UserId == ann.player.Id()) return line;
        throw std::logic_error("Ann is not in the table.");
    }
};

TEST_F(Rivals, JoinAndOvertakeAPersonWhoseLastPlaceIsPaidOnce) {
    EXPECT_EQ(Table().size(), 6u);
    PlayAceChase(ann, 60);
    EXPECT_EQ(AnnsLine().Rank, 1);
    // Bob's pushes are cleared, and then twenty seconds bring two more rivals with one push each.
    // With the six from the start and Ann that makes 9.
    Pushed(bob), Wait(20);
    EXPECT_THAT(Pushed(bob), ElementsAre("ENTRY_COUNT_UPDATE", "ENTRY_COUNT_UPDATE")) << "also who only looks on";
    EXPECT_EQ(bob.last["ENTRY_COUNT_UPDATE"]["count"], 9);
    EXPECT_EQ(Table().back().State, PlayerState::PLAYING);

    Pass(380), Wait(1);
    int rank = AnnsLine().Rank, coins = Coins(ann);
    EXPECT_THAT(rank, AllOf(Gt(3), Le(20)));
    EXPECT_EQ(AnnsLine().GameResult, GameResult::ASYNC_AWAITING);

    // The first round sees the payment, 100 coins up to rank 10 and 40 below it. The second
    // repeats the checks after a restart: coins, rank and the 19 lines must be the same, so
    // nothing is paid twice.
    for (int start = 0; start < 2; ++start) {
        Wait(20);
        EXPECT_EQ(Coins(ann), coins + (rank <= 10 ? 100 : 40));
        EXPECT_EQ(AnnsLine().Rank, rank);
        EXPECT_THAT(Table(), AllOf(SizeIs(19), Each(Field(&AsyncTournamentResult::GameResult, GameResult::WIN))));
        server.Kill(), Restart();
    }
    Pass(180);
    EXPECT_EQ(Table().size(), 6u) << "the next occurrence";
}

TEST_F(Rivals, TakeOnlyThePlacesThatAreFreeAndBeginNoMatchThatTheEndWouldCut) {
    Search(ann, FullHouse);
    EXPECT_THAT(Heard(ann), ElementsAre("TOURNAMENT_FULL"));

    ServeAceChase(9);
    // The six rivals, Ann and Bob leave one of the nine places. One more rival takes it, and the
    // rest of the minute must bring no tenth.
    PlayAceChase(ann, 10), PlayAceChase(bob, 10), Wait(60);
    EXPECT_EQ(Table().size(), 9u);

    // Leads 385 seconds into the next occurrence, counting 600 for each. The six from the start
    // and Ann make 7: nobody joins in the 30 seconds that follow, since a match begun so late
    // would be cut off by the end.
    Pass(600 - 60 + 385);
    PlayAceChase(ann, 10), Wait(30);
    EXPECT_THAT(Table(), AllOf(SizeIs(7), Each(Field(&AsyncTournamentResult::State, PlayerState::ENDED))));
}

}
}
