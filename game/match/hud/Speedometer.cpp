/*
 * Builds the plate for a serve's speed and shows it for two seconds after a number appears. The
 * number is written and scaled from elsewhere; this code only watches it.
 */
#include "game/match/hud/Speedometer.h"

#include "game/match/hud/HudKit.h"
#include "game/match/hud/ShownDuring.h"

namespace match {

Ref<Speedometer> Speedometer::Make(SceneObject& hud) {
    SceneObject& plate = Plate("Speedometer", hud, {Align::UpperCenter, {160, 60}, {0, HudSize::belowSides}})->Owner();
    plate.Add<CanvasGroup>()->alpha = 0;
    Caption("Unit", plate, {Align::MiddleRight, {54, 40}, {14, -4}}, Small, HudColor::dim)->text = "mph";
    return plate.Add<Speedometer>([&](Speedometer& meter) {
        meter.number = Caption("Number", plate, {Align::MiddleLeft, {76, 56}, {14, 0}}, 44, HudColor::gold);
    });
}

void Speedometer::OnLateFrame() {
    constexpr float seconds = 2;
    bool hasCome = !number->text.empty() && number->Place().LocalScale().x > 0;
    // The clock goes back to 0 only while the text is empty or scaled to nothing. A new number
    // written straight over the old one doesn't show the plate again.
    shownFor_ = hasCome ? shownFor_ + Time().FrameTime() : 0;
    FadeTowards(*Get<CanvasGroup>(), hasCome && shownFor_ < seconds);
}

}
