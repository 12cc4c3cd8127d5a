/*
 * Looks the inherited themeColor up and colours the graphic itself, with no ITheme in between.
 */
#include "game/ui/theme/GraphicThemeColor.h"

#include "engine/ui/Graphic.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/theme/ThemeManager.h"

namespace ui {

void GraphicThemeColor::UpdateUI() {
    if (!graphic) graphic = Get<Graphic>();
    SetColor(graphic, ThemeManager::Get<Color>(themeColor));
}

}
