/*
 * Waits out a delay, then sets the scale from the curve frame by frame.
 */
#include "game/ui/widgets/PopInAnimator.h"

namespace ui {

Routine PopInAnimator::PopInRoutine(float delay) {
    // Even a delay of 0 waits one frame.
    for (float t = 0; t <= delay; t += Time().FrameTime()) co_await NextFrame();
    for (float t = 0; t < animCurve.Length();) {
        Place().SetLocalScale(animCurve.At(t));
        t += Time().FrameTime();
        co_await NextFrame();
    }
}

}
