/*
 * Reports pile up in two queues, and once a frame NextFrame works them into the touch and key
 * lists that the getters read. Each pass first drops what has ended and ages the rest, then takes
 * reports from the front until one has to wait. That one holds back all behind it, so their order
 * survives from frame to frame.
 */
#include "engine/input/Input.h"

#include <algorithm>

#include "engine/app/App.h"

namespace engine {

Input::Input() {
    App::Current().EachFrame(Phase::Input, [this] { NextFrame(); });
}

Vec2 Input::Delta() const { return touches_.empty() ? Vec2(0) : touches_.front().delta; }

bool Input::Is(Key key, KeyPhase phase) const {
    return std::any_of(keys_.begin(), keys_.end(),
                       [&](const KeyState& state) { return state.key == key && state.phase == phase; });
}

void Input::NextFrame() {
    TakeFingerReports();
    TakeKeyReports();
}

void Input::TakeFingerReports() {
    std::erase_if(touches_, [](const Touch& touch) { return touch.phase == Touch::Phase::Ended; });
    for (Touch& touch : touches_) {
        touch.phase = Touch::Phase::Still;
        touch.delta = Vec2(0);
    }
    while (!fingerReports_.empty() && Take(fingerReports_.front())) fingerReports_.pop_front();
    // With no finger left the old position stays.
    if (!touches_.empty()) position_ = touches_.front().position;
}

/// False when it has to wait for the next frame, so that no phase is missed.
bool Input::Take(const FingerReport& report) {
    auto touch =
        std::find_if(touches_.begin(), touches_.end(), [&](const Touch& item) { return item.finger == report.finger; });
    if (report.phase == Touch::Phase::Began) {
        // A second press of a finger that is down is swallowed. After a release in this frame it
        // waits until the next pass has erased the old touch.
        if (touch != touches_.end()) return touch->phase != Touch::Phase::Ended;
        touches_.push_back({.finger = report.finger, .position = report.position});
        return true;
    }
    // True, though nothing is done: a report for an unknown finger must not block the queue.
    if (touch == touches_.end()) return true;
    if (touch->phase == Touch::Phase::Began || touch->phase == Touch::Phase::Ended) return false;
    // Several moves within one frame add up, so delta spans the whole frame.
    touch->delta += report.position - touch->position;
    touch->position = report.position;
    touch->phase = report.phase;
    return true;
}

void Input::TakeKeyReports() {
    std::erase_if(keys_, [](const KeyState& state) { return state.phase == KeyPhase::Ended; });
    for (KeyState& state : keys_) state.phase = KeyPhase::Held;
    while (!keyReports_.empty() && Take(keyReports_.front())) keyReports_.pop_front();
}

bool Input::Take(KeyReport report) {
    auto state = std::find_if(keys_.begin(), keys_.end(), [&](const KeyState& item) { return item.key == report.key; });
    if (report.down) {
        if (state != keys_.end()) return state->phase != KeyPhase::Ended;
        keys_.push_back({report.key, KeyPhase::Began});
        return true;
    }
    if (state == keys_.end()) return true;
    // Pressed and released between two frames, a key is Began in the first, Ended in the second
    // and gone in the third.
    if (state->phase != KeyPhase::Held) return false;
    state->phase = KeyPhase::Ended;
    return true;
}

}
