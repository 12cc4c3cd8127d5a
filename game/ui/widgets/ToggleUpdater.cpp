#include "game/ui/widgets/ToggleUpdater.h"

#include "engine/ui/Graphic.h"
#include "engine/ui/Toggle.h"

namespace ui {

void ToggleUpdater::OnCreated() {
    if (!toggle) toggle = Get<Toggle>();
    if (toggle) toggle->onChanged.Add(this, &ToggleUpdater::OnToggleChanged);
}

void ToggleUpdater::OnEnabled() {
    if (toggle) OnToggleChanged(toggle->Value());
}

void ToggleUpdater::OnToggleChanged(bool status) {
    for (auto& graphic : graphics)
        if (graphic) graphic->color = status ? selectedColor : unselectedColor;
    if (selectObject) selectObject->SetEnabled(status);
}

}
