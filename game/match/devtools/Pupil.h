#pragma once

#include "game/Namespaces.h"

namespace fue {
class IFueStep;
}

namespace match {

/// Takes the lesson as a new player does who understands all of it: he looks at the step that runs and does what it
/// says, with a finger on the screen and nothing else. In any other match he does nothing.
class Pupil : public Component {
public:
    /// Before he taps a text away.
    float secondsToRead = 3;

    void OnFrame() override;

private:
    void Follow(const fue::IFueStep& step);
    void Practise(const fue::IFueStep& step, float inches);
    Routine ReadAndTap(Vec2 point);
    /// Up by so many inches, or down.
    Routine Swipe(float inches);
    Routine TapAbility();

    Running acting_;
    bool hasAnswered_ = false;
};

}
