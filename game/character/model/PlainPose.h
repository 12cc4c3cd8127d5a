#pragma once

#include "game/Namespaces.h"

namespace character {

/// Moves the limbs of a plain champ by what its animator plays.
class PlainPose : public Component {
public:
    /// Before the head looks at the ball.
    static constexpr int scriptOrder = -100;

    void OnLateFrame() override;
};

}
