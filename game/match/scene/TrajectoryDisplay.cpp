/*
 * Draws the path of a shot and a mark where it lands, sized and tinted by how exact the shot is.
 * Make builds the object with its line and a child for the mark that starts hidden. Show switches
 * both on before it fills them in, and Hide switches both off.
 */
#include "game/match/scene/TrajectoryDisplay.h"

#include "game/match/scene/Decal.h"
#include "game/match/scene/SceneKit.h"
#include "game/ui/OptionalParts.h"

namespace match {

Ref<TrajectoryDisplay> TrajectoryDisplay::Make() {
    constexpr float widest = 10;
    constexpr Color exact{0.45f, 1, 0.55f}, vague{1, 0.4f, 0.3f};
    SceneObject& object = *SceneObject::Make("TrajectoryDisplay");
    Solid inside = Disc(widest, 0), outline = Circle(widest, widest / 16, 0);
    // These tones are the names of the colours that Show sets, so one material can tint the disc
    // and its outline apart.
    inside.tone = "_ColorBackground";
    outline.tone = "_ColorOutline";
    auto landing = MakeHidden("Landing", &object);
    return object.Add<TrajectoryDisplay>([&](TrajectoryDisplay& display) {
        display.highAccuracyOutlineColor = exact;
        display.highAccuracyBGColor = exact.WithAlpha(0.35f);
        display.lowAccuracyOutlineColor = vague;
        display.lowAccuracyBGColor = vague.WithAlpha(0.25f);
        display.trajectoryLine = object.Add<LineRenderer>([](LineRenderer& line) {
            line.width = 0.06f;
            line.materials = {Paint({1, 1, 1, 0.4f})};
        });
        display.landingDecal = AddShape(*landing, {inside, outline});
        landing->Add<Decal>();
    });
}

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
    // The lower limit keeps a very exact shot visible: 0 counts as 0.25 and gives a size of 0.04.
    // An accuracy of 2.5 gives 0.265 and colours halfway between exact and vague.
    float width = std::clamp(accuracy, 0.25f, 10.0f);
    material->Set("_Size", width / 10 + 0.015f);
    material->Set("_ColorBackground", Lerp(highAccuracyBGColor, lowAccuracyBGColor, width / 5));
    material->Set("_ColorOutline", Lerp(highAccuracyOutlineColor, lowAccuracyOutlineColor, width / 5));
}

void TrajectoryDisplay::Hide() { SetShowing(false); }

}
