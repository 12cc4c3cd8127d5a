/*
 * Opens the page that comes before a contest and checks its play button, its table of standings,
 * what it stores and what it reports. Cup() builds an event around the current server time,
 * Serve() sets the standings the web will give, and Open() shows the page. Screen(), Play() and
 * Button() then read what became of it. Standings have to be served before the page asks for them,
 * either on opening or on a change of tab. The start of a match is replaced by a note in starts,
 * so no battle flow follows a tap on play.
 */
#include "engine/paint/Capture.h"
#include "game/authentication/UserService.h"
#include "game/authentication/pictures/ProfilePic.h"
#include "game/battle/flow/BattleFlowCoordinator.h"
#include "game/battle/flow/BattleUtility.h"
#include "game/battle/flow/UserMatchHistoryResponse.h"
#include "game/bi/FakeStrellBi.h"
#include "game/character/CharacterDataHandler.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/core/time/TimeUtility.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/gameContent/events/EventModeSelectHooks.h"
#include "game/profile/history/PlayAgain.h"
#include "game/tournament/lobby/ITournamentLobby.h"
#include "game/tournament/pre/PreTourneyScreenPanel.h"
#include "game/tournament/pre/PreTourneyUiHandler.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/widgets/LoadingScreen.h"
#include "game/wallet_and_xp/GlobalResource.h"
#include "game/wallet_and_xp/Wallet.h"
#include "game/wallet_and_xp/screens/StarterPackPopup.h"
#include "tests/support/PlayEvent.h"

using namespace tournament;
using gameContent::BattleEvent;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Lt;
using testing::SizeIs;

namespace {

// The star stands for the event's id, so one answer serves the tables of all events. Setting it
// again replaces the answer before.
constexpr const char* Standings = "/liveEvents/*/sessionResultData";

// The event that the tests vary. Three entries are allowed, and entryFeeIndex picks the fee: 20
// coins at 0, 30 at 1 and 12500000 at 2. At 3 no entry is left. The zero tickets in the second fee
// must not get in the way of its coins.
constexpr const char* CupText = R"({"id": 7, "displayName": "Harbour Cup", "matchWinCriteria": "Your best score counts",
    "winScoreLogic": "BEST", "hideEndTime": false, "isAsyncEnabled": true, "forcedAsyncPlayerCount": 50,
    "forcedAsyncMinPlayerCount": 3, "maxEntryCount": 3, "extraTimeBeforeStart": 1000, "extraTimeAfterEnd": 1000,
    "placementDataList": [{"placementLocation": "PvpMultiEntry"}],
    "entryFeeList": [{"virtualAmountList": [{"amount": 20, "currencyType": "COINS"}]},
        {"virtualAmountList": [{"amount": 0, "currencyType": "TICKETS"}, {"amount": 30, "currencyType": "COINS"}]},
        {"virtualAmountList": [{"amount": 12500000, "currencyType": "COINS"}]}],
    "playerCountToRewardList": {"50": [
        {"minRank": 1, "maxRank": 1, "realReward": {"winningAmount": {"amount": 25000.50, "currency": "QEL"}},
         "virtualRewards": [{"amount": 25000000, "currencyType": "COINS"}, {"amount": 2, "currencyType": "TICKETS"}]},
        {"minRank": 2, "maxRank": 3, "virtualRewards": [{"amount": 250, "currencyType": "COINS"}]},
        {"minRank": 4, "maxRank": 10, "virtualRewards": [{"amount": 100, "currencyType": "COINS"}]}]}})";

class PreTourney : public testing::Test {
protected:
    using Event = std::shared_ptr<BattleEvent>;

    void SetUp() override {
        // Painting render textures is asked for by an environment variable and has to be switched
        // on before the launch.
        if (std::getenv("PICTURES")) PaintRenderTexturesWhenRead();
        LaunchAsRegular(phone);
        // The default is a table without a session, so tests that are not about standings need not
        // serve one.
        Serve(0);
    }

    /// It begins and ends in so many seconds.
    static Event Cup(int start = -60, int end = 3600, const char* changes = "{}") {
        Json json = Json::Parse(CupText);
        // Replaces whole members of the top level and does not merge inside them. A test that
        // gives an entryFeeList thus gets just its own fees, while a member that CupText lacks,
        // such as unlockLogic, is added.
        for (const auto& [key, value] : Json::Parse(changes).Members()) json.Set(key, value);
        auto event = FromJson<Event>(json);
        auto& times = event->repetitions.emplace_back().repetitionKeyValueMap;
        // Both times are text and count from the server's clock at this moment. Cup(-60, -1)
        // therefore began a minute ago and ended a second ago, still well within the 1000 seconds
        // of extraTimeAfterEnd.
        times.start = ToText(TimeUtility::GetServerTime() + start);
        times.end = ToText(TimeUtility::GetServerTime() + end);
        return event;
    }
    /// A table in which the player is the second.
    void Serve(int players, battle::GameResult ownResult = battle::GameResult::ASYNC_AWAITING, int ownRank = 2) {
        TournamentSessionResponse answer;
        // For no players the result stays null and is not an empty list.
        if (players > 0) answer.BattleSessionResult = std::make_shared<BattleSessionResult>();
        for (int rank = 1; rank <= players; ++rank) {
            // The player's row is the second one whatever ownRank says, since that changes only
            // the rank written into it. A table of one has no row of his.
            bool isOwn = rank == 2;
            authentication::LeanUser user;
            user.UserId = isOwn ? authentication::UserService::GetUserId().Str() : "rival" + ToText(rank);
            user.UserName = isOwn ? "Ann" : rank == 1 ? "Maximiliana_of_the_North" : "Rival " + ToText(rank);
            // Scores fall with the square of the rank: 2500000, 625000, 277777 and so on, down to
            // zero from rank 1582. The result goes to all rows, not just to the player's.
            answer.BattleSessionResult->PlayerResultDataList.push_back({.UserModel = user,
                                                                        .Score = 2500000 / (rank * rank),
                                                                        .GameResult = ownResult,
                                                                        .Rank = isOwn ? ownRank : rank});
        }
        phone.Web().On("GET", Standings, {.status = 200, .body = WriteJson(answer)});
    }
    void BeginToOpen(const Event& event) {
        // Notes which event was started and whether the page said that the player cannot pay for
        // it. Nothing else happens, so the page never hears of a flow that began or ended.
        auto start = [this](auto, Event chosen, bool cannotPay) {
            starts.push_back(chosen->displayName + (cannotPay ? " unpaid" : ""));
        };
        PanelManager::ShowContentPanel<PreTourneyScreenPanel>(
            PanelType::TournamentLobbyPanel, true, {}, PanelManager::LastSibling, [=](auto panel) {
                auto data = std::make_shared<launchpad::EventModeSelectData>();
                data->CurrentBattleEvent = event;
                panel->Initialize(data, start, true);
            });
    }
    void Open(const Event& event) {
        // A page that is still open is left first, so each event is opened from the launchpad. The
        // half second at the end lets the standings arrive.
        if (PanelManager::TopPanel() == PanelType::TournamentLobbyPanel) Leave();
        BeginToOpen(event);
        phone.WaitForButton("‹");
        phone.Run(0.5);
    }
    void Leave() {
        phone.PressBack();
        phone.WaitForButton("Contests");
    }
    // Needs the page to have been opened before, as the registered panel is used without a check.
    static PreTourneyUiHandler& Screen() {
        return *PanelManager::GetRegisteredPanel<PreTourneyScreenPanel>(PanelType::TournamentLobbyPanel)
                    ->preTourneyUiHandler;
    }
    static TournamentLobbyCommonInfo& Play() { return *Screen().overviewInfo->PreTourneyCommonInfo; }
    static std::string Button() {
        // Joins the text and whether a tap would get through, so one comparison covers both. A
        // button that looks right but cannot be reached ends in (blocked).
        return Play().GetPlayButtonText() + (CanBeReached(Play().playButton->button) ? "" : " (blocked)");
    }
    // A real touch on the screen, unlike PlayNow(), which some tests call directly to pass by the
    // button.
    void TapPlay() { phone.TapAt(MiddleOf(Play().playButton->button)); }
    // The key ends in the event's id, here the 7 of CupText.
    static int StoredRank() { return ReaderWriter::GetInt("TournamentSelfRankValue7"); }

    TestPhone phone{TestPhone::Wire::Memory};
    std::vector<std::string> starts;
};

TEST_F(PreTourney, EachStateOfAnEventHasItsButton) {
    using enum battle::GameResult;
    // Makes a change that sets how many entries have been used, to be applied just before the
    // event is opened.
    auto entered = [](int times) { return [=](BattleEvent& event) { event.entryFeeIndex = times; }; };
    struct Case {
        const char* name;
        Event event;
        std::string button, alsoShows;
        std::function<void(BattleEvent&)> change = nullptr;
        int players = 0;
        battle::GameResult result = ASYNC_AWAITING;
    };
    // The order matters at the end: the tap after the loop acts on the last case, so the finished
    // event has to stay there. Two players in too-few are below the minimum of three, so the event
    // simply ends. In waiting there are three, but their results are still open. The poor player
    // keeps an open button, because lacking coins does not block it.
    const Case cases[] = {
        {"ready", Cup(), "PLAY NOW", "RE-ENTRIES LEFT: 3"},
        {"again", Cup(), "PLAY NOW", "30", entered(1), 3},
        {"poor", Cup(), "PLAY NOW", "12500000", entered(2), 50},
        {"used-up", Cup(), "NO ATTEMPTS LEFT (blocked)", "RE-ENTRIES LEFT: 0", entered(3)},
        {"full", Cup(), "Tournament Full (blocked)", "50/50", [](auto& event) { event.PlayerCount = {.Count = 50}; }},
        {"level", Cup(-60, 3600, R"({"unlockLogic": "[{\">=\": [{\"var\": \"minXpLevel\"}, 10]}]"})"),
         "XP Level 10 (blocked)", "0/50"},
        {"unmet", Cup(-60, 3600, R"({"unlockLogic": "[{\">\": [{\"var\": \"LEGENDARY\"}, 0]}]",
            "displayName": "The Very Long Championship of the Northern Coast",
            "matchWinCriteria": "The highest score of all three days wins, and ties go to the earlier one"})"),
         "Inventory does not\nmeet Requirements (blocked)", "Requirements"},
        {"too-few", Cup(-60, -1), "EVENT ENDED (blocked)", "EVENT ENDED", entered(1), 2, WIN},
        {"waiting", Cup(-60, -1), PlayState::RESULT_CALCULATING_FORMAT_TEXT + std::string(" (blocked)"),
         "CALCULATING RESULTS", entered(1), 3},
        {"gone", Cup(-60, -1, R"({"extraTimeAfterEnd": 0})"), "EVENT ENDED (blocked)", "Harbour Cup"},
        {"finished", Cup(-60, -1), "CONTINUE", "FINAL STANDINGS", entered(1), 3, WIN},
    };
    for (const Case& one : cases) {
        SCOPED_TRACE(one.name);
        if (one.change) one.change(*one.event);
        Serve(one.players, one.result);
        Open(one.event);
        EXPECT_EQ(Button(), one.button);
        // The end of a text is compared, so a label may have something before the part looked for.
        EXPECT_THAT(ShownTexts(), testing::Contains(testing::EndsWith(one.alsoShows)));
        ExpectNoScreenFaults(std::string("pre-") + one.name);
    }
    // On a finished event the button says CONTINUE. It has to open one popup and start nothing,
    // and none of the earlier cases may have started anything either.
    TapPlay();
    phone.Run(1);
    EXPECT_THAT(starts, IsEmpty());
    EXPECT_EQ(FindAll<PopupBase>().size(), 1u);
}

TEST_F(PreTourney, PlayFollowsAnEventThatBeginsFillsUpAndEndsThoughItHidesItsTime) {
    // Begins in 12 seconds and ends in 20, so all that follows must fit into a window of eight.
    // The hidden time concerns the timer alone, not the states of the button.
    Event cup = Cup(12, 20, R"({"hideEndTime": true})");
    Open(cup);
    std::string first = Button();
    EXPECT_THAT(first, testing::MatchesRegex("STARTS IN .*blocked."));
    EXPECT_FALSE(Screen().timerRoot->ActiveSelf());
    ExpectNoScreenFaults("pre-soon");
    // The text has to differ from the one read at first, which shows that the time in it is
    // running.
    EXPECT_NE(Button(), first);
    phone.WaitFor("the start", [] { return Button() == "PLAY NOW"; });
    // The page holds the same event object, so a change made here has to reach the button without
    // opening the page again.
    cup->PlayerCount = {.Count = 50};
    phone.WaitFor("the last place", [] { return Button() == "Tournament Full (blocked)"; });
    phone.WaitFor("the end", [] { return Button() == "EVENT ENDED (blocked)"; });
}

TEST_F(PreTourney, WhoWaitsForTheNextOneGetsItsEntries) {
    Event cup = Cup(-60, 3600, R"({"extraTimeBeforeStart": 3})");
    auto& times = cup->repetitions[0].repetitionKeyValueMap;
    // Counted from a start 60 seconds ago, a duration of 62 ends in two seconds and a gap of 67
    // puts the next start in seven. With the three seconds of extraTimeBeforeStart the next one
    // can be shown after four.
    times.duration = "62", times.startTimeGapInSec = "67";
    cup->gameIdToGameDataMap["ralvanto"];
    // Three entries out of three are used, so at first the button is blocked.
    cup->SetEventCountDetail({.occurenceCount = 3});
    gameContent::StaticDataUseCase::Instance()->BattleEvents.push_back(cup);
    bool isReached = false; // only the second time
    phone.Web().On("GET", "userPlayEventCountDetail", [&](const WebRequest&) {
        // exchange() gives the old value, so the first request fails and the later ones succeed.
        // The page has to ask again after the failure, or the used entries would carry over to the
        // next event.
        if (!std::exchange(isReached, true)) return WebResponse{.status = 0};
        return WebResponse{.status = 200, .body = R"([{"eventId": 7}])"};
    });
    Serve(3);
    Open(cup);
    EXPECT_EQ(Button(), "NO ATTEMPTS LEFT (blocked)");
    // Changed once the old event has been checked, so the next one finds an empty table.
    Serve(0);
    phone.WaitFor("the next one", [] { return Button() == "PLAY NOW"; });
    phone.WaitForText("No standings yet");
}

TEST_F(PreTourney, TheTableListsAllAndStoresThePlayersPlace) {
    Serve(5000);
    Open(Cup());
    EXPECT_FALSE(phone.Shows("Rival 3"));
    // Going to the other tab and back makes the page ask for the standings again, which is how a
    // newly served table gets onto the screen.
    auto reload = [&] {
        phone.Tap("Overview");
        phone.Tap("Leaderboard");
        phone.Run(0.5);
    };
    reload();
    TournamentLobbyLeaderboardInfo& table = *Screen().leaderboardInfo;
    auto rows = [&] { return table.list->Owner().GetAllInChildren<TournamentLobbyPlayerStatusInfo>(); };
    EXPECT_THAT(rows(), SizeIs(Lt(100u))) << "only those near the view";
    // The list counts from zero, so 4999 is the row of rank 5000. It has no object of its own
    // until the view comes near it.
    table.list->MoveTo(4999);
    EXPECT_TRUE(phone.Shows("Rival 5000"));
    EXPECT_EQ(table.selfStatusInfo->rankText->text, "2nd");
    EXPECT_EQ(StoredRank(), 2);

    // An empty table clears the player's line on the screen but must leave the stored place alone,
    // so 2 is expected once more at the end of this step.
    Serve(0);
    reload();
    EXPECT_TRUE(phone.Shows("No standings yet"));
    EXPECT_EQ(table.selfStatusInfo->bestScoreText->text, "-");
    EXPECT_EQ(table.selfStatusInfo->otherProfilePicUpdater->rawImage->texture,
              profile::ProfilePic::Instance()->gifTextures.front())
        << "beside his name";
    EXPECT_EQ(StoredRank(), 2);

    // A player without a rank is shown with a dash, yet 50 is stored for him, the same number as
    // the event's player count. The rows of the larger table have to be gone by then.
    Serve(3, battle::GameResult::GAME_STARTED, AsyncTournamentResult::NoRank);
    reload();
    EXPECT_THAT(rows(), SizeIs(3u));
    EXPECT_EQ(table.selfStatusInfo->rankText->text, "-");
    EXPECT_EQ(StoredRank(), 50);
}

TEST_F(PreTourney, TheTableThatIsOpenAtTheEndTellsTheResultAsSoonAsItIsThere) {
    Event cup = Cup(-60, 2);
    cup->entryFeeIndex = 1;
    Serve(50);
    Open(cup);
    // Moves away from the top, so that the last check can tell whether the new result throws the
    // list back.
    Screen().leaderboardInfo->list->MoveTo(30);
    phone.WaitFor("the end", [] { return Button().starts_with(PlayState::RESULT_CALCULATING_FORMAT_TEXT); });
    EXPECT_TRUE(phone.Shows("CALCULATING RESULTS"));

    // The notice names a session by the game id of this cup with an ending behind it.
    std::string entry = battle::BattleUtility::GetPvpGameId(cup->id, "ralvanto") + "-entry";
    auto tell = [&] {
        (*wallet_and_xp::GlobalResource::OnGameResultUpdate)(Json().Set("gameSessionId", entry).ToString());
    };
    // The first notice finds the standings failing, and the page must go on waiting instead of
    // showing a half result. The second notice then has to work as if the first had not come.
    phone.Web().On("GET", Standings, {.status = 500});
    tell(), phone.Run(0.5);
    EXPECT_TRUE(phone.Shows("CALCULATING RESULTS"));
    Serve(50, battle::GameResult::WIN, 1);
    tell();
    phone.WaitFor("the result", [] { return Button() == "CONTINUE"; });
    EXPECT_TRUE(phone.Shows("FINAL STANDINGS"));
    EXPECT_TRUE(phone.Shows("Rival 33")) << "the list stays where it was";
}

TEST_F(PreTourney, WithoutAnAnswerThePlayerCanStillPlayAndLeave) {
    for (WebResponse answer : {WebResponse{.status = 0}, {.status = 500}, {.status = 200, .body = "<html>"}}) {
        // The panel is thrown away each time, so what an earlier round left in it cannot hide a
        // failure.
        PanelManager::Unload({PanelType::TournamentLobbyPanel});
        phone.Web().On("GET", Standings, answer);
        Open(Cup());
        EXPECT_EQ(Button(), "PLAY NOW");
        Leave();
    }
}

TEST_F(PreTourney, ALateAnswerNeverLeavesTheEventBeforeOnTheScreen) {
    Serve(3);
    Event first = Cup();
    first->entryFeeIndex = 1;
    Open(first);
    // From here on the answers are kept back. The change of tab asks for the first event's table,
    // and the second event opens while that answer is still on its way.
    phone.Web().Hold();
    phone.Tap("Overview");
    phone.Tap("Leaderboard");
    Open(Cup(-60, 3600, R"({"id": 8, "displayName": "Trophy"})"));
    // The new event must be playable before any standings have come, and under its own name.
    TapPlay();
    EXPECT_THAT(starts, ElementsAre("Trophy"));
    phone.Web().Release();
    phone.Run(0.2);
    // Zero means that nothing was stored for the second event, whose id is 8.
    EXPECT_EQ(ReaderWriter::GetInt("TournamentSelfRankValue8"), 0);
}

TEST_F(PreTourney, PlayIsFreeAgainWhateverStopsTheEntry) {
    Open(Cup());
    // Three ways in which an entry comes to nothing: the starter pack popup closes with either
    // value, or the popup of the battle flow is closed. They are raised directly, without the
    // popups being shown.
    const std::function<void()> stops[] = {[] { (*wallet_and_xp::StarterPackPopup::OnHideAction)(true); },
                                           [] { (*wallet_and_xp::StarterPackPopup::OnHideAction)(false); },
                                           [] { battle::BattleFlowCoordinator::Instance()->OnPopClose(false); }};
    for (const auto& stop : stops) {
        Play().PlayNow();
        // The button blocks itself at once, so a second tap cannot enter twice. It stays so until
        // one of the stops comes.
        EXPECT_EQ(Button(), "PLAY NOW (blocked)");
        stop();
        EXPECT_EQ(Button(), "PLAY NOW");
        EXPECT_TRUE(CanBeReached(Screen().overviewInfo->backButton));
    }
    // No flow has begun, and nobody says so.
    TapPlay();
    phone.WaitFor("the button", [] { return Button() == "PLAY NOW"; });
    // Three from the loop and one from the tap.
    EXPECT_EQ(starts.size(), 4u);
}

TEST_F(PreTourney, APoorPlayerIsLedToTheShop) {
    Event cup = Cup();
    // Picks the fee of 12500000 coins, more than the player has. The start function is still
    // called, but with the mark that he cannot pay.
    cup->entryFeeIndex = 2;
    Open(cup);
    TapPlay();
    phone.WaitForButton(common::Constant::INSUFFICIENCY_POPUP_YES_BTN);
    EXPECT_THAT(starts, ElementsAre("Harbour Cup unpaid"));
    phone.PressBack();
    phone.WaitFor("the button", [] { return Button() == "PLAY NOW"; });

    auto& wallet = *wallet_and_xp::Wallet::Instance();
    // This is a copy, so the new amount does not count until SetVirtualWallet() puts it back. With
    // 13000000 the fee is covered and the mark is gone.
    wallet_and_xp::VirtualWallet coins = *wallet.GetVirtualWallet("COINS");
    coins.Amount = 13'000'000;
    wallet.SetVirtualWallet(coins, true);
    TapPlay();
    EXPECT_EQ(starts.back(), "Harbour Cup");
}

TEST_F(PreTourney, RequirementsAreAskedWhenTheChampsHaveLoaded) {
    using character::CharacterDataHandler;
    // Cleared after the launch, as if the champs were still loading. The condition asks for a
    // grade of at least zero, so it is the loading, not the grade, that blocks the button.
    CharacterDataHandler::AreAllCharactersLoaded = false;
    Open(Cup(-60, 3600, R"({"unlockLogic": "[{\">=\": [{\"var\": \"CHAMP_GRADE\"}, 0]}]"})"));
    EXPECT_THAT(Button(), HasSubstr("blocked"));
    CharacterDataHandler::AreAllCharactersLoaded = true;
    phone.WaitFor("the button", [] { return Button() == "PLAY NOW"; });
}

TEST_F(PreTourney, TheLoadoutAsksForTheRightChampScreenAndKeepsTheScreenAlive) {
    using Hooks = launchpad::EventModeSelectHooks;
    std::vector<std::string> asked;
    auto filtered = Hooks::ShowChampFilteredCharacterInfoPanel->Add([&](auto&&...) { asked.push_back("filtered"); });
    auto all =
        PreTourneyScreenPanel::OnShowUnFilteredCharacterInfoPanel->Add([&](auto&&...) { asked.push_back("all"); });
    // The first event has no condition and must ask for the screen with all champs. The second has
    // one and must ask for the filtered screen, hence the order expected below.
    for (const char* lock : {"{}", R"({"unlockLogic": "[{\">\": [{\"var\": \"LEGENDARY\"}, 0]}]"})"}) {
        Open(Cup(-60, 3600, lock));
        auto card = Play().playerLoadoutInfo->cardButton;
        EXPECT_TRUE(card->ActiveAndEnabled());
        EXPECT_TRUE(Play().playerLoadoutInfo->characterImage->sprite->texture);
        phone.TapAt(MiddleOf(card));
        // The back button is waited for after the tap, which shows that the page outlived the
        // request.
        phone.WaitForButton("‹");
    }
    EXPECT_THAT(asked, ElementsAre("all", "filtered"));
}

TEST_F(PreTourney, APlainMatchHasNoTableAndReportsAsAMatch) {
    auto analytics = FakeStrellBi::Use();
    // Without asynchronous play, a player count, entries or fees the event is an ordinary match.
    // The page must then hide the table, the attempts and the prizes, and must not even request
    // the standings.
    Open(Cup(-60, 3600, R"({"isAsyncEnabled": false, "forcedAsyncPlayerCount": null, "maxEntryCount": 0,
        "entryFeeList": [{"virtualAmountList": []}], "placementDataList": [{"placementLocation": "FreeRoll"}]})"));
    ExpectNoScreenFaults("pre-match");
    EXPECT_FALSE(phone.Shows("Leaderboard") || Play().attemptsBg->Owner().ActiveSelf());
    EXPECT_FALSE(Screen().overviewInfo->prizePoolInfo->Owner().ActiveSelf());
    EXPECT_EQ(phone.CountCalls("sessionResultData"), 0u);
    TapPlay();
    // Leaving brings the third report, the cancel.
    Leave();

    auto sent = analytics->Sent();
    // Other reports are sent in between, so they are dropped before the order is compared.
    std::erase_if(sent, [](const std::string& line) { return !line.starts_with("pvp_battle"); });
    EXPECT_THAT(sent, ElementsAre(AllOf(HasSubstr("str_field1=battle_info"), HasSubstr(R"("ButtonText":"PLAY NOW")")),
                                  HasSubstr("str_field1=confirm"), HasSubstr("str_field1=cancel")));
}

TEST_F(PreTourney, ItTakesTurnsWithThePageThatTheContestsOpen) {
    // In two rounds each of the pages is opened after the other, so texts left over in either
    // direction would show.
    for (int turn = 0; turn < 2; ++turn) {
        OpenEvent(phone, "Marksman Cup");
        EXPECT_TRUE(phone.Shows("Highest Score Wins"));
        Open(Cup());
        EXPECT_FALSE(phone.Shows("Highest Score Wins"));
        Leave();
    }
}

TEST_F(PreTourney, TheHistoryOpensItAndGetsThePlayerBackOnce) {
    profile::UserMatchHistoryResponse entry;
    entry.GameSessionId = "session";
    // The page is found by this id alone, and the title below shows which event it belongs to.
    entry.EventId = 108;
    int returns = 0;
    profile::PlayTournamentAgain(entry, [&] { ++returns; });
    phone.WaitForButton("PLAY NOW");
    EXPECT_EQ(Screen().titleText->text, "Marksman Cup");
    Leave();
    // The second visit did not come from the history, so leaving it must not call the function
    // again.
    Open(Cup());
    Leave();
    EXPECT_EQ(returns, 1);
}

}
