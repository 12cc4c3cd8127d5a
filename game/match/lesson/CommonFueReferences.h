#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/sound/AudioClip.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "game/ui/popup/PopUpConfig.h"

namespace fue {

class TalkingChamp;

/// What all steps of the lesson show and play, set by its template. It also asks whoever taps "Skip" whether he means
/// it.
class CommonFueReferences : public Component {
public:
    /// The question's look; its words come from outside.
    PopUpConfig skipTutorialPopup;

    Ref<SceneObject> overlayCanvas, whiteBg, blueBG;

    // The panel of hints and drills, which comes down from above the screen.

    Ref<SceneObject> dialogBox, buttonTapNag, buttonHolder;
    Ref<Button> button;
    Ref<Label> title, description, tapToContinue;
    Ref<TalkingChamp> speaker;
    float layoutPosY = -200;
    std::shared_ptr<AudioClip> hideDilogue_Audio, showDialogue_Audio;

    Ref<SceneObject> progressMessage;
    Ref<Label> progressMessageText;

    /// In turn after good shots.
    std::vector<std::string> defaultAchievementMessages;
    Color positiveMessageColor;
    Ref<Rect> completedCheckmark, completedCheckmarkRays;
    std::shared_ptr<AudioClip> completedAudio;
    Ref<CanvasGroup> userFeedbackCG;
    Ref<Label> userFeedbackMessage;

    Ref<SceneObject> skipTutorialButton;

    /// Only where the remote settings allow to skip.
    void ShowSkipTutorial(bool show);
    void SkipTutorialPressed();
    void OnTutorialSkip();
    void OnTutorialContinue();
    /// A finger has just left the screen, and it meant the lesson: not "Skip", nor an answer to its question.
    bool WasScreenTapped() const;

    void OnFrame() override;
    void OnDestroyed() override;

private:
    void Freeze(bool frozen);

    bool isAsking_ = false;
    /// The frame in which the question was answered.
    int64_t answeredIn_ = -1;
};

}
