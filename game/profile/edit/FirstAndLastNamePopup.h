#pragma once

#include "engine/ui/InputField.h"
#include "game/profile/edit/EditProfileStep.h"

namespace profile {

/// Asks for the player's first and last name.
class FirstAndLastNamePopup : public EditProfileStep {
public:
    static constexpr int kMaxLength = 15;

    Ref<InputField> firstNameIF, lastNameIF;

    FirstAndLastNamePopup() : EditProfileStep("add_name") {}

    void OnInputFieldChange(const std::string&);
    void OnConfirm();

    void Show() override;
    /// Not while the names are being saved, if the server answers in time.
    void OnBack() override;

private:
    bool HasNames() const { return !firstNameIF->Text().empty() && !lastNameIF->Text().empty(); }
    void OnLeft() override;

    double heldUntil_ = 0;
};

}
