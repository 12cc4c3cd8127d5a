#pragma once

#include "game/core/device/IDeviceBackListener.h"
#include "game/ui/popup/PopUpView.h"

namespace engine {
class Animator;
}

namespace ui {

/// The usual popup: up to three buttons, and the phone's back key presses the mildest of them.
class GeneralPopup : public PopUpView, public IDeviceBackListener {
public:
    static constexpr int scriptOrder = -649;

    ButtonTextPair cancelButton;
    /// Holds all that is seen of the popup.
    Ref<SceneObject> popupContent;
    bool setAllButtonsToSameWidth = false;
    Ref<Image> titleIcon;
    Ref<Animator> animator;

    void Show(const PopUpConfig& config) override;
    /// It leaves the screen within half a second; until then its buttons are dead.
    void Hide() override;
    void OnBack() override;
    bool OnDeviceBack() override;

    void OnStart() override;

private:
    void Apply(const PopUpConfig& config);
    void SetButtonWidths() const;
    void SetButtonsRespond(bool respond) const;
    Routine Leave();

    Running leaving_;
};

}
