/*
 * Hands its theme entry to the ITheme component once a theme manager exists.
 */
#include "game/ui/theme/PellmarImage.h"

#include "game/ui/theme/ThemeManagerFactory.h"

namespace ui {

void PellmarImage::OnCreated() {
    // Comes first because the base may apply the entry at once.
    if (themeColor.empty()) themeColor = EnumName(ThemeColor::plainBGColor);
    Themed::OnCreated();
}

void PellmarImage::UpdateUI() {
    if (!*ThemeManagerFactory::Default) return;
    if (auto theme = ThemeBase()) theme->UpdateUI(themeColor);
}

}
