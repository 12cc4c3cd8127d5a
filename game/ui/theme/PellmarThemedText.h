#pragma once

#include "engine/ui/Label.h"
#include "game/ui/theme/Themed.h"

namespace ui {

/// A text that the `ITheme` component beside it colours by the theme.
class PellmarThemedText : public Themed<Label> {
public:
    void UpdateUI() override;
    Ref<ITheme> ThemeBase() const override { return Get<ITheme>(); }
    void OnCreated() override;
};

}
