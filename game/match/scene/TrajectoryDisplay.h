#pragma once

#include <vector>

#include "engine/math/Color.h"
#include "engine/render/LineRenderer.h"
#include "engine/render/MeshRenderer.h"

namespace match {

/// Shows the player where a shot will go and how exactly.
class TrajectoryDisplay : public engine::Component {
public:
    engine::Ref<engine::LineRenderer> trajectoryLine;
    engine::Ref<engine::MeshRenderer> landingDecal;
    engine::Color highAccuracyBGColor, lowAccuracyBGColor, highAccuracyOutlineColor, lowAccuracyOutlineColor;
    bool showing = false;

    static engine::Ref<TrajectoryDisplay> Make();

    /// `accuracy` is the width in which the ball may land.
    void Show(std::vector<engine::Vec3> trajectory, engine::Vec3 hitPoint, float accuracy);
    void Hide();

private:
    void SetShowing(bool show);
};

}
