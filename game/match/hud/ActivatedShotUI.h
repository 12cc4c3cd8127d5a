#pragma once

#include "engine/ui/Button.h"

#include "game/ui/OptionalParts.h"

namespace match {

/// The button of a kind of shot. A click on it changes nothing yet.
class ActivatedShotUI : public engine::Component {
public:
    enum class ShotTypes { NormalShot, LobShot, DropShot };
    ShotTypes shotType = ShotTypes::NormalShot;
    engine::Ref<engine::Button> shotButton;

    void Initialize() {
        if (shotButton) shotButton->onClick.Add(this, &ActivatedShotUI::OnShotActivated);
    }
    void OnShotActivated() {}
    void ToggleButton(bool buttonActive) { SetInteractable(shotButton, buttonActive); }
};

}
