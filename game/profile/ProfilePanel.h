#pragma once

#include "game/ui/panel/Panel.h"

namespace profile {

/// A panel whose own `OnBack` decides what the back key does.
class ProfilePanel : public Panel {
public:
    /// For its cross or arrow; nothing happens while it leaves.
    void GoBack() {
        if (IsShowing) OnBack();
    }
    bool OnDeviceBack() override;

protected:
    /// It may be shown or hidden twice in a row.
    void ListenToBackKey(bool listen);
    /// Off the stack, if it is on top.
    void Leave();

private:
    bool isListening_ = false;
};

}
