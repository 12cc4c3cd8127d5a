/*
 * Turns LessonHint into the lesson's separate hints, which differ mainly in their Manner: whether
 * a tap counts at once, whether the player may move, and whether Run reads the timeout. Three of
 * them also add steps to Run or End.
 */
#pragma once

#include "game/match/lesson/LessonHint.h"

namespace fue {

class FueHintActivateGear : public LessonHint {};

class FueHintGearInfo : public LessonHint {
public:
    FueHintGearInfo() : LessonHint({.atOnce = true}) {}
};

class FueHintIntroduceGear : public LessonHint {
public:
    FueHintIntroduceGear() : LessonHint({.waitsForTap = true}) {}
};

class FueHintLongSwipe : public LessonHint {
public:
    FueHintLongSwipe() : LessonHint({.locksPlayer = false}) {}
};

class FueHintTapToMove2 : public LessonHint {};

/// No ball comes until a later step wants it.
class FueHintTapToMove1 : public LessonHint {
public:
    void Run() override;
};

/// Meanwhile the opponent walks to the net.
class FueHintLobShot : public LessonHint {
public:
    // Here waitsForTap keeps LessonHint::Run from reading the timeout; StartPractice reads it
    // later.
    FueHintLobShot() : LessonHint({.atOnce = true, .waitsForTap = true}) {}
    void Run() override;

private:
    Routine StartPractice();
};

class FueHintGoodLuck : public LessonHint {
public:
    FueHintGoodLuck() : LessonHint({.atOnce = true}) {}
    void End() override;
};

}
