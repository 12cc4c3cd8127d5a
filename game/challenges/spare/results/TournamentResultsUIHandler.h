#pragma once

#include <array>

#include "engine/event/Query.h"
#include "engine/object/NotCopied.h"
#include "game/challenges/UserChallengeUseCase.h"
#include "game/challenges/spare/results/AutoProceedCountdown.h"
#include "game/challenges/spare/results/ClassicParts.h"
#include "game/common/threading/OwnedTimer.h"
#include "game/tournament/spare/TournamentResultsPodiumPlaceHolder.h"
#include "game/tournament/spare/TournamentScroller.h"
#include "game/ui/widgets/LoadingButton.h"

namespace ui {
struct Page;
}

namespace tournament {

/// The platform's screen after a tournament's match, which no panel of this game hosts: a podium and the other places,
/// then champ points, XP and challenges one after the other, then a countdown to the next match.
class TournamentResultsUIHandler : public Component {
public:
    using Challenge = battle::results::ChallengeProgressView::Challenge;

    /// The seasons answer: so many at most, and a flag.
    static inline Global<Query<std::vector<Challenge>, int, bool>> GetMostProgressedChallenges;

    std::array<Ref<TournamentResultsPodiumPlaceHolder>, 3> podiumPlaceHolders;
    Ref<TournamentScroller> tournamentResultScroller;
    Ref<battle::ResultProgressView> resultProgressView;
    Ref<battle::results::ChallengeProgressView> challengeProgressView;
    Ref<SceneObject> closeButton, insufficientFundsNote, podium;
    Ref<Label> newMatchButtonText;
    battle::ButtonView newMatchView, addFunds;
    Ref<LoadingButton> newMatchButton;
    Ref<Image> nextButtonImage;
    /// Starts the next match; its host sets it.
    std::function<void()> startAutoProcess;

    /// Fills a whole page.
    static Ref<TournamentResultsUIHandler> Make(Page& page);

    void Initialize(battle::AutoProceedCountdown::Model multiPlayerGameResultView, bool showNewMatch);

    /// With `resume` it goes on where it was paused.
    void CheckAndStartAutoProceedTimer(bool resume);
    void PauseNewGameTimer() { countdown_.Pause(newMatchView); }
    void StopAutoProceed();
    void AutoProceedToNextGame();
    void SetNewMatchLoading(bool showLoading);
    void SetNewMatchFailed();
    void Close();

    void OnDisabled() override;

private:
    void CleanUp();
    void ShowStandings();
    void StartProgress();
    void OnChampPointsUpdated();
    void OnLevelUpDone();
    void OnChallengesDone(bool showNext);
    void ShowChallenge();
    void SetUpActionButtons();
    void StartNextMatch();

    battle::AutoProceedCountdown::Model viewModel;
    bool shouldShowNewMatch = false;
    /// By rank.
    std::vector<AsyncTournamentResult> playerResults;
    std::vector<Challenge> mostProgressedChallengeList;
    size_t challengeViewCount = 0;
    battle::AutoProceedCountdown countdown_;
    NotCopied<OwnedTimer> delay_;
    Subscription champPointsUpdated_, levelUpDone_, challengeDone_;
};

}
