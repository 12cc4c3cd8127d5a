#include "game/backend/games/Matches.h"

#include "engine/net/LoopbackTransport.h"
#include "engine/net/NetworkPeer.h"
#include "game/backend/realtime/RealTime.h"
#include "game/backend/wallet/SampleAccount.h"
#include "game/battle/gameplay/data/GamePlayResponse.h"
#include "tests/game/backend/MatchCalls.h"
#include "tests/support/Mutate.h"

namespace backend {
namespace {

using namespace testing;
using enum battle::GameResult;

class RunningMatch : public MatchCalls {
protected:
    // The second player of Ann's present match, which is a bot only when she has started alone.
    std::string Bot() const { return ann.match.players.at(1).UserId; }
    /// As the phones of today tell their end.
    void End(Phone& phone, int score, bool hasWon) {
        // Unlike Say, this tells who has won. Both ways are needed, since a bare score and a
        // claimed win are judged differently.
        SayJson(phone, Json()
                           .Set("command", "GAME_END")
                           .Set("gameSessionId", phone.match.gameSessionId)
                           .Set("score", score)
                           .Set("hasWon", hasWon));
    }
    size_t MatchesKept() {
        return server([](Backend& backend) { return backend.Get<Matches>().Count(); });
    }

    Phone ann = Join(Ann), bob = Join(Bob);
};

TEST_F(RunningMatch, StartsWhenAllAreReadyAndPassesOnWhatEachSays) {
    Search(ann, Free), Search(bob, Free);
    TakeSeat(ann), TakeSeat(bob);
    // Being ready twice doesn't stand in for Bob, and his end before the start doesn't count. So
    // Ann still hears nothing.
    Say(ann, "GAME_READY"), Say(ann, "GAME_READY"), Say(bob, "GAME_END", 9);
    EXPECT_THAT(Heard(ann), IsEmpty());
    Say(bob, "GAME_READY"), Say(bob, "GAME_READY");
    Say(ann, "SCORE_CHANGE", 1), Say(ann, "GAME_EVENT"), Say(ann, "SET_CUSTOM_DATA"), Wait(4), Say(ann, "GAME_END", 2);

    EXPECT_THAT(Heard(ann), ElementsAre("GAME_START"));
    // The second GAME_READY of each starts nothing anew, SET_CUSTOM_DATA isn't passed on, and Ann
    // gets none of her own messages back.
    EXPECT_THAT(Heard(bob), ElementsAre("GAME_START", "SCORE_CHANGE", "GAME_EVENT", "PLAYER_GAME_END"));
    EXPECT_THAT(*FromJson<battle::SessionStartResponse>(bob.last["GAME_START"]).playerIdsArray,
                ElementsAre(ann.id, bob.id));
    EXPECT_EQ(bob.last["GAME_EVENT"]["gamePlayData"], "wave");
    auto end = FromJson<battle::UserUpdateResponse>(bob.last["PLAYER_GAME_END"]);
    EXPECT_EQ(std::tuple(end.userId.Str(), end.score, end.opponentState),
              std::tuple(ann.id, 2, battle::UserState::ENDED));
}

// More would fill his line, and he would seem to be gone.
TEST_F(RunningMatch, NobodyHearsMoreThanAPhoneThatPlaysHasToSay) {
    StartPair(ann, bob, ForCoins, 0);
    std::string event(4000, 'x');
    auto shout = [&] {
        return SayJson(ann, Json()
                                .Set("command", "GAME_EVENT")
                                .Set("gameSessionId", ann.match.gameSessionId)
                                .Set("gamePlayEventData", event));
    };
    // Stops at the first denial; the limit of 1000 only keeps a failing test finite. Bob must have
    // heard just as many as were taken, so nothing that was accepted is lost.
    size_t taken = 0;
    while (taken < 1000 && shout()) ++taken;
    EXPECT_THAT(Heard(bob), SizeIs(AllOf(taken, Lt(100))));
    // A second later there is room again for a message of the usual size.
    Wait(1), event = "wave";
    EXPECT_TRUE(shout());
}

// Each of them costs memory for whatever the match tells.
TEST_F(RunningMatch, AnAccountIsHeardOnFivePhonesAtMost) {
    std::vector<Phone> others;
    // With the phone that has joined already these make six, so the oldest has to go.
    for (int i = 0; i < 5; ++i) others.push_back(Join(Ann));
    server([&](Backend& backend) { backend.Get<RealTime>().PushCommand(ann.id, "NEWS", 1); });
    for (Phone& phone : others) EXPECT_THAT(Pushed(phone), Contains("NEWS"));
    // Reads the diary directly, since Pushed would first wait for an answer on a connection that
    // is no longer served.
    EXPECT_THAT(ann.global->News(), Not(Contains(HasSubstr("NEWS"))));
}

// Else whoever takes up the tablet ends the match that is played on the phone.
TEST_F(RunningMatch, WhoHasJustSaidSomethingStillListens) {
    // After both steps Ann has been silent for 10 seconds and Bob for 20. Only he no longer counts
    // as listening.
    server.Step(10);
    SayText(ann, "anything");
    server.Step(10);
    auto listens = [&](const Phone& phone) {
        return server([&](Backend& backend) { return backend.Get<RealTime>().IsListening(phone.id); });
    };
    EXPECT_EQ(std::pair(listens(ann), listens(bob)), std::pair(true, false));
}

TEST_F(RunningMatch, TheScoresDecideWhatEachGets) {
    struct Case {
        int hers, his;
        GameResult herResult, hisResult;
        int herGain, hisGain;
    };
    // The winner gets 180 for his fee of 100 and so gains 80, the loser is 100 down, and a draw
    // gives both fees back.
    for (Case c : {Case{5, 3, WIN, LOSE, 80, -100}, Case{0, 5, LOSE, WIN, -100, 80}, Case{4, 4, TIE, TIE, 0, 0}}) {
        SCOPED_TRACE(c.hers);
        int herCoins = Coins(ann), hisCoins = Coins(bob);
        StartPair(ann, bob, ForCoins);
        // Her first end is replaced by the second as long as Bob hasn't told his. In the first
        // case 1 would lose against his 3, but 5 wins.
        Say(ann, "GAME_END", 1), Say(ann, "GAME_END", c.hers), Say(bob, "GAME_END", c.his);
        EXPECT_THAT(Heard(ann), Contains("GAME_RESULT"));
        EXPECT_THAT(Heard(bob), Contains("GAME_RESULT"));
        EXPECT_EQ(std::pair(*LineOf(ann).Result, *LineOf(bob).Result), std::pair(c.herResult, c.hisResult));
        EXPECT_EQ(LineOf(ann).IsVirtualCurrencyReward(), c.herResult == WIN);
        EXPECT_EQ(std::pair(Coins(ann) - herCoins, Coins(bob) - hisCoins), std::pair(c.herGain, c.hisGain));
    }
}

TEST_F(RunningMatch, NobodyWinsByAnEndThatCantBeTrue) {
    struct Case {
        const char* what;
        int event, seconds, hers, his;
    };
    // Going by points alone, each of these would have a winner. A draw gives the fees back, which
    // leaves both with the 500 they began with.
    for (const Case& c : {Case{"both have won", ForCoins, 60, 7, 8}, Case{"so soon", ForCoins, 10, 7, 0},
                          Case{"so many points", ForCoins, 60, 9, 0}, Case{"both live", Battle, 60, 400, 1000}}) {
        SCOPED_TRACE(c.what);
        // Else the line of an earlier case would pass for that of this one.
        log.clear();
        StartPair(ann, bob, c.event, c.seconds);
        Say(ann, "GAME_END", c.hers), Say(bob, "GAME_END", c.his);
        EXPECT_THAT(Heard(ann), Contains("GAME_RESULT"));
        EXPECT_THAT(Heard(bob), Contains("GAME_RESULT"));
        EXPECT_EQ(std::pair(*LineOf(ann).Result, *LineOf(bob).Result), std::pair(TIE, TIE));
        EXPECT_EQ(std::pair(Coins(ann), Coins(bob)), std::pair(500, 500));
        EXPECT_THAT(log, AllOf(HasSubstr("Nobody wins"), HasSubstr(ann.id), HasSubstr(bob.id)));
    }
}

/// With a stand-in for the match server, which turns away whoever asks, with its report.
class RefereedMatch : public RunningMatch {
protected:
    RefereedMatch() {
        auto wire = std::make_shared<LoopbackTransport::Wire>();
        // Each app has a network of its own, so the server is started within matchServer_ and the
        // address set within the back end. They meet because both transports hold the same wire.
        answering_ = matchServer_([&] {
            Network().transport = std::make_unique<LoopbackTransport>(wire);
            Network().StartServer();
            return Network().OnApproval.Add([this](PeerId, const Bytes& question) {
                asked = AsText(question);
                return Approval::No(reports_);
            });
        });
        server([&](Backend& backend) {
            Network().transport = std::make_unique<LoopbackTransport>(wire);
            backend.Get<Referee>().address = "127.0.0.1";
        });
    }
    void Answer(const match::RoomReport& report) {
        // The report goes by the id of Ann's present match, so a match must have been started
        // before. It stays the answer to each later question until the next call replaces it.
        reports_ = WriteJson(match::RoomReports{{ann.match.gameSessionId, report}});
        // Both sides take turns for 0.2 seconds in all: enough for question and answer, and too
        // short for any deadline of a match.
        for (int step = 0; step < 20; ++step) server.Step(0.01), matchServer_.Step(0.01);
    }
    static match::RoomReport Won(const Phone& phone) {
        return {.winner = phone.id, .winnerPoints = 7, .loserPoints = 5};
    }

    /// The last question.
    std::string asked;

private:
    std::string reports_;
    App matchServer_;
    // Declared behind matchServer_ and therefore destroyed before it, while the event that it
    // belongs to still exists.
    Subscription answering_;
};

TEST_F(RefereedMatch, WhereItsPhonesDisagreeTheMatchServersWordCounts) {
    const match::RoomReport unknown;
    int coins = 500;
    for (bool isKnown : {true, false}) {
        StartPair(ann, bob, ForCoins);
        // Both claim the win. Bob's second end comes after Ann's and changes nothing any more.
        End(bob, 7, true), End(ann, 7, true), End(bob, 8, true);
        Answer(isKnown ? Won(ann) : unknown);
        EXPECT_THAT(asked, HasSubstr(ann.match.gameSessionId.Str()));
        Heard(ann), Heard(bob);
        EXPECT_EQ(std::pair(*LineOf(ann).Result, *LineOf(bob).Result),
                  isKnown ? std::pair(WIN, LOSE) : std::pair(TIE, TIE));
        if (isKnown) {
            // The points come from the report, since by what the phones told it would be 7:7 or
            // 7:8.
            EXPECT_EQ(std::pair(*LineOf(ann).FinalScore, *LineOf(bob).FinalScore), std::pair(7, 5));
        }
        // Counts the expected balance along: 580 after her win, and still 580 after the draw.
        EXPECT_EQ(Coins(ann), coins += isKnown ? 80 : 0);
    }

    // He claims his win while it is still played.
    StartPair(ann, bob, ForCoins);
    End(bob, 7, true);
    // For 25 seconds she keeps on talking, so she isn't taken for gone while his claim stands
    // alone.
    for (int i = 0; i < 5; ++i) Say(ann, "SCORE_CHANGE", 1), Wait(5);
    Answer({.isUndecided = true}), Wait(5);
    // An undecided match can't have been won by Bob, so his early end counts as leaving.
    EXPECT_THAT(Heard(ann), ElementsAre("PLAYER_GAME_END", "OPPONENT_DC")) << "she may cheer to the end";
    End(ann, 2, true), Heard(ann);
    EXPECT_EQ(*LineOf(ann).Result, WIN);
    EXPECT_EQ(std::pair(Coins(ann), Coins(bob)), std::pair(coins + 80, 300));

    // The loser has left, and the match server knows nothing.
    Heard(bob), StartPair(ann, bob, ForCoins);
    // His new search means that he has left. Nobody contradicts her then, and her claim holds
    // without the match server's word.
    End(ann, 7, true), Search(bob, ByLevel), Answer(unknown);
    EXPECT_THAT(Heard(ann), Contains("GAME_RESULT"));

    // The winner's phone dies before it can say so.
    Heard(bob), StartPair(ann, bob, ForCoins);
    End(bob, 7, true), Vanish(ann), Wait(4);
    Answer(Won(ann));
    // Three wins since the loop make 580 + 240 = 820 for her, and three fees take him from 400 to
    // 100.
    EXPECT_EQ(std::pair(Coins(ann), Coins(bob)), std::pair(coins + 240, 100));

    // He has kept a battle from being one, and has won its first point.
    ann = Join(Ann), bob = Join(Bob);
    StartPair(ann, bob, Battle);
    // Even her own phone says that she hasn't won. The report outweighs both of them.
    End(ann, 0, false), End(bob, 1, true), Answer(Won(ann));
    Heard(ann);
    EXPECT_EQ(*LineOf(ann).Result, WIN);

    // He gives up, by which her phone ends at its next point, and then takes it back.
    Heard(bob), StartPair(ann, bob, Free);
    // His first word was that he hadn't won. The later claim can't take that back, although the
    // match server has seen no end.
    End(bob, 0, false), Wait(1), End(bob, 7, true), End(ann, 1, false), Answer({.isUndecided = true});
    Heard(ann);
    EXPECT_EQ(*LineOf(ann).Result, WIN);

    // He has left the match server, and claims the win a moment later than she does.
    Heard(bob), StartPair(ann, bob, Free);
    // The report names a winner without a finished match, which decides between two claims.
    End(ann, 3, true), Wait(1), End(bob, 7, true), Answer({.isUndecided = true, .winner = ann.id});
    Heard(ann);
    EXPECT_EQ(*LineOf(ann).Result, WIN);

    // The loser leaves, and his phone still tells its end before the match server has said that it knows nothing.
    Heard(bob), StartPair(ann, bob, Battle);
    // His abandoning settles the match, so neither his late end nor an unknown report may keep her
    // result from coming.
    End(ann, 400, true), Say(bob, "USER_ABANDONED"), End(bob, 0, false), Answer(unknown);
    EXPECT_THAT(Heard(ann), Contains("GAME_RESULT"));
}

// One after the other, the last of them would wait for minutes.
TEST_F(RunningMatch, AllThatWaitForAMatchServerThatIsGoneGoOnAfterASecond) {
    int answers = 0;
    server([&](Backend& backend) {
        Network().port = 9;
        backend.Get<Referee>().address = "127.0.0.1";
        // A hundred questions at once, and 1.5 seconds of steps. Each must have had its callback
        // by then, which works only if they all wait together.
        for (int match = 0; match < 100; ++match)
            backend.Get<Referee>().Ask(ToText(match), 7, [&](auto&) { ++answers; });
    });
    for (int step = 0; step < 15; ++step) server.Step(0.1);
    EXPECT_EQ(answers, 100);
}

// Whoever gives up has fewer points, and his opponent seldom as many as a whole match brings.
TEST_F(RunningMatch, WhoHasGivenUpTakesNothingFromTheWinner) {
    // The outcome mustn't depend on whose end comes first.
    for (bool isFirst : {true, false}) {
        StartPair(ann, bob, ForCoins);
        if (isFirst) End(ann, 3, true);
        // Tells seven points without a word on who has won, while she claims a win with three. The
        // two don't fit together, so it is a draw.
        Say(bob, "GAME_END", 7);
        if (!isFirst) End(ann, 3, true);
        for (Phone* phone : {&ann, &bob}) EXPECT_THAT(Heard(*phone), Contains("GAME_RESULT"));
        EXPECT_EQ(*LineOf(ann).Result, TIE);
        EXPECT_EQ(std::pair(Coins(ann), Coins(bob)), std::pair(500, 500));
    }
    StartPair(ann, bob, ForCoins);
    // Here his seven points come as a score only, and then he leaves. With no end from him her
    // claim stands.
    Say(bob, "SCORE_CHANGE", 7), End(ann, 3, true), Search(bob, ByLevel);
    Heard(ann);
    EXPECT_EQ(*LineOf(ann).Result, WIN);
}

// At 7:6 he keeps his seven points, and his opponent gets one more.
TEST_F(RunningMatch, WhoseServesRunOutLosesAlsoWithThePointsOfAWinner) {
    StartPair(ann, bob, ForCoins, 60);
    // The phones agree on the winner, so the match is paid although both have seven points or
    // more, which is a draw where each of them only tells a score.
    End(ann, 7, false), End(bob, 8, true);
    Heard(bob);
    EXPECT_EQ(*LineOf(bob).Result, WIN);
    EXPECT_EQ(std::pair(Coins(ann), Coins(bob)), std::pair(400, 580));
}

TEST_F(RunningMatch, NobodyWinsAMatchThatTheOtherOneStillPlays) {
    StartPair(ann, bob, ForCoins, 0);
    Say(ann, "GAME_END", 1);
    // He speaks every five seconds, so for all of the 25 he is neither gone nor finished. Her
    // single point without a claim then decides nothing.
    for (int i = 0; i < 5; ++i) Say(bob, "GAME_EVENT"), Wait(5);
    EXPECT_THAT(Heard(bob), Contains("GAME_RESULT"));
    EXPECT_EQ(*LineOf(bob).Result, TIE);
    EXPECT_EQ(std::pair(Coins(ann), Coins(bob)), std::pair(500, 500));
}

TEST_F(RunningMatch, WhoAdmitsHisDefeatLosesAlsoWhenTheWinnerIsLate) {
    StartPair(ann, bob, ForCoins);
    Say(bob, "SCORE_CHANGE", 6), End(ann, 5, false);
    // The same 25 seconds as in the test before, but she has said that she lost. That is enough
    // for his win, though his phone never tells an end.
    for (int i = 0; i < 5; ++i) Say(bob, "GAME_EVENT"), Wait(5);
    Heard(bob);
    EXPECT_EQ(*LineOf(bob).Result, WIN);
    EXPECT_EQ(std::pair(Coins(ann), Coins(bob)), std::pair(400, 580));
}

TEST_F(RunningMatch, AWinOverABotIsPushedAndBookedOnce) {
    StartAlone(ann, ForCoins);
    Say(ann, "GAME_END", 5);
    // Her own end isn't enough: the bot's score comes from her phone too, and the match waits for
    // it.
    EXPECT_THAT(Heard(ann), IsEmpty());
    Say(ann, "EXP_SCORE", 2, Bot());
    EXPECT_THAT(Heard(ann), ElementsAre("GAME_RESULT"));
    EXPECT_THAT(Pushed(ann), IsSupersetOf({"VIRTUAL_WALLET_UPDATE", "USER_XP_UPDATE", "CHARACTER_XP_UPDATE"}));
    const Json& champ = ann.last["CHARACTER_XP_UPDATE"];
    EXPECT_EQ(champ["xp"].AsInt() - champ["previousXp"].AsInt(), 10);

    // Ends that come after the result bring the same result again, but change neither score nor
    // balance: 500 - 100 + 180 stays 580.
    Say(ann, "GAME_END", 9, Bot()), Say(ann, "GAME_END", 7);
    EXPECT_THAT(Heard(ann), ElementsAre("GAME_RESULT"));
    EXPECT_EQ(std::pair(*LineOf(ann).Result, *LineOf(ann).FinalScore), std::pair(WIN, 5));
    EXPECT_THAT(Pushed(ann), IsEmpty());
    EXPECT_EQ(Coins(ann), 580);

    // The new subscription asks for a snapshot, and still mustn't replay a result that she has
    // already heard.
    Unsubscribe(ann, ann.matchItem), Subscribe(ann, ann.matchItem);
    EXPECT_THAT(Heard(ann), IsEmpty());
    // After five minutes the match is forgotten, so finished ones don't pile up.
    Wait(300);
    EXPECT_EQ(MatchesKept(), 0u);
}

TEST_F(RunningMatch, IsLostByNoSearchOnAnotherPhoneWhileItIsPlayed) {
    Phone tablet = Join(Ann);
    StartPair(ann, bob, ForCoins);
    Say(ann, "SCORE_CHANGE", 1);
    // The phone has just told a score, so the tablet's search is denied instead of ending the
    // match that is being played.
    EXPECT_FALSE(Search(tablet, Free));
    EXPECT_THAT(Heard(bob), Not(Contains("OPPONENT_DC")));
    Wait(11); // the phone lies in a pocket
    // After eleven silent seconds the search is let through, and by it she leaves the match with
    // Bob.
    EXPECT_TRUE(Search(tablet, Free));
    EXPECT_THAT(Heard(bob), Contains("OPPONENT_DC"));

    StartAlone(ann, Async, "ASYNC_MATCH_FOUND", 11); // a long rally against a bot
    // Against a bot, eleven seconds without a message are not yet taken for an idle phone.
    EXPECT_FALSE(Search(tablet, Free));
    server.Step(13); // the phone has fallen silent
    EXPECT_TRUE(Search(tablet, Free));
}

TEST_F(RunningMatch, WhoseOpponentsAllLeaveAtOnceGetsNothingForIt) {
    auto meet = [&](int event) {
        StartPair(ann, bob, event, 1);
        Say(bob, "USER_ABANDONED"), Say(ann, "GAME_END", 1);
        Heard(ann), Heard(bob);
        EXPECT_EQ(*LineOf(ann).Result, WIN);
    };
    auto points = [&] { return Read(Ask(ann.player, "GET", "xp/apps/{app}/user/{user}/userXp"))["points"].AsInt(); };
    // `paid` counts the paid wins so far, each worth 25 coins and 50 points. The second and third
    // follow too soon and add nothing, while the pause of ten seconds lets the fourth count: 550
    // coins and 100 points.
    for (auto [pause, paid] : {std::pair(0, 1), {1, 1}, {1, 1}, {10, 2}}) {
        Wait(pause), meet(Free);
        EXPECT_EQ(std::pair(Coins(ann), points()), std::pair(500 + 25 * paid, 50 * paid));
    }
    // Again too soon after the last one: she neither gains the 80 of a proper win nor loses her
    // fee.
    meet(ForCoins);
    EXPECT_EQ(Coins(ann), 550) << "he has his fee back";
}

// The loser has put his phone away, and the next opponent leaves before the first one is given up.
TEST_F(RunningMatch, AWinThatIsBookedLateIsPaidWhateverTheNextMatchWas) {
    Phone cy = Join("+15550100003");
    StartPair(ann, bob, ForCoins);
    // Bob has told two points and then no more, so her claimed win has to wait until he is given
    // up.
    Say(bob, "SCORE_CHANGE", 2), End(ann, 7, true);
    Wait(5), Heard(ann);
    StartPair(ann, cy, Free, 1);
    Say(cy, "USER_ABANDONED"), Say(ann, "GAME_END", 1);
    // Read while the first match is still open. Its fee has gone already, so its prize later shows
    // as the full 180 and not as 80.
    int coins = Coins(ann);
    Wait(9);
    EXPECT_EQ(Coins(ann), coins + 180);
}

TEST_F(RunningMatch, WhoLeavesHisNextOpponentAtOnceLosesHisStreak) {
    auto streak = [&] {
        return Read(Ask(bob.player, "GET", "games/apps/{app}/user/{user}/stats"))["winStreak"].AsInt();
    };
    StartPair(ann, bob, Free);
    Say(ann, "GAME_END", 2), Say(bob, "GAME_END", 7), Heard(ann), Heard(bob);
    EXPECT_EQ(streak(), 1);
    // He leaves after a single second. Such a match may not count as played, but it must still
    // cost him his streak.
    StartPair(ann, bob, Free, 1);
    Say(bob, "USER_ABANDONED"), Say(ann, "GAME_END", 0);
    EXPECT_EQ(streak(), 0);
}

TEST_F(RunningMatch, AMissionPaysOnce) {
    constexpr int MatchPoint = 143;
    for (int times = 0; times < 2; ++times) {
        StartAlone(ann, MatchPoint);
        Say(ann, "EXP_SCORE", 2, Bot()), Say(ann, "GAME_END", 7);
        Heard(ann);
        EXPECT_EQ(*LineOf(ann).Result, WIN);
        // Both rewards belong to the first win. The second changes nothing, so the balance is 700
        // after either.
        EXPECT_EQ(LineOf(ann).VirtualRewards.size(), times == 0 ? 2u : 0u);
        EXPECT_EQ(Coins(ann), 700);
    }
    EXPECT_TRUE(PlayCounts(ann)[0]["isWon"].AsBool());
}

TEST_F(RunningMatch, AgainstABotThatIsThereAtOnceOnlyThePointsCount) {
    struct Case {
        int told, bot, points;
        GameResult result;
    };
    // The number told isn't the result itself. 42 and 61 count as 4 and 6 points and lose, while
    // 75 against 4 counts as 7, and 71 against 6 as 8.
    for (const Case& c : {Case{42, 7, 4, LOSE}, {61, 8, 6, LOSE}, {71, 6, 8, WIN}, {75, 4, 7, WIN}}) {
        StartAlone(ann, Async, "ASYNC_MATCH_FOUND");
        Say(ann, "GAME_END", c.bot, ann.match.players.at(1).UserId), Say(ann, "GAME_END", c.told);
        Heard(ann);
        EXPECT_EQ(std::pair(LineOf(ann).Result.value(), LineOf(ann).FinalScore.value()), std::pair(c.result, c.points));
    }
}

TEST_F(RunningMatch, WhoPlaysAloneGetsNothingForWhatHeCantHavePlayed) {
    // Allows more entries than the test needs, else the later rounds of the Cup would be turned
    // away.
    Change(Cup, R"({"maxEntryCount": 9, "rivals": null})");
    struct Case {
        const char* what;
        int event;
        const char* answer;
        int seconds, score;
        bool isBelieved;
    };
    // Most cases stand on either side of a limit: 15 seconds are too few in Free and 25 are
    // enough, and in Async 79 is believed after 25 seconds but not after 10.
    for (const Case& c : {Case{"lost at once", Free, "MATCH_FOUND", 0, 0, false},
                          {"won by a point", Free, "MATCH_FOUND", 15, 1, false},
                          {"lost", Free, "MATCH_FOUND", 25, 0, true},
                          {"won so soon", Async, "ASYNC_MATCH_FOUND", 10, 79, false},
                          {"so many points", Async, "ASYNC_MATCH_FOUND", 60, 99, false},
                          {"won", Async, "ASYNC_MATCH_FOUND", 25, 79, true},
                          {"long before the time is over", Cup, "PLAY_ASYNC", 5, 30, false},
                          {"more than the target has", Cup, "PLAY_ASYNC", 40, 9000, false},
                          {"each ball in the middle", Cup, "PLAY_ASYNC", 40, 180, true}}) {
        SCOPED_TRACE(c.what);
        log.clear();
        StartAlone(ann, c.event, c.answer, c.seconds);
        // In the Cup her own score ends the match, so there is no bot to speak for.
        if (c.event != Cup) Say(ann, "EXP_SCORE", 0, Bot());
        Say(ann, "GAME_END", c.score);
        EXPECT_THAT(Heard(ann), ElementsAre("GAME_RESULT"));
        // Compares a count with a bool: a believed end must bring the update exactly once, any
        // other not at all.
        EXPECT_EQ(std::ranges::count(Pushed(ann), "USER_XP_UPDATE"), c.isBelieved);
        EXPECT_EQ(Contains(log, "Nobody wins"), !c.isBelieved);
    }
    StartAlone(ann, Cup, "PLAY_ASYNC");
    // She never tells an end, so the match closes by itself when its time is over. The 9000 points
    // are cut to 180, which the last case above reaches fairly.
    Say(ann, "SCORE_CHANGE", 9000), Wait(500);
    EXPECT_THAT(Heard(ann), ElementsAre("GAME_RESULT"));
    auto table = FromJson<tournament::Tournament>(ann.last["GAME_RESULT"]).AsyncPlayerResultDataList;
    EXPECT_EQ(table.at(0).Score, 180);
}

TEST_F(RunningMatch, WhoLeavesABotAtOnceGetsNoPointsForItAndLosesHisStreak) {
    auto streak = [&] {
        return Read(Ask(ann.player, "GET", "games/apps/{app}/user/{user}/stats"))["winStreak"].AsInt();
    };
    StartAlone(ann, Free);
    Say(ann, "EXP_SCORE", 0, Bot()), Say(ann, "GAME_END", 5), Heard(ann);
    EXPECT_EQ(streak(), 1);
    // No second passes after the start, so leaving by a new search can't count as a match played:
    // no points, but the streak is gone.
    StartAlone(ann, Free, "MATCH_FOUND", 0);
    Search(ann, ByLevel);
    EXPECT_THAT(Pushed(ann), Not(Contains("USER_XP_UPDATE")));
    EXPECT_EQ(streak(), 0);
}

TEST_F(RunningMatch, CashIsPaidIntoWinningsAndBonus) {
    Phone rich = Join(SampleAccount::Phone), other = Join(SampleAccount::Recruiter);
    RealWallet before = Wallet(rich).realWallet;
    StartPair(rich, other, ForCash);
    Say(other, "GAME_END", 1), Say(rich, "GAME_END", 5);
    Heard(rich);
    EXPECT_EQ(LineOf(rich).RealReward->AmountValue(), Decimal::Parse("4.5")) << "as the event's card promises";
    RealWallet after = Wallet(rich).realWallet;
    // Of the fee of 2.50 a fifth, 0.50, comes from the bonus and 2 from the rest. The prize of
    // 4.50 puts 0.50 back and adds 4 to the winnings, which leaves 2 more.
    EXPECT_EQ(after.depositAmount + after.winningsAmount, before.depositAmount + before.winningsAmount + 2);
    EXPECT_EQ(after.bonusAmount, before.bonusAmount); // a fifth of the fee went, and as much came
    EXPECT_THAT(Pushed(rich), Contains("REAL_WALLET_UPDATE")) << "else his phone shows the old balance";
}

TEST_F(RunningMatch, ADearerFeeHoldsOnceEveryPhoneShowsItAndSoDoesItsPrize) {
    // The tokens have to outlast the 25 hours that the loop lets pass.
    Rules().accessTokenSeconds = 7 * 24 * 3600;
    // Serves a cheaper event first, with a fee of 1 and a prize of 1.50, so that the restart
    // raises the price.
    Change(ForCash, R"({"entryFeeList": [{"realAmount": {"amount": 1, "currency": "QEL"}}], "playerCountToRewardList":
        {"2": [{"minRank": 1, "maxRank": 1, "realReward": {"winningAmount": {"amount": 1.5, "currency": "QEL"}}}]}})");
    Restart(); // with the shipped event, whose fee is 2.50
    // Right after the restart the old terms still hold: 1.50 - 1 wins 0.50. A day later the new
    // ones do, and 4.50 - 2.50 wins 2.
    for (auto [hours, won, lost] : {std::tuple(0, "0.50", "1"), std::tuple(25, "2", "2.50")}) {
        Pass(hours * 3600);
        Phone winner = Join(SampleAccount::Phone), loser = Join(SampleAccount::Recruiter);
        auto moneyOf = [&](const Phone& phone) {
            RealWallet wallet = Wallet(phone).realWallet;
            // Adds up all three parts, so it doesn't matter from which of them the fee was taken.
            return wallet.depositAmount + wallet.winningsAmount + wallet.bonusAmount;
        };
        Decimal before = moneyOf(winner), others = moneyOf(loser);
        StartPair(winner, loser, ForCash);
        Say(loser, "GAME_END", 1), Say(winner, "GAME_END", 5);
        EXPECT_EQ(moneyOf(winner) - before, Decimal::Parse(won));
        EXPECT_EQ(others - moneyOf(loser), Decimal::Parse(lost));
    }
}

TEST_F(RunningMatch, TheHistoryNamesTheFeeThatWasTaken) {
    constexpr int New = 999;
    Change(ForCoins, R"({"id": 999, "entryFeeList": [{"virtualAmountList": [{"amount": 100, "currencyType": "COINS"}]},
                                          {"virtualAmountList": [{"amount": 150, "currencyType": "COINS"}]}]})");
    // The event lists two fees, 100 and 150, so the history can't simply name the same one for
    // both matches.
    for (int match = 0; match < 2; ++match) {
        int coins = Coins(ann);
        StartAlone(ann, New);
        // She loses, so her balance falls by the fee and nothing else.
        Say(ann, "GAME_END", 0), Say(ann, "EXP_SCORE", 5, Bot());
        Heard(ann);
        Json history = Read(Ask(ann.player, "GET", "games/apps/{app}/user/{user}/matchHistoryWithUserData?ps=1&pn=0"));
        EXPECT_EQ(history[0]["VirtualEntryFees"][0]["amount"].AsInt(), coins - Coins(ann));
    }
}

TEST_F(RunningMatch, APhoneSpeaksOnlyForItselfAndItsBots) {
    Phone eve = Join("+15550100003");
    StartAlone(eve, Async, "ASYNC_MATCH_FOUND");
    StartPair(ann, bob, Free);
    std::string evesBot = eve.match.players.at(1).UserId;

    // Each message breaks one rule: an end or a farewell in Bob's name, the bot of somebody else's
    // match, a bot's kind of score about herself, and a score below zero.
    EXPECT_FALSE(Say(ann, "GAME_END", 0, bob.id));
    EXPECT_FALSE(Say(ann, "USER_ABANDONED", 0, bob.id));
    EXPECT_FALSE(Say(ann, "GAME_END", 0, evesBot));
    EXPECT_FALSE(Say(ann, "EXP_SCORE", 5));
    EXPECT_FALSE(Say(ann, "GAME_END", -1));
    // Say takes the session's id from `match`, so after the swap each phone speaks to a match in
    // which it has no seat.
    std::swap(ann.match, eve.match);
    EXPECT_FALSE(Say(eve, "GAME_END", 9));
    EXPECT_FALSE(Say(eve, "GAME_END", 0, bob.id));
    EXPECT_FALSE(Say(ann, "GAME_END", 9, evesBot));
    for (Phone* phone : {&ann, &bob, &eve}) EXPECT_THAT(Heard(*phone), IsEmpty());
}

TEST_F(RunningMatch, WhoGoesForGoodLosesWhateverTheScore) {
    struct Case {
        const char* how;
        std::function<void()> go;
        int seconds;
    };
    // The seconds are those until he counts as gone: at once when he searches anew, 6 when he has
    // left the item, 21 when his connection is lost.
    for (const Case& c : {Case{"another search", [&] { Search(bob, ByLevel); }, 0},
                          Case{"to the lobby", [&] { Unsubscribe(bob, bob.matchItem); }, 6},
                          Case{"no network", [&] { Vanish(bob); }, 21}}) {
        SCOPED_TRACE(c.how);
        Heard(bob);
        StartPair(ann, bob, Free);
        // He leads by four points, so only his leaving can explain that she wins.
        Say(bob, "SCORE_CHANGE", 4), Heard(ann);
        c.go();
        // For the search this asks for -1 seconds, which Wait takes as none. For the others it
        // stops a second early, when nothing may have been heard yet.
        Wait(c.seconds - 1);
        if (c.seconds > 0) {
            EXPECT_THAT(Heard(ann), IsEmpty());
        }
        Wait(1);
        EXPECT_THAT(Heard(ann), ElementsAre("OPPONENT_DC"));
        // She hasn't told an end, and may play on for up to ten seconds after he is gone. Then the
        // result comes without one.
        Wait(10);
        EXPECT_THAT(Heard(ann), ElementsAre("GAME_RESULT"));
        EXPECT_EQ(LineOf(ann).Result, WIN);
    }
    // Three wins at 25 coins each.
    EXPECT_EQ(Coins(ann), 575);
    for (const Json& item :
         Read(Ask(bob.player, "GET", "character/apps/{app}/users/{user}/fetchUserCharacters")).Items())
        EXPECT_EQ(item["xp"].AsInt(), item["previousXp"].AsInt()) << "his champ learns nothing from it";
}

TEST_F(RefereedMatch, WhoHasWonMayGoBeforeHisPhoneSaysSo) {
    struct Case {
        const char* how;
        std::function<void()> go;
        int seconds;
    };
    for (const Case& c : {Case{"another search", [&] { Search(ann, ByLevel); }, 1},
                          Case{"to the lobby", [&] { Unsubscribe(ann, ann.matchItem); }, 6},
                          Case{"no network", [&] { Vanish(ann); }, 21}}) {
        SCOPED_TRACE(c.how);
        Heard(ann), Heard(bob);
        int coins = Coins(bob);
        StartPair(ann, bob, ForCoins);
        // By then she would count as gone and lose, but the report says that the match was already
        // won.
        c.go(), Wait(c.seconds), Answer(Won(ann));
        // Bob mustn't hear OPPONENT_DC, since the match had ended before she left.
        EXPECT_THAT(Heard(bob), ElementsAre("GAME_RESULT"));
        EXPECT_EQ(std::pair(*LineOf(bob).Result, Coins(bob) - coins), std::pair(LOSE, -100));
        EXPECT_FALSE(*LineOf(bob).GameAbandoned) << "he still looks at how it has ended";
    }
    EXPECT_EQ(Coins(ann), 500 + 3 * 80);
}

// The back end may even have stood still itself.
TEST_F(RefereedMatch, WhoStillPlaysIsNotGoneThoughNobodyCanReachHisPhone) {
    StartPair(ann, bob, Free);
    Vanish(bob);
    for (int times = 0; times < 2; ++times) {
        // 21 seconds would be enough to give him up. As the match server still sees the match
        // being played, the wait begins anew, and not just once.
        Wait(21), Answer({.isUndecided = true, .isPlayed = true});
        EXPECT_THAT(Heard(ann), IsEmpty());
    }
    // Now it is no longer played, and the report names her, so his absence counts.
    Wait(21), Answer({.isUndecided = true, .winner = ann.id});
    EXPECT_THAT(Heard(ann), ElementsAre("OPPONENT_DC"));
}

TEST_F(RefereedMatch, WhoIsLeftAloneWinsThoughNobodyCanReachHisPhone) {
    for (bool isMissed : {true, false}) { // the match server takes some seconds to miss a phone
        // A new number for each round, so that eve begins with 500 coins and ends with 580 both
        // times.
        Phone eve = Join(isMissed ? "+15550100003" : "+15550100004");
        Heard(ann), StartPair(ann, eve, ForCoins);
        Vanish(eve), Wait(15);
        match::RoomReport report{.isUndecided = true, .isPlayed = !isMissed};
        // The match server misses her phone already and names her as the winner; in the other
        // round it takes the match for still played. Ann has given up in both, so she pays 100
        // each time.
        if (isMissed) report.winner = eve.id;
        Say(ann, "USER_ABANDONED"), Answer(report), Wait(11);
        EXPECT_EQ(std::pair(Coins(ann), Coins(eve)), std::pair(isMissed ? 400 : 300, 580));
    }
}

// All that run wait for its word once the back end has stood still, and a message has 256 kB.
TEST_F(RefereedMatch, TheMatchServerIsAskedAboutAnyNumberOfMatches) {
    // 2000 descriptions of 200 characters make 400,000, more than one message holds. The questions
    // must be spread, and `asked` keeps the last part, which has to reach match 1999.
    const std::string battle(200, 'x');
    server([&](Backend& backend) {
        for (int match = 0; match < 2000; ++match) backend.Get<Referee>().Ask(ToText(match), battle, [](auto&) {});
    });
    Answer({});
    EXPECT_THAT(asked, HasSubstr("1999"));
}

// He read "Match Abandoned", and his champ learnt nothing from a match that he had played to its end.
TEST_F(RefereedMatch, WhoseNetworkFailsRightAfterTheLastPointHasLeftNobody) {
    for (bool isPlayedOut : {true, false}) {
        StartPair(ann, bob, Free);
        // Only she tells an end, and after eleven seconds Bob counts as gone. He loses either way;
        // isPlayedOut decides whether he is said to have abandoned the match.
        End(ann, 7, true), Wait(11);
        match::RoomReport report = Won(ann);
        report.isPlayedOut = isPlayedOut;
        Answer(report), Heard(ann), Heard(bob);
        EXPECT_EQ(std::pair(*LineOf(bob).Result, *LineOf(bob).GameAbandoned), std::pair(LOSE, !isPlayedOut));
    }
}

// Nor because the match server has been started anew, and knows nothing.
TEST_F(RunningMatch, WhoAdmitsHisDefeatDoesNotWinBecauseTheWinnersLastPointIsMissing) {
    StartPair(ann, bob, ForCoins);
    // The last that is known of her is five points, no more than he has. His own word that he
    // hasn't won must decide, not her absence.
    Say(ann, "SCORE_CHANGE", 5), Vanish(ann);
    End(bob, 5, false), Wait(4), Heard(bob);
    EXPECT_EQ(LineOf(bob).Result, LOSE);
}

// A changed phone may have had another one played.
TEST_F(RefereedMatch, TheMatchServerIsAskedAboutTheMatchOfTheEvent) {
    // The changed event ends at three points. The question must carry that rule and not one that a
    // phone might name.
    Change(ForCoins, R"({"game": {"gameSpecificParams": {"PointsToWin": 3}}})");
    for (auto [event, description] : {std::pair(Free, ":7"), {ForCoins, ":3"}, {Battle, "StartingHealth"}}) {
        StartPair(ann, bob, event);
        End(ann, 3, true), End(bob, 1, false), Answer(Won(ann));
        EXPECT_THAT(asked, HasSubstr(description));
        for (Phone* phone : {&ann, &bob}) EXPECT_THAT(Heard(*phone), Contains("GAME_RESULT"));
    }
}

TEST_F(RefereedMatch, OneThatAllHaveLeftBeforeAnybodyHadWonIsADraw) {
    StartPair(ann, bob, ForCoins);
    for (Phone* phone : {&ann, &bob}) Unsubscribe(*phone, phone->matchItem);
    // Six seconds after leaving the item both are gone, and the match server knows of no winner.
    // So neither wins by the other's absence.
    Wait(6), Answer({.isUndecided = true});
    EXPECT_EQ(std::pair(Coins(ann), Coins(bob)), std::pair(500, 500));
}

TEST_F(RunningMatch, OneThatAllHaveLeftIsADraw) {
    StartPair(ann, bob, ForCoins);
    // Her lead of five points mustn't decide it, since she has left as well.
    Say(ann, "SCORE_CHANGE", 5);
    // As when their match server is lost.
    Unsubscribe(ann, ann.matchItem), Unsubscribe(bob, bob.matchItem);
    Wait(20);
    EXPECT_EQ(std::pair(Coins(ann), Coins(bob)), std::pair(500, 500));
}

TEST_F(RunningMatch, WhoIsGoneIsWaitedForUnlessHeIsBeatenAnyway) {
    StartPair(ann, bob, Free);
    Say(bob, "SCORE_CHANGE", 6), Vanish(bob), Heard(ann);
    // With 5 she hasn't beaten his 6, so he may still come back and win. With 7 he can't any more,
    // and a second is enough.
    Say(ann, "GAME_END", 5), Wait(4);
    EXPECT_THAT(Heard(ann), IsEmpty());
    Say(ann, "GAME_END", 7), Wait(1);
    EXPECT_THAT(Heard(ann), ElementsAre("OPPONENT_DC", "GAME_RESULT"));
}

TEST_F(RunningMatch, WhoIsGoneIsWaitedForAlsoWhenAnotherPhoneOfHisLiesInTheLobby) {
    StartPair(ann, bob, Free);
    Vanish(bob), Heard(ann);
    // This phone is connected but doesn't listen to the match. Bob must still get the longer wait
    // of a lost connection, and not the six seconds of somebody who has gone to the lobby.
    Phone other = Join(Bob);
    Wait(15);
    EXPECT_THAT(Heard(ann), IsEmpty());
}

TEST_F(RunningMatch, WhoKeepsHisEndToHimselfLoses) {
    StartPair(ann, bob, Free);
    // He leads 9:5 but never tells his end. After eleven seconds he is taken to have abandoned the
    // match, and his points don't help him.
    Say(bob, "SCORE_CHANGE", 9), Say(ann, "GAME_END", 5);
    Wait(11);
    Heard(bob);
    EXPECT_EQ(std::pair(*LineOf(bob).Result, *LineOf(bob).GameAbandoned), std::pair(LOSE, true));
}

TEST_F(RunningMatch, ABotWaitsForAPhoneThatWasAwayForMinutes) {
    StartAlone(ann, ForCoins);
    Vanish(ann);
    // A person would have been given up after 21 seconds. With a bot nobody is kept waiting, so
    // the match stays open.
    Wait(120);
    Phone back = Join(Ann);
    // A phone that has just joined knows no match, so it takes over the old one, by which it finds
    // its item and speaks.
    back.match = ann.match;
    Subscribe(back, ann.matchItem);
    Say(back, "GAME_READY"), Say(back, "GAME_END", 2, Bot()), Say(back, "GAME_END", 5);
    EXPECT_THAT(Heard(back), ElementsAre("GAME_RESULT"));
    EXPECT_EQ(Coins(back), 580);
}

TEST_F(RunningMatch, OneThatNeverStartsCostsNothing) {
    Search(ann, ForCoins), Search(bob, ForCoins);
    TakeSeat(ann), Say(ann, "GAME_READY");
    // Bob never takes his seat. After 45 seconds she is sent back to searching, and neither a fee
    // nor a played match is counted.
    Wait(45);
    EXPECT_THAT(Heard(ann), ElementsAre("FIND_MATCH"));
    EXPECT_THAT((std::array{Coins(ann), Coins(bob)}), Each(500));
    EXPECT_EQ(PlayCounts(bob)[0]["count"], 0);
}

// Her phone leaves after 20 s, and would pay for a match that begins just then.
TEST_F(RunningMatch, BeginsWithNobodyWhoHasWaitedAsLongAsHisPhoneDoes) {
    Search(ann, ForCoins), Search(bob, ForCoins);
    // She has been ready for 20 seconds and then leaves. His GAME_READY would complete the match,
    // but must not start it with her gone.
    TakeSeat(ann), Say(ann, "GAME_READY"), Wait(20), Unsubscribe(ann, ann.matchItem);
    TakeSeat(bob), Say(bob, "GAME_READY");
    EXPECT_THAT(Heard(bob), IsEmpty());
    // Her new search ends the match that never began, and he is told to look for another one.
    Search(ann, Free);
    EXPECT_THAT(Heard(bob), ElementsAre("FIND_MATCH"));
    EXPECT_THAT((std::array{Coins(ann), Coins(bob)}), Each(500));
}

// In a tunnel, her phone has given the match up before its word comes through.
TEST_F(RunningMatch, BeginsWithNobodyWhosePhoneHasStoppedListening) {
    Search(ann, ForCoins), Search(bob, ForCoins);
    TakeSeat(ann), TakeSeat(bob), Say(bob, "GAME_READY");
    // Her word that she is ready comes after she has left the item. It must not start the match,
    // or both would pay for one that she doesn't see.
    Unsubscribe(ann, ann.matchItem), Say(ann, "GAME_READY"), Search(ann, Free);
    EXPECT_THAT(Heard(bob), ElementsAre("FIND_MATCH"));
    EXPECT_THAT((std::array{Coins(ann), Coins(bob)}), Each(500));
}

TEST_F(RunningMatch, ARestartedBackEndGivesBackTheFeesOfUnfinishedMatchesOnly) {
    StartPair(ann, bob, ForCoins);
    Say(ann, "GAME_END", 5), Say(bob, "GAME_END", 1), Heard(ann), Heard(bob);
    StartPair(ann, bob, ForCoins);
    // The second fee was taken when the killed match began, which left 480 and 300. The first
    // restart brings back 580 and 400, and the second mustn't give the fees back again.
    for (int times = 0; times < 2; ++times) {
        server.Kill(), Restart();
        EXPECT_EQ(std::pair(Coins(ann), Coins(bob)), std::pair(580, 400));
    }
}

TEST_F(RunningMatch, OneThatIsForgottenIsKnownFromTheHistoryOrWasCancelled) {
    auto askAgain = [&](GameResult result) {
        Phone back = Join(Ann);
        back.match = ann.match;
        Subscribe(back, ann.matchItem);
        Say(back, "GAME_READY"), Say(back, "GAME_END", 7);
        // One result answers GAME_READY and the other GAME_END, so a phone that returns learns the
        // outcome whatever it says first.
        EXPECT_THAT(Heard(back), ElementsAre("GAME_RESULT", "GAME_RESULT"));
        EXPECT_EQ(LineOf(back).Result, result);
    };
    StartPair(ann, bob, ForCoins);
    // One second beyond the five minutes for which a match is kept, so the answer has to come from
    // the history.
    Say(ann, "GAME_END", 5), Say(bob, "GAME_END", 1), Wait(301);
    askAgain(WIN);
    Heard(ann), Heard(bob);
    StartPair(ann, bob, ForCoins);
    server.Kill(), Restart();
    // This match was cut off by the kill, and its fees went back. There is no history of it, and
    // the phone hears that it was cancelled.
    askAgain(ASYNC_CANCELLED);
}

TEST_F(RunningMatch, RubbishIsDeniedWithoutAnError) {
    StartPair(ann, bob, Free);
    Json update = Json().Set("gameSessionId", ann.match.gameSessionId).Set("userId", ann.id).Set("score", 3);
    Json request = Json(bob.request).Set("userModel", ToJson(bob.match.players[1]).Set("customGameData", "{}"));
    // A fixed seed, so that a message which fails will fail again on the next run.
    std::mt19937 luck(1);
    for (int i = 0; i < 60; ++i)
        for (const char* command : {"GAME_READY", "SCORE_CHANGE", "GAME_EVENT", "EXP_SCORE", "GAME_END"})
            SayText(ann, Mutated(update.Set("command", command).ToString(), luck));
    // Each request has an id of its own, so that none is passed over as a repetition before it is
    // looked at.
    for (int i = 0; i < 100; ++i) SayText(bob, Mutated(request.Set("requestId", -i).ToString(), luck)), Wait(3);
    EXPECT_THAT(log, Not(HasSubstr("real-time message")));
    EXPECT_THAT(log, Not(HasSubstr("back end")));
}

// ---- alone

class SinglePlayerMatch : public MatchCalls {
protected:
    // The caller names the id of the request, so that a test can send the same one twice.
    WebResponse Begin(const Phone& phone, const std::string& requestId, int event = Bullseye) {
        return Ask(phone.player, "POST", "games/app/{app}/user/{user}/initiateSinglePlayerGameSession",
                   Json().Set("requestId", requestId).Set("pvpGameId", PvpGameId(event)).ToString());
    }
    WebResponse End(const Phone& phone, const Json& id, int score) {
        return Ask(phone.player, "POST", "games/app/{app}/user/{user}/endSinglePlayerGameSession",
                   Json().Set("gameSessionId", id).Set("score", score).ToString());
    }

    Phone ann = Join(Ann), bob = Join(Bob);
};

TEST_F(SinglePlayerMatch, IsPaidAndRewardedOnce) {
    constexpr int New = 999;
    Change(Bullseye,
           R"({"id": 999, "entryFeeList": [{"virtualAmountList": [{"amount": 300, "currencyType": "COINS"}]}]})");
    Json begun = Read(Begin(ann, "first", New));
    // The same id gives the same match and takes no second fee.
    EXPECT_EQ(Read(Begin(ann, "first", New)), begun);
    Wait(60);
    EXPECT_EQ(End(bob, begun["gameSessionId"], 1).status, 404);

    // Kept as if it had come over the channel, so that LineOf can read it.
    Json ended = ann.last["GAME_RESULT"] = Read(End(ann, begun["gameSessionId"], 70));
    EXPECT_EQ(Read(End(ann, begun["gameSessionId"], 99)), ended);
    EXPECT_EQ(std::pair(*LineOf(ann).Result, *LineOf(ann).FinalScore), std::pair(SINGLEPLAYER_COMPLETED, 70));
    EXPECT_THAT(Pushed(ann), Contains("USER_XP_UPDATE").Times(1));
    // 500 - 300 for the fee + 10 as the reward. What is left doesn't pay a second fee of 300, so
    // the next start is refused.
    EXPECT_EQ(Coins(ann), 210);
    EXPECT_EQ(Read(Begin(ann, "second", New))["status"], false);
}

TEST_F(SinglePlayerMatch, IsRewardedAlsoWhenItsScoreComesAfterTheNextOneHasBegun) {
    Json begun = Read(Begin(ann, "first"));
    Pass(60);
    Read(Begin(ann, "second"));
    // The first match is no longer the running one, but its late score must still bring the ten
    // coins.
    Read(End(ann, begun["gameSessionId"], 70));
    EXPECT_EQ(Coins(ann), 510);
}

TEST_F(SinglePlayerMatch, GoesOnWhenTheStartOfAnEarlierOneComesThroughLate) {
    Json begun = Read(Begin(ann, "bullseye-2000"));
    // The number at the end of the id tells which request is older. One that arrives late is
    // refused and mustn't end the match that has begun since.
    EXPECT_EQ(Begin(ann, "bullseye-1000").status, 409);
    Pass(60);
    Read(End(ann, begun["gameSessionId"], 70));
    EXPECT_EQ(Coins(ann), 510);
}

TEST_F(SinglePlayerMatch, BringsNothingWhenNobodyCanHavePlayedIt) {
    int number = 0;
    auto play = [&](int seconds, int score) {
        Json begun = Read(Begin(ann, ToText(++number)));
        Pass(seconds);
        Read(End(ann, begun["gameSessionId"], score));
        return Coins(ann);
    };
    // Begun and never ended, so the first call of `play` also shows that such a match doesn't
    // stand in the way.
    Read(Begin(ann, "left at once"));
    EXPECT_EQ(play(20, 50), 500);
    EXPECT_EQ(play(60, 250), 500) << "eight balls of 30 points";
    EXPECT_THAT(Pushed(ann), Not(Contains("USER_XP_UPDATE")));
    // Eight balls of 30 points make 240, the most that can be true. 250 has just brought nothing,
    // and after 20 seconds not even 50 does.
    EXPECT_EQ(play(60, 240), 510);
    EXPECT_THAT(Pushed(ann), Contains("USER_XP_UPDATE"));
}

TEST_F(SinglePlayerMatch, ItsCallsAreNoWayIntoOrOutOfOtherMatches) {
    // Free has opponents, so it can't be begun by this call.
    EXPECT_EQ(Begin(ann, "first", Free).status, 400);
    StartPair(ann, bob, Free);
    // Nor can a match with an opponent be ended by it, which would otherwise go round all that the
    // other tests check.
    EXPECT_EQ(End(bob, bob.match.gameSessionId, 0).status, 400);
    Say(ann, "SCORE_CHANGE", 1);
    // She has just told a score in her match with Bob, so she counts as playing, and a start from
    // elsewhere mustn't make her lose it.
    EXPECT_EQ(Begin(ann, "on another phone").status, 409);
    EXPECT_THAT(Heard(bob), Not(Contains("OPPONENT_DC")));
}

}
}
