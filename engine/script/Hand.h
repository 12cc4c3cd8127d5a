#pragma once

#include <chrono>
#include <functional>
#include <source_location>
#include <string>

#include "engine/script/Sight.h"

namespace engine {

/// Uses the current app as a player does: it waits for what the screen shows, touches it and types. Every call runs
/// the frames that it takes. Waiting in vain throws, with what the screen shows instead.
class Hand {
public:
    using Caller = std::source_location;

    virtual ~Hand() = default;

    void Run(double seconds);
    void WaitFor(const std::string& what, const std::function<bool()>& condition, double seconds = 30,
                 Caller caller = Caller::current());
    void WaitForText(const std::string& text, Caller caller = Caller::current());
    bool Shows(std::string_view text) const { return static_cast<bool>(LabelReading(text)); }

    /// Until a button that reads so is at rest where a finger can reach it; answers that place.
    Vec2 WaitForButton(const std::string& text, Caller caller = Caller::current());
    /// Waits for the button first.
    void Tap(const std::string& text, Caller caller = Caller::current()) { TapAt(WaitForButton(text, caller)); }
    void TapAt(Vec2 point);
    /// Into the field that has the keyboard; without one, into the field that a finger can reach.
    void Type(const std::string& characters, Caller caller = Caller::current());
    void PressBack();

protected:
    /// One frame of the app and of all that runs beside it. Answers its seconds.
    virtual double Step() = 0;

    /// No wait is given up before so much of the wall clock has passed, too.
    std::chrono::seconds patience{0};
};

}
