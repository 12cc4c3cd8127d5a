#pragma once

#include "game/Namespaces.h"

namespace match {

/// Lets a flat shape on the ground be as large and as faint as the match sets it in its material.
class Decal : public Component {
public:
    void OnLateFrame() override;
};

}
