#pragma once

#include <memory>

#include "engine/animation/Animator.h"
#include "game/match/lesson/LessonStep.h"
#include "game/match/lesson/TalkingChamp.h"

namespace fue {

/// Says something in the middle of the screen, with nothing else going on. It goes on at a tap anywhere.
class IntroDialog : public LessonStep {
public:
    /// After the champ has come.
    static constexpr float secondsBeforeWords = 2.2f;

    Ref<Animator> messageAnim;
    Ref<TalkingChamp> speaker;
    Ref<Label> title, subtitle, description, continueText;
    std::shared_ptr<AudioClip> introDialogue, hideDilogue_Audio, slideInAudio;

    void Run() override;
    void End() override;
    void OnFrame() override;

private:
    Routine Appear();
    Routine Leave();
};

/// The welcome. It also goes on after the time that its data gives.
class FueIntroDialog : public IntroDialog {
public:
    void Run() override;
};

/// After the champ's abilities.
class FuePowerplayDialog2 : public IntroDialog {};

}
