/*
 * Disturbs the way from the tap on an event to the first serve and checks that the player ends up
 * in a match or in a lobby that works. SearchUntilFound() brings a test to the moment when a match
 * has its id, and keeps that session. Comparing it later with the coordinator's session tells
 * whether a new search has begun.
 */
#include "game/backend/Backend.h"
#include "game/backend/games/Events.h"
#include "game/battle/flow/BattleFlowCoordinator.h"
#include "game/battle/flow/BattleSession.h"
#include "game/common/gameInteraction/IPellmarGameMessageListener.h"
#include "game/common/gameInteraction/PellmarGame.h"
#include "game/core/utilities/Utility.h"
#include "game/ui/widgets/LoadingScreen.h"
#include "tests/support/PlayEvent.h"

using namespace engine;
using namespace testing;
using namespace battle;

namespace {

/// Between the tap and the first serve, with the real game and the real back end.
class SearchMishaps : public Test {
protected:
    static BattleFlowCoordinator& Coordinator() { return *BattleFlowCoordinator::Instance(); }
    static bool IsCovered() { return LoadingScreen::Instance->mmTransitionLoading->ActiveSelf(); }

    void SearchUntilFound(const std::string& event) {
        phone.LaunchSignedIn();
        // Follows the sign-in, so that it holds for this user, and precedes the event, so that he
        // no longer counts as a beginner there.
        core::Utility::SetFueMatchCompleted();
        TapEvent(phone, event);
        phone.WaitForPanel(PanelType::MatchMakingPanel);
        session = Coordinator().battleSession;
        phone.WaitFor("a match", [this] { return !session->gameSessionId.IsNone(); });
    }

    TestPhone phone{TestPhone::Wire::Memory};
    // Owning the old session keeps its address from being reused, so a different pointer really
    // means a different session.
    std::shared_ptr<BattleSession> session;
};

TEST_F(SearchMishaps, AMatchThatFailsBeforeItsStartLeadsToAnotherOne) {
    SearchUntilFound("Friendly Rally");
    (*gameInteraction::PellmarGame::MessageHandler)->OnMatchFailed();
    phone.WaitForText("Opponent failed to connect, matching with another player…");
    phone.WaitFor("a new search", [this] { return Coordinator().battleSession != session; });
    PlayUntilResult(phone);
    EXPECT_FALSE(IsCovered());
    // Nobody steers the outcome, so both results are fine, but there has to be one.
    EXPECT_THAT(Coordinator().battleSession->GetMyResult(), Optional(AnyOf(GameResult::WIN, GameResult::LOSE)));
}

TEST_F(SearchMishaps, AChannelThatIsLostBeforeTheStartEndsInASearchThatCanBeClosed) {
    SearchUntilFound("Club Match");
    phone.SetOffline(true);
    // Long enough for the app to give up the found match and the search that follows it.
    phone.Run(30);
    phone.WaitForText("Unable to Find an Opponent");
    phone.SetOffline(false);
    phone.Tap("×");
    TapEvent(phone, "Friendly Rally");
    WaitForCourt(phone);
}

TEST_F(SearchMishaps, ASearchThatFailedOfflineSucceedsAtTheNextTry) {
    phone.LaunchSignedIn();
    TapEvent(phone, "Friendly Rally");
    phone.SetOffline(true);
    phone.WaitForText("Try Again");
    phone.SetOffline(false);
    // Lets the connection recover, so that a single tap has to be enough.
    phone.Run(10);
    phone.Tap("Try Again");
    WaitForCourt(phone);
}

TEST_F(SearchMishaps, AnAsyncMatchIsPlayedBeforeAnOpponentIsFound) {
    // Without bots and with no second person about, the search can't find anybody, so the player
    // is alone in his session.
    phone.Server()([](backend::Backend& backend) {
        Json events = backend::Backend::ReadContent("backend/Events.json");
        Json every = events["every"];
        backend.Get<backend::Events>().Replace(
            events.Set("every", every.Set("game", Json().Set("botsEnabled", false))));
    });
    SearchUntilFound("Quick Play");
    ASSERT_EQ(session->matchPlayers.size(), 1);
    PlayUntilResult(phone);
    // The same session to the end: the match was played out in it, not replaced by a new search.
    EXPECT_EQ(Coordinator().battleSession, session);
}

TEST_F(SearchMishaps, AddingFundsWithoutAnAdEndsInALobbyThatWorks) {
    SearchUntilFound("Friendly Rally");
    WaitForCourt(phone);
    // Called in the middle of a match, to leave it by a way that the result screen normally
    // offers.
    Coordinator().OnAddFundClicked("battleResultAddFund");
    TapEvent(phone, "Friendly Rally");
    EXPECT_FALSE(LoadingScreen::IsLoadingActive());
}

}
