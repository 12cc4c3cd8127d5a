#pragma once

#include "game/match/lesson/FueDrillCommon.h"

namespace fue {

/// Says something, and goes on at a tap anywhere or after the time that its data gives.
class LessonHint : public FueDrillCommon {
public:
    void Run() override;
    void OnFrame() override;

protected:
    struct Manner {
        /// Else it lets a second pass before a tap counts.
        bool atOnce = false;
        bool locksPlayer = true;
        /// Only a tap ends it, whatever its data says.
        bool waitsForTap = false;
    };
    LessonHint() = default;
    explicit LessonHint(const Manner& manner) : manner_(manner) {}

private:
    Routine WaitForInput();

    const Manner manner_;
};

}
