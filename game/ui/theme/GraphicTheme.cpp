/*
 * Colours a graphic by a named theme entry; a missing one gives transparent black.
 */
#include "game/ui/theme/GraphicTheme.h"

#include "engine/ui/Graphic.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/theme/ThemeManager.h"

namespace ui {

void GraphicTheme::UpdateUI(const std::string& themeColor) {
    if (!graphic) graphic = Get<Graphic>();
    SetColor(graphic, ThemeManager::Get<Color>(themeColor));
}

}
