// What the screens for a new picture look like.

#include "game/profile/ProfileScreens.h"
#include "game/profile/picture/ChooseProfilePicPanel.h"
#include "game/profile/picture/CropPicturePanel.h"
#include "game/profile/picture/ImageCropper.h"

namespace profile {

namespace {

// The panel plays the animation in both Show and Hide, so it must be set here, before either runs.
void FillChooser(ChooseProfilePicPanel& panel, PopupCard& card) {
    panel.inOutAnim = AddInOutAnimation(card);
    AddOwnPicture(Centered(card.body), 200);
    Share(Tappable(card.buttons, "<sprite=gallery> Gallery"))
        ->onClick.Add(&panel, &ChooseProfilePicPanel::ChooseFromGallery);
    Share(Tappable(card.buttons, "<sprite=camera> Camera"))
        ->onClick.Add(&panel, &ChooseProfilePicPanel::TakeProfilePic);
}

// The cropper sits on the picture frame itself and steers that frame's RawImage. Dragging, the two
// zoom buttons and the final cut therefore all work on one and the same square.
void FillCrop(CropPicturePanel& panel, Page& page) {
    Spacer(page.body);
    SceneObject& window = AddPictureFrame(Centered(page.body), 640);
    panel.imageCropper = window.Add<ImageCropper>([&](ImageCropper& cropper) {
        // The cropper's methods use the window without checking the reference, so it is set while
        // the component is being added.
        cropper.window = window.Get<RawImage>();
        cropper.window->catchesTouches = true;
    });
    SceneObject& zoom = Row(page.body, {.gap = 24, .align = Align::Center});
    // Zooming out makes the square larger, say from 400 to 500 pixels, so the picture looks
    // smaller.
    SignButton(zoom, "-", Tone::Quiet())->onClick.Add(panel.imageCropper, &ImageCropper::ZoomOut);
    WriteLine(zoom, "Drag it into place", Normal, Tone::Dim());
    SignButton(zoom, "+", Tone::Quiet())->onClick.Add(panel.imageCropper, &ImageCropper::ZoomIn);
    Spacer(page.body);
    // Goes straight to OnCropCancelled, without the question that OnBack asks.
    Share(Tappable(page.footer, "Cancel", Tone::Quiet()))->onClick.Add(&panel, &CropPicturePanel::OnCropCancelled);
    Share(Tappable(page.footer, "Use picture", Tone::Good()))->onClick.Add(&panel, &CropPicturePanel::OnImageCropped);
}

}

// Both lie above the popups that open them.
void RegisterPictureScreens() {
    // The crop panel gets the higher order of the two, as the chooser opens it while it is itself
    // on its way out.
    RegisterCard(PanelType::ChooseProfilePicPanel, "panels/choose_picture",
                 {.title = "Profile picture", .close = true, .order = SortingOrder::FeaturePopup + 1}, FillChooser);
    RegisterPanel<CropPicturePanel>(PanelType::CropPicturePanel, "panels/crop_picture",
                                    {.title = "Crop", .back = true, .order = SortingOrder::FeaturePopup + 2}, FillCrop);
}

}
