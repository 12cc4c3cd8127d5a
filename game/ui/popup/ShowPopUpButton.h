#pragma once

#include "engine/ui/Button.h"
#include "game/ui/popup/PopUp.h"

namespace ui {

/// Shows a popup when it is tapped.
class ShowPopUpButton : public Button {
public:
    PopUpConfig popUp;

    void OnCreated() override {
        Button::OnCreated();
        onClick.Add(this, &ShowPopUpButton::ShowPopUp);
    }

private:
    void ShowPopUp() { PopUp::Show(popUp); }
};

}
