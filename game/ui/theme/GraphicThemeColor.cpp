#include "game/ui/theme/GraphicThemeColor.h"

#include "engine/ui/Graphic.h"
#include "game/ui/theme/ThemeManager.h"

namespace ui {

void GraphicThemeColor::UpdateUI() {
    if (!graphic) graphic = Get<Graphic>();
    if (graphic) graphic->color = ThemeManager::Get<Color>(themeColor);
}

}
