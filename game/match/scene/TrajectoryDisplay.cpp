#include "game/match/scene/TrajectoryDisplay.h"

#include "game/ui/OptionalParts.h"

namespace match {

void TrajectoryDisplay::SetShowing(bool show) {
    showing = show;
    SetPartEnabled(trajectoryLine, show);
    SetVisible(landingDecal, show);
}

void TrajectoryDisplay::Show(std::vector<Vec3> trajectory, Vec3 hitPoint, float accuracy) {
    SetShowing(true);
    if (trajectoryLine) trajectoryLine->points = std::move(trajectory);
    if (!landingDecal) return;
    landingDecal->Place().SetPosition({hitPoint.x, 0.03f, hitPoint.z});
    auto material = landingDecal->OwnMaterial();
    if (!material) return;
    float width = std::clamp(accuracy, 0.25f, 10.0f);
    material->Set("_Size", width / 10 + 0.015f);
    material->Set("_ColorBackground", Lerp(highAccuracyBGColor, lowAccuracyBGColor, width / 5));
    material->Set("_ColorOutline", Lerp(highAccuracyOutlineColor, lowAccuracyOutlineColor, width / 5));
}

void TrajectoryDisplay::Hide() { SetShowing(false); }

}
