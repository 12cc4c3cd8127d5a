#pragma once

#include "game/match/lesson/ShotDrill.h"

namespace fue {

/// Any return.
class FueDrill1 : public ShotDrill {
public:
    FueDrill1() : ShotDrill({.inches = 0.6f, .front = true, .back = true, .returns = 2, .hint = "SWIPE UPWARDS"}) {}
};

/// A short one.
class FueDrill2 : public ShotDrill {
public:
    FueDrill2()
        : ShotDrill({.inches = 0.5f, .front = true, .back = false, .returns = 2, .elsewhere = "TRY A SHORTER SWIPE"}) {}
};

/// A long one.
class FueDrillLongSwipe : public ShotDrill {
public:
    FueDrillLongSwipe()
        : ShotDrill({.inches = 1.2f, .front = false, .back = true, .returns = 2, .elsewhere = "TRY A LONGER SWIPE"}) {}
};

/// A lob over an opponent at the net.
class FueDrill3 : public ShotDrill {
public:
    FueDrill3()
        : ShotDrill({.inches = -1.6f,
                     .front = false,
                     .back = true,
                     .returns = 1,
                     .elsewhere = "Longer down-swipes",
                     .opponentSpot = Vec3(0, 0, -4.5f)}) {}
};

/// A drop shot in front of one who stands deep.
class FueDinkShot : public ShotDrill {
public:
    FueDinkShot()
        : ShotDrill({.inches = -0.8f,
                     .front = true,
                     .back = false,
                     .returns = 1,
                     .elsewhere = "Shorter down-swipes",
                     .opponentSpot = Vec3(3.6f, 0, -11.5f)}) {}
};

}
