#pragma once

#include "engine/ui/Button.h"
#include "game/spinner/models/SpinnerModels.h"

namespace spinner {

/// Shows the button of the free spin while there is one, and else the one that counts down to it.
class FreeSpinButtonPresenter : public Component {
public:
    Ref<Button> m_FreeSpinButton, m_FreeSpinTimerButton;
    /// May be absent.
    Ref<SceneObject> FreespinShineMover;
    /// There the panel switches the buttons.
    bool isOnLaunchSpinner = false;

    /// Both buttons in one place of a row: "FREE", and the countdown with its `FreeSpinTimePresenter`.
    static Ref<FreeSpinButtonPresenter> Make(SceneObject& row);
    void SetActive();
    void SetEnable(bool enable) { m_FreeSpinButton->interactable = enable; }

    void OnCreated() override;

private:
    void OnChanged(bool) { SetActive(); }

    std::shared_ptr<FreeSpinModel> _freeSpinModel;
};

}
