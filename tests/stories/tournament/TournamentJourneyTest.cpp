/*
 * Plays event entries end to end on a simulated phone and its own server, and checks fees,
 * re-entries, places, prizes and the way back through the panels. A test that needs altered events
 * changes them before the launch, so that the phone starts with them. From the list, CardOf finds
 * the place to tap; after that a match goes from the court through bad play to the result screen.
 * Event 113 is the card "Ace Chase" and event 108 is "Marksman Cup".
 */
#include "game/authentication/UserService.h"
#include "game/backend/games/Entries.h"
#include "game/core/time/TimeUtility.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/launchpad/events/select/EventModeSelectPanel.h"
#include "game/ui/panel/PanelManager.h"
#include "game/wallet_and_xp/Wallet.h"
#include "tests/support/PlayEvent.h"

using namespace launchpad;
using testing::ElementsAre;

namespace {

/// Two minutes for matches of five seconds, against two rivals whom a player who misses every ball can't beat.
void ServeOneShortTournament(TestPhone& phone) {
    ShortenMatches(phone, [](Json& event) {
        // Events other than 113 keep just the first entry of their placementDataList and are
        // otherwise left as they are here.
        if (event["id"] != 113) {
            Json mode = Json::Array();
            event.Set("placementDataList", mode.Add(event["placementDataList"][0]));
            return;
        }
        Json game = event["game"], parameters = game["gameSpecificParams"], match = parameters["bullsEyeMatchData"];
        // The new time is handed from the innermost object outwards, as the result of one Set goes
        // into the next, until event.Set stores it in the event itself.
        event.Set("game",
                  game.Set("gameSpecificParams", parameters.Set("bullsEyeMatchData", match.Set("totalTime", 5))));
        event.Set("rivals", Json::Parse(R"({"early": 2, "scores": [500]})"));
        // The duration of 120 must leave room for both entries of the first test, and it matches
        // the 120 seconds that test allows for the end.
        event.Set("repetitions", Json::Parse(R"([{"repetitionID": 1, "repetitionKeyValueMap":
            {"start": "1577836800", "end": "2524608000", "startTimeGapInSec": "600", "duration": "120"}}])"));
    });
}

// Climbs from the label with this text to the card around it. The label must already be on screen,
// because the lookup is dereferenced at once.
Ref<EventModeSelectCard> CardOf(const std::string& name) {
    return LabelReading(name)->Owner().GetInParents<EventModeSelectCard>();
}

TEST(TournamentJourney, APlayerEntersTwiceSeesHisPlaceAndGetsHisPrize) {
    TestPhone phone(TestPhone::Wire::Memory);
    ServeOneShortTournament(phone);
    LaunchAsRegular(phone);
    auto coins = [] { return wallet_and_xp::Wallet::Instance()->AmountOf("COINS"); };
    // One full entry from the court back to the tournament's lobby. The panel stack is checked
    // with the topmost panel first, so a result or match panel left behind would fail here.
    auto playAndComeBack = [&] {
        WaitForCourt(phone);
        PlayBadly();
        WaitForResult(phone);
        phone.Tap("CONTINUE");
        phone.WaitForButton("Overview");
        phone.WaitForText("3rd");
        phone.Run(3);
        EXPECT_THAT(PanelManager::GetStack(),
                    ElementsAre("TournamentLobbyPanel", "EventModeSelectPanel", "LaunchpadPanel"));
    };
    int before = coins();

    phone.Tap("Events");
    phone.WaitForButton("‹");
    // TapAt needs a point, so the list gets 0.8 seconds before the card's position is read.
    phone.Run(0.8);
    phone.TapAt(MiddleOf(CardOf("Ace Chase")->playButton));
    playAndComeBack();
    EXPECT_TRUE(phone.Shows("RE-ENTRIES LEFT: 2"));
    ExpectNoScreenFaults("tournament-entered");

    phone.Tap("PLAY NOW");
    playAndComeBack();
    EXPECT_TRUE(phone.Shows("RE-ENTRIES LEFT: 1"));
    // The first entry costs 20 coins and the first re-entry 30, so two entries take 50 from the
    // balance read before either of them.
    EXPECT_EQ(coins(), before - 20 - 30);

    // The end shows in the lobby when the button for another entry disappears.
    phone.WaitFor("the end", [&] { return !phone.Shows("PLAY NOW"); }, 120);
    phone.Run(2);
    phone.Tap("Overview");
    phone.Tap("CONTINUE");
    ExpectNoScreenFaults("tournament-prize");
    // With the prize of 250 the player ends 200 coins above where he began: -20 - 30 + 250.
    EXPECT_EQ(coins(), before - 20 - 30 + 250);

    phone.PressBack();
    phone.WaitForButton("‹");
    phone.PressBack();
    phone.WaitForPanel(PanelType::EventModeSelectPanel);
    phone.PressBack();
    phone.WaitForButton("Contests");
}

TEST(TournamentJourney, HisPlaceComesWithTheNetwork) {
    TestPhone phone(TestPhone::Wire::Memory);
    ServeOneShortTournament(phone);
    LaunchAsRegular(phone);
    phone.Tap("Events");
    phone.WaitForButton("‹");
    phone.Run(0.8);
    phone.TapAt(MiddleOf(CardOf("Ace Chase")->playButton));
    WaitForCourt(phone);
    PlayBadly();
    phone.Run(3);
    // The network goes after the play and before the result screen is awaited, so that screen has
    // to appear without it. The place is awaited once the phone is online again.
    phone.SetOffline(true);
    WaitForResult(phone);
    SavePictureIfAsked("tournament-offline");
    phone.SetOffline(false);
    phone.WaitForText("3rd");
    ExpectNoScreenFaults("tournament-late-place");
    phone.Tap("CONTINUE");
    phone.WaitForButton("Overview");
}

TEST(TournamentJourney, WhoseSecondEntryIsNotBookedYetReadsWhatTheThirdCosts) {
    TestPhone phone(TestPhone::Wire::Memory);
    ServeOneShortTournament(phone);
    LaunchAsRegular(phone);
    std::optional<WebResponse> table;
    // The first answer is kept and returned for every later request, so the table still shows one
    // entry after the second match. The price of the next entry therefore has to come from
    // somewhere else.
    phone.Web().On("GET", "*/sessionGroup/*/sessionResultData*", [&](const WebRequest& request) {
        if (!table) table = phone.PassOn(request);
        return *table;
    });
    phone.Tap("Events");
    phone.WaitForButton("‹");
    phone.Run(0.8);
    phone.TapAt(MiddleOf(CardOf("Ace Chase")->playButton));
    // After the first match the next entry costs 30, and after the second 40, even though the
    // table has not moved. The last tap starts a third entry, which the test doesn't play.
    for (const char* next : {"30", "40"}) {
        WaitForCourt(phone);
        PlayBadly();
        WaitForResult(phone);
        phone.Tap("CONTINUE");
        phone.WaitForButton("PLAY NOW");
        phone.Run(1);
        EXPECT_TRUE(phone.Shows(next)) << next;
        phone.Tap("PLAY NOW");
    }
}

TEST(TournamentJourney, AnEntryThatEndsAfterMidnightUsesUpNoneOfTheNewDay) {
    TestPhone phone(TestPhone::Wire::Memory);
    ShortenMatches(phone, [](Json& event) {
        // With one re-entry allowed, an entry counted against the new day would leave 0 instead of
        // the 1 expected at the end.
        if (event["id"] == 108) event.Set("maxEntryCount", 1);
    });
    // Phone and server must agree on the day, so both clocks are set, and before the launch. A
    // clock at 15:30 is rounded up to the next midnight and ends at 23:58.
    for (App* app : {static_cast<App*>(&phone.App()), &phone.Server().GetApp()})
        app->clock.utc = std::chrono::ceil<std::chrono::days>(app->clock.utc) - std::chrono::minutes(2);
    LaunchAsRegular(phone);
    // Entering within the last 20 seconds puts the payment before midnight and leaves the match to
    // finish after it.
    phone.WaitFor("the last seconds", [] { return core::TimeUtility::GetSecondsToMidNight() < 20; }, 120);
    TapEvent(phone, "Marksman Cup");
    WaitForCourt(phone);
    PlayBadly();
    WaitForResult(phone);
    EXPECT_TRUE(phone.Shows("RE-ENTRIES LEFT: 1"));
}

TEST(TournamentJourney, ASearchThatIsLeftLeadsFromAMatchsScreenBackToTheList) {
    TestPhone phone(TestPhone::Wire::Memory);
    LaunchAsRegular(phone);
    phone.Tap("Events");
    // The second turn repeats the path from the list that the first one came back to, so it fails
    // if leaving the search left something behind.
    for (int turn = 0; turn < 2; ++turn) {
        phone.WaitForButton("‹");
        phone.Run(0.8);
        phone.TapAt(MiddleOf(CardOf("Friendly Rally")->Owner().FindBelow("Button i")));
        phone.WaitForText("INVENTORY");
        phone.Tap("PLAY NOW");
        phone.WaitForPanel(PanelType::MatchMakingPanel);
        phone.Run(1.5);
        phone.PressBack();
        phone.WaitForPanel(PanelType::EventModeSelectPanel);
    }
}

TEST(TournamentJourney, WhoEntersOnAnotherPhoneReadsHereWhatHisNextEntryCosts) {
    TestPhone phone(TestPhone::Wire::Memory);
    LaunchAsRegular(phone);
    // Books an entry directly on the server for the signed-in user, without a tap on this phone,
    // which must then learn the new price by itself. The user's id is read into the capture before
    // the server's work begins. The event must exist, as Find's result is dereferenced.
    auto enterElsewhere = [&](int event) {
        phone.Server()([=, user = authentication::UserService::GetUserId().Str()](backend::Backend& server) {
            server.Get<backend::Entries>().Pay(ToText(event), user, *server.Get<backend::Events>().Find(event));
        });
    };
    OpenEvent(phone, "Marksman Cup");
    EXPECT_TRUE(phone.Shows("PLAY NOW 50"));
    enterElsewhere(108);
    // The screen stays open while the price goes from 50 to 75; nothing is tapped to refresh it.
    phone.WaitForText("PLAY NOW 75");

    phone.PressBack();
    phone.Tap("Home");
    phone.Tap("Events");
    phone.WaitForButton("‹");
    phone.Run(0.8);
    phone.TapAt(MiddleOf(CardOf("Ace Chase")->Owner().FindBelow("Button i")));
    phone.WaitForText("RE-ENTRIES LEFT: 3");
    enterElsewhere(113);
    phone.WaitForText("RE-ENTRIES LEFT: 2");
    EXPECT_TRUE(phone.Shows("30"));
}

}
