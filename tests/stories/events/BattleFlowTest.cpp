#include "engine/device/Device.h"
#include "game/battle/flow/BattleFlowCoordinator.h"
#include "game/battle/flow/BattleSession.h"
#include "game/battle/flow/BattleUtility.h"
#include "game/battle/flow/GameOnUtility.h"
#include "game/battle/flow/SinglePlayerMatch.h"
#include "game/common/gameInteraction/IPellmarGameMessageListener.h"
#include "game/common/gameInteraction/PellmarGame.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/content/DynamicContent.h"
#include "game/gameContent/GameDownloadUtility.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/gameContent/data/GameData.h"
#include "game/tournament/TournamentSessionUseCase.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/widgets/LoadingScreen.h"
#include "tests/support/PlayEvent.h"

using namespace battle;
using gameContent::StaticDataUseCase;
using testing::ElementsAre;

namespace {

class BattleFlow : public testing::Test {
protected:
    BattleFlow() {
        phone.LaunchSignedIn();
        phone.WaitForText("Dadiz");
        watching = Coordinator().OnBattleStateUpdated.Add([this](BattleState state) { states.push_back(state); });
    }

    static BattleFlowCoordinator& Coordinator() { return *BattleFlowCoordinator::Instance(); }
    static auto EventOf(int id) { return StaticDataUseCase::Instance()->FindValidGameEvent(id); }
    static gameContent::GameData& Game() { return *StaticDataUseCase::Instance()->GameData(); }

    /// A catalogue that doesn't ship with the app.
    static void MoveContentToTheServer() {
        Game().engineData.platformAssetData->url = "https://assets.test/Android/autumn.json";
        DynamicContent::ContentRemoteCatalog = "autumn.json";
    }
    void OpenTutorial() {
        Coordinator().battleDependencies.gameData = StaticDataUseCase::Instance()->GameData();
        Coordinator().HandleBattleStateUpdate(BattleState::Tutorial);
    }
    void ExpectLobbyThatWorks() {
        phone.WaitForPanel(PanelType::LaunchpadPanel);
        TapEvent(phone, "Friendly Rally");
        phone.WaitFor("a new flow", [] { return Coordinator().IsUnderWay(); });
    }

    TestPhone phone;
    std::vector<BattleState> states;
    Subscription watching;
};

TEST_F(BattleFlow, TwoTapsOnAFreeEventStartOneSearchWithoutAFeeCheck) {
    BattleUtility::StartBattle(EventOf(101));
    BattleUtility::StartBattle(EventOf(102));
    phone.WaitForPanel(PanelType::MatchMakingPanel);
    EXPECT_THAT(states, ElementsAre(BattleState::Matchmaking));
    EXPECT_EQ(Coordinator().battleSession->battleEvent->id, 101);
}

TEST_F(BattleFlow, TheFirstFeeThatCannotBePaidEndsTheChecks) {
    EventOf(102)->entryFeeList[0].virtualAmountList = {{1'000'000, "TICKETS"}, {1'000'000, "COINS"}};
    std::vector<std::string> heard;
    auto closed = Coordinator().OnClosePopup.Add([&](bool isPaid) { heard.push_back(isPaid ? "paid" : "closed"); });
    BattleUtility::StartBattle(EventOf(102), true,
                               [&](Decimal, const std::string& sprite) { heard.push_back(sprite); });
    EXPECT_THAT(heard, ElementsAre("10"));

    TapEvent(phone, "Club Match");
    phone.Tap("GO TO SHOP");
    phone.Run(0.6);
    EXPECT_THAT(heard, ElementsAre("10", "closed"));
    phone.PressBack();
    ExpectLobbyThatWorks();
}

TEST_F(BattleFlow, AFailedDownloadCanBeClosedAndAGoodOneLeadsToTheSearch) {
    MoveContentToTheServer();
    phone.Expect("Catalog");
    phone.Web().On("GET", "assets.test", {.status = 500});
    TapEvent(phone, "Friendly Rally");
    phone.WaitForText("Initialising Failed");
    ExpectNoScreenFaults("download");
    EXPECT_FALSE(gameContent::GameDownloadUtility::IsGameDownloaded(Game()));
    phone.Tap("✕");

    phone.Web().On("GET", "assets.test", {.status = 200, .body = R"({"entries": []})"});
    TapEvent(phone, "Friendly Rally");
    phone.WaitForPanel(PanelType::MatchMakingPanel);
    EXPECT_TRUE(gameContent::GameDownloadUtility::IsGameDownloaded(Game()));
    EXPECT_FALSE(phone.Shows("Downloading your game..."));
}

TEST_F(BattleFlow, ADownloadCheckThatFailsShowsTheLobbyAgain) {
    bool isBroken = true;
    phone.Web().On("GET", "catalogue.json", [&](const WebRequest&) {
        if (isBroken) throw std::runtime_error("The disk can't be read");
        return WebResponse{.status = 200, .body = R"({"entries": []})"};
    });
    phone.Expect("download check failed");
    TapEvent(phone, "Friendly Rally");
    phone.Tap("Ok");
    isBroken = false;
    ExpectLobbyThatWorks();
}

TEST(Download, ACatalogueOfTheBackEndIsFetchedOnItsWayToTheSearch) {
    TestPhone phone(TestPhone::Wire::Real);
    int fetches = 0;
    phone.Server()([&](backend::Backend& backend) {
        backend.Routes().AddOpen("GET", "game/Android/autumn.json", [&](const backend::Call&) {
            ++fetches;
            return WebResponse{.status = 200, .body = R"({"entries": []})"};
        });
    });
    phone.LaunchSignedIn();
    gameContent::GameData& game = *StaticDataUseCase::Instance()->GameData();
    game.engineData.platformAssetData->url = Constant::STATIC_CONTENT_URL() + "/game/Android/autumn.json";
    DynamicContent::ContentRemoteCatalog = "autumn.json";
    TapEvent(phone, "Friendly Rally");
    phone.WaitForPanel(PanelType::MatchMakingPanel);
    EXPECT_GT(fetches, 0);
    EXPECT_TRUE(gameContent::GameDownloadUtility::IsGameDownloaded(game));
}

TEST_F(BattleFlow, SlidesMoveOnByThemselvesAndStopAtTheLast) {
    std::string slide = "https://assets.darize.example/ralvanto/Champs/Korva_Profile.png";
    Game().gameControlParams.tutorialData = {gameContent::TutorialType::Slide, {slide, slide, slide}};
    ASSERT_TRUE(GameOnUtility::ShouldShowTutorialsForGame(Game()));
    OpenTutorial();
    phone.Tap("Next");
    phone.WaitForText("2 / 3");
    ExpectNoScreenFaults("tutorial");
    phone.Tap("Back");
    phone.Run(29);
    EXPECT_TRUE(phone.Shows("1 / 3"));
    phone.Run(100);
    EXPECT_TRUE(phone.Shows("3 / 3"));
    EXPECT_FALSE(phone.Shows("Skip"));
    phone.Tap("Done");
    EXPECT_EQ(GameOnUtility::GetViewCountForGame(Game().gameID), 1);
    EXPECT_FALSE(GameOnUtility::ShouldShowTutorialsForGame(Game()));
    ExpectLobbyThatWorks();
}

TEST_F(BattleFlow, TheGamesOwnTutorialIsCoveredAndOverAtOnceForWhoNeedsNoLesson) {
    Game().gameControlParams.tutorialData.tutorialType = gameContent::TutorialType::InGame;
    OpenTutorial();
    phone.WaitFor("the cover", &LoadingScreen::IsActive);
    phone.WaitFor("the end", [] { return !LoadingScreen::IsActive(); });
    EXPECT_FALSE(phone.Shows("How to play"));
    EXPECT_TRUE(GameOnUtility::HasSeenTutorialForGame(Game().gameID));
    ExpectLobbyThatWorks();
}

TEST_F(BattleFlow, ATutorialWhoseGameFailsToLoadClosesAndIsOfferedThreeTimes) {
    Game().gameControlParams.tutorialData.tutorialType = gameContent::TutorialType::InGame;
    Game().engineData.platformAssetData->addressableName = "Nowhere";
    phone.Expect("Nowhere");
    for (int view = 0; view < 3; ++view) {
        EXPECT_TRUE(GameOnUtility::ShouldShowTutorialsForGame(Game()));
        OpenTutorial();
        phone.Run(1);
    }
    EXPECT_FALSE(GameOnUtility::ShouldShowTutorialsForGame(Game()));
    ExpectLobbyThatWorks();
}

TEST_F(BattleFlow, ASinglePlayerMatchThatCannotStartEndsInAPopupAndItsPage) {
    OpenEvent(phone, "Bullseye Practice");
    for (WebResponse answer : {WebResponse{.status = 500}, {.status = 200, .body = R"({"status": false})"}}) {
        phone.Web().On("POST", "initiateSinglePlayerGameSession", answer);
        phone.Tap("PLAY NOW");
        phone.Tap("Ok");
    }
    phone.Web().On("POST", "initiateSinglePlayerGameSession", {.status = 200, .body = R"({"status": true})"});
    Game().engineData.platformAssetData->addressableName = "Nowhere";
    phone.Expect("Nowhere");
    phone.Tap("PLAY NOW");
    phone.WaitForText("Sorry! Game couldn't load");
    phone.Tap("Okay");
    phone.Tap("‹");
    ExpectLobbyThatWorks();
}

TEST_F(BattleFlow, ASinglePlayerScoreThatCannotBeReportedEndsInAPopupAndTheLobby) {
    SinglePlayerMatchEndRequest sent;
    phone.Web().On("POST", "endSinglePlayerGameSession", [&](const WebRequest& request) {
        sent = FromJson<SinglePlayerMatchEndRequest>(request.body);
        return WebResponse{.status = 500};
    });
    TapEvent(phone, "Bullseye Practice");
    WaitForCourt(phone);
    auto session = Coordinator().battleSession;
    phone.Run(2.3);
    (*gameInteraction::PellmarGame::MessageHandler)->OnGamePlayEnded(12);
    phone.Tap("Ok");
    EXPECT_EQ(sent.score, 12);
    EXPECT_EQ(sent.gameDuration, 2000);
    EXPECT_EQ(sent.gameSessionId, session->gameSessionId);
    ExpectLobbyThatWorks();
}

TEST_F(BattleFlow, ASinglePlayerScoreThatIsRefusedIsToldOnceAndHoldsNobody) {
    phone.Web().On("POST", "endSinglePlayerGameSession", {.status = 404});
    TapEvent(phone, "Bullseye Practice");
    WaitForCourt(phone);
    (*gameInteraction::PellmarGame::MessageHandler)->OnGamePlayEnded(12);
    phone.Run(3);
    EXPECT_TRUE(phone.Shows("Ok"));
    phone.Tap("Ok");
    EXPECT_EQ(phone.CountCalls("endSinglePlayerGameSession"), 1u);
    ExpectLobbyThatWorks();
}

TEST_F(BattleFlow, ASinglePlayerScoreIsReportedAgainAfterAShortTunnel) {
    phone.Web().On("POST", "endSinglePlayerGameSession", [this, calls = 0](const WebRequest& request) mutable {
        return ++calls < 4 ? WebResponse() : phone.PassOn(request);
    });
    TapEvent(phone, "Bullseye Practice");
    PlayUntilResult(phone);
    EXPECT_TRUE(phone.Shows("Well Played"));
}

TEST_F(BattleFlow, ASinglePlayerResultThatCouldOnlyBeGuessedIsReplacedByTheServers) {
    bool isOffline = true;
    phone.Web().On("POST", "endSinglePlayerGameSession",
                   [&](const WebRequest& request) { return isOffline ? WebResponse() : phone.PassOn(request); });
    TapEvent(phone, "Bullseye Practice");
    WaitForCourt(phone);
    phone.Run(35);
    Device::Current->reachability = Reachability::NotReachable;
    phone.Run(9);
    (*gameInteraction::PellmarGame::MessageHandler)->OnGamePlayEnded(20);
    phone.WaitForText("Match Abandoned");
    Device::Current->reachability = Reachability::LocalNetwork;
    isOffline = false;
    phone.WaitForText("Well Played");
    phone.WaitForText("20");
    phone.Run(3);
    ExpectNoScreenFaults("result-alone-late");
    LeaveResult(phone);
    ExpectLobbyThatWorks();
}

TEST_F(BattleFlow, ATournamentWhoseStandingsCannotBeFetchedShowsTheOfflineResult) {
    phone.Web().On("GET", "sessionResultData", {.status = 500});
    TapEvent(phone, "Marksman Cup");
    phone.WaitForPanel(PanelType::MatchMakingPanel);
    EXPECT_NE(Coordinator().battleSession->gameData->selectedGameModeData, Game().gameModeDataList[0]);
    Coordinator().battleSession->gameSessionGroupId = Coordinator().battleSession->pvpGameId + "-1";
    LoadingScreen::HideMmLoading(); // as the match does
    Coordinator().HandleBattleStateUpdate(BattleState::Result);
    phone.WaitForText("Match Abandoned");
    EXPECT_EQ(phone.CountCalls("sessionResultData"), 1);
    LeaveResult(phone);
    ExpectLobbyThatWorks();
}

TEST_F(BattleFlow, ATournamentThatNobodyAnswersCanBeLeft) {
    TapEvent(phone, "Marksman Cup");
    phone.Tap("×");
    ExpectLobbyThatWorks();
}

TEST_F(BattleFlow, ATournamentsPageCanBeLeftAndIsFreeAgainAfterARefusedFee) {
    OpenEvent(phone, "Bullseye Practice");
    ExpectNoScreenFaults("lobby-practice");
    phone.PressBack();
    phone.WaitForPanel(PanelType::LaunchpadPanel);
    EventOf(108)->entryFeeList[0].virtualAmountList[0].Amount = 1'000'000;
    TapEvent(phone, "Marksman Cup");
    phone.Tap("×");
    phone.WaitForButton("‹");
    ExpectNoScreenFaults("lobby-cup");
    phone.Tap("‹");
    ExpectLobbyThatWorks();
}

TEST_F(BattleFlow, PlayerCountsReachTheirEvents) {
    phone.Web().On("GET", "/country/US/liveTournamentsPlayerCount",
                   {.status = 200, .body = R"([{"eventId": 9, "count": 1}, {"eventId": 108, "count": 5}])"});
    bool hasAnswered = false;
    tournament::TournamentSessionUseCase::Instance()->GetTournamentPlayerCount([&] { hasAnswered = true; });
    phone.WaitFor("the counts", [&] { return hasAnswered; });
    EXPECT_EQ(EventOf(108)->PlayerCount->Count, 5);
}

}
