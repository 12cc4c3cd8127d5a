/*
 * Tests the event list from its layout to the start of a match. Most tests give the back end a
 * small list of events, launch the app, open the list and tap cards by their index, then look at
 * the battle flow, the panel stack or the requests sent. Where the moment between a tap and its
 * answer matters, web answers are held back or replaced. The events must be served before the
 * launch, and a card has to be scrolled into view before it is tapped.
 */
#include "game/authentication/User.h"
#include "game/authentication/UserService.h"
#include "game/backend/games/Events.h"
#include "game/battle/flow/BattleFlowCoordinator.h"
#include "game/bi/FakeStrellBi.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/gameContent/data/GameData.h"
#include "game/launchpad/deeplink/DeeplinkManager.h"
#include "game/launchpad/events/lock/EventLockInfoPopup.h"
#include "game/launchpad/events/select/EventModeSelectPanel.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/panel/UiManager.h"
#include "game/ui/popup/PopUp.h"
#include "game/wallet_and_xp/Wallet.h"
#include "tests/support/PlayEvent.h"

using namespace launchpad;
using battle::BattleFlowCoordinator;
using testing::ElementsAre;

namespace {

// Matches the request that goes out when a tournament in this list is tapped. Holding it or
// letting it fail shows what the list does between the tap and the start.
constexpr const char* Standings = "/liveEvents/*/sessionResultData";

/// Two tournaments and a free match.
constexpr const char* Few = R"([
    {"id": 1, "displayName": "Cup", "isAsyncEnabled": true, "forcedAsyncPlayerCount": 10},
    {"id": 2, "displayName": "Trophy", "isAsyncEnabled": true, "forcedAsyncPlayerCount": 10},
    {"id": 3, "displayName": "Rally", "game": {"gameSpecificParams": {"PointsToWin": 2}, "roundCount": 7,
     "botConfig": {"botLogic": "MULTI_PLAYER_AI", "botMinLevel": 1, "botMaxLevel": 1}}}])";

// One event for 100 coins. The tests open the list while the player still has them and empty the
// wallet afterwards.
constexpr const char* ForCoins =
    R"([{"id": 1, "entryFeeList": [{"virtualAmountList": [{"amount": 100, "currencyType": "COINS"}]}]}])";

class Selection : public testing::Test {
protected:
    /// The back end's only events, listed in this order.
    void Serve(const char* text) {
        Json events = Json::Array();
        for (Json event : Json::Parse(text).Items()) {
            // Each event is placed twice, under its mode and under Seasonal, with its id as the
            // priority. An event with id 2 and no mode gets _1vs1 and Seasonal with priority 2.
            // The doubled braces are fmt's way of writing a single one.
            std::string mode = event["mode"].IsNull() ? "_1vs1" : event["mode"].AsText();
            events.Add(event.Set(
                "placementDataList",
                Json::Parse(fmt::format(
                    R"([{{"placementLocation": "{}"}}, {{"placementLocation": "Seasonal", "placementPriority": {}}}])",
                    mode, event["id"].AsInt()))));
        }
        phone.Server()([&](backend::Backend& backend) {
            backend.Get<backend::Events>().Replace(
                backend::Backend::ReadContent("backend/Events.json").Set("events", events));
        });
    }
    void Open() {
        phone.Tap("Events");
        WaitForList();
    }
    // Waits for the panel and its back button, then lets the screen run on for 0.8 seconds,
    // because the tests go on to tap at positions taken from the cards.
    void WaitForList() {
        phone.WaitForPanel(PanelType::EventModeSelectPanel);
        phone.WaitForButton("‹");
        phone.Run(0.8);
    }
    static Ref<EventModeSelectPanel> Screen() {
        return PanelManager::GetRegisteredPanel<EventModeSelectPanel>(PanelType::EventModeSelectPanel);
    }
    static ListView& Cards() { return *Screen()->eventInfo->loopGridView; }
    // Looks the button up on every call instead of keeping it, so it also fits after the list was
    // left and opened again. The card must be in sight at that moment.
    static Ref<Button> Play(int index) { return Cards().ShownItem(index)->Get<EventModeSelectCard>()->playButton; }
    void TapPlay(int index) { phone.TapAt(MiddleOf(Play(index))); }
    // Empties the wallet of the app only. Nothing is booked at the back end.
    static void SpendAllCoins() { wallet_and_xp::Wallet::Instance()->virtualWalletsData["COINS"].Amount = 0; }
    // Gives the name of the event being played, or an empty text while no battle is under way. The
    // event is read only in the first case.
    static std::string Started() {
        auto& flow = *BattleFlowCoordinator::Instance();
        return flow.IsUnderWay() ? flow.battleDependencies.battleEvent->displayName.Str() : "";
    }
    // Checks that the list lies directly on the lobby, then leaves it. Callers are in the lobby
    // afterwards and have to open the list again if they need it.
    void ExpectListOverLobby() {
        EXPECT_THAT(PanelManager::GetStack(), ElementsAre("EventModeSelectPanel", "LaunchpadPanel"));
        EXPECT_EQ(*UiManager::CurrentUiPage, UiPage::EventSelection);
        EXPECT_FALSE(phone.Shows("Contests"));
        phone.PressBack();
        phone.WaitForButton("Contests");
        EXPECT_FALSE(*EventModeSelectPanel::LastSelectedBattle);
    }

    TestPhone phone{TestPhone::Wire::Memory};
};

TEST_F(Selection, TheListCanBeReadFromTopToBottom) {
    LaunchAsRegular(phone);
    Open();
    ScrollView& view = *Cards().scroll;
    // Moves down by one view height per turn until the content is used up. With a view of 600 and
    // a content of 1500 the pages start at 0, 600 and 1200, so the last one may be partly filled.
    for (int page = 0; page * view.ViewSize().y < view.content->Size().y; ++page) {
        Cards().MoveTo(0, -page * view.ViewSize().y);
        ExpectNoScreenFaults("events-" + ToText(page));
    }
}

TEST_F(Selection, LongNamesAndMillionsFit) {
    // Collects what takes the most room: a long name and title, a fee and a prize of eight digits,
    // a prize with a fraction, and several lock conditions with three alternatives among them. The
    // two further events add a lock by level and a fee in real money.
    Serve(R"([{"id": 1, "displayName": "The Very Long Championship of the Northern Coast", "hideEndTime": false,
        "title": "Three days of rallies by the sea, against the best that the northern clubs have ever sent out.",
        "mode": "PvpMultiEntry", "maxEntryCount": 100, "isAsyncEnabled": true, "forcedAsyncPlayerCount": 10,
        "entryFeeList": [{"virtualAmountList": [{"amount": 12500000, "currencyType": "COINS"}]}],
        "playerCountToRewardList": {"2": [{"minRank": 1, "maxRank": 1,
            "realReward": {"winningAmount": {"amount": 25000.50, "currency": "QEL"}}, "virtualRewards": [
            {"amount": 25000000, "currencyType": "COINS"}, {"amount": 1200, "currencyType": "TICKETS"}]}]},
        "unlockLogic": [{">=": [{"var": "CHAMP_GRADE"}, 0]}, {">": [{"var": "LEGENDARY"}, 0]}, {"GearLock": {"or": [
            {">": [{"var": "Baseliner"}, 0]}, {">": [{"var": "Balanced"}, 0]}, {">": [{"var": "Pusher"}, 0]}]}}]},
        {"id": 2, "displayName": "Masters", "mode": "Battle", "title": "For the few.",
         "unlockLogic": [{">=": [{"var": "minXpLevel"}, 100]}]},
        {"id": 3, "displayName": "Targets", "mode": "Practice", "title": "Aim!",
         "entryFeeList": [{"realAmount": {"amount": 2.50, "currency": "QEL"}}]}])");
    LaunchAsRegular(phone);
    Open();
    ExpectNoScreenFaults("events-extremes");
}

TEST_F(Selection, TheBackEndLetsInWhomTheListLetsIn) {
    LaunchAsRegular(phone);
    phone.Tap("Champs");
    phone.WaitForPanel(PanelType::CharacterInfoPanel);
    phone.Tap("Inventory");
    phone.WaitForButton("Passes");
    phone.Run(1);
    phone.Tap("Play");
    phone.Tap("Home");
    Open();
    auto events = Screen()->eventInfo->GetEvents();
    auto rareBirds = std::ranges::find(events, "Rare Birds", [](auto& event) { return event->displayName.Str(); });
    // The position in the event data is also the index of the card, so the event found by name can
    // be scrolled to and tapped.
    Cards().MoveTo(static_cast<int>(rareBirds - events.begin()));
    phone.Run(0.1);
    TapPlay(static_cast<int>(rareBirds - events.begin()));
    // Reaching the court is the actual check. The list has offered the card, and the match could
    // only begin because the back end accepted the player too.
    WaitForCourt(phone);
}

TEST_F(Selection, AfterAMatchAndAfterACancelledSearchThePlayerIsAtTheListAgain) {
    Serve(Few);
    LaunchAsRegular(phone);
    Open();
    TapPlay(2);
    phone.WaitForPanel(PanelType::MatchMakingPanel);
    phone.Run(1.5);
    // Leaves while the search is still running. The same card has to work again right after.
    phone.PressBack();
    WaitForList();

    TapPlay(2);
    WaitForCourt(phone);
    // One of the names may well stand on the court. Only both together would mean that the list is
    // still in sight.
    EXPECT_FALSE(phone.Shows("Rally") && phone.Shows("Trophy"));
    PlayBadly();
    WaitForResult(phone);
    phone.Tap("CONTINUE");
    phone.WaitFor("the main menu", [] { return Scenes::Active().index >= 0; });
    WaitForList();
    ExpectNoScreenFaults("events-after-match");
    ExpectListOverLobby();
}

TEST_F(Selection, ADeepLinkOpensItAndAQuickWayBackLeavesItUsable) {
    Serve(Few);
    LaunchAsRegular(phone);
    // A link with an event id behind it must still end at the list, with the lobby beneath it.
    DeeplinkManager::Instance()->HandleDeeplink({"/EventSelection/3", {}, "push"});
    WaitForList();
    ExpectListOverLobby();

    phone.Tap("Events");
    phone.Run(0.1);
    // Goes back 0.1 seconds after the tap, far sooner than the 0.8 seconds WaitForList grants, and
    // the link opens the list again just as quickly. The tap that follows shows that the screen
    // survived the overlap.
    Screen()->OnDeviceBack();
    phone.Run(0.1);
    DeeplinkManager::Instance()->HandleDeeplink({"/EventSelection", {}, "push"});
    WaitForList();
    TapPlay(2);
    EXPECT_EQ(Started(), "Rally");
}

TEST_F(Selection, OnlyTheLastChoiceOfAPlayerWhoStayedIsStarted) {
    Serve(Few);
    LaunchAsRegular(phone);
    // An empty object is enough as an answer here, since the test is about when it arrives and not
    // about what it says.
    phone.Web().On("GET", Standings, {.status = 200, .body = "{}"});
    Open();
    // From here on answers wait until Release. The tap's request is thus still open while the
    // player leaves the list and comes back.
    phone.Web().Hold();
    TapPlay(0);
    EXPECT_FALSE(Play(0)->interactable);
    phone.PressBack();
    Open();
    phone.Web().Release();
    phone.Run(0.2);
    // The answer belonged to the earlier visit, so it must not start the Cup behind the player's
    // back.
    EXPECT_EQ(Started(), "");

    phone.Web().Hold();
    TapPlay(0);
    TapPlay(1);
    // The second choice takes the place of the first, whose button becomes usable again although
    // its request is still open.
    EXPECT_TRUE(Play(0)->interactable);
    phone.Web().Release();
    phone.WaitFor("the start", [] { return Started() != ""; });
    EXPECT_EQ(Started(), "Trophy");
}

TEST_F(Selection, ASecondCardIsIgnoredOnceAMatchIsOnItsWay) {
    Serve(Few);
    LaunchAsRegular(phone);
    Open();
    // Calls the handlers directly, so that both clicks arrive with no frame between them. With
    // taps the search panel might already cover the second card.
    Play(2)->onClick();
    Play(0)->onClick();
    phone.WaitForPanel(PanelType::MatchMakingPanel);
    EXPECT_EQ((*EventModeSelectPanel::LastSelectedBattle)->displayName, "Rally");
    // The second card is a tournament and would have sent this request. None was sent, so the
    // click was dropped before it had any effect.
    EXPECT_EQ(phone.CountCalls("sessionResultData"), 0);
}

TEST_F(Selection, ARequestThatFailsGivesTheButtonBack) {
    Serve(Few);
    LaunchAsRegular(phone);
    Open();
    // Three kinds of failure: no answer at all, an error from the server, and a success whose body
    // can't be read as JSON.
    for (WebResponse answer : {WebResponse{.status = 0}, {.status = 500}, {.status = 200, .body = "<html>"}}) {
        phone.Web().On("GET", Standings, answer);
        // The count goes on growing over the rounds, so each round compares with its own start.
        size_t before = phone.CountCalls("sessionResultData");
        TapPlay(0);
        phone.WaitFor("the button", [] { return CanBeReached(Play(0)); });
        EXPECT_GT(phone.CountCalls("sessionResultData"), before);
        EXPECT_EQ(Started(), "");
    }
}

TEST_F(Selection, WhatIsNotSimplyPlayedOpensTheScreenBeforeTheMatch) {
    LaunchAsRegular(phone);
    Open();
    auto analytics = FakeStrellBi::Use();
    // The flag tells whether the tap has to be reported as a tournament. Only the last of the four
    // is one, though all of them open the same screen.
    for (auto [name, isTournament] :
         {std::pair("Twilight Match", false), {"Rare Birds", false}, {"Prize Fight", false}, {"Full House", true}}) {
        auto events = Screen()->eventInfo->GetEvents();
        int index =
            std::ranges::find(events, name, [](auto& event) { return event->displayName.Str(); }) - events.begin();
        Cards().MoveTo(index);
        phone.Run(0.1);
        // Drops the lines of the round before, which would otherwise count for this card as well.
        analytics->events.clear();
        TapPlay(index);
        EXPECT_EQ(
            std::ranges::any_of(analytics->Sent(), [](auto& line) { return line.starts_with("tournament_battle"); }),
            isTournament)
            << name;
        phone.WaitForPanel(PanelType::TournamentLobbyPanel);
        EXPECT_EQ((*EventModeSelectPanel::LastSelectedBattle)->displayName, name);
        phone.Tap("‹");
        WaitForList();
    }
    ExpectListOverLobby();
}

TEST_F(Selection, LookingAtAnEventLeavesTheRulesOfTheOthersAlone) {
    Serve(Few);
    LaunchAsRegular(phone);
    Open();
    auto game = gameContent::StaticDataUseCase::Instance()->GameData();
    // Taken as JSON, the copy holds the nested rules too and doesn't change along with the live
    // list.
    Json before = ToJson(game->gameModeDataList);
    phone.TapAt(MiddleOf(Cards().ShownItem(2)->Owner().FindBelow("Button i")));
    phone.WaitForPanel(PanelType::TournamentLobbyPanel);
    // The 7 rounds come from the Rally in the served list. They must appear in the selected rules
    // while the shared list stays as it was, so the override has to be written to a copy.
    EXPECT_EQ(game->selectedGameModeData->overridablePlatformGameModeData->roundCount, 7);
    EXPECT_EQ(ToJson(game->gameModeDataList), before);
}

TEST_F(Selection, AFeeThatCantBePaidAfterAllLeavesTheCardAlive) {
    Serve(ForCoins);
    LaunchAsRegular(phone);
    Open();
    // The list was drawn while the fee could be paid, so the button still responds. The lack of
    // coins is noticed only after the tap.
    SpendAllCoins();
    TapPlay(0);
    phone.WaitForText(Constant::INSUFFICIENCY_POPUP_TITLE);
    phone.Run(0.5);
    phone.PressBack();
    phone.WaitFor("the button", [] { return CanBeReached(Play(0)); });
    EXPECT_EQ(Started(), "");
}

TEST_F(Selection, ASavedEventThatCantBePaidOffersAnotherContest) {
    Serve(ForCoins);
    LaunchAsRegular(phone);
    Open();
    // Remembers the event as the current one and goes back to the lobby. The launch below has to
    // work from there, without the list in sight.
    Screen()->InitCurrentModeData(Screen()->eventInfo->GetEvents().at(0));
    phone.PressBack();
    phone.WaitForButton("Events");
    SpendAllCoins();
    int others = 0;
    // With the gear turned down, the launch stops before it comes to the fee, so no pop-up may
    // appear.
    Subscription wrongGear = EventModeSelectPanel::VerifySelectedGear->Add([](auto&, auto&) { return false; });
    Screen()->LaunchSavedEvent([&] { ++others; });
    EXPECT_FALSE(PopUp::IsPopUpShowing());

    // Assigning an empty subscription ends the handler. The gear is no longer turned down, and the
    // second launch reaches the empty wallet.
    wrongGear = {};
    Screen()->LaunchSavedEvent([&] { ++others; });
    ExpectNoScreenFaults("events-too-poor");
    phone.Tap("Choose Contest");
    // Both launches share the counter. Exactly 1 means that the launch stopped by the gear didn't
    // call back, and the one stopped by the fee did so once.
    phone.WaitFor("the callback", [&] { return others == 1; });
}

TEST_F(Selection, ARegularGoesOnFromAContestToTheListAndFromThereToTheLobby) {
    ShortenMatches(phone);
    LaunchAsRegular(phone);
    // The flag has to be cleared before the match, as the way back from the result is expected to
    // lead a regular player to the list.
    authentication::UserService::RetrieveUser()->isNew = false;
    TapEvent(phone, "Daily Duel");
    WaitForCourt(phone);
    PlayBadly();
    WaitForResult(phone);
    phone.Tap("CONTINUE");
    phone.WaitFor("the main menu", [] { return Scenes::Active().index >= 0; });
    WaitForList();
    ExpectListOverLobby();
}

}

TEST_F(Selection, TheBubbleOfALockedCardTellsWhatIsMissing) {
    // The first event has two conditions that the player doesn't meet, a level and a champ, so the
    // bubble has two lines to show.
    Serve(R"([{"id": 1, "displayName": "Masters",
               "unlockLogic": [{">=": [{"var": "minXpLevel"}, 5]}, {">": [{"var": "LEGENDARY"}, 0]}]},
              {"id": 2, "displayName": "Rally"}])");
    LaunchAsRegular(phone);
    Open();
    // A card that is locked by level hides this button.
    Cards().ShownItem(0)->Get<EventModeSelectCard>()->eventLockedView->OnInfoButtonClicked();
    phone.Run(0.5);
    SavePictureIfAsked("lock-card");
    EXPECT_EQ(Screen()->eventInfo->lockedTooltip->down.lockConditionsText->text, "Account Level 5\nLEGENDARY Champ\n");
    // The open bubble lies over the whole screen, back button included. A tap beside it closes it
    // and makes the button reachable again.
    EXPECT_FALSE(CanBeReached(ButtonReading("‹")));
    phone.TapAt({20, 400});
    phone.WaitForButton("‹");
}
