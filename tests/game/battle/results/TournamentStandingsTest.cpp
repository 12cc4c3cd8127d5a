/*
 * Plays a won match, lays made-up tournament standings over it and drives the results screen in
 * simulated time, checking texts, buttons and the automatic start of the next match. The fixture
 * prepares the standings, a test may alter them, and Open then builds the model and hands it to
 * the screen, so changes have to come before Open. A counter takes the place of the real start of
 * a match, and the tests read it to tell whether one was begun.
 */
#include "game/challenges/spare/results/TournamentResultsUIHandler.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/tournament/data/BattleSessionResult.h"
#include "game/ui/build/Build.h"
#include "tests/game/battle/results/ShownResult.h"

namespace battle {
namespace {

using tournament::TournamentResultsUIHandler;

class TournamentStandings : public ShownResult {
protected:
    // Time that the progress display gets before a countdown is measured; tests add their own
    // seconds, so 6.1 + 3 lands three seconds into the countdown.
    static constexpr double SecondsOfProgress = 6.1;

    /// Ten places, of which the first two share their rank; the player is listed after his equal.
    TournamentStandings() {
        Play(GameResult::WIN);
        standings = std::make_shared<tournament::BattleSessionResult>();
        standings->ForcedAsyncPlayerCount = 10;
        for (int rank : {4, 1, 1, 3}) {
            // The size is read before the push, so the third entry is the player's own: he ties at
            // rank 1 with the entry before him.
            bool isOwn = standings->PlayerResultDataList.size() == 2;
            standings->PlayerResultDataList.push_back(
                {.UserModel = isOwn ? Me() : *lines[1].UserModel,
                 .Score = 1'500'000 / rank,
                 .State = PlayerState::ENDED,
                 .GameResult = GameResult::WIN,
                 .Rank = rank,
                 .VirtualRewards = {{2'000'000 / rank, "COINS"}, {9, "TICKETS"}}});
        }
        screen->startAutoProcess = [this] { ++starts; };
    }
    template <class Model = MultiPlayerGameResultViewModel>
    void Open() {
        session->SetLocalResultList(lines);
        model = std::make_shared<Model>(session->gameData, session, lines, standings, nullptr, nullptr, flow);
        screen->Initialize(model, true);
    }

    Page page = MakePage("Standings", {.order = SortingOrder::Overlay});
    Ref<TournamentResultsUIHandler> screen = TournamentResultsUIHandler::Make(page);
    std::shared_ptr<MultiPlayerGameResultViewModel> model;
    int starts = 0;
};

TEST_F(TournamentStandings, ThePlayerLeadsHisTieAndTheButtonsComeAfterHisProgress) {
    standings->PlayerResultDataList[3].RealReward = {0, {{10, "QEL"}}, {{5, "QEL"}}};
    Open();
    EXPECT_EQ(screen->podiumPlaceHolders[0]->userName->text, Me().UserName);
    EXPECT_EQ(screen->podiumPlaceHolders[1]->placeText->text, "1st");
    // Ten places less the four listed results leave six that are still searching.
    EXPECT_EQ(std::ranges::count(ShownTexts(), "Searching..."), 6);
    phone.Run(4);
    EXPECT_TRUE(phone.Shows("+ 30 XP"));
    EXPECT_FALSE(phone.Shows("NEW MATCH"));
    phone.Run(1.5);
    SavePictureIfAsked("standings-progress");
    phone.WaitForButton("NEW MATCH");
    ExpectNoScreenFaults("standings");
    phone.Run(15);
    EXPECT_EQ(starts, 0) << "no countdown outside the test";
    phone.Tap("NEW MATCH");
    phone.Run(1.1);
    EXPECT_EQ(starts, 1);
}

TEST_F(TournamentStandings, ItsCountdownResumesAndStartsOneMatch) {
    Open<CountingDown>();
    phone.Run(SecondsOfProgress + 3);
    screen->PauseNewGameTimer();
    phone.Run(20);
    screen->CheckAndStartAutoProceedTimer(true);
    // The countdown of ten seconds had run for three when it was paused, and the twenty seconds in
    // between don't count, which leaves about seven.
    EXPECT_NEAR(model->autoCompleteTimeLeft, 7, 0.2);
    phone.Run(7.4);
    EXPECT_TRUE(phone.Shows("Starting New Match"));
    phone.Run(12);
    EXPECT_EQ(starts, 1);
}

TEST_F(TournamentStandings, ItsButtonsFitWhatThePlayerCanDo) {
    using Texts = std::vector<std::string>;
    const std::pair<std::function<void()>, Texts> cases[] = {
        {[&] { event->entryFeeList[0].virtualAmountList[0].Amount = 1'000'000; }, {"NEW MATCH", "HOME", "×"}},
        {[&] { event->IsDailyContest = true, ReaderWriter::SetInt(event->DailyLimitId(), 9); }, {"×"}},
        {[&] { standings->PlayerResultDataList[2].GameResult = GameResult::INTERNET_DISCONNECTED; }, {"×"}}};
    for (const auto& [prepare, buttons] : cases) {
        Play(GameResult::WIN);
        prepare();
        Open<CountingDown>();
        // Twelve seconds outlast the ten-second countdown, so starts staying 0 shows that none of
        // these cases begins a match by itself, not even where NEW MATCH is offered.
        phone.Run(SecondsOfProgress + 12);
        Texts shown;
        for (const auto& button : page.root.GetAllInChildren<Button>()) shown.push_back(LabelOf(button)->text);
        EXPECT_THAT(shown, testing::UnorderedElementsAreArray(buttons));
        phone.Tap("×");
        EXPECT_THAT(flow->exits, testing::ElementsAre("close"));
    }
    EXPECT_EQ(starts, 0);
}

}
}
