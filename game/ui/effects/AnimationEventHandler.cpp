/*
 * Binds two named animator events to methods that set a flag of that same animator, with the
 * flag's name as the event's argument. Without an animator nothing is bound.
 */
#include "game/ui/effects/AnimationEventHandler.h"

#include "game/ui/OptionalParts.h"

namespace ui {

void AnimationEventHandler::OnCreated() {
    animator_ = Get<Animator>();
    if (!animator_) return;
    animator_->On("SetParameterTrue", this, &AnimationEventHandler::SetParameterTrue);
    animator_->On("SetParameterFalse", this, &AnimationEventHandler::SetParameterFalse);
}

void AnimationEventHandler::SetParameterTrue(const std::string& parameterName) {
    SetBool(animator_, parameterName, true);
}

void AnimationEventHandler::SetParameterFalse(const std::string& parameterName) {
    SetBool(animator_, parameterName, false);
}

}
