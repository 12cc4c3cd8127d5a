#pragma once

#include "game/ui/panel/Panel.h"

namespace settings {

/// Base of the settings' and wallets' panels: the back key leaves them, and being shown twice does no harm.
class AccountPanel : public Panel {
public:
    /// Off: it comes and goes at once.
    bool slides = false;

    void Show() override;
    void Hide() override;

private:
    bool isOpen_ = false;
};

}
