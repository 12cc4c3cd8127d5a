// No phone decides a match that two play: what the server believes of what it is told.

#include "engine/net/NetworkPeer.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/match/network/MatchSetup.h"
#include "game/match/network/NetworkManager.h"
#include "game/match/network/RoomReport.h"
#include "game/match/simulation/BallStatus.h"
#include "game/match/simulation/BattleRoundUpdate.h"
#include "game/match/simulation/DarizePlayer.h"
#include "tests/game/match/NetworkedMatch.h"

using namespace engine;
using namespace match;

namespace {

/// The phones have come in. They say only what the test has them say, until it lets them play.
struct FairPlay : testing::Test, OnlineMatch {
    // In the server's game the first phone is the player and the second one the opponent, which
    // the checks on Game() rely on.
    Phone &first = phones.first, &second = phones.second;

    FairPlay() { Wait(0.5); }
    // This calls Step on the phones and not Play, so time passes and messages arrive, but nobody
    // plays the match.
    void Wait(double seconds) {
        for (double passed = 0; passed < seconds; passed += frame) {
            server.Step(frame);
            first.Step(frame);
            second.Step(frame);
        }
    }
    // The call runs inside the phone's own app. The 0.3 seconds after it let the message reach the
    // server before the test looks at the result.
    void Send(Phone& phone, const std::function<void(NetworkManager&)>& send) {
        phone([&] { send(*phone.Session()); });
        Wait(0.3);
    }
    // A champ is two messages, its config and its gear. While the gear of one phone is missing,
    // the server's session isn't GameReady.
    void SendChamp(Phone& phone, const GameplayCharacterInfo& info = {}) {
        Send(phone, [&](NetworkManager& session) {
            session.SetConfig(info);
            session.SetGear(*MatchSetup::Current->selectedChamp);
        });
    }
    void SendValues(Phone& phone, int32_t pointsToWin, uint8_t serveTimeouts) {
        // The method is called by its name with bare numbers, so a test can send values that make
        // no sense, such as a goal of 0.
        Send(phone,
             [&](NetworkManager& session) { session.CallServer("SetGameValuesRpc", pointsToWin, serveTimeouts); });
    }
    void Say(Phone& phone, GenericGameMessageType type, const Json& what) {
        Send(phone, [&](NetworkManager& session) { session.SendGenericMessage(type, what); });
    }
    void SendBattle(Phone& phone, int health) {
        Say(phone, GenericGameMessageType::BattleMatch, ToJson(gameContent::BattleMatch{.StartingHealth = health}));
    }
    // Rounds above 0 means that the match is under way, from where the server no longer takes the
    // goal or a battle from the phones. Returns false if no point comes.
    bool PlayAPoint() {
        return PlayUntil([&] { return Game().Rounds > 0; });
    }
};

}

TEST_F(FairPlay, TheGoalIsWhatBothNameBeforeTheFirstPoint) {
    auto values = [&] { return std::pair<int, int>(Game().pointsToWin, Game().maxServeTimeouts); };
    // They agree on 11 but not on the timeouts, so neither number is taken and 7 and 4 stay. Only
    // when the second phone repeats 2 as well does the pair change.
    SendValues(first, 11, 2);
    SendValues(second, 11, 1);
    EXPECT_EQ(values(), std::pair(7, 4));
    SendValues(second, 11, 2);
    EXPECT_EQ(values(), std::pair(11, 2));
    for (Phone* phone : {&first, &second}) SendValues(*phone, 0, 2);
    EXPECT_EQ(values(), std::pair(11, 2)) << "no match can be played to 0";

    // Once they play, the phones name 7 and 4 themselves, which replaces 11 and 2. After the point
    // even both together can't bring it down to 1.
    ASSERT_TRUE(PlayAPoint());
    for (Phone* phone : {&first, &second}) SendValues(*phone, 1, 1);
    EXPECT_EQ(values(), std::pair(7, 4)) << "as they said when they began to play";
}

TEST_F(FairPlay, ABattleTakesBothAndBeginsWithTheHealthThatTheFirstNames) {
    // The second phone's 1 counts only as its consent. The first phone's 0 starts no battle, and
    // its 60 then does.
    SendBattle(second, 1);
    SendBattle(first, 0);
    EXPECT_EQ(Game().gameMode, GameMode::Normal);
    SendBattle(first, 60);
    EXPECT_EQ(Game().gameMode, GameMode::Battle);
    for (Phone* phone : {&first, &second}) SendChamp(*phone); // later than the battle
    // The battle has begun, so this health comes too late, and both sides keep 60.
    SendBattle(first, 1);
    ASSERT_TRUE(Game().player);
    EXPECT_EQ(Game().player->points(), 60);
    EXPECT_EQ(Game().opponent->points(), 60);
}

// Else a changed phone could have a battle played for points, which the other one takes for health.
TEST_F(FairPlay, WhoAloneKeepsItFromBeingTheEventsMatchHasLost) {
    for (Phone* phone : {&first, &second}) SendChamp(*phone);
    // They disagree, so the goal stays at 7. Measured against an event that wants 7 nobody is to
    // blame, but in one that wants 5 it was the first phone that didn't name it, and the second
    // one wins.
    SendValues(first, 7, 4);
    SendValues(second, 5, 4);
    auto winner = [&](const Json& match) { return server.Session("court")->Report(match).winner; };
    EXPECT_EQ(winner(7), "") << "it is played to 7 all the same";
    EXPECT_EQ(winner(5), "bob");

    // The event takes a list of battles here, and what the phones asked for has to be one of them.
    Json battles = Json::Array{WriteJson(gameContent::BattleMatch{.StartingHealth = 60}), "an older one"};
    SendValues(first, 1, 4);
    SendBattle(second, 60);
    EXPECT_EQ(winner(battles), "bob") << "a match for one point is no battle";
    // Now the first phone asks for a battle as well, but its health of 1 isn't in the list, while
    // the second phone's 60 is.
    SendBattle(first, 1);
    EXPECT_EQ(winner(battles), "bob") << "nor is any other one the event's";
}

TEST_F(FairPlay, AMatchUnderWayBecomesNoBattle) {
    ASSERT_TRUE(PlayAPoint());
    // Both phones ask with a health that is good before the first point, so only the point already
    // played can be the reason for the refusal.
    for (Phone* phone : {&first, &second}) SendBattle(*phone, 60);
    EXPECT_EQ(Game().gameMode, GameMode::Normal);
}

// In a battle it makes the damage, and three times that for whoever needs only his serve.
TEST_F(FairPlay, ARallyIsAsLongAsItsHitsWhateverAPhoneSays) {
    ASSERT_TRUE(PlayAPoint());
    // Three hits since the serve make a rally of 1, with 1 for each side. These are the numbers
    // that no claim below may change.
    ASSERT_TRUE(PlayUntil([&] { return Game().ball->InPlay() && Game().ball->hitsSinceServe == 3; }));
    for (Phone* phone : {&first, &second})
        for (int claimed : {0, 900}) {
            Say(*phone, GenericGameMessageType::BattleRoundUpdate,
                ToJson(BattleRoundUpdate{static_cast<uint32_t>(claimed), claimed, claimed}));
            EXPECT_EQ(Game().ball->rallyLength, 1);
            EXPECT_EQ(std::pair(Game().player->rallies, Game().opponent->rallies), std::pair(1, 1));
        }
}

TEST_F(FairPlay, AChampBringsItsStyleButNoStrengthOfItsOwn) {
    GameplayCharacterInfo champ;
    champ.PlayStyle = "Server";
    champ.Mobility = champ.Power = champ.Accuracy = champ.Crit = champ.Stamina = 580;
    SendChamp(first, champ);
    SendChamp(second);
    ASSERT_TRUE(Game().player);
    EXPECT_EQ(Game().player->PlayStyle(), "Server");
    const GameplayCharacterInfo& taken = Game().player->characterModelInfoData;
    // Of the 2,900 that the phone claims in its five values, nothing arrives.
    EXPECT_EQ(taken.Mobility + taken.Power + taken.Accuracy + taken.Crit + taken.Stamina, 0);
}

TEST_F(FairPlay, NoBallIsStruckBelowTheGroundOrOutOfTheWorld) {
    for (Phone* phone : {&first, &second}) SendChamp(*phone);
    for (Phone* phone : {&first, &second}) Send(*phone, [](NetworkManager& session) { session.PlayerReady(true); });
    struct Row {
        Vec3 champ, ball;
        bool flies;
    };
    // The first three rows each have one impossible place: a ball under the ground, a champ far
    // away, a ball far up. The last row is an ordinary hit, which shows that nothing else held
    // them back. It has to come last, as it puts the ball in play.
    for (auto [champ, ball, flies] : {Row{{1, 0, 1}, {1, -0.9f, 1}, false}, Row{{1e30f, 0, 1}, {1, 1, 1}, false},
                                      Row{{1, 0, 1}, {1, 1e30f, 1}, false}, Row{{1, 0, 1}, {1, 1, 1}, true}}) {
        Send(first, [&](NetworkManager& session) {
            session.HitBallNew(champ, ball, {{1, 1, 1}, {0, 0, -8}}, 0.3f, 1, true, 0, 0, false);
        });
        EXPECT_EQ(Game().ball->InPlay(), flies) << champ.x << " " << ball.y;
    }
}

TEST_F(FairPlay, ASecondSwipeForABallKeepsNobodyFromReturningIt) {
    ASSERT_TRUE(PlayAPoint());
    ASSERT_TRUE(PlayUntil([&] { return Game().ball->InPlay(); }));
    // playerHit on the server means that the first phone struck last, so the swipe comes from the
    // one who has already hit this ball.
    bool isFirst = Game().ball->playerHit;
    Send(isFirst ? first : second, [](NetworkManager& session) {
        Vec3 from = session.game->player->ballHitPosition();
        session.HitBallNew(session.game->player->position, from, {from, {0, 0, -8}}, 0.3f, 1, true, 0, 0, false);
    });
    // The other phone, whose turn it is, must not have been told to let the ball go on.
    EXPECT_FALSE((isFirst ? second : first).Session()->game->ball->continueToCollision);
}

TEST_F(FairPlay, NoBallIsReturnedBeforeItComes) {
    ASSERT_TRUE(PlayAPoint());
    Vec3 place;
    auto comesSoon = [&] {
        const BallStatus& ball = *Game().ball;
        float arrival;
        // The flight is asked when it reaches a depth of 9 on the receiver's side. Both times
        // count from the hit, so the ball is at most 1.3 seconds away, and place is where it will
        // be.
        return ball.InPlay() && ball.trajectory &&
               ball.trajectory->GetHorizontalPosition(ball.playerHit ? -9 : 9, place, arrival) &&
               arrival < ball.ballTime + 1.3f; // after its bounce it is slow
    };
    ASSERT_TRUE(PlayUntil(comesSoon));
    bool firstHasHit = Game().ball->playerHit;
    // place is as the server and the first phone see the court. If the second phone is to return
    // the ball, it needs the place from its own end.
    if (firstHasHit) place = NetworkManager::ReverseSide(place);
    Send(firstHasHit ? second : first, [&](NetworkManager& session) {
        session.HitBallNew({place.x, 0, place.z}, place, {place, {0, 0, -8}}, 0.05f, 1, true, 0, 0, false);
    });
    // The swing is at the right place but too early, so the ball still belongs to the one who hit
    // it.
    EXPECT_EQ(Game().ball->playerHit, firstHasHit);
}

TEST_F(FairPlay, NoServeComesFromTheNet) {
    for (Phone* phone : {&first, &second}) SendChamp(*phone);
    for (Phone* phone : {&first, &second}) Send(*phone, [](NetworkManager& session) { session.PlayerReady(true); });
    bool isFirst = Game().player->serving;
    // A depth of 1 is right at the net.
    Vec3 from(1, 1, 1);
    Send(isFirst ? first : second, [&](NetworkManager& session) {
        session.HitBallNew({1, 0, 1}, from, {from, {0, 0, -8}}, 0.3f, 1, true, 0, 0, false);
    });
    // The serve isn't refused but moved back: ball and champ start near the base line, whichever
    // end it is, hence the absolute values.
    ASSERT_TRUE(Game().ball->InPlay());
    EXPECT_GT(std::abs(Game().ball->ballHitStart.z), 10.5f);
    EXPECT_GT(std::abs(Game().Side(isFirst).position.z), 11.5f);
}

// The back end lets them begin once both phones have said that they are ready, so he can keep the other one waiting.
TEST_F(FairPlay, WhoIsReadyHalfAMinuteBeforeTheOtherOneGainsNothing) {
    for (Phone* phone : {&first, &second}) SendChamp(*phone);
    // Send waits 0.3 seconds and the loop 0.7, so each turn is one second and the whole loop half
    // a minute.
    for (int second = 0; second < 30; ++second, Wait(0.7))
        Send(first, [](NetworkManager& session) { session.PlayerReady(true); });
    EXPECT_EQ(std::pair(Game().player->points(), int(Game().opponentServeTimeouts())), std::pair(0, 0));
}

// Else his opponent gives up after a while, and so loses to him.
TEST_F(FairPlay, WhoIsNeverReadyLosesABattleToo) {
    for (Phone* phone : {&first, &second}) SendChamp(*phone), SendBattle(*phone, 60);
    // This goes on for up to two minutes, and ends sooner if the server ends the match.
    for (int second = 0; second < 120 && !server.Session("court")->gameOver; ++second, Wait(0.7))
        Send(first, [](NetworkManager& session) { session.PlayerReady(true); });
    // The second side's health has gone from 60 to 0, while the first side's is untouched.
    EXPECT_EQ(std::pair(Game().player->points(), Game().opponent->points()), std::pair(60, 0));
}

// The other one's phone takes the match for begun as soon as it has heard of both champs.
TEST_F(FairPlay, WhoLeavesBeforeTheServerHasHeardOfHisGearLosesToo) {
    Send(first, [](NetworkManager& session) { session.SetConfig({}); });
    // Only the server and the second phone move on, so no gear follows from the first. The second
    // phone plays as usual and goes on until its own session is ready, while the server's still
    // isn't.
    for (int step = 0; step < 120 && !second([&] { return second.Session()->GameReady; }); ++step)
        server.Step(frame), second.Play(frame);
    ASSERT_FALSE(server.Session("court")->GameReady);
    first([] { Network().Stop(); });
    for (int step = 0; step < 120 * 60 && !second.won; ++step) server.Step(frame), second.Play(frame);
    // A match that hasn't ended leaves won empty, which counts as a failure here.
    EXPECT_TRUE(second.won.value_or(false));
}

TEST_F(FairPlay, WhoStopsPingingHoldsTheMatchForAMinuteAndLosesIt) {
    ASSERT_TRUE(PlayAPoint());
    second.Expect("CLIENT DISCONNECTED!");
    // The phone is still stepped and stays connected; it only falls silent.
    second.Session()->EnablePing = false;
    // Unlike the fixture's Wait, this has the first phone play on, and it stops as soon as that
    // phone has its result.
    auto wait = [&](double seconds) {
        for (double passed = 0; passed < seconds && !first.won; passed += frame) {
            server.Step(frame);
            first.Play(frame);
            second.Step(frame);
        }
    };
    // 57 seconds are still within the minute, and the 5 that follow make 62.
    wait(57);
    EXPECT_FALSE(Game().opponentDisconnected);
    wait(5);
    EXPECT_TRUE(Game().opponentDisconnected);
    wait(200);
    EXPECT_EQ(first.won, true);
}
