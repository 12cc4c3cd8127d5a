#pragma once

#include "engine/physics/Collider.h"

namespace match {

/// Stands behind the court: the ball that reaches it makes the highlighted service box go.
class BoundsTrigger : public engine::Component {
public:
    void OnTriggerEntered(engine::Collider& other) override;
};

}
