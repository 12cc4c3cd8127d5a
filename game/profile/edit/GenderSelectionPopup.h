#pragma once

#include "engine/ui/Toggle.h"
#include "engine/ui/ToggleGroup.h"
#include "game/profile/edit/EditProfileStep.h"

namespace profile {

/// Asks for the player's gender.
class GenderSelectionPopup : public EditProfileStep {
public:
    Ref<ToggleGroup> genderToggleGroup;
    /// Each object is named by the number of its `GenderType`.
    std::vector<Ref<Toggle>> genderToggles;

    GenderSelectionPopup() : EditProfileStep("add_gender") {}

    void OnGenderChanged(bool isOn);
    void OnConfirm();

    void Show() override;

private:
    static constexpr int8_t NoGender = -1;

    int8_t currentGender = NoGender;
};

}
