/*
 * Starts a pick from gallery or camera and passes the texture on to the crop panel. The answer can
 * come much later, so the source chosen is kept in a field until CropImage reads it. A failed pick
 * leaves this panel open for another try.
 */
#include "game/profile/picture/ChooseProfilePicPanel.h"

#include "game/profile/picture/GalleryUtil.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/popup/InOutAnimation.h"

namespace profile {

namespace {

constexpr int MaxSize = 512;
constexpr auto View = ProfilePicViewType::profile_photo;

}

void ChooseProfilePicPanel::Open() {
    PanelManager::ShowContentPanel(PanelType::ChooseProfilePicPanel, false);
    // Asks for the crop panel right away, as a successful pick leads there.
    PanelManager::LoadPanels(nullptr, {}, {PanelType::CropPicturePanel});
}

void ChooseProfilePicPanel::Show() {
    inOutAnim->PlayInAnim();
    ListenToBackKey(true);
    chooseProfilePicBi.SendEvent(true, View, "profile_photo");
}

void ChooseProfilePicPanel::Hide() {
    inOutAnim->PlayOutAnim();
    ListenToBackKey(false);
}

// Whoever has made way for it must hear that it is gone, too.
void ChooseProfilePicPanel::OnBack() {
    // When another panel is on top, PrevPanel would not be about this one, so it leaves by itself.
    PanelManager::TopPanel() == type ? void(PanelManager::PrevPanel(true, true)) : Leave();
}

void ChooseProfilePicPanel::ChooseFromGallery() {
    if (!IsShowing) return;
    choosingFromGallery = true;
    chooseProfilePicBi.SendEvent(false, View, "add_proflie_photo");
    GalleryUtil::ImageFromGallery(WhileAlive(this, &ChooseProfilePicPanel::CropImage), MaxSize);
}

void ChooseProfilePicPanel::TakeProfilePic() {
    if (!IsShowing) return;
    choosingFromGallery = false;
    chooseProfilePicBi.SendEvent(false, View, "take_gif");
    GalleryUtil::ImageFromCamera(WhileAlive(this, &ChooseProfilePicPanel::CropImage), MaxSize);
}

void ChooseProfilePicPanel::CropImage(std::shared_ptr<Texture> texture, FailureReason) {
    // The reason isn't looked at, as no texture means failure whatever it says. A picture that
    // comes after the panel has closed is dropped too.
    if (!texture || !IsShowing) return;
    Leave();
    // Holds texture and source by value, so it needs nothing of this panel when it runs. Their
    // order and types must match the casts in CropPicturePanel::ReceiveMessage.
    auto hand = [texture, fromGallery = choosingFromGallery](Ref<Panel>) {
        PanelManager::SendMessage(PanelType::CropPicturePanel, {texture, fromGallery});
    };
    PanelManager::ShowContentPanel(PanelType::CropPicturePanel, true, {}, PanelManager::LastSibling, hand, true);
}

}
