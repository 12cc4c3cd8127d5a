#pragma once

#include "engine/event/Event.h"
#include "engine/ui/Control.h"
#include "engine/ui/PointerEvent.h"

namespace engine {

/// Tells when the player taps it. Code may raise `onClick` too, whether or not the button is interactable, and put
/// another event in its place.
class Button : public Control, public IPointerClick {
public:
    Event<> onClick;

    void OnPointerClick(const PointerEvent&) override {
        if (Responds()) onClick();
    }
};

}
