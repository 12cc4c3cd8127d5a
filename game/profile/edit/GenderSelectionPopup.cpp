/*
 * Lets the player pick one gender toggle and saves the name of the matching enum value. Show()
 * clears the choice, and OnConfirm() does nothing until OnGenderChanged() has recorded a new one.
 */
#include "game/profile/edit/GenderSelectionPopup.h"

#include "game/authentication/User.h"
#include "game/onboarding/controller/UserData.h"
#include "game/ui/widgets/LoadingButton.h"

namespace profile {

void GenderSelectionPopup::Show() {
    EditProfileStep::Show();
    currentGender = NoGender;
    genderToggleGroup->allowAllOff = true;
    for (const Ref<Toggle>& toggle : genderToggles) toggle->SetSilently(false);
    loadingButton->SetInteractable(false);
}

void GenderSelectionPopup::OnGenderChanged(bool isOn) {
    if (!isOn) return;
    // After the first choice the group can't be emptied again, so a recorded choice is only ever
    // replaced.
    genderToggleGroup->allowAllOff = false;
    // An object named "1" gives 1; std::stoi throws on a name that doesn't start with a number.
    currentGender = static_cast<int8_t>(std::stoi(genderToggleGroup->Active()->Owner().name));
    loadingButton->SetInteractable(!isSaving_);
}

void GenderSelectionPopup::OnConfirm() {
    if (currentGender == NoGender) return;
    Save([this](authentication::User& user) { user.gender = EnumName(onboarding::GenderType(currentGender)); });
}

}
