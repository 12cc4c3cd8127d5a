/*
 * Brings a card about the swipe up from below the screen and takes it down again at a button press
 * or after a set time. Prepare parks the card, Run fills it and slides it in, and both ways out
 * meet in Continue, which starts Hide and so leads to CompleteRun.
 */
#include "game/match/lesson/FueHowToHit.h"

#include "engine/routine/Calls.h"
#include "engine/tween/Tween.h"
#include "game/core/audio/AudioManager.h"
#include "game/fue/bi/TutorialBi.h"
#include "game/ui/build/Controls.h"

namespace fue {

namespace {

constexpr float BelowScreenY = -1500;

}

void FueHowToHit::Prepare() {
    dialogBox->anchoredPosition = {0, BelowScreenY};
    dialogBox->Owner().SetActive(true);
}

void FueHowToHit::Run() {
    if (!BeginRun()) return;
    blueBg->SetActive(true);
    title->text = Dialog().Title;
    description->text = Dialog().Description;
    LabelOf(button)->text = Dialog().ButtonData.Text;
    button->interactable = Dialog().ButtonData.IsEnabled;
    if (button->interactable) button->onClick.Add(this, &FueHowToHit::Continue);
    Tween::MoveAnchoredY(dialogBox, 0, 0.5).Ease(Ease::OutBack);
    StartRoutine(CallAfter(0.1, [this] { AudioManager::Instance()->PlaySfxType(showHitPopUpAudio, false); }));
    IsRunning = true;
    messageAnim->SetTrigger("Show_Swipe_Dialog");
    CheckSetAutoProceed();
}

void FueHowToHit::OnFrame() {
    if (!ShouldProceed()) return;
    autoProceedTime = -1;
    Continue();
}

void FueHowToHit::Continue() {
    // The button and the timer can both arrive here; clearing IsRunning below makes the later one
    // return.
    if (!IsRunning) return;
    TutorialBi::Instance->SendTutorialAction("next", Dialog().Title, Dialog().Description, Name, false);
    IsRunning = false;
    StartRoutine(Hide());
}

Routine FueHowToHit::Hide() {
    messageAnim->ResetTrigger("Show_Swipe_Dialog");
    messageAnim->SetTrigger("Hide_Swipe_Hint");
    co_await Seconds(0.2);
    Tween::MoveAnchoredY(dialogBox, BelowScreenY, 1).Ease(Ease::OutBack);
    AudioManager::Instance()->PlaySfxType(hideHitPopUpAudio, false);
    blueBg->SetActive(false);
    // As long as the card's slide, so the step completes when that is over.
    co_await Seconds(1);
    CompleteRun();
}

void FueHowToHit::End() {
    Log("End called");
    OnFueStepEnd(*this);
}

}
