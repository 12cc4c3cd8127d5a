#include "engine/ui/Toggle.h"

#include "engine/ui/ToggleGroup.h"

namespace engine {

void Toggle::OnEnabled() {
    if (mark) mark->SetEnabled(on_);
    // One that comes switched on takes over.
    if (group && on_) group->TurnOffOthers(*this, false);
}

/// The others of the group go off first.
void Toggle::Change(bool on, bool tell) {
    if (on == on_) return;
    bool grouped = group && group->ActiveAndEnabled() && ActiveAndEnabled();
    if (grouped && !on && !group->allowAllOff && !group->AnyOnBeside(*this)) return;
    on_ = on;
    if (mark) mark->SetEnabled(on);
    if (grouped && on) group->TurnOffOthers(*this, tell);
    if (tell) onChanged(on);
}

}
