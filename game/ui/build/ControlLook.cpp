/*
 * Shows a control's state through its selected colour and the alpha of its CanvasGroup.
 */
#include "game/ui/build/ControlLook.h"

#include "engine/ui/CanvasGroup.h"

namespace ui {

// A control is selected from the moment of the press.
void ControlLook::Press(bool down) const {
    if (control) control->colors.selected = down ? Color{0.78f, 0.78f, 0.78f} : control->colors.normal;
}

void ControlLook::OnLateFrame() {
    Ref<CanvasGroup> group = Get<CanvasGroup>();
    bool faint = control && (!control->interactable || (group && !group->interactable));
    // Written on a change alone, so a control that never turns faint gets no CanvasGroup from
    // here.
    if (std::exchange(faint_, faint) != faint) Owner().GetOrAdd<CanvasGroup>()->alpha = faint ? 0.6f : 1.0f;
}

}
