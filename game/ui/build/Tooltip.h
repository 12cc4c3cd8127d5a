#pragma once

#include "engine/ui/Label.h"
#include "game/ui/popup/TabUnavailableTooltip.h"

namespace ui {

/// A bright bubble above a widget, inactive at first. It lets touches through. Answers its text.
Ref<Label> MakeBubble(SceneObject& widget, float width = 420);

/// Such a bubble above a tab.
template <std::derived_from<TabUnavailableTooltip> T>
Ref<T> MakeTabTooltip(SceneObject& tab) {
    Ref<Label> text = MakeBubble(tab);
    return text->Owner().Parent()->template Add<T>([&](T& tooltip) { tooltip.descriptionText = text; });
}

}
