/*
 * Checks how battle events, tournaments and challenge seasons work out fees, prizes, limits and
 * analytics names from their JSON. The tests build records with FromJson, set a few counters by
 * hand and compare the computed values, without going through the shared event list. Entry steps
 * and prize ranges come from two small helpers that wrap JSON fragments.
 */
#include "game/gameContent/data/ChallengeDataEvent.h"
#include "game/gameContent/data/TournamentEvent.h"
#include "tests/support/SignedInPlayer.h"

using namespace gameContent;

namespace {

using FeesAndRewardsTest = SignedInPlayer;

BattleEvent Costing(const std::string& step) { return FromJson<BattleEvent>(R"({"entryFeeList": [)" + step + "]}"); }
// The empty "2" stands after "8" on purpose: prizes come from the count written first, so the
// order of the document must survive reading. Sorting the keys would leave these events without
// prizes.
BattleEvent Paying(const std::string& ranges) {
    return FromJson<BattleEvent>(R"({"playerCountToRewardList": {"8": [)" + ranges + R"(], "2": []}})");
}

TEST_F(FeesAndRewardsTest, EachEntryCostsItsOwnStepWhileThereIsALimit) {
    BattleEvent event = Costing(R"({"realAmount": {"amount": 1}}, {"realAmount": {"amount": 2}},
                                   {"virtualAmountList": [{"amount": 3}]})");
    // Only the first row names std::tuple; the other rows are converted to its type. Two entries
    // out of three lead to the third step and its fee of 3. Once the limit is reached the fee
    // falls back to the first step, and the attempts left stop at 0 even after 9 entries. With a
    // limit of 0 the steps are not used, and 0 attempts left does not mean expired.
    for (auto [limit, entries, fee, left, expired] : {std::tuple(3, 0, 1, 3, false),
                                                      {3, 2, 3, 1, false},
                                                      {3, 3, 1, 0, true},
                                                      {3, 9, 1, 0, true},
                                                      {0, 2, 1, 0, false}}) {
        event.maxEntryCount = limit;
        event.SetEventCountDetail({.occurenceCount = entries});
        EXPECT_EQ(event.GetFeeValue(), fee) << entries;
        EXPECT_EQ(event.GetAttemptsLeft(), left) << entries;
        EXPECT_EQ(event.MaxAttemptExpired(), expired) << entries;
    }
}

TEST_F(FeesAndRewardsTest, AFeeIsKnownByItsCurrency) {
    // The first virtual amount decides the currency, so the tickets behind it don't count;
    // "gold_coins" is taken as coins and reported under that name.
    BattleEvent coins = Costing(R"({"virtualAmountList": [{"amount": 12500, "currencyType": "gold_coins"},
                                                          {"amount": 1, "currencyType": "tickets"}]})");
    EXPECT_TRUE(coins.IsCoinEntryBattle());
    EXPECT_FALSE(coins.IsTicketEntryBattle());
    EXPECT_EQ(coins.GetEntryFlag(), 1);
    EXPECT_EQ(coins.GetBiEntryCurrency(), "coins");
    EXPECT_EQ(coins.virtualEntryFees()[0].GetFormattedAmount(), "12,500");

    // A real amount makes a cash entry even at 0.00, and goes before the virtual one. Only the
    // event without any step is free here.
    BattleEvent both = Costing(R"({"realAmount": {"amount": 0.00, "currency": "USD"},
                                   "virtualAmountList": [{"amount": 50}]})");
    EXPECT_TRUE(both.IsRealCurrencyEntry());
    EXPECT_FALSE(both.IsFreeBattle());
    EXPECT_EQ(both.GetEntryFlag(), 0);
    EXPECT_EQ(both.entryFee()->GetFormattedAmount(), "$0.00");
    EXPECT_TRUE(Costing("").IsFreeBattle());
}

TEST_F(FeesAndRewardsTest, PrizesAreThoseOfTheFirstPlayerCountListed) {
    BattleEvent cash = Paying(R"(
        {"minRank": 1, "maxRank": 3, "virtualRewards": [{"amount": 2, "currencyType": "TICKETS"}],
         "realReward": {"winningAmount": {"amount": 10, "currency": "QEL"}, "bonusAmount": {"amount": 2}}},
        {"minRank": 4, "maxRank": 4, "realReward": {"winningAmount": {"amount": 5}}})");
    // The value for a rank includes the bonus, 10 + 2 = 12, whereas the primary total leaves it
    // out: 3 ranks of 10 and 1 of 5 make 35.
    EXPECT_EQ(cash.GetRewardValue(2), 12);
    EXPECT_EQ(cash.GetBonusReward(), 2);
    EXPECT_EQ(cash.GetPrimaryTotalRewards(), 35);
    EXPECT_EQ(cash.GetSecondaryTotalRewards(), 6);
    EXPECT_EQ(cash.GetBiRewardCurrency(), "QEL");
    // The two flags use different codes and can't replace one another: the same event gives 3 and
    // 2.
    EXPECT_EQ(std::pair(cash.GetRewardFlag(), cash.GetBiRewardFlag()), std::pair(3, 2));

    BattleEvent tickets = Paying(R"({"minRank": 1, "maxRank": 2, "virtualRewards": [
        {"amount": 100, "currencyType": "coins"}, {"amount": 3, "currencyType": "TICKETS"}]})");
    // Tickets are primary although coins are listed first: 2 ranks of 3 make 6, and the coins make
    // 2 times 100. Coins become primary when they stand alone, as below.
    EXPECT_EQ(tickets.GetPrimaryTotalRewards(), 6);
    EXPECT_EQ(tickets.GetSecondaryTotalRewards(), 200);
    BattleEvent coins =
        Paying(R"({"minRank": 1, "maxRank": 2, "virtualRewards": [{"amount": 50, "currencyType": "COINS"}]})");
    EXPECT_EQ(coins.GetPrimaryTotalRewards(), 100);
    // A reward of amount 0 counts as no reward for the flag.
    EXPECT_EQ(Paying(R"({"virtualRewards": [{"amount": 0, "currencyType": "COINS"}]})").GetRewardFlag(), 0);
}

TEST_F(FeesAndRewardsTest, AFullTournamentStaysOpenToThoseWhoAreInIt) {
    auto event = FromJson<BattleEvent>(R"({"isAsyncEnabled": true, "forcedAsyncPlayerCount": 8, "maxEntryCount": 3})");
    // With 8 places, 7 players leave it open. At 8 it is closed to a player with no entry and open
    // to one with 2 of 3 entries, until the third is used.
    for (auto [players, entries, full] : {std::tuple(7, 0, false), {8, 0, true}, {8, 2, false}, {8, 3, true}}) {
        event.PlayerCount = {.Count = players};
        event.entryFeeIndex = entries;
        EXPECT_EQ(event.IsTournamentFull(), full) << players << " " << entries;
    }
}

TEST_F(FeesAndRewardsTest, AnalyticsNameTheKindOfPlay) {
    // From 3 forced players on, the number of fee steps tells single from multi entry; with 2 it
    // is plain async. The last row gives its placement as a number, which is read as well as a
    // name.
    for (auto [json, type] :
         {std::pair(R"({"placementDataList": [{"placementLocation": "Daily"}]})", "battle"),
          {R"({"isAsyncEnabled": true, "forcedAsyncPlayerCount": 2})", "async"},
          {R"({"isAsyncEnabled": true, "forcedAsyncPlayerCount": 3, "entryFeeList": [{}]})", "single_entry"},
          {R"({"isAsyncEnabled": true, "forcedAsyncPlayerCount": 3, "entryFeeList": [{}, {}]})", "multi_entry"},
          {R"({"isAsyncEnabled": true, "placementDataList": [{"placementLocation": 21}]})", "single_player"}})
        EXPECT_EQ(FromJson<BattleEvent>(json).GetBattleType(), type) << json;

    BattleEvent event;
    EXPECT_TRUE(event.GetGameMode().IsNone());
    // "battlematchdata" is known in lower case, but "timebased" is not taken for "TimeBased" and
    // ends as "RoundBased".
    for (auto [params, mode] :
         {std::pair("battlematchdata", "racket_battle"), {"TimeBased", "TimeBased"}, {"timebased", "RoundBased"}}) {
        event.gameIdToGameDataMap["ralvanto"].gameSpecificParams = params;
        EXPECT_EQ(event.GetGameMode(), mode);
    }
}

TEST_F(FeesAndRewardsTest, DerivedRecordsReadTheirOwnFieldsAndTheirBases) {
    auto cup = FromJson<TournamentEvent>(R"({"id": 3, "maxEntryCount": 5, "rulesText": {"any": 1}})");
    // TournamentEvent has a maxEntryCount of its own that hides the base's. The JSON fills the
    // derived one, so code that holds a BattleEvent reads 0 here.
    EXPECT_EQ(std::tuple(cup.id, cup.maxEntryCount, cup.BattleEvent::maxEntryCount), std::tuple(3, 5, 0));

    auto season = FromJson<ChallengeDataEvent>(R"({"nextStartAt": 1000, "duration": 600, "rewardsCollectionBuffer": 300,
        "rewardsDashboard": [{"rewardsTier": "PREMIUM", "rewardsList": [{"dailyRewardType": "LootBox"}]}, {}]})");
    // The time for collecting rewards belongs to the season: 1000 + 600 + 300 = 1900.
    EXPECT_EQ(season.GetEndAt(), 1900);
    EXPECT_TRUE(season.rewardsDashboard[0].IsPremium());
    EXPECT_EQ(season.rewardsDashboard[0].RewardType(), RewardType::LootBox);
    // An entry without a rewards list must answer NoReward and not reach for a first element.
    EXPECT_EQ(season.rewardsDashboard[1].RewardType(), RewardType::NoReward);
}

}
