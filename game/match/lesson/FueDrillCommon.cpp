/*
 * Holds what the drills share: refereeing the match, feeding balls from the bot, judging shots,
 * and showing the panel, praise and hints. A landing or a fault raises OnFueAction, whose handler
 * praises good shots. Prepare hooks into the match and keeps the opponent's run speeds, and End
 * undoes both, so the two belong together. Continue leads out of a step: it clears IsRunning,
 * slides the panel away and, a second later, completes the run.
 */
#include "game/match/lesson/FueDrillCommon.h"

#include "engine/app/Random.h"
#include "engine/text/Strings.h"
#include "engine/tween/Tween.h"
#include "game/core/audio/AudioManager.h"
#include "game/fue/bi/TutorialBi.h"
#include "game/match/bot/BotPlay.h"
#include "game/match/lesson/TalkingChamp.h"
#include "game/match/scene/FingerTrail.h"
#include "game/match/scene/GameManager.h"
#include "game/match/simulation/BallStatus.h"
#include "game/match/simulation/CourtBounds.h"
#include "game/match/simulation/DarizePlayer.h"
#include "game/match/simulation/GameInstance.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Controls.h"

namespace fue {

using match::BallState;

namespace {

/// Of the panel while it waits above the screen.
constexpr float HiddenPanelY = 200;

}

// ---- from its beginning to its end

void FueDrillCommon::Prepare() {
    numReqAttempts = Count("num_attempts", 0);
    FueReferences->whiteBg->SetActive(false);
    FueReferences->overlayCanvas->SetActive(true);
    FueReferences->dialogBox->SetActive(true);
    FueReferences->dialogBox->Get<Rect>()->anchoredPosition = {0, HiddenPanelY};
    size_t praises = FueReferences->defaultAchievementMessages.size();
    // With fewer than two lines there is nothing to choose; with none, Praise returns before it
    // uses the index.
    achivementMessageIndex_ = praises > 1 ? Chance().Range(0, static_cast<int>(praises) - 1) : 0;

    match::GameInstance& match = *game();
    match.SetMatchOfficiator(this);
    match.ball->onCollision.Add(this, &FueDrillCommon::OnBallCollision);
    OnFueAction.Add(this, &FueDrillCommon::OnFueActionCompleted);
    ResetMatch();
}

void FueDrillCommon::ResetMatch() {
    match::GameInstance& match = *game();
    ballsReturned = 0;
    botHit = false;
    match.player->SetServe(false);
    match.player->Ready();
    match::DarizePlayer& opponent = *match.opponent;
    opponent.Ready();
    opponent.allowMovement = false;
    // The old speeds are kept for End to restore. A second call before End would store 14 and 25
    // in their place.
    defaultMinRunSpeed_ = std::exchange(opponent.minRunSpeed, 14.0f);
    defaultMaxRunSpeed_ = std::exchange(opponent.maxRunSpeed, 25.0f);
    SetPartEnabled(Scene().fingerTrail, false);
    if (Scene().opponent) Scene().opponent->returnHits = false;
}

void FueDrillCommon::OnFrame() {
    if (!ShouldProceed()) return;
    autoProceedTime = -1;
    Continue();
}

void FueDrillCommon::Continue() {
    nagToContinue_ = false;
    // The flag is cleared below, so a second tap while the panel slides away does nothing: no
    // second report, and no second CompleteRun.
    if (!IsRunning) return;
    const Text& button = Dialog().ButtonData.Text;
    TutorialBi::Instance->SendTutorialAction(button.IsEmpty() ? "continue" : ToLower(button), "game_tutorial",
                                             Dialog().Description, Name, false);
    // botHit goes too, so the feeder finds no ball due while the panel leaves.
    IsRunning = botHit = false;
    StartRoutine(HideDialog());
    Scene().DestroyBall();
}

Routine FueDrillCommon::HideDialog() {
    Tween::MoveAnchoredY(FueReferences->dialogBox, HiddenPanelY, 0.5).Ease(Ease::InBack);
    AudioManager::Instance()->PlaySfxType(FueReferences->hideDilogue_Audio, false);
    // The slide takes half of this second, so the panel is out of sight before the run completes.
    co_await Seconds(1);
    CompleteRun();
}

void FueDrillCommon::End() {
    Log("End called");
    OnFueAction.Remove(this, &FueDrillCommon::OnFueActionCompleted);
    botHit = false;
    // The match may be gone before the step ends. Then there is nothing to restore in it, but the
    // action handler and the routines must still go.
    if (Ref<match::GameInstance> match = game()) {
        match->ball->onCollision.Remove(this, &FueDrillCommon::OnBallCollision);
        match->SetMatchOfficiator(nullptr);
        match->player->allowMovement = false;
        match->opponent->minRunSpeed = defaultMinRunSpeed_;
        match->opponent->maxRunSpeed = defaultMaxRunSpeed_;
    }
    StopAllRoutines();
}

// ---- the referee

void FueDrillCommon::Officiate(bool playerHit, BallState ballState, bool, bool, bool) {
    // An attempt counts whenever the player was the hitter, however the shot ends. Only a ball
    // out, in the net or not over brings a hint and a failed action.
    if (playerHit) ++numAttempts;
    if (ballState == BallState::OOB)
        ShowFeedbackMessage("HIT INTO THE HIGHLIGHTED AREA", 3);
    else if (ballState == BallState::NET || ballState == BallState::NOTOVER)
        ShowFeedbackMessage("TRY A SLIGHTLY LONGER SWIPE", 3);
    else
        return;
    game()->opponent->SetServe(true);
    OnFueAction(false);
}

void FueDrillCommon::OnBallCollision(BallState, bool playerHit, Vec3 collisionPoint) {
    // The bot's balls are not judged. For the player's, the place is stored first, because
    // LandedInBounds reads it from the field.
    if (!playerHit) return;
    ballLandPosition = collisionPoint;
    OnBallLanded();
}

bool FueDrillCommon::LandedInBounds(bool entireCourt, bool front) const {
    // Good shots land at z of 0 or below. The two zones overlap between -6.8 and -6.2, so a ball
    // at -6.5 is good for a drill that asks for the front and for one that asks for the back.
    constexpr float frontEnds = -6.8f, backBegins = -6.2f;
    float z = ballLandPosition.z;
    if (z > 0 || std::abs(ballLandPosition.x) > match::CourtBounds::courtRightXEdge) return false;
    return entireCourt || (front ? z > frontEnds : z < backBegins);
}

void FueDrillCommon::OnBallLanded() {
    // With the entire court allowed, the second argument has no effect.
    if (LandedInBounds(true, true))
        CountGoodShot();
    else
        OnFueAction(false);
}

void FueDrillCommon::CountGoodShot() {
    // Counted before ShowProgress, so that the number on display includes this shot.
    ++ballsReturned;
    ShowProgress();
    OnFueAction(true);
}

// ---- the bot

Routine FueDrillCommon::SendBotHits(double initialDelay) {
    // Loops until StopAllRoutines ends it, looking again every half second while no ball is due.
    // Whether one is due is decided before the wait, and the match and the player's standing are
    // checked after it, since both can change meanwhile. A running player gets no ball.
    while (true) {
        bool isDue = botHit && game() && Scene().opponent->MayFeed();
        co_await Seconds(isDue ? initialDelay : 0.5);
        if (!isDue || !game() || game()->player->moving) continue;
        Scene().opponent->SetBotPosition(Vec3(0));
        Scene().opponent->PracticeHit(true);
        BotHitSent();
        co_await Seconds(0.5);
    }
}

Routine FueDrillCommon::MoveOpponent(Vec3 target) {
    // ResetMatch forbids the opponent to move, so both flags are raised for the walk and lowered
    // after it.
    game()->matchInProgress = game()->opponent->allowMovement = true;
    game()->opponent->targetPosition = target;
    // Without this pause the next wait could find him not yet moving and take the walk as done.
    co_await Seconds(0.5);
    co_await Until([] { return !game() || !game()->opponent->moving; });
    if (Ref<match::GameInstance> match = game()) match->opponent->allowMovement = match->matchInProgress = false;
    co_await Seconds(0.5);
}

// ---- what it says

void FueDrillCommon::SetupDialogBox() {
    const DialogBoxData& box = Dialog();
    const CommonFueReferences& shown = *FueReferences;
    // An empty text hides the button. The line that asks for a tap then shows instead, unless the
    // text counts as None, which leaves the panel with neither.
    bool hasButton = !box.ButtonData.Text.IsEmpty();
    shown.title->text = box.Title;
    shown.description->text = box.Description;
    shown.buttonTapNag->SetActive(false);
    SetVisible(shown.buttonHolder, hasButton);
    SetVisible(shown.button, hasButton);
    shown.tapToContinue->Owner().Parent()->SetActive(!hasButton && !box.ButtonData.Text.IsNone());
    if (!hasButton) return;
    LabelOf(shown.button)->text = box.ButtonData.Text;
    shown.button->interactable = box.ButtonData.IsEnabled;
    shown.button->onClick.Add(this, &FueDrillCommon::Continue);
}

void FueDrillCommon::ShowDialog(double seconds) {
    SetupDialogBox();
    FueReferences->speaker->Talk();
    // Prepare has put the panel at 200; from there it comes down to layoutPosY, -200 by default.
    Tween::MoveAnchoredY(FueReferences->dialogBox, FueReferences->layoutPosY, seconds).Ease(Ease::OutBack);
    AudioManager::Instance()->PlaySfxType(FueReferences->showDialogue_Audio, false);
}

void FueDrillCommon::ShowProgress(const std::string& text) {
    // An empty text hides the message, so a drill can clear its progress by passing one.
    FueReferences->progressMessage->SetActive(!text.empty());
    FueReferences->progressMessageText->text = text;
}

void FueDrillCommon::OnFueActionCompleted(bool isCorrectAction) {
    if (isCorrectAction) Praise();
}

void FueDrillCommon::Praise() {
    const std::vector<std::string>& lines = FueReferences->defaultAchievementMessages;
    // Also keeps the remainder below from dividing by zero.
    if (lines.empty()) return;
    Scene().playerView->ShowText(lines[achivementMessageIndex_], FueReferences->positiveMessageColor, 3);
    achivementMessageIndex_ = (achivementMessageIndex_ + 1) % lines.size();
}

/// It also fades when the step has ended by then.
void FueDrillCommon::ShowFeedbackMessage(const std::string& message, double seconds) {
    Ref<CanvasGroup> panel = FueReferences->userFeedbackCG;
    FueReferences->userFeedbackMessage->text = message;
    // The delayed fade of an earlier message would otherwise hide this one too soon.
    Tween::Kill(panel);
    panel->alpha = 0;
    Tween::Fade(panel, 1, 0.25);
    // For 3 seconds, the fade out begins at 3.25 s and ends at 3.5 s. A negative duration leaves
    // the message up until it is hidden or replaced.
    if (seconds >= 0) Tween::Fade(panel, 0, 0.25).Delay(seconds + 0.25);
}

void FueDrillCommon::HidePlayerMessage() {
    Tween::Kill(FueReferences->userFeedbackCG);
    Tween::Fade(FueReferences->userFeedbackCG, 0, 0.25);
}

void FueDrillCommon::ShowCompleted(std::function<void()> onComplete) {
    Ref<Rect> mark = FueReferences->completedCheckmark, rays = FueReferences->completedCheckmarkRays;
    Ref<CanvasGroup> group = mark->Get<CanvasGroup>();
    group->alpha = 0;
    mark->Place().SetLocalScale(0);
    AudioManager::Instance()->PlaySfxType(FueReferences->completedAudio, false);
    Tween::Scale(mark, 1, 0.25).Ease(Ease::InQuart);
    Tween::Fade(group, 1, 0.25);
    // The turning rays serve as the clock: onComplete runs after 3 s of turning and 0.25 s of
    // fading. The lambdas copy the references and the callback, as this method has long returned
    // by then.
    Tween::RotateBy(rays, {0, 0, 100}, 3).Ease(Ease::Linear).OnComplete([=] {
        Tween::Scale(mark, 0, 0.25).Ease(Ease::OutQuart);
        Tween::Fade(group, 0, 0.25).OnComplete([=] {
            // The turn is relative, so without this each showing would begin 100 degrees further
            // on.
            rays->Place().SetLocalEuler(Vec3(0));
            if (onComplete) onComplete();
        });
    });
}

// ---- the panel's button

void FueDrillCommon::AnimateContinueButton() {
    Ref<Button> button = FueReferences->button;
    Tween::ShakePosition(button, Vec3(6), 2, {.swingsPerSecond = 5, .randomness = 15});
    Tween::ShakeRotation(button, Vec3(6), 1.8, {.swingsPerSecond = 5, .randomness = 10});
    Tween::ShakeScale(button, Vec3(0.1f), 1.8, {.swingsPerSecond = 5, .randomness = 10});
}

void FueDrillCommon::EnableButton() {
    AnimateContinueButton();
    FueReferences->button->interactable = true;
    // ContinueButtonNag loops on this flag, so it has to be started after this, or it ends at
    // once.
    nagToContinue_ = true;
    FueReferences->buttonTapNag->SetActive(false);
}

Routine FueDrillCommon::ContinueButtonNag() {
    double began = Time().GameTime();
    while (nagToContinue_) {
        co_await Seconds(5);
        AnimateContinueButton();
        // Tested once every 5 seconds, so with a NagWaitTime of 12 the nag appears at about 15.
        // The flag is read again because Continue may have cleared it during the wait.
        bool isLate = Time().GameTime() - began > Dialog().ButtonData.NagWaitTime;
        FueReferences->buttonTapNag->SetActive(isLate && nagToContinue_);
    }
    FueReferences->buttonTapNag->SetActive(false);
}

}
