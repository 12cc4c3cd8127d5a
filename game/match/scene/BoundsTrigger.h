#pragma once

#include "engine/physics/Collider.h"

namespace match {

/// Lies where a serve may land: the ball that reaches it makes the highlighted service box go.
class BoundsTrigger : public engine::Component {
public:
    engine::Ref<engine::Collider> fullRange, leftReceive, rightReceive;

    void UpdateServeReceive(bool receivingServe, bool left);
    /// Within the area that counts now.
    bool IsInBounds(engine::Vec3 position) const;

    void OnTriggerEntered(engine::Collider& other) override;
};

}
