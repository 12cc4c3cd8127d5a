/*
 * Runs one drill, with the task's numbers choosing its behaviour: a negative swipe length means a
 * down-swipe, and front with back means that any return counts. Run lights the target and starts
 * StartPractice, which has the bot send balls and then waits until the goal is met or the attempts
 * are used up. Meanwhile OnBallLanded judges each shot, and OnFrame turns showHint into the
 * finger's animation.
 */
#include "game/match/lesson/ShotDrill.h"

#include "engine/routine/Calls.h"
#include "game/match/scene/GameManager.h"
#include "game/match/scene/ServiceCourt.h"
#include "game/match/simulation/BallStatus.h"
#include "game/match/simulation/DarizePlayer.h"
#include "game/match/simulation/GameInstance.h"
#include "game/ui/OptionalParts.h"

namespace fue {

void ShotDrill::Run() {
    if (!BeginRun()) return;
    requiredBallReturns = Count("required_ball_returns", requiredBallReturns);
    if (const std::string* text = Setting("progress_text"); text && !text->empty()) progressText = *text;
    SetVisible(FueReferences->blueBG, false);
    ShowDialog(IsAnyReturnGood() ? 1 : 0.5);
    if (requiredBallReturns > 0) ShowProgress();
    IsRunning = true;
    IsCompleted = false;
    if (!IsAnyReturnGood()) Light(true); // else it would say nothing before there is a ball
    StartRoutine(StartPractice());
}

void ShotDrill::End() {
    FueReferences->progressMessage->SetActive(false);
    swipeAnimator->SetBool("Show", false);
    Light(false);
    FueDrillCommon::End();
}

Routine ShotDrill::StartPractice() {
    game()->player->allowMovement = false;
    Running walk;
    if (IsLobbed()) walk = StartRoutine(MoveOpponent(task_.opponentSpot));
    co_await Seconds(2);
    // The walk started before the two seconds, so both run together and practice begins after the
    // longer one.
    co_await walk;
    // The drill or its match may have ended during the waits.
    if (!IsRunning || !game()) co_return;
    botHit = game()->matchInProgress = true;
    if (IsAnyReturnGood()) Light(true);
    StartRoutine(SendBotHits(0.5));

    co_await Until([this] { return IsGoalMet() || IsOutOfAttempts(); });
    showHint = botHit = false;
    co_await Seconds(1);
    if (ballsReturned < requiredBallReturns)
        Continue();
    else
        ShowCompleted(WhileAlive(this, [this] { Continue(); }));
}

// A lob to the back needs more than the count: the ball must also be marked as a lob. Drop shots,
// which light the front, need the count alone.
bool ShotDrill::IsGoalMet() const {
    bool isRightKind = !IsLobbed() || task_.front || !game() || game()->ball->lobShot;
    return ballsReturned >= requiredBallReturns && isRightKind;
}

void ShotDrill::Light(bool on) {
    Ref<match::ServiceCourt> court = Scene().serviceCourt;
    if (!court) return;
    if (on) court->SetServing(false, true);
    if (task_.front) court->ShowBounds(true, on);
    if (task_.back) court->ShowBounds(false, on);
}

void ShotDrill::OnBallLanded() {
    const match::DarizePlayer& side = *game()->player;
    bool isInCourt = LandedInBounds(true, true);
    bool isInLight = isInCourt && (IsAnyReturnGood() || LandedInBounds(false, task_.front));
    bool isRightKind = !IsLobbed() || side.lobShot || side.dropShot;
    bool isGood = isInLight && isRightKind;
    // Only forward swipes at one half switch the finger by result: a good shot hides it, a bad one
    // brings it back.
    if (!IsAnyReturnGood() && !IsLobbed()) showHint = !isGood; // what is new is shown until the end
    if (isGood) return CountGoodShot();
    // In the light but not swiped down gets the lob advice, in the unlit half gets the task's
    // text, and outside the court gets no text.
    if (isInCourt) ShowFeedbackMessage(isInLight ? "Swipe down to lob" : task_.elsewhere, 3);
    OnFueAction(false);
}

void ShotDrill::ShowProgress() { FueDrillCommon::ShowProgress(Fill(progressText, ballsReturned, requiredBallReturns)); }

void ShotDrill::BotHitSent() {
    if (showHint && task_.hint) StartRoutine(CallAfter(1.5, [this] { ShowFeedbackMessage(task_.hint, 1.25); }));
}

/// The finger shows while a ball comes.
void ShotDrill::OnFrame() {
    Ref<match::GameInstance> match = game();
    if (!IsRunning || !match) return;
    swipeAnimator->SetBool("Drag Forward", !IsLobbed());
    // The sign only gives the direction, so -1.6 is shown as 1.6 with "Drag Forward" off.
    swipeAnimator->SetFloat("Inches", std::abs(task_.inches));
    swipeAnimator->SetBool("Show", showHint && match->ball->InPlay() && !match->ball->playerHit);
}

}
