#pragma once

#include "engine/ui/Image.h"
#include "game/ui/theme/Themed.h"

namespace ui {

/// An image that the `ITheme` component beside it colours by the theme.
class PellmarImage : public Themed<Image> {
public:
    void UpdateUI() override;
    Ref<ITheme> ThemeBase() const override { return Get<ITheme>(); }
    void OnCreated() override;
};

}
