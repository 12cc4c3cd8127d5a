// Matches between two phones through the dedicated server.

#include <unistd.h>

#include <filesystem>
#include <fstream>

#include "engine/app/Clock.h"
#include "engine/net/NetworkPeer.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/gear/GearAbilityManager.h"
#include "game/gear/GearModelInfoData.h"
#include "game/match/network/NetworkManager.h"
#include "game/match/network/RoomReport.h"
#include "game/match/network/Server.h"
#include "game/match/simulation/BallStatus.h"
#include "game/match/simulation/DarizePlayer.h"
#include "tests/game/match/NetworkedMatch.h"
#include "tests/support/LossyProxy.h"

using namespace engine;
using namespace match;

// The server's decisions are the yardstick. The first phone has to show the same list, and the
// second one the same list with the points swapped.
TEST(NetworkedMatch, IsTheSameOnBothPhonesAndTheServer) {
    OnlineMatch match;
    // Gives the phones time to connect, since the room's game is needed on the next lines.
    match.Play(1);
    std::vector<std::string> decided;
    // The subscription is kept in a variable so that it lasts until the match is over.
    auto listening = match.Game().OnOfficiate.Add([&](bool, BallState state, bool, bool, bool, int first, int second) {
        decided.push_back(fmt::format("{} {}:{}", EnumName(state), first, second));
    });
    match.PlayUntil([&] { return match.phones.IsOver(); });
    match.phones.ExpectSameMatch();
    EXPECT_EQ(match.phones.first.verdicts, decided);
    EXPECT_GT(decided.size(), 7);
}

// Else the server refuses a hit, because for it the ball is still far away.
TEST(NetworkedMatch, ABallBouncesTheSameWayForAll) {
    OnlineMatch match;
    match.Play(1);
    // The last bounce of the current flight. A difference in the calculation grows with each
    // bounce, so it shows best there.
    auto end = [](const GameInstance& game) { return game.ball->trajectory->bouncePositions.back().point; };
    for (int hit = 1; hit <= 3; ++hit) {
        // The ball is asked for first, because the game may not have one yet.
        ASSERT_TRUE(match.PlayUntil([&] { return match.Game().ball && match.Game().ball->hitsSinceServe == hit; }));
        // Twice the 100 ms that a message takes, so both phones know of this stroke before they
        // are compared.
        match.Play(0.2);
        Vec3 first = end(*match.phones.first.Session()->game), second = end(*match.phones.second.Session()->game);
        EXPECT_LT(glm::length(first - end(match.Game())), 0.01f) << "hit " << hit;
        // The second phone sees the court from its own end, so its point is turned round before
        // the comparison.
        EXPECT_LT(glm::length(NetworkManager::ReverseSide(second) - first), 0.01f) << "hit " << hit;
    }
}

// Real datagrams, four times as fast as a player lives: every 20th gets lost, and the others take about 100 ms, some
// longer than the next one.
TEST(NetworkedMatch, IsTheSameOverABadRoad) {
    ServerApp server;
    // Each phone has a road of its own, so the datagrams of one do not pass through the proxy of
    // the other.
    LossyProxy roads[] = {LossyProxy(server.port), LossyProxy(server.port)};
    for (LossyProxy& road : roads) {
        road.lostPercent = 5;
        road.delayedPercent = 100;
    }
    PhonePair phones("court", roads[0].Port(), roads[1].Port(), {});
    // Counts what both have, so the loop goes on until the slower phone has three verdicts too.
    auto seen = [&] { return std::min(phones.first.verdicts.size(), phones.second.verdicts.size()); };
    for (double passed = 0; passed < 300 && seen() < 3; passed += frame) {
        server.Step(frame);
        phones.Play();
        // Two pauses of 2 ms make at least 4 ms of real time for a frame of 16.7 ms, which gives
        // the factor of four.
        for (int pump = 0; pump < 2; ++pump) {
            for (LossyProxy& road : roads) road.Pump();
            usleep(2000);
        }
    }
    ASSERT_GE(seen(), 3);
    // One phone may be a point ahead, so both lists are cut to the same length. The assertion
    // above ensures that nothing is padded with empty verdicts.
    phones.first.verdicts.resize(3);
    phones.second.verdicts.resize(3);
    EXPECT_EQ(phones.first.verdicts, phones.Mirrored());
    // Without a lost datagram the test would have shown nothing about a bad road.
    EXPECT_GT(roads[0].lost + roads[1].lost, 0);
}

// "Abandoning in 4s", read who had already lost.
TEST(MatchServer, WaitsForAPhoneLongerThanThatForItsNetwork) {
    // Read before the server is made, because that changes the working folder and this path is
    // relative.
    std::string data = (std::stringstream() << std::ifstream("content/backend/GameData.json").rdbuf()).str();
    ServerApp server;
    Phone phone("court", server.port);
    phone.Play(frame);
    // Blank and colon are part of the key, so the number begins right behind it. stof reads up to
    // the first character that does not belong to the number.
    for (std::string limit : {"\"acceptablePauseTime\": ", "\"disconnectionBufferTime\": "})
        for (TestApp* end : std::initializer_list<TestApp*>{&server, &phone})
            EXPECT_GT((*end)([] { return Network().transport->settings.timeout; }),
                      std::stof(data.substr(data.find(limit) + limit.size())));
    // The other one's phone may say 500 things at once, and 50 a second.
    EXPECT_GT(server([] { return Network().transport->settings.maxUnconfirmed; }), 500 + 50 * Server::SecondsUntilGone);
}

// The back end believes it over both phones. So nobody may play another match under the name of theirs.
TEST(MatchServer, TellsWhoHasWonTheOnlyMatchOfARoom) {
    const std::string room = "7f0c9c1e-6b0e-4f4b-9d53-0a4f5f3f8a11";
    Wire wire = SlowWire();
    ServerApp server(wire);
    // Connects as one more client and returns the reason with which the server ends the
    // connection: the answer to a question travels in it as well. The wait ends with the
    // connection, or after 40 frames, about 0.67 seconds.
    auto ask = [&](const std::string& connectionData) {
        TestApp caller;
        Network().transport = wire();
        Network().port = server.port;
        // Set before StartClient, like the transport and the port, since it is what the caller
        // shows on connecting.
        Network().connectionData = Bytes(connectionData.begin(), connectionData.end());
        Network().StartClient();
        for (int step = 0; step < 40 && Network().IsClient(); ++step) caller.Step(frame), server.Step(frame);
        return Network().DisconnectReason();
    };
    auto report = [&] {
        // The question also names a room that does not exist. The answer must still contain the
        // real one, else at throws.
        return FromJson<RoomReports>(ask(R"({"reportsOf": {")" + room + R"(": 7, "gone": 7}})")).at(room);
    };

    PhonePair phones(room, server.port, wire);
    // One second is enough for both to join, but not for the match to end.
    for (int step = 0; step < 60; ++step) server.Step(frame), phones.Play();
    EXPECT_TRUE(report().isUndecided && report().isPlayed);
    // A third caller is turned away while the two phones hold their places.
    EXPECT_EQ(ask(R"({"roomName": ")" + room + R"("})"), "the room is full");
    while (!phones.IsOver()) server.Step(frame), phones.Play();
    // The same question as before, now that both phones have an outcome. The names in it are those
    // that PhonePair gives its phones.
    RoomReport last = report();
    EXPECT_EQ(last.winner, *phones.first.won ? "ann" : "bob");
    EXPECT_GT(last.winnerPoints, last.loserPoints);
    EXPECT_TRUE(last.isPlayedOut);
}

// One answer is about all matches that have just ended, and it must fit into a message.
TEST(MatchServer, NamesNobodyAtLength) {
    Wire wire = SlowWire();
    ServerApp server(wire);
    // The user's name is 200,000 letters long and arrives with the connection, so it is the server
    // that has to keep it short.
    Phone first("court", server.port, wire, std::string(200'000, 'x')), second("court", server.port, wire, "bob");
    for (int step = 0; step < 120; ++step) server.Step(frame), first.Play(frame), second.Play(frame);
    // The second phone leaves, so the long name becomes that of the winner.
    second([] { Network().Stop(); });
    for (int step = 0; step < 60; ++step) server.Step(frame), first.Play(frame);
    std::string winner = server.Session("court")->Report(7).winner;
    // The beginning must survive: the name is to be shortened, not dropped.
    EXPECT_TRUE(winner.starts_with("xxx") && winner.size() < 1000) << winner.size();
}

TEST(NetworkedMatch, IsWonByWhoStays) {
    OnlineMatch match;
    Phone &first = match.phones.first, &second = match.phones.second;
    ASSERT_TRUE(match.PlayUntil([&] { return first.verdicts.size() == 2; }));

    // Steps the server and the first phone only. The second app stands still, so to the others it
    // looks like a phone that has fallen silent without saying goodbye.
    auto stay = [&](const std::function<bool()>& done, double seconds) {
        for (double passed = 0; passed < seconds && !done(); passed += frame) {
            match.server.Step(frame);
            first.Play(frame);
        }
        return done();
    };
    // On the server the first phone is the player and the second the opponent.
    EXPECT_TRUE(stay([&] { return !match.Game().opponent->networkResponsive; }, 5));
    // Two points have been decided, yet with one phone silent the match does not count as being
    // played.
    EXPECT_FALSE(match.server.Session("court")->Report(7).isPlayed);
    // Now the transport itself stops, and the silence becomes a lost connection. The server then
    // names the one who stayed, before the match is over.
    second([] { Network().transport->Stop(); });
    EXPECT_TRUE(stay([&] { return match.server.Session("court")->Report(7).winner == "ann"; }, 15));
    EXPECT_TRUE(match.server.Session("court")->Report(7).isUndecided) << "until his serves have run out";
    // The game still runs its course: the absent player's serves have to time out before the match
    // completes.
    EXPECT_TRUE(stay([&] { return first.won.has_value(); }, 200));
    EXPECT_TRUE(first.won.value_or(false));
    // A match that ended because someone left has a winner but was not played to its end.
    EXPECT_FALSE(match.server.Session("court")->Report(7).isPlayedOut);
    // Session gives null once the room is gone, which has to happen within 70 seconds.
    EXPECT_TRUE(stay([&] { return !match.server.Session("court"); }, 70));
}

TEST(NetworkedMatch, GoesOnWithAPhoneThatComesBack) {
    OnlineMatch match;
    Phone &first = match.phones.first, &second = match.phones.second;
    ASSERT_TRUE(match.PlayUntil([&] { return first.verdicts.size() == 2 && match.Game().ball->InPlay(); }));
    second([&] { second.Session()->GamePaused(); });
    // For 30 seconds the second app gets no step at all, while the match goes on without it.
    for (double passed = 0; passed < 30; passed += frame) {
        match.server.Step(frame);
        first.Play(frame);
    }
    // The count at the moment of return. More verdicts afterwards show that play really went on.
    size_t missed = first.verdicts.size();
    second([&] { second.Session()->SyncGame(); });
    ASSERT_TRUE(match.PlayUntil([&] { return match.phones.IsOver(); }));
    EXPECT_GT(first.verdicts.size(), missed);
    EXPECT_NE(*first.won, *second.won);
    // Only the last verdicts are compared, since the second phone has none for the points decided
    // while it was away.
    EXPECT_EQ(first.verdicts.back(), match.phones.Mirrored().back());
}

// "Waiting for opponent...", he had read, and got a fault when the other one was back, or had left for good.
TEST(NetworkedMatch, WhoWaitsForAPhoneThatIsAwayMayStillServe) {
    // Four cases: before a serve or while the players walk home, each with a phone that returns or
    // stays away.
    for (BallState state : {BallState::UNSERVED, BallState::WAITINGFORPLAYERSTOHOME})
        for (bool comesBack : {true, false}) {
            SCOPED_TRACE(fmt::format("{} {}", EnumName(state), comesBack));
            OnlineMatch match;
            Phone &first = match.phones.first, &second = match.phones.second;
            ASSERT_TRUE(
                match.PlayUntil([&] { return first.verdicts.size() == 2 && match.Game().ball->ballState == state; }));
            // The one who does not serve goes away, so that the one under test is the server of
            // the ball. The first phone is the player here.
            Phone& away = match.Game().player->serving ? second : first;
            // Uses Step and not Play, so the network runs but nobody gets ready or swings.
            auto pass = [&](double seconds) {
                for (double passed = 0; passed < seconds; passed += frame)
                    for (TestApp* app : std::initializer_list<TestApp*>{&match.server, &first, &second})
                        app->Step(frame);
            };
            // Without pings the phone seems absent although its connection still stands.
            away.Session()->EnablePing = false;
            pass(15);
            // Either the pings return or the connection is cut for good. Both branches are void,
            // as the operator needs one type.
            comesBack ? void(away.Session()->EnablePing = true) : away([] { Network().transport->Stop(); });
            pass(5);
            // After 15 and 5 seconds the first serve is still his: the time of waiting was not
            // charged to him.
            EXPECT_TRUE(match.Game().PlayersResponsive() && match.Game().firstServe);
            if (!comesBack || state == BallState::UNSERVED) continue;
            // Away for 6 seconds and back for 2, twice over: 16 seconds in all. Repeated absences
            // must not stop the clock each time.
            for (bool pings : {false, true, false, true}) away.Session()->EnablePing = pings, pass(pings ? 2 : 6);
            EXPECT_FALSE(match.Game().firstServe) << "he could hold the match up for ever";
        }
}

// Else it strikes while the ball is still far away for the server.
TEST(NetworkedMatch, ABallIsNeverAheadOfTheServerForAPhoneThatComesBack) {
    OnlineMatch match;
    Phone& second = match.phones.second;
    match.Play(1);
    ASSERT_TRUE(match.PlayUntil([&] { return match.Game().ball && match.Game().ball->InPlay(); }));
    // The first phone has struck, so the ball is flying towards the phone that is about to come
    // back.
    ASSERT_TRUE(match.Game().ball->playerHit);
    // Pausing and returning at once makes the phone fetch the state of a ball in flight, which is
    // already old when it arrives.
    second([&] {
        second.Session()->GamePaused();
        second.Session()->SyncGame();
    });
    match.Play(0.5);
    EXPECT_TRUE(second.Session()->game->ball->InPlay());
    // Being a little behind is allowed, since the state has travelled. Being ahead is not.
    EXPECT_LE(second.Session()->game->ball->ballTime, match.Game().ball->ballTime);
}

// Else it leaps when it strikes, and the ball with it.
TEST(NetworkedMatch, AChampThatATapSendsRunsAsFastOnTheOtherPhone) {
    OnlineMatch match;
    match.Play(1);
    Phone &first = match.phones.first, &second = match.phones.second;
    DarizePlayer& runner = *first.Session()->game->player;
    // A target at his own position, set before the serve. It must not reach the other phone as a
    // tap.
    first([&] { first.Session()->SetManualTarget(runner.position, true, runner.energy); });
    ASSERT_TRUE(match.PlayUntil([&] { return match.Game().ball && match.Game().ball->InPlay(); }));
    ASSERT_TRUE(match.Game().ball->playerHit);
    // Longer than the 100 ms of the wire, so the serve has arrived at the second phone.
    match.Play(0.2);
    EXPECT_FALSE(second.Session()->game->opponent->tappedMove) << "the swipe that serves is no tap";
    // Does what a tap does: the session gets the target, the local game gets it too, and the run
    // is marked as tapped.
    first([&] {
        Vec3 net(2, 0, 5);
        first.Session()->SetManualTarget(net, true, runner.energy);
        first.Session()->game->SetPlayerTarget(net, true, runner.energy);
        runner.tappedMove = true;
    });
    // He runs towards z 5, so below 5.1 he has practically arrived. Two seconds are the limit.
    ASSERT_TRUE(match.PlayUntil([&] { return runner.position.z < 5.1f; }, 2));
    match.Play(0.25);
    // The other phone sees him mirrored, so z 5 here is -5 there.
    EXPECT_NEAR(second.Session()->game->opponent->position.z, -runner.position.z, 0.5);
    const DarizePlayer& judged = *match.Game().player;
    // Position may differ a little, but energy and inaccuracy must be exactly those of the server,
    // because both go into a stroke.
    EXPECT_EQ(std::pair(runner.energy, runner.inaccuracy), std::pair(judged.energy, judged.inaccuracy));
}

// With a bad ping, or none, a phone asks for it every five seconds.
TEST(NetworkedMatch, AResyncLeavesTheBallAloneForAPhoneThatWasThere) {
    OnlineMatch match;
    match.Play(1);
    NetworkManager& second = *match.phones.second.Session();
    // True while a ball struck by the other side is on its way to the second phone.
    auto comes = [&] { return second.game->ball && !second.game->ball->playerHit && second.game->ball->ballTime > 0; };
    ASSERT_TRUE(match.PlayUntil(comes));
    // Holding the old flight keeps its address in use, so equal pointers below really mean the
    // same object.
    auto flight = second.game->ball->trajectory;
    // A mark that exists on this phone only. A resync that copied the server's state over it would
    // wipe it out.
    second.game->ball->rallyLength = 3; // the server hears of it later
    match.phones.second([&] { second.SyncGame(); });
    // Question and answer take 100 ms each, so after 0.3 seconds the resync is through.
    match.Play(0.3);
    EXPECT_EQ(second.game->ball->trajectory, flight);
    EXPECT_EQ(second.game->ball->rallyLength, 3u);
}

TEST(NetworkedMatch, EndsForAPhoneThatWasAwayAtItsLastPoint) {
    OnlineMatch match;
    Phone &first = match.phones.first, &second = match.phones.second;
    ASSERT_TRUE(match.PlayUntil([&] { return first.verdicts.size() == 2 && match.Game().ball->InPlay(); }));
    second([&] { second.Session()->GamePaused(); });
    match.server([&] {
        // With six to nothing, the point decided below is the last one.
        match.Game().player->playerPoints = 6;
        match.Game().opponent->playerPoints = 0;
        match.Game().Officiate(true, BallState::DOUBLE, false, true, false);
    });
    // Only the server and the first phone are stepped, so the second one cannot hear of the end by
    // itself.
    for (double passed = 0; passed < 5 && !first.won; passed += frame) {
        match.server.Step(frame);
        first.Play(frame);
    }
    ASSERT_TRUE(first.won.value_or(false));
    second([&] { second.Session()->SyncGame(); });
    match.Play(2);
    // A missing outcome counts as true here, so the test fails both when the phone thinks it has
    // won and when it knows of no end.
    EXPECT_FALSE(second.won.value_or(true));
}

TEST(NetworkedMatch, APhoneThatComesBackHearsThatTheOtherIsReady) {
    OnlineMatch match;
    Phone &first = match.phones.first, &second = match.phones.second;
    ASSERT_TRUE(match.PlayUntil([&] { return second.verdicts.size() == 2; }));
    second([&] { second.Session()->GamePaused(); });
    // The second phone is not stepped, so it misses the moment in which the other one gets ready
    // and can learn of it only through the resync.
    while (!match.Game().player->ready) {
        match.server.Step(frame);
        first.Play(frame);
    }
    second([&] { second.Session()->SyncGame(); });
    match.Play(0.5);
    EXPECT_TRUE(second.Session()->game->opponent->ready);

    // Else a changed phone could fill the line of one that is away, which then counts as gone.
    ASSERT_TRUE(match.Game().player->ready && match.Game().opponent->ready);
    // Counts at the first phone's transport what has really arrived there, whatever the calls led
    // to.
    auto heard = [&] { return first([] { return Network().transport->Counters().messagesReceived; }); };
    uint64_t before = heard();
    // If each of the 100 calls were passed on twice, at least 200 messages would arrive. The limit
    // of 150 leaves room for the ordinary traffic of 0.3 seconds.
    for (int calls = 0; calls < 100; ++calls) second([&] { second.Session()->PlayerReady(true); });
    match.Play(0.3);
    EXPECT_LT(heard() - before, 150) << "it hears each call once";
}

TEST(NetworkedMatch, CountsTheAbilitiesOfBothPlayersOnTheServer) {
    OnlineMatch match;
    match.Play(1);
    // The server's own manager is filled by hand, so the result depends on the messages alone and
    // not on the gear of the champs.
    gear::GearAbilityManager& gear = *match.Game().gearAbilities;
    auto ability = std::make_shared<gear::GearAbilities>();
    ability->Target = "PLAYER";
    ability->Metadata.Name = "Boost";
    // Both sides own the same ability, which adds 3 to power.
    for (auto* owned : {&gear.PlayerActivatedStatMods, &gear.OpponentActivatedStatMods})
        (*owned)[std::make_shared<gear::GearModelInfoData>()] = {
            {.ability = ability, .statsAffected = {{gear::StatModifiers::Power, 3}}}};
    // Cleared first and then set to 1 each, so a side has 1 without the ability and 1 + 3 = 4 with
    // it.
    gear.playerStatMods = gear.opponentStatMods = {};
    gear.playerStatMods.Add(gear::StatModifiers::Power, 1);
    gear.opponentStatMods.Add(gear::StatModifiers::Power, 1);
    auto powers = [&] {
        auto power = [&](bool player) { return gear.GetStatModification(gear::StatModifiers::Power, player, true); };
        return std::pair(power(true), power(false));
    };
    // Sends from the phone whose side is meant, waits until the server has heard it, and returns
    // the power of both sides, the first player's in front.
    auto tell = [&](GenericGameMessageType type, bool player, const char* name = "Boost") {
        for (Phone* phone : {&match.phones.first, &match.phones.second})
            (*phone)([&] {
                if (phone->Session()->FirstPlayer() == player) phone->Session()->SendGenericMessage(type, name);
            });
        match.Play(0.5);
        return powers();
    };
    using enum GenericGameMessageType;
    // The state carries over from line to line: each message builds on the one before, so the
    // order of these checks matters.
    EXPECT_EQ(tell(GearActivated, true), std::pair(4.0f, 1.0f));
    EXPECT_EQ(tell(GearActivated, true), std::pair(4.0f, 1.0f)) << "it is active already";
    EXPECT_EQ(tell(GearActivated, true, "oos"), std::pair(4.0f, 1.0f)) << "also by a part of its name";
    EXPECT_EQ(tell(GearActivated, false), std::pair(4.0f, 4.0f));
    EXPECT_EQ(tell(GearDeactivated, true), std::pair(1.0f, 4.0f));
    EXPECT_EQ(tell(GearDeactivated, false), std::pair(1.0f, 1.0f));
    EXPECT_EQ(tell(GearDeactivated, false), std::pair(1.0f, 1.0f)) << "it has ended already";

    // The first phone's id, which the second one puts into a call of its own below. The server
    // must go by who sent the call, so the power stays at 1.
    uint64_t first = match.phones.first([] { return Network().LocalId(); });
    match.phones.second([&] {
        match.phones.second.Session()->CallServer("SendGenericMessageRPC",
                                                  WriteJson(GenericGameMessage{0, first, GearActivated, "\"Boost\""}));
    });
    match.Play(0.5);
    EXPECT_EQ(powers(), std::pair(1.0f, 1.0f)) << "nobody speaks in the other's name";
}

TEST(NetworkedMatch, ACurseEndsAlsoForAPhoneThatIsAway) {
    OnlineMatch match;
    match.Play(1);
    auto curse = std::make_shared<gear::GearAbilities>();
    curse->Target = "OPPONENT";
    curse->Metadata.Name = "Fog";
    gear::GearAbilityManager gear;
    // Seen from the second phone the owner is its opponent, and the ability's target is the
    // owner's opponent, which is the second phone's own player. Hence the question about the
    // player below.
    gear.OpponentActivatedStatMods[std::make_shared<gear::GearModelInfoData>()] = {
        {.ability = curse, .statsAffected = {{gear::StatModifiers::Traction, -3}}}};
    Phone &first = match.phones.first, &second = match.phones.second;
    // Replaces the manager on the second phone only, so what is measured is what that phone makes
    // of the messages.
    second([&] { second.Session()->game->gearAbilities = &gear; });
    auto tell = [&](GenericGameMessageType type) {
        first([&] { first.Session()->SendGenericMessage(type, "Fog"); });
        match.Play(0.5);
        return gear.GetStatModification(gear::StatModifiers::Traction, true, true);
    };
    EXPECT_EQ(tell(GenericGameMessageType::GearActivated), -3);
    // The phone is paused but still stepped by Play, so the message can reach it. The end of the
    // ability has to count even then, or the -3 would stay.
    second([&] { second.Session()->GamePaused(); });
    EXPECT_EQ(tell(GenericGameMessageType::GearDeactivated), 0);
}

TEST(MatchServer, DressesAChampWithOneItemForEachSlot) {
    OnlineMatch match;
    // Of five names two items remain: one racket and the coat. The repeated racket, the second
    // kind of racket and the unknown name add nothing.
    match.phones.first.gear = {"owl_racket", "owl_racket", "unknown", "owl_coat", "plain_racket"};
    match.Play(3);
    auto champ = match.server.Session("court")->p1Gear;
    ASSERT_TRUE(champ);
    EXPECT_EQ(champ->GameplayGear().size(), 2);
}

TEST(MatchServer, WritesARoomsLogToItsEnd) {
    OnlineMatch match;
    match.Play(3);
    // Both phones leave, and the run below gives the room time to close and finish its log.
    for (Phone* phone : {&match.phones.first, &match.phones.second}) (*phone)([] { Network().Stop(); });
    match.server.Run(35);
    // The path is relative to the temporary folder that the server app has made the working
    // folder, so the log there is from this match.
    std::ifstream file(std::filesystem::directory_iterator("logs")->path());
    std::string text{std::istreambuf_iterator<char>(file), {}};
    // If the first text were missing, find would give the largest possible number and the
    // comparison would fail.
    EXPECT_LT(text.find("The session ends"), text.find("Ending server session log"));
}

// Courts and gear are each room's own.
TEST(MatchServer, PlaysEveryRoomAsIfItWereAlone) {
    struct Room {
        std::string name;
        int court;
        std::vector<std::string> gear;
    };
    const Room beach{"beach", 0, {"owl_hood", "owl_coat", "owl_boots", "owl_racket"}}, grass{"grass", 2, {"plain_cap"}};
    // Plays the given rooms on a fresh server and returns the first phone's verdicts for each, in
    // the order of the rooms.
    auto play = [](const std::vector<Room>& rooms) {
        Wire wire = SlowWire();
        ServerApp server(wire);
        server.random = std::make_unique<ScriptedRandom>(std::vector{0.4}); // else rooms would share its chance
        // Held by pointer, because a phone has given its own address to its setup and must not
        // move when the vector grows. The loop at the end removes the pairs from the last to the
        // first.
        std::vector<std::unique_ptr<PhonePair>> pairs;
        for (const Room& room : rooms) {
            auto& pair = pairs.emplace_back(std::make_unique<PhonePair>(room.name, server.port, wire));
            // Only the first phone chooses the court, while the gear goes to both.
            pair->first.court = room.court;
            pair->first.gear = pair->second.gear = room.gear;
        }
        auto isOver = [](const auto& pair) { return pair->IsOver(); };
        for (double passed = 0; passed < 600 && !std::ranges::all_of(pairs, isOver); passed += frame) {
            server.Step(frame);
            for (auto& pair : pairs) pair->Play();
        }
        std::vector<std::vector<std::string>> verdicts;
        for (auto& pair : pairs) {
            pair->ExpectSameMatch();
            verdicts.push_back(pair->first.verdicts);
        }
        while (!pairs.empty()) pairs.pop_back();
        return verdicts;
    };
    auto together = play({beach, grass});
    auto beachAlone = play({beach}), grassAlone = play({grass});
    // The index is the room's place in the list given to play, so a room played alone is at 0.
    EXPECT_EQ(together[0], beachAlone[0]);
    EXPECT_EQ(together[1], grassAlone[0]);
    // Court and gear must make a difference, else equal lists above would not show that the rooms
    // are kept apart.
    EXPECT_NE(beachAlone[0], grassAlone[0]);
}
