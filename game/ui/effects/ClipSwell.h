#pragma once

#include <map>
#include <string>

#include "engine/scene/SceneObject.h"
#include "game/Namespaces.h"

namespace launchpad {

/// Lets its object grow and shrink back once in each pass of a clip that the object's animator plays.
class ClipSwell : public Component {
public:
    /// By clip: how much larger it gets.
    std::map<std::string, float> strengths;

    void OnLateFrame() override;
};

}
