#pragma once

#include "engine/animation/Curve.h"
#include "engine/scene/SceneObject.h"
#include "game/Namespaces.h"

namespace engine {
class Label;
}

namespace ui {

/// Bends the text of the same object along a curve: anew when the text, the scale or the curve's second key changes.
class PellmarWarpText : public Component {
public:
    Ref<Label> m_TextComponent;
    /// Height over the text's width, from its left edge at 0 to its right edge at 1.
    Curve VertexCurve{{{0, 0}, {0.25f, 2}, {0.5f, 0}, {0.75f, 2}, {1, 0}}};
    float CurveScale = 1;

    static Curve CopyAnimationCurve(const Curve& curve) { return curve; }

    void OnCreated() override;
    void OnEnabled() override { StartRoutine(warping_, Warp()); }
    void OnDisabled() override { warping_.Stop(); }

private:
    Routine Warp();
    void Bend();

    Running warping_;
};

}
