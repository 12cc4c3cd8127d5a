/*
 * Plays phones against a running back end to pin how a search for an opponent ends: with another
 * player, with a bot, with a refusal or with silence. A test sends searches, lets seconds pass
 * with Wait, and then looks at the messages a phone has heard, the match it was given and what
 * that cost. Heard also empties the list, so a check sees just what has come since the one before.
 * A lone search gets its bot after five seconds, which is why many waits add up to slightly less
 * or more than that.
 */
#include "game/backend/wallet/SampleAccount.h"
#include "game/battle/flow/BattleUtility.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/match/bot/EncodedBotLevel.h"
#include "tests/game/backend/MatchCalls.h"

namespace backend {
namespace {

using namespace testing;
using battle::BattleUtility;

class Searches : public MatchCalls {
protected:
    Phone ann = Join(Ann), bob = Join(Bob);
};

TEST_F(Searches, TwoWhoAskForOneEventArePairedAndPay) {
    Rules().matchServer = "courts.example";
    Search(ann, ForCoins);
    Wait(4);
    // Waiting is free: the fee of 100 is taken when the match is made, so both stand at 400 at the
    // end.
    EXPECT_EQ(Coins(ann), 500);
    // Bob's phone makes claims about him. The match must show his account's id and name and a
    // level of 0 instead of these.
    Search(bob, ForCoins, Json::Parse(R"({"userModel": {"userId": "1", "userName": "Boss", "gameLevel": 9}})"));
    TakeSeat(ann), TakeSeat(bob);

    EXPECT_EQ(WriteJson(ann.match), WriteJson(bob.match));
    EXPECT_EQ(ann.match.gameServerAddress, "courts.example");
    EXPECT_EQ(BattleUtility::GetBattleIdFrom(ann.match.gameSessionGroupId), "102");
    EXPECT_EQ(BattleUtility::GetGameIdFrom(ann.match.gameSessionId), "ralvanto");
    ASSERT_EQ(ann.match.players.size(), 2u);
    authentication::LeanUser& shown = ann.match.players[1];
    EXPECT_EQ(shown.UserId, bob.id);
    EXPECT_EQ(shown.UserName, bob.player.appUser->user->userName);
    EXPECT_EQ(shown.GameLevel, 0);
    EXPECT_TRUE(shown.GetCharacterModelData());
    EXPECT_THAT((std::array{Coins(ann), Coins(bob)}), Each(400));
}

TEST_F(Searches, ABotComesAfterFiveSecondsWithTheChampThatItsLevelNamesAndAtOnceToANewPlayer) {
    Search(ann, ForCoins), Search(bob, Free, Json().Set("fueUser", true));
    Wait(4);
    // Four seconds are one too few. Bob, whose request says that he is new, already has his bot by
    // now.
    EXPECT_THAT(Heard(ann), IsEmpty());
    TakeSeat(bob);
    Wait(1);
    TakeSeat(ann);

    authentication::LeanUser& bot = ann.match.players.at(1);
    // A bot's level packs several values into one number, among them which bot it is and which
    // character it plays.
    auto level = match::EncodedBotLevel::Parse(bot.GameLevel).value();
    EXPECT_THAT(level.botId, AnyOf(11, 12, 13, 21, 22, 23));
    // The tens of the bot's id are the difficulty: 21 / 10 gives 2, and 13 / 10 gives 1.
    EXPECT_EQ(ann.match.gameDifficultyLevel, level.botId / 10);
    auto champ = bot.GetCharacterModelData();
    ASSERT_TRUE(champ);
    EXPECT_EQ(champ->CharacterConfig()->nftIndex, level.characterId);
    EXPECT_THAT(bob.match.players.at(1).UserName.Str(), HasSubstr("Coach"));
}

TEST_F(Searches, NobodyHasAnEventForHimself) {
    Search(ann, Free);
    // The phone writes the game id itself. One with something put before it still belongs to the
    // same event, so its sender can't keep apart from the others who search.
    std::string other = "x" + PvpGameId(Free);
    Subscribe(bob, bob.searchItem = BattleUtility::GetMatchmakingSubscriptionItem(other, bob.id));
    SayJson(bob, Json(ann.request).Set("userId", bob.id).Set("requestId", "b").Set("pvpGameId", other));
    TakeSeat(ann), TakeSeat(bob);
    EXPECT_EQ(ann.match.matchId, bob.match.matchId);
}

TEST_F(Searches, OnlyTheFirstMatchOfAllSparesThePlayerPeople) {
    StartAlone(ann, Free);
    Say(ann, "GAME_END"), Say(ann, "EXP_SCORE", 7, ann.match.players.at(1).UserId);
    // Her match against the bot was her first, so claiming to be new brings no second easy
    // opponent at once. She waits until Bob comes.
    Search(ann, Free, Json().Set("fueUser", true));
    EXPECT_THAT(Heard(ann), Not(Contains("MATCH_FOUND")));
    Search(bob, Free);
    EXPECT_THAT(Heard(ann), ElementsAre("MATCH_FOUND"));
}

TEST_F(Searches, ARepeatedRequestChangesNothing) {
    Search(ann, ForCoins);
    Wait(3);
    // The repetition must not start the clock again: 3 + 2 seconds after the first request the bot
    // is there, not 3 + 5.
    SayJson(ann, ann.request);
    Wait(2);
    ASSERT_THAT(Heard(ann), ElementsAre("MATCH_FOUND"));
    Json first = ann.last["MATCH_FOUND"];

    // Once the match is made, the same request is answered with the same match. The six seconds
    // that follow would be enough for a second one, with a second fee, to show.
    SayJson(ann, ann.request);
    Wait(6);
    EXPECT_THAT(Heard(ann), ElementsAre("MATCH_FOUND"));
    EXPECT_EQ(ann.last["MATCH_FOUND"], first);
    EXPECT_EQ(Coins(ann), 400);
    EXPECT_EQ(PlayCounts(ann)[0]["count"], 1);
}

TEST_F(Searches, ARepeatedRequestLeadsIntoNoMatchThatIsOver) {
    StartAlone(ann, ForCoins);
    Say(ann, "EXP_SCORE", 2, ann.match.players.at(1).UserId), Say(ann, "GAME_END", 5);
    ASSERT_THAT(Heard(ann), ElementsAre("GAME_RESULT"));
    Subscribe(ann, ann.searchItem);
    // The request still carries its old id, and that match has had its result. So it neither
    // brings the match back nor begins a search that would count as another play.
    SayJson(ann, ann.request);
    Wait(6);
    EXPECT_THAT(Heard(ann), IsEmpty());
    EXPECT_EQ(PlayCounts(ann)[0]["count"], 1);
}

TEST_F(Searches, AreForgottenHoursLater) {
    Search(ann, Free);
    Wait(5);
    EXPECT_THAT(Heard(ann), ElementsAre("MATCH_FOUND"));
    Pass(3 * 3600);
    Wait(1);
    // After three hours the id of the request is no longer remembered, so the same words begin a
    // new search and five seconds later bring a bot.
    SayJson(ann, ann.request);
    Wait(5);
    EXPECT_THAT(Heard(ann), ElementsAre("MATCH_FOUND"));
}

TEST_F(Searches, OfOneAccountsPhonesTheLastToSearchPlays) {
    Phone other = Join(Ann);
    Search(ann, ForCoins), Search(other, ForCoins);
    // Both phones go on repeating their requests, as a phone may. These don't count as later
    // searches, or the two would take the place from each other in turn.
    for (int i = 0; i < 2; ++i) Wait(2), SayJson(ann, ann.request), SayJson(other, other.request);
    Wait(2);
    TakeSeat(other);
    SayJson(ann, ann.request);
    EXPECT_THAT(Heard(ann), IsEmpty());
    EXPECT_TRUE(Say(other, "GAME_READY"));
    EXPECT_THAT(Heard(other), ElementsAre("GAME_START"));
}

TEST_F(Searches, WhoHasClosedHisSearchIsNeitherMatchedNorCharged) {
    Search(ann, ForCoins);
    Unsubscribe(ann, ann.searchItem);
    Search(bob, ForCoins);
    Wait(6);
    TakeSeat(bob);
    // A level above 0 tells a bot from a player here, since a new account shows 0. So Bob wasn't
    // paired with Ann, who had left.
    EXPECT_GT(bob.match.players.at(1).GameLevel, 0);
    EXPECT_EQ(Coins(ann), 500);
}

TEST_F(Searches, ARejectedOpponentIsNotOfferedAndAnEventWithoutBotsWaits) {
    Change(Free, R"({"game": {"botsEnabled": false}})");
    Search(ann, Free, Json().Set("rejectedUserId", bob.id)), Search(bob, Free);
    // Twelve seconds are well past the time for a bot, which this event doesn't have.
    Wait(12);
    EXPECT_THAT(Heard(bob), IsEmpty());
    Search(ann, Free);
    EXPECT_THAT(Heard(bob), ElementsAre("MATCH_FOUND"));
}

// He says that he is ready, and has taken her place at the match server: so both, or neither, would be barred.
TEST_F(Searches, TwoWhoseMatchIsCalledOffMeetOthersAtOnceAndEachOtherAMinuteLater) {
    Change(Free, R"({"game": {"botsEnabled": false}})");
    Phone cy = Join("+15550100003");
    Search(ann, Free), Search(bob, Free);
    // Ann never takes her seat, so the match can't start. Her messages are read here just to drop
    // its MATCH_FOUND, which the check below would otherwise find.
    TakeSeat(bob), Say(bob, "GAME_READY"), Heard(ann);
    Wait(15), Search(ann, Free), Search(bob, Free);
    EXPECT_THAT(Heard(ann), IsEmpty());
    // Ann has searched before Bob, so Cy's first search must find her and the second one him.
    for (Phone* other : {&ann, &bob}) {
        Search(cy, Free);
        EXPECT_THAT(Heard(*other), Contains("MATCH_FOUND"));
    }
    Wait(61), Search(ann, Free), Search(bob, Free);
    EXPECT_THAT(Heard(ann), Contains("MATCH_FOUND"));
}

// A changed phone would win each of them.
TEST_F(Searches, FindNoBotWhereRealMoneyIsPaidWhateverTheEventSays) {
    Phone rich = Join(SampleAccount::Phone), other = Join(SampleAccount::Recruiter);
    Decimal money = Wallet(rich).realWallet.depositAmount;
    for (const char* event : {R"({})", R"({"game": {"botsEnabled": true}})", R"({"isAsyncEnabled": true})"}) {
        SCOPED_TRACE(event);
        Change(ForCash, event);
        // The claim to be new would bring a bot at once elsewhere. Here twenty seconds bring none,
        // and the deposit isn't touched.
        Search(rich, ForCash, Json().Set("fueUser", true));
        Wait(20);
        EXPECT_THAT(Heard(rich), IsEmpty());
        EXPECT_EQ(Wallet(rich).realWallet.depositAmount, money);
    }
    Change(ForCash, "{}");
    // Two people do meet in this event, so the silence above wasn't that of an event nobody can
    // play.
    Search(rich, ForCash), Search(other, ForCash);
    EXPECT_THAT(Heard(rich), ElementsAre("MATCH_FOUND"));
}

TEST_F(Searches, AreTurnedAwayAtOnceAndForFree) {
    Wait(900);
    for (auto [event, answer] : {std::pair(ByLevel, "EVENT_LIMIT_REACHED"), std::pair(ForCash, "WALLET_DEBIT_FAILED"),
                                 std::pair(Hourly, "EVENT_LIMIT_REACHED")}) {
        Search(ann, event);
        EXPECT_THAT(Heard(ann), ElementsAre(answer)) << event;
    }
    EXPECT_FALSE(Search(ann, 999));
    EXPECT_FALSE(Search(ann, Bullseye));
    EXPECT_FALSE(SayJson(ann, ann.request.Set("pvpGameId", "a::b" + PvpGameId(Free))));
    // The game id is a valid one again, so what is refused is that Bob's phone asks in Ann's name.
    EXPECT_FALSE(SayJson(bob, ann.request.Set("pvpGameId", PvpGameId(Free))));
    EXPECT_EQ(Coins(ann), 500);
    EXPECT_THAT(PlayCounts(ann).Items(), IsEmpty());
}

TEST_F(Searches, WhoCannotPayAnyMoreCostsHisPartnerNothing) {
    Search(ann, ForCoins);
    // While Ann waits she spends 450 of her 500 coins on another game. The 50 left don't cover the
    // fee of 100 when Bob arrives, so he must keep his coins and go on searching.
    Change(Bullseye,
           R"({"id": 999, "entryFeeList": [{"virtualAmountList": [{"amount": 450, "currencyType": "COINS"}]}]})");
    Read(Ask(ann.player, "POST", "games/app/{app}/user/{user}/initiateSinglePlayerGameSession",
             Json().Set("requestId", "1").Set("pvpGameId", PvpGameId(999)).ToString()));
    Search(bob, ForCoins);
    EXPECT_THAT(Heard(ann), ElementsAre("WALLET_DEBIT_FAILED"));
    EXPECT_THAT(Heard(bob), IsEmpty());
    EXPECT_EQ(Coins(bob), 500);
}

}
}
