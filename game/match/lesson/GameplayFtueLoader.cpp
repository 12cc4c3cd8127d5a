/*
 * Loads the lesson's template for several callers at once and starts the lesson from it. AddFtue
 * queues its callback while Load runs; Begin waits for the same routine, then hands the match's
 * callbacks to FueManager before it wakes the steps, which register themselves there when they
 * start.
 */
#include "game/match/lesson/GameplayFtueLoader.h"

#include "game/fue/FueManager.h"
#include "game/match/scene/GameManager.h"
#include "game/ui/OptionalParts.h"

namespace fue {

void GameplayFtueLoader::AddFtue(const match::Done& onAddComplete) {
    if (loaded_) {
        if (onAddComplete) onAddComplete();
        return;
    }
    waiting_.push_back(onAddComplete);
    if (!loading_) StartRoutine(loading_, Load());
}

Routine GameplayFtueLoader::Load() {
    gameplayFtue.Load(); // and stays loaded
    auto made = gameplayFtue.Instantiate(gameplayFtueInsertPoint);
    co_await made;
    loaded_ = made->Succeeded();
    ftue_ = loaded_ ? made->Object()->Get<GameplayFtue>() : nullptr;
    // Emptied before the calls, so that a callback which adds to the list doesn't disturb this
    // loop.
    for (const match::Done& tell : std::exchange(waiting_, {}))
        if (tell) tell();
}

void GameplayFtueLoader::RemoveFtue() {
    loaded_ = false;
    gameplayFtue.Release();
}

void GameplayFtueLoader::Init(const Callbacks& callbacks) { StartRoutine(Begin(callbacks)); }

Routine GameplayFtueLoader::Begin(Callbacks callbacks) {
    co_await loading_;
    if (!ftue_) {
        callbacks.onComplete();
        co_return;
    }
    Trigger((*match::GameManager::Instance)->hudAnimator, "Hide");
    FueManager::Instance()->BeginLesson({.tutorialCompleted = callbacks.onComplete,
                                         .tutorialSkipped = callbacks.onSkip,
                                         .nextStep = callbacks.onNextStep,
                                         .actionCompleted = callbacks.onAction});
    ftue_->lesson->SetActive(true);
}

}
