/*
 * Tests the contest page from prepared events: which cards are shown and in which order, when they
 * can be played, what locks them, and how the result of the daily contest is told. Add puts events
 * into the shared static data, Open builds the page from them, and the helpers read cards, bands
 * and locks back from the scene. Times are relative to the server time at the start of the test,
 * and app.Run moves the page through them. Events and history must therefore be in place before
 * the page is shown.
 */
#include "engine/device/Device.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/core/time/TimeUtility.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/gameContent/data/ChallengeDataEvent.h"
#include "game/launchpad/contest/ContestPage.h"
#include "game/launchpad/contest/ContestTab.h"
#include "game/launchpad/contest/EventMission.h"
#include "game/launchpad/contest/EventUnlockHandler.h"
#include "game/launchpad/spare/contest/ContestTab.h"
#include "game/ui/SharedViews.h"
#include "game/ui/build/Page.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/popup/PopUp.h"
#include "game/wallet_and_xp/XP.h"
#include "tests/support/Screens.h"
#include "tests/support/SignedInPlayer.h"
#include "tests/support/Touch.h"

using namespace gameContent;
using namespace launchpad;
using testing::ElementsAre;
using enum PlacementLocation;

namespace {

constexpr const char* CoinPrize =
    R"({"minRank": 1, "maxRank": 1, "virtualRewards": [{"amount": 90, "currencyType": "COINS"}]})";

class ContestPageTest : public SignedInPlayer {
protected:
    ContestPageTest() {
        SceneObject::Make()->Add<PanelManager>();
        MakeSharedViews();
        SetRemote("EVENT_DAILY_LIMIT", "1");
        ServeHistory("[]");
    }

    /// Open for an hour.
    BattleEvent& Add(std::string name, PlacementLocation band = ContestPvp, int64_t startsIn = -10,
                     const std::string& prizes = CoinPrize) {
        EventList& all = StaticDataUseCase::Instance()->BattleEvents;
        // The event lives behind a shared pointer, so the returned reference stays good when later
        // events make the list grow.
        BattleEvent& event = *all.emplace_back(std::make_shared<BattleEvent>());
        // Comes before the single fields are set, so that these and the changes a test makes
        // afterwards are not overwritten.
        ReadJson(R"({"entryFeeList": [{"virtualAmountList": [{"amount": 50, "currencyType": "COINS"}]}],
                     "hideEndTime": true, "playerCountToRewardList": {"2": [)" +
                     prizes + "]}}",
                 event);
        // Ids count from 1 in the order of adding, and the same number gives the place within the
        // band.
        event.id = static_cast<int>(all.size());
        event.displayName = std::move(name);
        // Naming the key is enough to put an empty entry into the map.
        event.gameIdToGameDataMap["ralvanto"];
        event.placementDataList = {{band, event.id}};
        event.extraTimeBeforeStart = 100;
        // The start is relative to now and the end comes 3600 seconds later: -10 is open for
        // another 3590 seconds, and -3610 ended ten seconds ago.
        event.repetitions = {{1, {.end = ToText(now + startsIn + 3600), .start = ToText(now + startsIn)}}};
        return event;
    }
    void ServeHistory(const std::string& matches) {
        app.web.On("GET", "matchHistoryWithUserData", {.status = 200, .body = matches});
    }
    /// Plays the daily contest with this summary, and comes back to the page.
    void ReturnFromDaily(BattleEvent& daily, const std::string& summary) {
        // The stored session and the one in the history must have the same id, or the result would
        // not belong to this contest. Hiding and showing the tab makes it look for the result, so
        // the history is served first.
        ReaderWriter::SetInt(daily.DailyLimitId(), 1);
        daily.SaveGameSessionData("s-1");
        ServeHistory(R"([{"gameSessionId": "s-1", "userSummaries": [{"userId": "42", )" + summary + "}]}]");
        tab->Hide();
        tab->ShowTab("");
        app.Run(0.2);
    }
    // Gives the page its first 0.6 seconds, which count in tests that follow an event by the
    // clock.
    void Open() {
        LobbyPage page = MakeLobbyPage(MakeLayer("Lobby", 0), "Contests");
        page.root.SetActive(false);
        FillContestPage(page);
        tab = page.root.Get<ContestTab>();
        tab->ShowTab("");
        app.Run(0.6);
    }
    // Gives the names in the order of the page, from top to bottom, so tests can check the order
    // of the bands too.
    std::vector<std::string> Shown() const {
        std::vector<std::string> names;
        for (const auto& card : tab->Owner().GetAllInChildren<ContestTabEvent>()) names.push_back(card->Owner().name);
        return names;
    }
    // The name must be the one the card carries, which is shortened if it is long.
    Ref<ContestTabEvent> Card(std::string_view name) const {
        return tab->Owner().FindBelow(name)->Get<ContestTabEvent>();
    }
    // A lock that is met but still on the card is told apart by " met"; one that has gone is
    // missing from the result.
    std::vector<std::string> Locks(std::string_view name) const {
        std::vector<std::string> texts;
        for (const auto& row : Card(name)->Owner().GetAllInChildren<EventLockType>())
            texts.push_back(row->unlockText->text + (row->isUnlocked ? " met" : ""));
        return texts;
    }
    // The placement must be one the page has a band for, since the result of the search is used
    // unchecked.
    const ContestTabEvents& Band(PlacementLocation placement) const {
        return *std::ranges::find(tab->contestTabEvents, placement, &ContestTabEvents::placementLocation);
    }
    void TapArrow(PlacementLocation placement) {
        Tap(Band(placement).button);
        app.Run(1);
    }
    static void SetLevel(int level) { wallet_and_xp::XP::Instance()->Set({.level = level}); }

    // Taken once, so the events of a test share the same zero point.
    int64_t now = TimeUtility::GetServerTime();
    Ref<ContestTab> tab;
};

TEST_F(ContestPageTest, EveryKindOfCardCanBeRead) {
    Add("Daily Duel", ContestSpecialEvents).hideEndTime = false;
    // "More than 14" has to be shown as the first level that is enough, hence LVL 15 below.
    Add("The Very Long Championship", ContestPvp, -10, R"({"minRank": 1, "maxRank": 1, "virtualRewards": [
        {"amount": 2500000, "currencyType": "COINS"}, {"amount": 1200, "currencyType": "TICKETS"}]})")
        .unlockLogic = R"([{">": [{"var": "minXpLevel"}, 14]}, {"==": [{"var": "genesisNft"}, "Duvodev Orudiv Owl"]}])";
    Add("Coming", ContestPvp, 50);
    // It ended ten seconds ago but is kept for 100 seconds after its end, so its card can still be
    // seen.
    BattleEvent& finished = Add("Finished", ContestPvpBattle, -3610);
    finished.extraTimeAfterEnd = 100;
    finished.hideEndTime = false;
    Add("Other battle", ContestPvpBattle);
    BattleEvent& cup = Add("Cup", Tournament, -10, CoinPrize + std::string(R"(,
        {"minRank": 2, "maxRank": 5, "virtualRewards": [{"amount": 10, "currencyType": "COINS"}]})"));
    cup.isAsyncEnabled = true;
    cup.forcedAsyncPlayerCount = 8;
    // One entry is allowed and one is used up, so the cup shows that no attempts are left and
    // cannot be played.
    cup.maxEntryCount = cup.entryFeeIndex = 1;
    Open();

    EXPECT_THAT(Locks("The Very Long C..."), ElementsAre("LVL 15", "Duvodev\nOrudiv"));
    // The prize for ranks 2 to 5 is paid four times: 90 + 4 * 10 = 130.
    EXPECT_EQ(Card("Cup")->virtualPrizePool->text, "130");
    EXPECT_EQ(Card("Cup")->cost->text, "No Attempts Left");
    EXPECT_FALSE(Card("Cup")->playButton->interactable);
    EXPECT_FALSE(Card("Coming")->playButton->interactable);
    EXPECT_FALSE(Band(Practice).EventHeader->ActiveSelf());
    ExpectNoScreenFaults("contests-kinds");
}

// In a collapsed band the cards with showOnCollapse stay, here Y; if there are none, the first one
// stays, here A. A band with a single card has nothing to fold and so no arrow.
TEST_F(ContestPageTest, ABandCollapsesToTheCardsThatAskOrElseToItsFirst) {
    Add("A"), Add("B"), Add("C");
    Add("X", ContestPvpBattle), Add("Y", ContestPvpBattle).showOnCollapse = true;
    Add("Alone", Tournament);
    Open();
    EXPECT_FALSE(Band(Tournament).button->Owner().ActiveSelf());

    TapArrow(ContestPvp);
    TapArrow(ContestPvpBattle);
    EXPECT_THAT(Shown(), ElementsAre("Alone", "Y", "A"));
    ExpectNoScreenFaults("contests-collapsed");
    TapArrow(ContestPvp);
    EXPECT_THAT(Shown(), ElementsAre("Alone", "Y", "A", "B", "C"));
    TapArrow(ContestPvp);
    EXPECT_THAT(Shown(), ElementsAre("Alone", "Y", "A"));
}

// The event runs from second 3 to 8 and again from 33 to 38, as the gap of 30 is counted from
// start to start. Its card may appear four seconds before a start.
TEST_F(ContestPageTest, ACardOpensWithItsEventGoesWithItAndComesAgain) {
    BattleEvent& event = Add("Hourly", ContestPvp, 3);
    event.extraTimeBeforeStart = 4;
    event.hideEndTime = false;
    event.repetitions[0].repetitionKeyValueMap.duration = "5";
    event.repetitions[0].repetitionKeyValueMap.startTimeGapInSec = "30";
    event.maxEntryCount = 1;
    Open();
    EXPECT_FALSE(Card("Hourly")->playButton->interactable);
    // Now at about 4.6 seconds, within the first occurrence.
    app.Run(4);
    EXPECT_TRUE(Card("Hourly")->playButton->interactable);
    event.SetEventCountDetail({.occurenceCount = 1});
    EXPECT_FALSE(Card("Hourly")->playButton->interactable);
    // The answer has no count of entries, so the next occurrence starts with a fresh attempt.
    app.web.On("GET", "*userPlayEventCountDetail*", {.status = 200, .body = R"([{"eventId": 1}])"});
    // At about 10.6 seconds the event is over. Its card was the only one, so the heading of the
    // band goes too.
    app.Run(6);
    EXPECT_FALSE(LabelReading("One on One"));
    // At about 35.6 seconds the second occurrence is running.
    app.Run(25);
    EXPECT_THAT(Shown(), ElementsAre("Hourly"));
    EXPECT_TRUE(Card("Hourly")->playButton->interactable);
    EXPECT_TRUE(LabelReading("One on One"));
}

// There is no gap to a next occurrence, so the page must not keep asking the server for new
// attempts while the time passes.
TEST_F(ContestPageTest, AnEventThatIsHeldOnlyOnceIsNotAskedForNewAttempts) {
    BattleEvent& event = Add("Once", ContestPvp, 3);
    event.extraTimeBeforeStart = 4;
    event.repetitions[0].repetitionKeyValueMap.duration = "60";
    event.maxEntryCount = 1;
    Open();
    // Leaves out the requests made so far, so that the count below covers the ten seconds after
    // it.
    app.web.CountNew();
    app.Run(10);
    EXPECT_LT(app.web.CountNew(), 5u);
}

TEST_F(ContestPageTest, EntriesRunOutOnlyWhereTheyAreLimitedAndTheNextOccurrenceHasNewOnes) {
    BattleEvent &limited = Add("Limited"), &open = Add("Open"), &coming = Add("Coming", ContestPvp, 50);
    limited.maxEntryCount = coming.maxEntryCount = 1;
    Open();
    // Gives the three events the same number of entries and reads their buttons without letting
    // time pass, so the cards must react at once.
    auto canPlayAfter = [&](int entries) {
        for (BattleEvent* event : {&limited, &open, &coming}) event->SetEventCountDetail({.occurenceCount = entries});
        std::vector<bool> can;
        for (const char* name : {"Limited", "Open", "Coming"}) can.push_back(Card(name)->playButton->interactable);
        return can;
    };
    // One entry uses up Limited but not Open, which has no limit. Coming has not begun and stays
    // closed in both cases.
    EXPECT_THAT(canPlayAfter(1), ElementsAre(false, true, false));
    EXPECT_THAT(canPlayAfter(0), ElementsAre(true, true, false));
}

TEST_F(ContestPageTest, WithoutAConnectionATapOnlySaysSo) {
    Add("A");
    Open();
    // The connection goes after the page was built, so it is the tap that has to notice.
    Device::Current->reachability = Reachability::NotReachable;
    TapButton("Entry");
    EXPECT_TRUE(PopUp::IsPopUpShowing());
}

TEST_F(ContestPageTest, ALockGoesOnlyWhenItsCardIsInSight) {
    // Twelve cards push the last one out of sight.
    for (int i = 0; i < 12; ++i) Add(ToText(i));
    Add("Last").unlockLogic = R"([{">=": [{"var": ["minXpLevel"]}, 5]}])";
    SetLevel(4);
    Open();
    SetLevel(5);
    // The lock is met, but three seconds change nothing except its text, because the player could
    // not see it go.
    app.Run(3);
    EXPECT_THAT(Locks("Last"), ElementsAre("LVL 5 met"));
    // 0 is the lower end of the list, where the last card is. Once it can be seen, the lock
    // disappears.
    tab->scrollRect->SetVerticalPosition(0);
    app.Run(1.2);
    EXPECT_THAT(Locks("Last"), testing::IsEmpty());
}

// The level is met from the start and takes no room. The other two remain, with the arena's lock
// last though its rule is written first.
TEST_F(ContestPageTest, OfThreeLocksThoseThatAreMetMakeRoom) {
    auto season = StaticDataUseCase::Instance()->ChallengeEvents.emplace_back(std::make_shared<ChallengeDataEvent>());
    season->SeasonChallengeType = "arenaChallenge";
    // Links the 17 of the rule's "academy17" to the event name under which the wins are asked for.
    season->seasonChallengeList = {{.challengeKey = ChallengeKey{.tournamentNameId = "17"}, .eventName = "wins_17"}};
    int wins = 2;
    // Reads wins at the time of the call, so the test can raise it later and then announce the
    // progress.
    Subscription arena =
        EventLockType::ArenaWins->Add([&](const std::string& name) { return name == "wins_17" ? wins : 0; });
    Add("A").unlockLogic = R"([{">=": [{"var": "academy17"}, 3]}, {"==": [{"var": "nft"}, "Owls"]},
                               {">=": [{"var": "minXpLevel"}, 2]}])";
    // A rule that cannot be read as a comparison still gives a lock, with an empty text, and does
    // not open the contest.
    Add("Broken").unlockLogic = R"([{"minXpLevel": true}])";
    SetLevel(2);
    Open();
    EXPECT_THAT(Locks("A"), ElementsAre("Owls", "3"));
    EXPECT_THAT(Locks("Broken"), ElementsAre(""));
    wins = 3;
    (*EventLockType::OnArenaProgressUpdated)();
    EXPECT_THAT(Locks("A"), ElementsAre("Owls", "3 met"));
}

// A result that is still open must not use up the animation, which is meant for the win and plays
// once.
TEST_F(ContestPageTest, APendingDailyResultLeavesTheAnimationToTheWin) {
    BattleEvent& daily = Add("Daily Duel", ContestSpecialEvents);
    Open();
    Ref<EventMission> mission = Card("Daily Duel")->Mission;
    EXPECT_FALSE(mission->Owner().ActiveSelf());

    ReturnFromDaily(daily, R"("result": "ASYNC_AWAITING")");
    EXPECT_TRUE(LabelReading("Contest in Progress"));
    EXPECT_FALSE(mission->completeAnimation->Owner().ActiveSelf());

    // A tie with a reward counts as won: both the message and the clip are those of a win.
    std::string win = R"("result": "TIE", "virtualRewards": [{"amount": 100, "currencyType": "COINS"}])";
    ReturnFromDaily(daily, win);
    EXPECT_EQ(mission->resultMessage->text, R"(You Won <sprite name="VirtualCoin"> 100)");
    EXPECT_EQ(mission->completeAnimation->Clip()->name, "Win");
    app.Run(2);
    ExpectNoScreenFaults("contests-daily-won");

    // The same result seen again skips the animation and goes straight to the sparkle.
    ReturnFromDaily(daily, win);
    EXPECT_FALSE(mission->completeAnimation->Owner().ActiveSelf());
    EXPECT_TRUE(mission->winSparkle->ActiveSelf());
}

// Winnings and bonus are added up, 10 + 2 = 12, and the 100 coins are left out of the message.
TEST_F(ContestPageTest, ADailyWinOfCashAndCoinsNamesTheCash) {
    BattleEvent& daily = Add("Daily Duel", ContestSpecialEvents, -10, R"({"minRank": 1, "maxRank": 1, "realReward": {
        "winningAmount": {"amount": 10, "currency": "QEL"}, "bonusAmount": {"amount": 2, "currency": "QEL"}}})");
    Open();
    ReturnFromDaily(daily, R"("result": "LOSE")");
    EXPECT_TRUE(LabelReading("There's always next time!"));
    ReturnFromDaily(daily, R"("result": "WIN", "reward": {"amount": 10}, "bonusReward": {"amount": 2},
                              "virtualRewards": [{"amount": 100, "currencyType": "COINS"}])");
    EXPECT_THAT(Card("Daily Duel")->Mission->resultMessage->text, testing::EndsWith("> 12"));
}

TEST_F(ContestPageTest, ThePlainerPageFoldsItsSections) {
    // The spaces around the name and the different tiers try out texts and looks that the cards
    // have to cope with.
    Add(" The Very Long Championship ").tier = 5;
    Add("Battle", ContestPvpBattle);
    Add("Special", ContestStrellMode).tier = 1;
    LobbyPage page = MakeLobbyPage(MakeLayer("Lobby", 0), "Contests");
    launchpad::platform::ContestTab::Fill(page);
    auto plain = page.root.Get<launchpad::platform::ContestTab>();
    // Showing the page twice must not double its cards, so the section still has one child.
    for (int shows = 0; shows < 2; ++shows) plain->ShowTab("");
    ExpectNoScreenFaults("contests-plain");
    EXPECT_EQ(plain->pvpContentRT->ChildCount(), 1);

    // The first tap folds the battles and the second opens them again, while the neighbouring
    // section stays open throughout.
    for (bool isOpen : {false, true}) {
        Tap(plain->dropDownButtons[0]);
        app.Run(0.1);
        EXPECT_EQ(plain->pvpBattleContentRT->ActiveSelf(), isOpen);
        EXPECT_TRUE(plain->pvpContentRT->ActiveSelf());
    }
}

}
