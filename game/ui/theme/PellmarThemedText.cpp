/*
 * Settles on generalTextColor when no entry is named, before the base can pass it to the ITheme
 * component.
 */
#include "game/ui/theme/PellmarThemedText.h"

namespace ui {

void PellmarThemedText::OnCreated() {
    if (themeColor.empty()) themeColor = EnumName(ThemeColor::generalTextColor);
    Themed::OnCreated();
}

void PellmarThemedText::UpdateUI() {
    if (auto theme = ThemeBase()) theme->UpdateUI(themeColor);
}

}
