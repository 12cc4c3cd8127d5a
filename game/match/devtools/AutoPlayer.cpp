/*
 * Watches the match each frame and answers it with one routine at a time, held in acting_. OnFrame
 * tells three cases apart: the local player has to serve, a ball from the other side is in play,
 * or neither. The latch hasAnswered_ gives each ball a single decision, and letting it pass counts
 * as one. Serve, Return and GoToMiddle wait a random while, look the match up anew and turn places
 * on the court into touches through the main camera.
 */
#include "game/match/devtools/AutoPlayer.h"

#include "engine/app/Random.h"
#include "engine/input/Screen.h"
#include "engine/render/Camera.h"
#include "game/match/abilities/GearAbilityUIManager.h"
#include "game/match/devtools/Finger.h"
#include "game/match/scene/GameManager.h"
#include "game/match/simulation/BallStatus.h"
#include "game/match/simulation/DarizePlayer.h"
#include "game/match/simulation/GameInstance.h"

namespace match {

namespace {

float Between(float min, float max) { return Chance().Range(min, max); }

}

Ref<GameInstance> AutoPlayer::Match() const {
    Ref<GameInstance> match = GameManager::CurrentGame();
    // A match without a ball counts as none, so callers may use the ball once they have checked
    // the result.
    return match && match->matchInProgress && match->ball ? match : nullptr;
}

void AutoPlayer::OnFrame() {
    Ref<GameInstance> match = Match();
    if (!match || acting_) return;
    const BallStatus& ball = *match->ball;
    bool serves = ball.ballState == BallState::UNSERVED && match->player->serving;
    bool receives = ball.InPlay() && !ball.playerHit;
    if (!serves && !receives) {
        // Clearing the latch readies it for the next ball. Only the frame that clears it can start
        // the walk back, so that happens once per answer.
        if (std::exchange(hasAnswered_, false) && ball.InPlay()) StartRoutine(acting_, GoToMiddle());
        return;
    }
    if (std::exchange(hasAnswered_, true)) return;
    if (serves)
        StartRoutine(acting_, Serve());
    else if (Chance().Value() >= chanceToMiss)
        StartRoutine(acting_, Return());
}

Routine AutoPlayer::Serve() {
    co_await Seconds(Between(0.8f, 2));
    if (Chance().Value() < chanceToUseAbility) co_await UseAbility();
    // The match may have ended during the waits above.
    Ref<GameInstance> match = Match();
    if (!match) co_return;
    // From the right position x is negative: a good serve is aimed between -3.5 and -1, a wide one
    // between -9 and -7.
    float side = match->playerRightPosition ? -1 : 1;
    bool goesWide = Chance().Value() < chanceToFault;
    Vec3 target(side * (goesWide ? Between(7, 9) : Between(1, 3.5f)), 0, -5);
    co_await Swipe(target - match->player->position, Between(0.3f, 1.9f), Between(0.15f, 0.35f));
    co_await Seconds(0.5);
    // If the swipe brought no ball into play, the latch opens again and OnFrame serves once more.
    hasAnswered_ = Match() && Match()->ball->InPlay();
}

Routine AutoPlayer::Return() {
    co_await Seconds(Between(0.25f, 0.5f));
    Ref<GameInstance> match = Match();
    if (!match) co_return;
    Vec3 target(Between(-3.6f, 3.6f), 0, -8);
    Vec3 from = match->player->targetPosition;
    co_await Swipe({target.x - from.x, 0, target.z - from.z}, Between(0.6f, 2), Between(0.12f, 0.42f));
}

Routine AutoPlayer::GoToMiddle() {
    co_await Seconds(Between(0.1f, 0.3f));
    auto camera = Camera::Main();
    if (Match() && camera) co_await Finger::Tap(Vec2(camera->WorldToScreen({0, 0, 11.5f})));
}

Routine AutoPlayer::UseAbility() {
    auto scene = *GameManager::Instance;
    auto abilities = scene ? scene->gearAbilityUi.As<GearAbilityUIManager>() : nullptr;
    if (!abilities) co_return;
    for (const auto& button : abilities->abilityButtons) {
        if (!button->IsReady()) continue;
        co_await Finger::Tap(Vec2(button->Place().Position()));
        co_return;
    }
}

Routine AutoPlayer::Swipe(Vec3 direction, float inches, float seconds) {
    auto camera = Camera::Main();
    if (!camera) co_return;
    Vec2 from = Screen::Current->Size() * Vec2(0.5f, 0.2f);
    Vec3 ground = camera->ScreenToRay(from).Meet({0, 1, 0}).value_or(Vec3(0));
    // Perspective bends directions, so a point 5 units ahead on the ground is projected back to
    // the screen to see which way the finger must go. Only the direction is kept; the length comes
    // from inches, so 1.5 inches at 300 dpi are 450 pixels.
    Vec2 ahead = Vec2(camera->WorldToScreen(ground + 5.0f * glm::normalize(direction))) - from;
    Vec2 to = from + glm::normalize(ahead) * inches * Screen::Current->dpi;

    co_await Finger::Swipe(from, to, seconds);
}

}
