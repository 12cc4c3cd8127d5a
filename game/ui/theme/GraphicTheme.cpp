#include "game/ui/theme/GraphicTheme.h"

#include "engine/ui/Graphic.h"
#include "game/ui/theme/ThemeManager.h"

namespace ui {

void GraphicTheme::UpdateUI(const std::string& themeColor) {
    if (!graphic) graphic = Get<Graphic>();
    if (graphic) graphic->color = ThemeManager::Get<Color>(themeColor);
}

}
