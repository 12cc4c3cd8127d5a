#pragma once

#include "engine/ui/Control.h"
#include "engine/ui/PointerEvent.h"
#include "game/Namespaces.h"

namespace ui {

/// Makes a control darker under the finger, and faint with all that stands on it while it isn't interactable.
class ControlLook : public Component, public IPointerDown, public IPointerUp {
public:
    Ref<Control> control;

    void OnPointerDown(const PointerEvent&) override { Press(true); }
    void OnPointerUp(const PointerEvent&) override { Press(false); }
    void OnDisabled() override { Press(false); }
    void OnLateFrame() override;

private:
    void Press(bool down) const;

    bool faint_ = false;
};

}
