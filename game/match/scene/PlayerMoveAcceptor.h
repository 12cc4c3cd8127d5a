#pragma once

#include "engine/physics/Collider.h"

namespace match {

/// The areas of the court where a tap sends the player.
class PlayerMoveAcceptor : public engine::Component {
public:
    engine::Ref<engine::Collider> fullRange, serveRight, serveLeft, serveReceive, bullseyeMode;

    void UpdateTouchable(bool serving, bool left, bool receivingServe);
    void DisableMovement();
    /// As they were before the pause.
    void EnableMovementOnUnpause();
    void SetBullseyeMode();

private:
    struct Zones {
        bool full = false, right = false, left = false, receive = false;
    };
    void Apply(Zones zones);

    Zones recorded_;
};

}
