#pragma once

#include "game/profile/edit/EditProfileStep.h"

namespace profile {

/// Asks for a picture: it leads to the chooser, and is done when the player comes back with one.
class ProfilePicSelectionPopup : public EditProfileStep {
public:
    ProfilePicSelectionPopup() : EditProfileStep("add_profile_picture") {}

    void OnConfirm();
    void OnReturn(PanelType panelType) override;
};

}
