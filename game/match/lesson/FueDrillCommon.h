#pragma once

#include <functional>

#include "game/match/lesson/LessonStep.h"
#include "game/match/simulation/IMatchOfficiator.h"

namespace fue {

/// What drills and hints have in common. While one runs it is the match's referee: no rally scores. It has the bot
/// feed balls, judges where the player's shots land, and tells him.
class FueDrillCommon : public LessonStep, public match::IMatchOfficiator {
public:
    /// Rallies in which the player hit last, and how many of them end a drill; 0: any number.
    int32_t numAttempts = 0, numReqAttempts = 0;
    /// Good ones.
    int32_t ballsReturned = 0;
    /// The bot may feed.
    bool botHit = false;
    /// Where the player's last shot first bounced in bounds.
    Vec3 ballLandPosition{0, 10, 0};

    void End() override;
    void Officiate(bool playerHit, match::BallState ballState, bool serving, bool firstServe,
                   bool lastServeTurn) override;
    void OnFrame() override;

    // The panel's button, when a template wants it to be noticed.

    void EnableButton();
    void AnimateContinueButton();
    Routine ContinueButtonNag();

protected:
    void Prepare() override;
    /// The player has done what there was to do. The panel leaves, and the step is over.
    virtual void Continue();
    /// Judges the player's shot. By itself any that lands in the far court is good.
    virtual void OnBallLanded();
    void CountGoodShot();
    /// Its number has changed.
    virtual void ShowProgress() {}
    void ShowProgress(const std::string& text);
    /// The front and the back of the far court overlap a little.
    bool LandedInBounds(bool entireCourt, bool front) const;

    /// Until the step ends: balls come while `botHit` is set.
    Routine SendBotHits(double initialDelay);
    /// The bot has just fed.
    virtual void BotHitSent() {}
    Routine MoveOpponent(Vec3 target);
    bool IsOutOfAttempts() const { return numReqAttempts >= 1 && numAttempts >= numReqAttempts; }

    void ShowDialog(double seconds = 0.5);
    void Praise();
    /// Below 0 seconds: until `HidePlayerMessage`.
    void ShowFeedbackMessage(const std::string& message, double seconds);
    void HidePlayerMessage();
    /// A check mark.
    void ShowCompleted(std::function<void()> onComplete);

private:
    void ResetMatch();
    void SetupDialogBox();
    Routine HideDialog();
    void OnBallCollision(match::BallState ballState, bool playerHit, Vec3 collisionPoint);
    void OnFueActionCompleted(bool isCorrectAction);

    bool nagToContinue_ = false;
    float defaultMinRunSpeed_ = 0, defaultMaxRunSpeed_ = 0;
    size_t achivementMessageIndex_ = 0;
};

}
