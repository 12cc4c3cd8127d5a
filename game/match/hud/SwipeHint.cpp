/*
 * Shows a beginner a swiping finger and a few words when it is time to serve or hit. Each late
 * frame AdviceNow decides from the match whether there is something to say, the group fades
 * accordingly, and Show turns the advice into words and a direction on the screen.
 */
#include "game/match/hud/SwipeHint.h"

#include "engine/input/Input.h"
#include "engine/render/Camera.h"
#include "game/match/hud/HudKit.h"
#include "game/match/hud/ShownDuring.h"
#include "game/match/hud/TipPlate.h"
#include "game/match/scene/ClipFollower.h"
#include "game/match/scene/FingerTrail.h"
#include "game/match/scene/GameManager.h"
#include "game/match/scene/Player.h"
#include "game/match/simulation/BallStatus.h"
#include "game/match/simulation/CourtBounds.h"
#include "game/match/simulation/DarizePlayer.h"
#include "game/match/simulation/GameInstance.h"

namespace match {

namespace {

// Once the player has hit this many balls, no more hints appear.
constexpr int hitsToLearn = 4;
constexpr float swipeLength = 220;

}

Ref<SwipeHint> SwipeHint::Make() {
    SceneObject& start = Group("SwipeHint", MakeCanvas("Hints")->Owner(), {Align::LowerCenter, Vec2(0), {0, 420}});
    return start.Add<SwipeHint>([&](SwipeHint& hint) {
        hint.group_ = start.Add<CanvasGroup>([](CanvasGroup& group) { group.alpha = 0; });
        hint.finger_ = SwipingFinger(start);
        hint.words_ = Headline("Words", start, "", Large);
        hint.words_->GetRect().anchoredPosition.y = swipeLength + 50; // below the net
        hint.nudge = AddOneShot(hint.words_->Owner(), "Play", 0.5f);
        ClipFollower::Add(hint.nudge, [words = hint.words_](std::string_view state, float seconds) {
            words->Place().SetLocalScale(state == "Play" ? PopScale(seconds) : 1);
        });
    });
}

std::optional<SwipeHint::Advice> SwipeHint::AdviceNow() {
    auto match = GameManager::CurrentGame();
    // Tutorials are left out here, like anything without a running match, a player and a ball.
    if (!match || !match->matchInProgress || !match->player || !match->ball || match->tutorialGame()) return {};
    const GameManager& scene = **GameManager::Instance;
    const DarizePlayer& side = *match->player;
    bool hasSwiped = Input::Current->Held() || !scene.AllowSlowdown();
    if (side.BallHitCount >= hitsToLearn || hasSwiped || *TipPlate::Speaking) return {};

    const BallStatus& ball = *match->ball;
    // A ball in play that the player hit last needs no swipe, so the hint waits until it is the
    // player's turn.
    if (ball.InPlay() && !ball.playerHit)
        return Advice{"Swipe up to hit", side.position, {0, 0, -CourtBounds::serveBoxOuterZEdge}};
    if (ball.ballState != BallState::UNSERVED || !side.serving || !scene.fingerTrail->Enabled()) return {};
    // The serve goes to the box diagonally opposite, so x takes the sign opposite to the player's.
    // Halving the outer corner gives the middle of the box: a player at x = 2 aims at minus half
    // of each edge.
    Vec3 box(-std::copysign(CourtBounds::serveBoxOuterXEdge, side.position.x), 0, -CourtBounds::serveBoxOuterZEdge);
    return Advice{"Swipe to serve", side.position, box / 2.0f};
}

void SwipeHint::OnLateFrame() {
    // Show needs the camera to convert positions, so without one there is no advice.
    std::optional<Advice> advice = Camera::Main() ? AdviceNow() : std::nullopt;
    FadeTowards(*group_, advice.has_value());
    // Starting from 0 lets the finger begin its movement anew with the next hint.
    shownFor_ = advice ? shownFor_ + Time().UnscaledFrameTime() : 0;
    if (advice) Show(*advice);
}

void SwipeHint::Show(const Advice& advice) {
    const Camera& camera = *Camera::Main();
    words_->text = advice.words;
    Vec2 way(camera.WorldToScreen(advice.to) - camera.WorldToScreen(advice.from));
    // Only the direction comes from the court; the length is fixed. A way of (30, 40) becomes
    // (132, 176).
    finger_.Show(Vec2(0), swipeLength * glm::normalize(way), shownFor_);
}

}
