#pragma once

#include "engine/app/Global.h"
#include "engine/event/Event.h"
#include "engine/physics/Collider.h"

namespace match {

/// A marked part of the court that tells when the ball comes there after its first bounce.
class CourtHighlightTrigger : public engine::Component {
public:
    static inline engine::Global<engine::Event<>> BallHit;

    void OnTriggerEntered(engine::Collider& other) override;
};

}
