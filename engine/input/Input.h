#pragma once

#include <deque>
#include <vector>

#include "engine/app/Global.h"
#include "engine/input/Key.h"
#include "engine/input/Touch.h"

namespace engine {

/// Fingers and keys. The device reports what happens as it happens; the game sees it from the next frame on, a press
/// and its release never in the same one.
class Input {
public:
    Input();

    /// The first finger on the screen, in pixels with y up. After its release the last place stays.
    Vec2 Position() const { return position_; }
    Vec2 Delta() const;
    /// In this frame.
    bool Pressed() const { return Primary(Touch::Phase::Began); }
    bool Held() const { return !touches_.empty() && !Released(); }
    bool Released() const { return Primary(Touch::Phase::Ended); }

    /// In the order in which they came down.
    const std::vector<Touch>& Touches() const { return touches_; }

    bool Pressed(Key key) const { return Is(key, KeyPhase::Began); }
    bool Held(Key key) const { return Is(key, KeyPhase::Began) || Is(key, KeyPhase::Held); }
    bool Released(Key key) const { return Is(key, KeyPhase::Ended); }

    // What the device reports.
    void Press(Vec2 position, int finger = 0) { Report({Touch::Phase::Began, finger, position}); }
    void Move(Vec2 position, int finger = 0) { Report({Touch::Phase::Moved, finger, position}); }
    void Release(Vec2 position, int finger = 0) { Report({Touch::Phase::Ended, finger, position}); }
    void Press(Key key) { keyReports_.push_back({key, true}); }
    void Release(Key key) { keyReports_.push_back({key, false}); }

    static inline Global<Input> Current;

private:
    struct FingerReport {
        Touch::Phase phase;
        int finger;
        Vec2 position;
    };
    struct KeyReport {
        Key key;
        bool down;
    };
    enum class KeyPhase { Began, Held, Ended };
    struct KeyState {
        Key key;
        KeyPhase phase;
    };

    bool Primary(Touch::Phase phase) const { return !touches_.empty() && touches_.front().phase == phase; }
    bool Is(Key key, KeyPhase phase) const;
    void Report(FingerReport report) { fingerReports_.push_back(report); }
    void NextFrame();
    void TakeFingerReports();
    bool Take(const FingerReport& report);
    void TakeKeyReports();
    bool Take(KeyReport report);

    Vec2 position_{0, 0};
    std::vector<Touch> touches_;
    std::vector<KeyState> keys_;
    std::deque<FingerReport> fingerReports_;
    std::deque<KeyReport> keyReports_;
};

}
