/*
 * Moves and turns each visible character of a label so that the text follows a curve. Warp bends
 * once, then waits for a change and bends again. Bend has the label rebuild its glyphs first, so
 * that a new bend doesn't add to the last one.
 */
#include "game/ui/widgets/PellmarWarpText.h"

#include "engine/ui/Label.h"

namespace ui {

namespace {

float SecondValue(const Curve& curve) { return curve.Keys().size() > 1 ? curve.Keys()[1].value : 0; }

}

void PellmarWarpText::OnCreated() { m_TextComponent = Get<Label>(); }

Routine PellmarWarpText::Warp() {
    if (!m_TextComponent) co_return;
    for (;;) {
        float scale = CurveScale, second = SecondValue(VertexCurve);
        Bend();
        co_await Seconds(0.025f);
        // Compares with the values copied before the bend, so a change made during the pause is
        // noticed too.
        co_await Until([=, this] {
            return m_TextComponent->Changed() || CurveScale != scale || SecondValue(VertexCurve) != second;
        });
    }
}

void PellmarWarpText::Bend() {
    m_TextComponent->Rebuild();
    auto& glyphs = m_TextComponent->Glyphs();
    float minX = std::numeric_limits<float>::max(), maxX = std::numeric_limits<float>::lowest();
    for (auto& glyph : glyphs) {
        if (!glyph.visible) continue;
        minX = std::min(minX, glyph.corners[0].x);
        maxX = std::max(maxX, glyph.corners[2].x);
    }
    float width = maxX - minX;
    for (auto& glyph : glyphs) {
        if (!glyph.visible) continue;
        Vec3 pivot((glyph.corners[0].x + glyph.corners[2].x) / 2, glyph.baseline, 0);
        // The character's place as a share of the width: 150 in a text from 100 to 300 gives 0.25,
        // where the default curve is 2. x1 lies just beside it to measure the slope.
        float x0 = (pivot.x - minX) / width, x1 = x0 + 0.0001f;
        float y0 = VertexCurve.At(x0) * CurveScale, y1 = VertexCurve.At(x1) * CurveScale;
        // The character stands upright on the curve.
        Vec3 tangent(minX + width * x1 - pivot.x, y1 - y0, 0);
        float angle = std::acos(glm::normalize(tangent).x) * 57.29578f;
        // acos gives no sign, so a falling curve takes the rest of the circle: 30 degrees
        // downwards becomes 330.
        Quat turn = FromEuler({0, 0, tangent.y > 0 ? angle : 360 - angle});
        for (Vec3& corner : glyph.corners) corner = turn * (corner - pivot) + Vec3(0, y0, 0) + pivot;
    }
}

}
