/*
 * Takes the card through a single life: ShowPopup writes the texts and starts it, the end of the
 * show tween begins the wait, and the end of the hide tween raises OnHide and destroys the object.
 * BullseyeTraining listens to OnHide to let the rounds begin.
 */
#include "game/match/bullseye/BullseyeSoloHighscoreToBeatPopup.h"

#include "game/ui/OptionalParts.h"

namespace match {

void BullseyeSoloHighscoreToBeatPopup::ShowPopup(int highscore, float delayBeforeShowing, float durationToShow) {
    Show(delayBeforeShowing);
    showDuration_ = durationToShow;
    // Zero or less means no score yet: the text then asks to set one and the number is hidden.
    bool isSet = highscore > 0;
    SetText(titleText, "BULLSEYE SOLO");
    SetText(beatHighscoreText, isSet ? "BEAT YOUR SEASON\nHIGH SCORE:" : "SET YOUR SEASON\nHIGH SCORE");
    SetText(highscoreText, ToText(highscore));
    SetVisible(highscoreText, isSet);
}

void BullseyeSoloHighscoreToBeatPopup::Show(float delay) {
    Owner().SetActive(true);
    PopupBase::Show(delay);
}

void BullseyeSoloHighscoreToBeatPopup::OnShowCompleted() {
    PopupBase::OnShowCompleted();
    StartRoutine(HideLater());
}

Routine BullseyeSoloHighscoreToBeatPopup::HideLater() {
    co_await Seconds(showDuration_);
    Hide(0);
}

void BullseyeSoloHighscoreToBeatPopup::OnHideCompleted() {
    PopupBase::OnHideCompleted();
    (*OnHide)();
    Destroy(Ref(&Owner()));
}

}
