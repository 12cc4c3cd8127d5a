#include "game/match/stage/Practice.h"

#include "engine/routine/Waits.h"
#include "game/match/scene/Ball.h"
#include "game/match/scene/EnvironmentManager.h"
#include "game/match/scene/FingerTrail.h"
#include "game/match/scene/GameManager.h"
#include "game/match/simulation/BallStatus.h"
#include "game/match/simulation/BotPlay.h"
#include "game/match/simulation/DarizePlayer.h"
#include "game/match/simulation/GameInstance.h"

namespace match {

void Practice::Initialize(const Done& onComplete) {
    constexpr int practiceCourt = 6;
    onComplete_ = onComplete;
    GameManager& scene = **GameManager::Instance;
    GameInstance* match = scene.game();
    if (!match || !match->player) return;

    Owner().SetActive(true);
    if (exitButton) exitButton->SetActive(true);
    if (scene.environmentManager) scene.environmentManager->SetCourt(practiceCourt);
    if (scene.hudAnimator) scene.hudAnimator->SetTrigger("Hide");

    match->player->SetServe(false);
    match->player->Ready();
    match->opponent->Ready();
    match->opponent->allowMovement = false;
    if (scene.opponent) scene.opponent->returnHits = false;
    if (scene.fingerTrail) scene.fingerTrail->SetEnabled(true);
    botHit = true;
    StartRoutine(Feed());
}

Routine Practice::Feed() {
    co_await Seconds(3);
    while (true) {
        GameInstance* match = (*GameManager::Instance)->game();
        if (!match || !match->ball) co_return;
        bool isDue = botHit && !match->ball->InPlay() && !*Ball::Instance && !match->player->moving;
        co_await Seconds(0.5f);
        match = (*GameManager::Instance)->game();
        if (!match || !match->player) co_return;
        if (!isDue || match->player->moving) continue;
        if (auto bot = (*GameManager::Instance)->opponent) bot->PracticeHit(false);
        co_await Seconds(0.5f);
    }
}

void Practice::Exit() {
    if (exitButton) exitButton->SetActive(false);
    Owner().SetActive(false);
    if (onComplete_) onComplete_();
}

}
