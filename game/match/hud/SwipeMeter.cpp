/*
 * Builds a faded-out group with two ring images on the "Finger" canvas, and in each late frame
 * fades it in and moves it to the touch while "Active" is set and a finger is held.
 */
#include "game/match/hud/SwipeMeter.h"

#include "engine/input/Input.h"
#include "game/match/hud/HudKit.h"
#include "game/match/hud/ShownDuring.h"

namespace match {

Ref<SwipeMeter> SwipeMeter::Make() {
    SceneObject& object = Group("SwipeMeter", MakeCanvas("Finger")->Owner(), {});
    auto ring = [&](const char* name, float size, Color color) {
        auto image = Picture(name, object, {.size = Vec2(size)}, RingSprite());
        image->type = Image::Type::Filled;
        image->color = color;
        return image;
    };
    return object.Add<SwipeMeter>([&](SwipeMeter& meter) {
        meter.indicator = object.Add<Animator>();
        meter.timeLeft = ring("TimeLeft", 130, HudColor::gold);
        meter.inaccuracy = ring("Inaccuracy", 96, HudColor::opponent);
        object.Add<CanvasGroup>()->alpha = 0;
    });
}

void SwipeMeter::OnLateFrame() {
    bool swipes = indicator->GetBool("Active") && Input::Current->Held();
    FadeTowards(*Get<CanvasGroup>(), swipes);
    // Once the swipe is over the position is left alone, so the rings fade out where the finger
    // last was.
    if (swipes) Place().SetPosition({Input::Current->Position(), 0});
}

}
