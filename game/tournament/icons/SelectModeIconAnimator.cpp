/*
 * Plays the icons' short movements as tween sequences around remembered rest poses. The turning
 * goes through `Swing`, while the swelling and the ball's flight build sequences of their own. A
 * sequence runs on after its method has returned, so the closing steps hold a copy of the pose and
 * test whether the picture still exists before they put it back.
 */
#include "game/tournament/icons/SelectModeIconAnimator.h"

#include "engine/tween/Tween.h"

namespace launchpad {

// Takes the picture as it stands now, so it must not be null or in the middle of a movement;
// otherwise a tilted pose would count as rest.
SelectModeIconAnimator::Pose SelectModeIconAnimator::Pose::Of(Ref<Image> image) {
    const Transform& place = image->Place();
    return {image, place.Euler(), place.LocalPosition(), place.LocalScale()};
}

void SelectModeIconAnimator::Swing(const Pose& pose, std::initializer_list<Turn> turns, std::optional<Ease> firstEase) {
    TweenSequence sequence;
    for (const Turn& turn : turns) {
        // Turns count from rest and not from the turn before: -10, 5, 0 swings to -10, then 15
        // degrees across to 5, then home.
        TweenHandle step = Tween::Rotate(pose.image, pose.angles + Vec3(0, 0, turn.degrees), turn.seconds);
        // The exchange empties `firstEase`, so the later turns keep the tween's own ease.
        if (auto ease = std::exchange(firstEase, std::nullopt)) step.Ease(*ease);
        sequence.Append(step);
    }
    sequence.OnComplete([pose] {
        if (pose.image) pose.image->Place().SetEuler(pose.angles);
    });
}

void SelectModeIconAnimator::CrossSwords(const Pose& first, const Pose& second) const {
    Swing(first, {{-5, 0.25}, {0, 0.25}}, easeType_);
    Swing(second, {{-5, 0.25}, {0, 0.25}}, std::nullopt);
}

void SelectModeIconAnimator::QuiverArrow(const Pose& arrow) const {
    Swing(arrow, {{-10, 0.25}, {5, 0.15}, {0, 0.1}}, easeType_);
}

void SelectModeIconAnimator::SwellPlayers(const Pose& players) const {
    TweenSequence()
        .Append(Tween::Scale(players.image, 1.2f, 0.25).Ease(easeType_))
        .Append(Tween::Scale(players.image, players.scale, 0.25))
        .OnComplete([players] {
            if (players.image) players.image->Place().SetLocalScale(players.scale);
        });
}

void SelectModeIconAnimator::HitBall(const Pose& racket, const Pose& ball) const {
    Swing(racket, {{25, 0.25}, {0, 0.25}}, easeType_);
    // The pause of 0.1 and two moves of 0.2 add up to the racket's two quarter seconds, so both
    // come to rest together.
    TweenSequence()
        .AppendInterval(0.1)
        .Append(Tween::MoveLocal(ball.image, ball.place - Vec3(0, 15, 0), 0.2))
        .Append(Tween::MoveLocal(ball.image, ball.place, 0.2))
        .OnComplete([ball] {
            if (ball.image) ball.image->Place().SetLocalPosition(ball.place);
        });
}

}
