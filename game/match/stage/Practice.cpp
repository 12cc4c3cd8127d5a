/*
 * Runs free hitting on the practice court. Initialize prepares the scene and starts Feed, which
 * lets the bot hit a ball whenever it may and looks the match up again after its waits, since the
 * match can end meanwhile. Exit hides the screen and then calls the callback; when the match ends
 * by itself, Feed hides the screen without calling it.
 */
#include "game/match/stage/Practice.h"

#include "engine/routine/Waits.h"
#include "game/match/bot/BotPlay.h"
#include "game/match/scene/EnvironmentManager.h"
#include "game/match/scene/FingerTrail.h"
#include "game/match/scene/GameManager.h"
#include "game/match/simulation/DarizePlayer.h"
#include "game/match/simulation/GameInstance.h"
#include "game/ui/OptionalParts.h"

namespace match {

namespace {

/// Null when it is over or another match has begun.
Ref<GameInstance> PracticeMatch() {
    Ref<GameInstance> match = GameManager::CurrentGame();
    return match && match->player && match->ball && match->gameMode == GameMode::Practice ? match : nullptr;
}

}

void Practice::Initialize(const Done& onComplete) {
    // Counted from zero: the last of the seven courts that FillCourt adds.
    constexpr int practiceCourt = 6;
    onComplete_ = onComplete;
    GameManager& scene = **GameManager::Instance;
    Ref<GameInstance> match = PracticeMatch();
    if (!match) return;

    Owner().SetActive(true);
    SetVisible(exitButton, true);
    if (scene.environmentManager) scene.environmentManager->SetCourt(practiceCourt);
    Trigger(scene.hudAnimator, "Hide");

    match->player->SetServe(false);
    match->player->Ready();
    match->opponent->Ready();
    match->opponent->allowMovement = false;
    if (scene.opponent) scene.opponent->returnHits = false;
    SetPartEnabled(scene.fingerTrail, true);
    botHit = true;
    // Ends an earlier Feed, so that two never feed at once.
    StopAllRoutines();
    StartRoutine(Feed());
}

Routine Practice::Feed() {
    co_await Seconds(3);
    while (Ref<GameInstance> match = PracticeMatch()) {
        auto bot = (*GameManager::Instance)->opponent;
        // Judged before the pause, while the match and the player's movement are checked after it.
        // With the pause at the end, feeds are at least a second apart.
        bool isDue = botHit && bot && bot->MayFeed();
        co_await Seconds(0.5f);
        match = PracticeMatch();
        if (!isDue || !match || match->player->moving) continue;
        if (bot) bot->PracticeHit(false);
        co_await Seconds(0.5f);
    }
    Hide();
}

void Practice::Exit() {
    Hide();
    if (onComplete_) onComplete_();
}

void Practice::Hide() {
    SetVisible(exitButton, false);
    Owner().SetActive(false);
}

}
