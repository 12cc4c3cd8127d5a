/*
 * Moves the notice from moveFromPosition to its place in the scene and leaves it there. Initialize
 * must come before Show, because it reads that place before anything moves the rect. Nothing is
 * reset at the end of the slide, so the notice stays visible until Reset or HideImmediately is
 * called.
 */
#include "game/match/bullseye/NewHighscoreNotificationOnScoreMeter.h"

#include "engine/tween/Tween.h"
#include "game/ui/OptionalParts.h"

namespace match {

void NewHighscoreNotificationOnScoreMeter::Initialize() {
    if (newHighscoreNotificationRect) initialPosition_ = newHighscoreNotificationRect->anchoredPosition;
    Reset();
}

void NewHighscoreNotificationOnScoreMeter::Reset() {
    PutAt(initialPosition_);
    HideImmediately();
}

void NewHighscoreNotificationOnScoreMeter::PutAt(Vec2 position) {
    if (!newHighscoreNotificationRect) return;
    newHighscoreNotificationRect->anchoredPosition = position;
    newHighscoreNotificationRect->Place().SetLocalScale(1);
}

void NewHighscoreNotificationOnScoreMeter::HideImmediately() { SetVisible(newHighscoreNotification, false); }

void NewHighscoreNotificationOnScoreMeter::Show(const Done& onCompleteCallback) {
    PutAt(moveFromPosition);
    SetVisible(newHighscoreNotification, true);
    Tween::MoveAnchored(newHighscoreNotificationRect, initialPosition_, slideInMoveDuration)
        .OnComplete(WhileAlive(this, [onCompleteCallback] {
            if (onCompleteCallback) onCompleteCallback();
        }));
}

}
