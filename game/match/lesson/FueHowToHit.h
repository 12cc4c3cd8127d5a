#pragma once

#include <memory>

#include "engine/animation/Animator.h"
#include "game/match/lesson/LessonStep.h"

namespace fue {

/// Explains the swipe, with a finger that shows one.
class FueHowToHit : public LessonStep {
public:
    Ref<Animator> messageAnim;
    Ref<SceneObject> blueBg;
    /// Comes up from below the screen.
    Ref<Rect> dialogBox;
    Ref<Button> button;
    Ref<Label> title, description;
    std::shared_ptr<AudioClip> hideHitPopUpAudio, showHitPopUpAudio;

    void Run() override;
    void End() override;
    void OnFrame() override;

protected:
    void Prepare() override;

private:
    void Continue();
    Routine Hide();
};

}
