#pragma once

#include "engine/render/LineRenderer.h"

namespace match {

/// A line on the screen from where a swipe began to the finger.
class FingerTrail : public engine::Component {
public:
    engine::Ref<engine::LineRenderer> lineRenderer;

    static engine::Ref<FingerTrail> Make();

    /// Fades it out.
    void Hide();

    void OnFrame() override;

private:
    void FadeLine(float opacity, double seconds);
    engine::Routine FadeOut();

    engine::Vec2 startPos_{0, 0};
    bool started_ = false;
    engine::Running hiding_;
};

}
