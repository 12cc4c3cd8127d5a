/*
 * Puts the texture it is sent into the cropper, then either uploads the square cut from it or
 * drops it. Both ways out release the cropper's picture and return to the previous panel. OnBack
 * asks before it discards anything, while OnCropCancelled does so at once.
 */
#include "game/profile/picture/CropPicturePanel.h"

#include "game/profile/bi/ChooseProfilePicBi.h"
#include "game/profile/picture/ImageCropper.h"
#include "game/profile/picture/UploadUserProfileImageUseCase.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/popup/PopUp.h"

namespace profile {

void CropPicturePanel::ReceiveMessage(const std::vector<std::any>& args) {
    if (args.size() < 2) return;
    // The casts throw on other types, so the sender must pass exactly a shared_ptr to a Texture
    // and a bool.
    imageCropper->Show(std::any_cast<std::shared_ptr<Texture>>(args[0]));
    choosingFromGallery = std::any_cast<bool>(args[1]);
}

void CropPicturePanel::Show() {
    Owner().SetActive(true);
    ListenToBackKey(true);
    Report(true, "crop_photo");
}

void CropPicturePanel::Hide() {
    Owner().SetActive(false);
    ListenToBackKey(false);
}

void CropPicturePanel::OnBack() {
    PopUp::Show({.type = PopUpTypes::YES_NO,
                 .heading = "Discard Changes",
                 .message = "Confirm to discard changes.",
                 .yesString = "Confirm",
                 .noString = "Cancel",
                 .yesCallBack = WhileAlive(this, &CropPicturePanel::Discard)});
}

void CropPicturePanel::Discard() {
    Report(false, "cancel");
    OnCropCancelled();
}

void CropPicturePanel::OnCropCancelled() {
    // The popup's answer may come when the panel is no longer showing, and then there is nothing
    // to close.
    if (!IsShowing) return;
    imageCropper->Cancel();
    PanelManager::PrevPanel(true, true);
}

void CropPicturePanel::OnImageCropped() {
    auto cropped = imageCropper->Crop(profilePicFinalWidth, profilePicFinalHeight);
    // Null when the cropper holds no picture, as on a second tap after the first has released it.
    // So one picture is uploaded once.
    if (!cropped) return;
    // Has to follow Crop, which reads the pixels from the window's texture. The cut is a texture
    // of its own and outlives this.
    imageCropper->Cancel();
    UploadUserProfileImageUseCase::UploadImage(*cropped);
    Report(false, "set_as_profile_photo", true);
    PanelManager::PrevPanel(true, true);
}

void CropPicturePanel::Report(bool isView, const char* action, std::optional<bool> hasPicture) const {
    using enum ProfilePicViewType;
    ChooseProfilePicBi().SendEvent(isView, choosingFromGallery ? upload_view : camera_view, action, hasPicture);
}

}
