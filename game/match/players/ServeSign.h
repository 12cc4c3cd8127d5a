#pragma once

#include "game/Namespaces.h"

namespace match {

/// Hovers above the champ who serves, but not during the rally, where it would be taken for the ball.
class ServeSign : public Component {
public:
    void OnLateFrame() override;
};

}
