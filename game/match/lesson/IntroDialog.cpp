/*
 * Shows a speaking champ with a card of text, and completes at a tap or, where a time was set,
 * after it. Run fills the labels and starts Appear, which times the voice and sounds to the card.
 * OnFrame watches for the way out; End swaps the animation and leaves OnFueStepEnd to Leave, a
 * second later.
 */
#include "game/match/lesson/IntroDialog.h"

#include "game/authentication/OnBoardingBi.h"
#include "game/core/audio/AudioManager.h"
#include "game/fue/bi/TutorialBi.h"

namespace fue {

void FueIntroDialog::Run() {
    onboarding::OnBoardingBi().sendWelcomeScreenEvent("onboarding", "onboarding");
    IntroDialog::Run();
    // The base class doesn't read the timeout, so without this call autoProceedTime stays -1 and a
    // tap is needed.
    CheckSetAutoProceed();
}

void IntroDialog::Run() {
    if (!BeginRun()) return;
    title->text = Dialog().Title;
    subtitle->text = Dialog().Subtitle;
    description->text = Dialog().Description;
    const std::string* tap = Setting("tap_text");
    continueText->text = tap ? *tap : "Tap to continue";
    IsRunning = true;
    IsCompleted = false;
    messageAnim->SetTrigger("Show_Intro_Dialog");
    StartRoutine(Appear());
}

Routine IntroDialog::Appear() {
    co_await Seconds(secondsBeforeWords);
    speaker->Talk();
    AudioManager::Instance()->PlaySfxType(slideInAudio, false);
    co_await Seconds(0.6);
    AudioManager::Instance()->PlaySfxType(introDialogue, false);
}

void IntroDialog::OnFrame() {
    if (!IsRunning || !(FueReferences->WasScreenTapped() || ShouldProceed())) return;
    autoProceedTime = -1;
    TutorialBi::Instance->SendTutorialAction("next", Dialog().Title, Dialog().Description, Name, true);
    OnFueStepRunCompleted(*this);
    Log("Run completed");
}

void IntroDialog::End() {
    messageAnim->ResetTrigger("Show_Intro_Dialog");
    messageAnim->SetTrigger("Hide_Intro_Dialog");
    // Comes before Leave starts, or it would stop that too; whatever Appear hasn't played yet is
    // dropped.
    StopAllRoutines();
    StartRoutine(Leave());
}

Routine IntroDialog::Leave() {
    AudioManager::Instance()->PlaySfxType(hideDilogue_Audio, false);
    co_await Seconds(1);
    Log("End called");
    IsCompleted = true;
    OnFueStepEnd(*this);
}

}
