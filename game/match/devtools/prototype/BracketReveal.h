#pragma once

#include "game/Namespaces.h"

namespace match {

class DanceScene;

/// Opens the bracket when the result of a won match has been seen.
class BracketReveal : public Component {
public:
    Ref<DanceScene> scene;
    /// Where its characters stand, by slot.
    std::vector<Ref<SceneObject>> characters;

    void OnStart() override { StartRoutine(Reveal()); }

private:
    Routine Reveal();
    void Dress();
};

}
