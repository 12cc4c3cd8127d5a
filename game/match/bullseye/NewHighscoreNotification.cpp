/*
 * Slides a notice in from offscreenPosition to the place the scene gave it, holds it for
 * displayTime and, if there is a target, shrinks it towards that. Initialize has to run first,
 * since it reads the resting place that Reset and Show go back to. Show runs two tweens side by
 * side: the slide, whose end resets the notice and calls back, and the turn of the sunburst.
 */
#include "game/match/bullseye/NewHighscoreNotification.h"

#include "engine/tween/Tween.h"
#include "game/ui/OptionalParts.h"

namespace match {

void NewHighscoreNotification::Initialize() {
    if (newHighscoreNotificationRect) initialPosition_ = newHighscoreNotificationRect->anchoredPosition;
    Reset();
}

void NewHighscoreNotification::Reset() {
    PutAt(initialPosition_);
    HideImmediately();
}

void NewHighscoreNotification::PutAt(Vec2 position) {
    if (newHighscoreNotificationRect) {
        newHighscoreNotificationRect->anchoredPosition = position;
        newHighscoreNotificationRect->Place().SetLocalScale(1);
    }
    if (sunburst) {
        sunburst->Place().SetLocalScale(0);
        sunburst->Place().SetLocalEuler(Vec3(0));
    }
}

void NewHighscoreNotification::HideImmediately() { SetVisible(newHighscoreNotification, false); }

void NewHighscoreNotification::Show(float displayTime, const Done& onCompleteCallback) {
    // Tweens of an earlier Show would go on writing the same rects as the new ones.
    slide_.Kill();
    turn_.Kill();
    PutAt(offscreenPosition);
    SetVisible(newHighscoreNotification, true);

    const auto& notice = newHighscoreNotificationRect;
    TweenSequence slide;
    slide.Append(Tween::MoveAnchored(notice, initialPosition_, slideInMoveDuration).Ease(slideInEaseType))
        .Join(Tween::Scale(sunburst, 1, slideInMoveDuration))
        .AppendInterval(displayTime);
    if (targetRectToMoveTowards)
        slide.Append(Tween::MoveLocal(notice, targetRectToMoveTowards->Place().LocalPosition(), slideOutMoveDuration))
            .Join(Tween::Scale(notice, 0, slideOutScaleDuration))
            .Join(Tween::Scale(sunburst, 0, slideOutScaleDuration));
    slide.OnComplete(WhileAlive(this, [this, onCompleteCallback] {
        Reset();
        if (onCompleteCallback) onCompleteCallback();
    }));
    slide_ = slide;
    // Spans the slide, the wait and the shrinking: with the default durations and a displayTime of
    // 2, the half turn takes 0.5 + 2 + 0.4 = 2.9 seconds.
    turn_ = Tween::RotateBy(sunburst, {0, 0, 180}, slideInMoveDuration + displayTime + slideOutScaleDuration)
                .Ease(Ease::Linear);
}

}
