/*
 * Checks which battle events, shop items, ads, sales and missions the shared StaticDataUseCase
 * offers to a signed-in player, in which order, and when it announces new ones. Tests either put
 * events straight into its list or serve JSON through the fake web, where a short step of the app
 * lets the answer arrive. Rules read the player's values from text kept in ReaderWriter. Filtered
 * lists are kept between queries, so a test that changes the rule data has to drop them or load
 * again before it sees a difference.
 */
#include "game/common/remoteconfig/Constant.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/core/time/TimeUtility.h"
#include "game/gameContent/Register.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/gameContent/data/AdsPlacementDto.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/gameContent/data/SaleEvent.h"
#include "game/gameContent/data/ShopItemDto.h"
#include "tests/support/Mutate.h"
#include "tests/support/SignedInPlayer.h"

using namespace gameContent;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// A JsonLogic rule: a wallet of 1 fails it, a wallet of 1000 passes.
constexpr const char* ForTheRich = R"({">": [{"var": "wallet"}, 100]})";

class EventQueriesTest : public SignedInPlayer {
protected:
    using Fetch = void (StaticDataUseCase::*)(CachedCategory::Callback);

    EventQueriesTest() { gameContent::Register(); }

    /// A daily event of this game, open for an hour and shown for 100 seconds before and after.
    BattleEvent& Add(int id, int64_t startsIn = -10, const char* more = "{}") {
        // The list shares ownership of the event, so the returned reference outlives this local
        // pointer and later growth of the list.
        auto event = data.BattleEvents.emplace_back(std::make_shared<BattleEvent>());
        event->id = id;
        event->gameIdToGameDataMap["ralvanto"];
        event->placementDataList = {{PlacementLocation::Daily, 1}};
        event->extraTimeBeforeStart = event->extraTimeAfterEnd = 100;
        // Designated initializers must follow the declaration order, hence end before start. With
        // startsIn at -10 the event began 10 seconds ago and has 3590 left.
        event->repetitions = {{1, {.end = ToText(now + startsIn + 3600), .start = ToText(now + startsIn)}}};
        // Read last, so that fields given in the JSON replace the defaults set above; a
        // placementDataList there takes the event out of Daily.
        ReadJson(more, *event);
        return *event;
    }
    /// Open for 10 seconds in every 1000.
    void AddRepeating(int id, int64_t startsIn) {
        // The 3600 second window of Add stays as the outer limit; openings start at startsIn,
        // startsIn + 1000 and so on within it.
        RepetitionKeyValueMap& schedule = Add(id, startsIn).repetitions[0].repetitionKeyValueMap;
        schedule.startTimeGapInSec = "1000";
        schedule.duration = "10";
    }
    // Wraps the records as {"data": {list: [...]}} and runs one fetch without a callback. The
    // route has to be set before the fetch, and the records are in place when Load returns.
    void Load(Fetch fetch, const char* list, const std::string& items) {
        app.web.On("GET", "/", {.status = 200, .body = fmt::format(R"({{"data": {{"{}": [{}]}}}})", list, items)});
        (data.*fetch)(nullptr);
        app.Step(0.01);
    }
    // Lists that were already filtered keep their old result until DropFilteredLists or a new
    // load.
    static void SetRuleData(const char* text) { ReaderWriter::SaveData(Constant::USER_JSON_LOGIC, text); }
    static std::vector<int> Ids(const EventList& events) {
        std::vector<int> ids;
        for (const auto& event : events) ids.push_back(event->id);
        return ids;
    }

    StaticDataUseCase& data = *StaticDataUseCase::Instance();
    // Taken once per test, so that the start times of all its events are measured from the same
    // instant.
    int64_t now = TimeUtility::GetServerTime();
};

TEST_F(EventQueriesTest, APlayerSeesTheEventsOfHisGameWhoseRuleSaysYes) {
    // The skill depends on the kind of fee: against a bound of 20, cash event 5 gets 30 and
    // passes, while event 4 gets 10 and fails.
    Subscription skill = StaticDataUseCase::UserTrueSkills->Add([](bool isCash) { return Decimal(isCash ? 30 : 10); });
    constexpr const char* ForTheSkilled = R"({">": [{"var": "trueSkills"}, 20]})";
    Add(1).gameIdToGameDataMap.Clear();
    Add(2).forceInvisible = true;
    Add(3).jsonLogicFilters = ForTheRich;
    Add(4).jsonLogicFilters = ForTheSkilled;
    Add(5, -10, R"({"entryFeeList": [{"realAmount": {}}]})").jsonLogicFilters = ForTheSkilled;
    Add(6).jsonLogicFilters = R"({"==": [{"var": "EconomyABTest_Variant"}, 1000]})";
    // Yields the wallet itself and not a boolean; a result of 1 does not count as yes, as the last
    // list shows.
    Add(7).jsonLogicFilters = R"({"var": "wallet"})";
    // Unlock logic does not hide an event: 8 stays in the list but is locked.
    Add(8).unlockLogic = R"([{">=": [{"var": "minXpLevel"}, 5]}])";

    // Without readable rule data no rule can hide an event. Events 1 and 2 stay out all the same,
    // for want of this game and for forceInvisible.
    SetRuleData("[unreadable");
    EXPECT_THAT(Ids(data.GetValidGameEvents()), ElementsAre(3, 4, 5, 6, 7, 8));
    SetRuleData(R"({"wallet": 1})");
    // Still the six events from before: the new wallet has no effect until the filtered lists are
    // dropped.
    EXPECT_EQ(data.GetValidGameEvents().size(), 6);
    data.DropFilteredLists();
    EXPECT_THAT(Ids(data.GetValidGameEvents()), ElementsAre(5, 6, 8));
    EXPECT_TRUE(data.FindValidGameEvent(8)->IsEventLocked());
}

TEST_F(EventQueriesTest, APlacementListsLiveThenUpcomingThenEndedEventsByPriorityAndFee) {
    // Ended 50 seconds ago, within the 100 seconds of extra time; event 3 ended 5400 seconds ago
    // and is shown no more.
    Add(1, -3650);
    Add(2, 50);
    Add(3, -9000);
    Add(4, -10, R"({"placementDataList": [{"placementLocation": "Daily", "placementPriority": 3},
                                          {"placementLocation": "Seasonal", "placementPriority": 0}]})");
    Add(5, -10, R"({"entryFeeList": [{"virtualAmountList": [{"amount": 20}]}], "isAsyncEnabled": false})");
    Add(6);
    Add(7, -10, R"({"placementDataList": [{"placementLocation": "Seasonal", "placementPriority": 1}]})");
    Add(8, -10, R"({"entryFeeList": [{"realAmount": {"amount": 99}}], "isAsyncEnabled": false})");
    Add(9, -10, R"({"placementDataList": [{"placementLocation": "Mission"}],
                    "isAsyncEnabled": true, "forcedAsyncPlayerCount": 3})");

    // Live events come first, by priority and then with the cash fee ahead of the free ones and
    // the fee of 20 behind them. Event 4 goes by its Daily priority of 3 here; upcoming 2 and
    // ended 1 follow. Mission event 9 is left out.
    EXPECT_THAT(Ids(data.GetGameEvents("")), ElementsAre(8, 6, 7, 5, 4, 2, 1));
    // The priority is that of the placement asked for, so 4 leads with 0 although its Daily
    // priority is 3.
    EXPECT_THAT(Ids(data.GetGameEventsFor(PlacementLocation::Seasonal)), ElementsAre(4, 7));
    // Events 4 and 6 don't state isAsyncEnabled and are not matched by false.
    EXPECT_THAT(Ids(data.GetGameEventsFor(PlacementLocation::Daily, false)), ElementsAre(8, 5));
    EXPECT_THAT(Ids(data.GetGameEventsForTournament()), ElementsAre(9));
    EXPECT_THAT(Ids(data.GetMissionEvents()), ElementsAre(9));
    // Takes in whatever is not open now, so event 2 is here although it has yet to start.
    EXPECT_THAT(Ids(data.GetExpiredEvents()), ElementsAre(1, 2, 3));

    // Index 7 holds event 8, the one cash event. The stored daily limit locks it, and
    // filterBattleEvents must run again to count that.
    ReaderWriter::SetInt(data.BattleEvents[7]->DailyLimitId(), 1);
    data.filterBattleEvents();
    // The seven free events are 1, 2, 3, 4, 6, 7 and 9: the totals also count events that are over
    // or are missions.
    EXPECT_EQ(
        std::tuple(data.TotalRealCurrencyEventCount, data.LockedRealCurrencyEventCount,
                   data.TotalVirtualCurrencyEventCount, data.LockedVirtualCurrencyEventCount, data.TotalFreeEventCount),
        std::tuple(1, 1, 1, 0, 7));
}

TEST_F(EventQueriesTest, AnEventIsNewUntilItWasSeenAlsoInAnEarlierRun) {
    Add(1);
    Add(2).placementDataList.clear();
    // Composed before Load, which replaces BattleEvents. The broken record in the middle must cost
    // neither of its neighbours.
    std::string served =
        WriteJson(data.BattleEvents[0]) + R"(, {"id": "unreadable"}, )" + WriteJson(data.BattleEvents[1]);
    app.Expect("Static data");
    Load(&StaticDataUseCase::FetchBattlesData, "battleEvents", served);
    EXPECT_THAT(Ids(data.BattleEvents), ElementsAre(1, 2));
    // Event 2 is loaded and counted as free, but without a placement it is not announced.
    EXPECT_THAT(data.NewEventIds, ElementsAre("1"));
    EXPECT_TRUE(ReaderWriter::GetBool(Constant::NEW_EVENT_ADDED));
    EXPECT_EQ(data.TotalFreeEventCount, 2);

    data.ClearAllNewEvents();
    // Forgets the seen ids in memory as a restart would, so the second load has to find them in
    // storage.
    data.lastSeenEventIds.clear();
    Load(&StaticDataUseCase::FetchBattlesData, "battleEvents", served);
    EXPECT_FALSE(data.IsNewEvent("1"));
    EXPECT_FALSE(ReaderWriter::GetBool(Constant::NEW_EVENT_ADDED));
}

TEST_F(EventQueriesTest, EachOccurrenceIsAnnouncedOnceHoweverOftenTheLobbyAsks) {
    // The last opening began 910 seconds ago, so the next one is 90 seconds ahead: nothing after
    // 89 seconds, one notice for each event after 91.
    AddRepeating(1, -910);
    AddRepeating(2, -910);
    int notices = 0;
    Subscription hearing = StaticDataUseCase::OnNewPlaygroundEvents->Add([&] { ++notices; });
    for (int i = 0; i < 3; ++i) data.RunIntervalBasedEvents();
    app.Run(89, 0.5);
    EXPECT_EQ(notices, 0);
    app.Run(2, 0.5);
    EXPECT_EQ(notices, 2);
    EXPECT_THAT(data.NewEventIds, testing::UnorderedElementsAre("1", "2"));

    // Asks for the following opening, 1090 seconds from the start of the test; the run below ends
    // at 1091.
    data.RunIntervalBasedEvents();
    app.Run(1000, 0.5);
    EXPECT_EQ(notices, 4);
    app.Run(2000, 5);
    EXPECT_EQ(notices, 4) << "the schedule has ended";
}

TEST_F(EventQueriesTest, ShopAdsAndSalesAreFilteredOnceTheyHaveCome) {
    SetRuleData(R"({"wallet": 1})");
    // Asking before the data has come must not fix the empty answer: the same queries give records
    // after Load.
    EXPECT_THAT(data.GetValidShopItems(), IsEmpty());
    EXPECT_THAT(data.GetValidAdsPlacementData(), IsEmpty());
    Json item = Json::Parse(R"({"appId": "x.ralvanto.y", "type": "app_store"})");
    item.Set("repetitions", ToJson(Add(1).repetitions))
        .Set("purchaseConstraints", Json().Set("startDate", now - 1).Set("endDate", now + 60));
    // In order: a full record, one for another app, one whose rule fails with a wallet of 1, and a
    // bare one without repetitions or purchase dates. Json(item) copies, so each variant departs
    // from the same base.
    std::string items = Join(std::vector{item.ToString(), Json(item).Set("appId", "x.other").ToString(),
                                         Json(item).Set("jsonLogicFilters", ForTheRich).ToString(),
                                         std::string(R"({"appId": "ralvanto", "type": "APP_STORE"})")},
                             ",");
    ShopItemList onSale;
    Subscription store = StaticDataUseCase::OnIapItems->Add([&](const ShopItemList& list) { onSale = list; });

    Load(&StaticDataUseCase::FetchShopItems, "shopItemDtoList", items);
    EXPECT_THAT(data.GetValidShopItems(), ElementsAre(data.shopItems[0], data.shopItems[3]));
    // The bare fourth record is a valid shop item but is not handed to the store; the sale query
    // below drops it too.
    EXPECT_THAT(onSale, ElementsAre(data.shopItems[0]));
    Load(&StaticDataUseCase::FetchAdsData, "adsPlacementDtoList", items);
    EXPECT_THAT(data.GetValidAdsPlacementData(), ElementsAre(data.adsPlacementList[0], data.adsPlacementList[3]));
    Load(&StaticDataUseCase::FetchSaleData, "saleEvents", items);
    EXPECT_THAT(data.GetValidSaleEvents(), ElementsAre(data.SaleEvents[0]));
}

TEST_F(EventQueriesTest, NoBrokenDocumentStopsTheLobbysQuestions) {
    for (const char* complaint : {"Static data", "can't be read", "Unlock logic"}) app.Expect(complaint);
    SetRuleData(R"({"wallet": 1000})");
    AddRepeating(1, -5);
    // Taken from a real event so that the record's times are current; a wallet of 1000 lets it
    // pass its rule as well.
    Json sound = ToJson(data.BattleEvents[0]);
    std::string record =
        Json::Parse(R"({"id": 1, "appId": "ralvanto", "gameIdToGameDataMap": {"ralvanto": {}},
        "placementDataList": [{"placementLocation": 25}], "maxEntryCount": 2, "resultDelayDuration": 5,
        "entryFeeList": [{"realAmount": {"amount": 1.5}, "virtualAmountList": [{"amount": 5}]}],
        "playerCountToRewardList": {"2": [{"minRank": 1, "maxRank": 2, "virtualRewards": [{"amount": 1}],
                                           "realReward": {"winningAmount": {"amount": 2}}}]},
        "rewardsList": [{"RewardType": 1, "Amount": 5, "currencyType": "COINS"}], "uiMetaData": null,
        "abTestRewards": [{"rewards": [[{}]]}], "dailyChallengeList": [[{"challengeLevelsList": [{"parameter": 1}]}]]})")
            .Set("repetitions", sound["repetitions"])
            .Set("jsonLogicFilters", ForTheRich)
            .Set("unlockLogic", R"([{">":[{"var":"minCharacterTier"},1]},{"GearLock":{">":[{"var":"RARE"},0]}}])")
            .ToString();
    // The fixed seed gives the same sequence of numbers on each run, so a failing round can be
    // repeated.
    std::mt19937 luck(1);
    size_t offered = 0;
    for (int round = 0; round < 150; ++round) {
        std::string broken = Mutated(record, luck);
        Load(&StaticDataUseCase::FetchBattlesData, "battleEvents", broken);
        Load(&StaticDataUseCase::FetchSaleData, "saleEvents", broken);
        Load(&StaticDataUseCase::FetchChallengesData, "seasonChallengeDTOList", broken);
        Load(&StaticDataUseCase::FetchShopItems, "shopItemDtoList", broken);
        Load(&StaticDataUseCase::FetchAdsData, "adsPlacementDtoList", broken);
        SCOPED_TRACE(broken);
        data.checkNewEventNotfication();
        data.filterBattleEvents();
        data.GetValidSaleEvents();
        data.GetValidAdsPlacementData();
        for (const auto& item : data.GetValidShopItems()) item->ItemRewardType();
        for (const auto& event : data.GetValidGameEvents()) {
            ++offered;
            // The results are thrown away: what counts is that no half-read event makes these
            // calls crash or throw.
            event->GetRemainingTimeText(true), event->GetEventOccurenceId(), event->GetStartTimeForLiveGameEvent();
            event->GetBattleType(), event->GetGameMode(), event->GetAttemptsLeft(), event->GetCharacterUnlockLevel();
            event->GetPrimaryTotalRewards(), event->GetSecondaryTotalRewards();
        }
    }
    // Guards the test itself: if the damage kept events from being offered, the calls in the inner
    // loop would prove nothing.
    EXPECT_GT(offered, 30);
}

TEST_F(EventQueriesTest, MissionsGoOnWhereThePlayerHasComeToOnAnotherPhone) {
    for (int id : {1, 2, 3, 4}) Add(id).placementDataList = {{PlacementLocation::Mission, id}};
    // The wins arrive out of order, 2 before 1, and are fetched twice; progress is 2 both times,
    // not 4.
    app.web.On("GET", "*userPlayEventCountDetail*",
               {.status = 200, .body = R"([{"eventId": 2, "isWon": true}, {"eventId": 1, "isWon": true}])"});
    for (int times = 0; times < 2; ++times) {
        data.FetchEntryFeeData();
        app.Step(0.01);
        EXPECT_EQ(data.GetMissionEventProgress(), 2);
    }
    // The win of 2 is already known and 3 is reported twice, so progress rises by one, from 2 to
    // 3.
    for (int won : {2, 3, 3}) data.OnMissionWon(won);
    EXPECT_EQ(data.GetMissionEventProgress(), 3);
}

}
