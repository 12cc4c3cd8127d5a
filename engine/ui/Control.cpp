/*
 * Works out whether a control responds and how it is tinted, and moves the one shared selection,
 * which a control gives up when it is disabled.
 */
#include "engine/ui/Control.h"

#include "engine/app/ErrorLog.h"
#include "engine/ui/CanvasGroup.h"

namespace engine {

bool Control::Responds() const { return interactable && ActiveAndEnabled() && GroupState::Of(Owner()).interactable; }

Color Control::StateColor() const {
    if (!Responds()) return colors.disabled;
    return Selected() == this ? colors.selected : colors.normal;
}

void Control::Select(Ref<Control> control) {
    if (control && !control->Responds()) control = {};
    if (*selected_ == control) return;
    // The new selection is stored before either callback runs, so handlers that read Selected()
    // already see it.
    Ref<Control> previous = std::exchange(*selected_, control);
    if (previous) Guarded("deselect", [&] { previous->OnDeselected(); });
    if (control) Guarded("select", [&] { control->OnSelected(); });
}

void Control::OnCreated() {
    if (!targetGraphic) targetGraphic = Get<Graphic>();
}

void Control::OnDisabled() {
    if (Selected() == this) Select({});
}

}
