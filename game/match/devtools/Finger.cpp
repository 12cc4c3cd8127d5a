/*
 * Feeds touches into the current Input as coroutines. Press and release are kept at least a frame
 * apart, and a last frame passes before the caller goes on, so that each state lasts for a frame.
 */
#include "game/match/devtools/Finger.h"

#include "engine/input/Input.h"
#include "engine/routine/Waits.h"

namespace match {

Routine Finger::Tap(Vec2 point) {
    Input::Current->Press(point);
    co_await NextFrame();
    Input::Current->Release(point);
    co_await NextFrame();
}

Routine Finger::Swipe(Vec2 from, Vec2 to, float seconds) {
    Input::Current->Press(from);
    co_await NextFrame();
    double began = Time().GameTime();
    for (float done = 0; done < 1;) {
        co_await NextFrame();
        // Progress follows game time, not the number of frames: 0.1 of 0.25 seconds gives 0.4.
        done = static_cast<float>(Time().GameTime() - began) / seconds;
        Input::Current->Move(Lerp(from, to, done));
    }
    Input::Current->Release(to);
    co_await NextFrame();
}

}
