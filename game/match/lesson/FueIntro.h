#pragma once

#include <memory>

#include "engine/animation/Animator.h"
#include "game/match/lesson/LessonStep.h"

namespace fue {

/// The lesson's first moment: a title, and the crowd.
class FueIntro : public LessonStep {
public:
    /// It fades by itself, after the title has gone.
    std::shared_ptr<AudioClip> introAudio;
    Ref<Animator> messageAnim;
    /// How loud the crowd is beside other sounds.
    float cheernormalizer = 0.5f;

    void Run() override;
    void End() override;

protected:
    void Prepare() override;

private:
    Routine Show();
};

}
