/*
 * Recolours graphics and switches a component when a toggle changes, and once more on enabling, so
 * that they match a value set before without an event.
 */
#include "game/ui/widgets/ToggleUpdater.h"

#include "engine/ui/Toggle.h"
#include "game/ui/OptionalParts.h"

namespace ui {

void ToggleUpdater::OnCreated() {
    if (!toggle) toggle = Get<Toggle>();
    if (toggle) toggle->onChanged.Add(this, &ToggleUpdater::OnToggleChanged);
}

void ToggleUpdater::OnEnabled() {
    if (toggle) OnToggleChanged(toggle->Value());
}

void ToggleUpdater::OnToggleChanged(bool status) {
    for (auto& graphic : graphics) SetColor(graphic, status ? selectedColor : unselectedColor);
    SetPartEnabled(selectObject, status);
}

}
