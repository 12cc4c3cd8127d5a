/*
 * Plays the title's animation with the crowd's sound and completes by itself after a fixed time.
 */
#include "game/match/lesson/FueIntro.h"

#include "game/core/audio/AudioManager.h"
#include "game/fue/bi/TutorialBi.h"
#include "game/match/scene/EnvironmentManager.h"
#include "game/match/scene/GameManager.h"

namespace fue {

void FueIntro::Prepare() {
    constexpr int practiceCourt = 6;
    TutorialBi::Instance->SendTutorialViewOpen();
    if (Scene().environmentManager) Scene().environmentManager->SetCourt(practiceCourt);
}

void FueIntro::Run() {
    Log("Run called");
    // BeginRun isn't used, since it would complete the step at once when its data has no dialog
    // boxes.
    if (IsRunning) return;
    IsRunning = true;
    TutorialBi::Instance->SendTutorialStart();
    messageAnim->SetTrigger("Show_Intro");
    AudioManager::Instance()->PlaySfxType(introAudio, false, cheernormalizer);
    StartRoutine(Show());
}

Routine FueIntro::Show() {
    // A little longer than the 5 seconds of the clip Show_Intro.
    co_await Seconds(5.15);
    messageAnim->ResetTrigger("Show_Intro");
    CompleteRun();
}

void FueIntro::End() {
    Log("End called");
    OnFueStepEnd(*this);
}

}
