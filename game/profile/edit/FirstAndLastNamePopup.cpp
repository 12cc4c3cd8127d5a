/*
 * Takes a first and a last name and offers the confirm button only while both are filled in and no
 * save is running. Show() starts from the temporary names in storage, and OnConfirm() hands Save()
 * a function that copies the two texts into the user.
 */
#include "game/profile/edit/FirstAndLastNamePopup.h"

#include "game/authentication/User.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/profile/tab/MyProfileTab.h"
#include "game/ui/widgets/LoadingButton.h"
#include "game/ui/widgets/Patience.h"

namespace profile {

void FirstAndLastNamePopup::Show() {
    EditProfileStep::Show();
    firstNameIF->characterLimit = lastNameIF->characterLimit = kMaxLength;
    firstNameIF->SetTextSilently(ReaderWriter::GetData(Constant::TEMPORARY_FIRST_NAME).Str());
    lastNameIF->SetTextSilently(ReaderWriter::GetData(Constant::TEMPORARY_LAST_NAME).Str());
    // Off even when storage filled both fields: the button waits for the first call of
    // OnInputFieldChange().
    loadingButton->SetInteractable(false);
    firstNameIF->Focus();
}

void FirstAndLastNamePopup::OnInputFieldChange(const std::string&) {
    loadingButton->SetInteractable(HasNames() && !isSaving_);
}

void FirstAndLastNamePopup::OnConfirm() {
    if (!HasNames() || isSaving_) return;
    // While the save runs, OnBack() does nothing before this moment; afterwards the player may
    // leave even if isSaving_ is still set.
    heldUntil_ = Time().GameTime() + Patience;
    Save([this](authentication::User& user) {
        user.firstName = firstNameIF->Text();
        user.lastName = lastNameIF->Text();
    });
}

void FirstAndLastNamePopup::OnBack() {
    if (!isSaving_ || Time().GameTime() >= heldUntil_) EditProfileStep::OnBack();
}

void FirstAndLastNamePopup::OnLeft() {
    firstNameIF->Release();
    lastNameIF->Release();
    if (Ref<MyProfileTab> tab = *MyProfileTab::InScene) tab->UpdateUserName();
}

}
