#include "game/ui/theme/CurveGradient.h"

#include "game/ui/theme/ThemeManager.h"

namespace ui {

void CurveGradient::UpdateUI(const std::string& themeColor) { gradient = ThemeManager::Get<Gradient>(themeColor); }

}
