/*
 * Asks whether the lesson shall be skipped: a press freezes time and the match, a popup asks, and
 * the answer either thaws both or ends the lesson. An open question and the frame of its answer
 * are remembered, so that the answering tap isn't also taken as one for the lesson.
 */
#include "game/match/lesson/CommonFueReferences.h"

#include "engine/input/Input.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/fue/FueManager.h"
#include "game/fue/bi/TutorialBi.h"
#include "game/match/lesson/SkipTutorialConfig.h"
#include "game/match/scene/GameManager.h"
#include "game/match/simulation/BallStatus.h"
#include "game/match/simulation/DarizePlayer.h"
#include "game/match/simulation/GameInstance.h"
#include "game/ui/popup/PopUp.h"

namespace fue {

void CommonFueReferences::ShowSkipTutorial(bool show) {
    skipTutorialButton->SetActive(show && GameServices::RemoteConfig().GetBool(RemoteConfig::FUE_ALLOW_SKIP_TUTORIAL));
}

void CommonFueReferences::SkipTutorialPressed() {
    TutorialBi::Instance->SendTutorialSkipClicked();
    SkipTutorialConfig words;
    Guarded("FueManager", [&] {
        words = GameServices::RemoteConfig().GetData<SkipTutorialConfig>(RemoteConfig::FUE_SKIP_TUTORIAL_CONFIG);
    });
    PopUpConfig question = skipTutorialPopup;
    question.title = words.headerMessage;
    question.message = words.mainMessage;
    question.yesString = words.goBackText;
    // "Yes" means going back to the lesson here, and closing the popup counts as the same; only
    // "No" skips.
    question.yesCallBack = question.closeCallBack = WhileAlive(this, &CommonFueReferences::OnTutorialContinue);
    question.noString = words.skipText;
    question.noCallBack = WhileAlive(this, &CommonFueReferences::OnTutorialSkip);
    Freeze(true);
    PopUp::Instead([question] { PopUp::Show(question); });
}

void CommonFueReferences::OnTutorialContinue() {
    PopUp::Close();
    Freeze(false);
}

void CommonFueReferences::OnTutorialSkip() {
    TutorialBi::Instance->SendTutorialSkipConfirmed();
    PopUp::Close();
    isAsking_ = false;
    // Done by hand instead of with Freeze(false), which would also set the ball going and let the
    // player move.
    answeredIn_ = Time().Frame();
    Time().timeScale = 1; // the match itself stays as it is until it ends
    FueManager::Instance()->SkipGameplayFue();
}

/// With the game's time, so that no wait of the lesson runs out meanwhile.
void CommonFueReferences::Freeze(bool frozen) {
    isAsking_ = frozen;
    if (!frozen) answeredIn_ = Time().Frame();
    Time().timeScale = frozen ? 0 : 1;
    Ref<match::GameInstance> match = match::GameManager::CurrentGame();
    // The time scale has changed by now, so the question stops and restarts time even without a
    // match.
    if (!match || !match->player || !match->ball) return;
    match->paused = match->ball->motionPaused = frozen;
    match->player->allowMovement = !frozen;
}

bool CommonFueReferences::WasScreenTapped() const {
    // An answer clears isAsking_, perhaps before the lesson looks here in the same frame;
    // comparing frames keeps that release from counting.
    return Input::Current->Released() && !isAsking_ && answeredIn_ != Time().Frame();
}

/// Another popup may take the question's place, or keep it from showing.
void CommonFueReferences::OnFrame() {
    if (isAsking_ && !PopUp::IsPopUpShowing()) Freeze(false);
}

void CommonFueReferences::OnDestroyed() {
    // The time scale outlives this component, so being destroyed during the question would leave
    // the game standing at 0.
    if (isAsking_) Time().timeScale = 1;
}

}
