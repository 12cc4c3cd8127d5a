#pragma once

#include "game/profile/ProfilePanel.h"

namespace profile {

class ImageCropper;

/// Lets the player cut a square out of a picture, and makes that his own.
class CropPicturePanel : public ProfilePanel {
public:
    Ref<ImageCropper> imageCropper;
    int profilePicFinalWidth = 500, profilePicFinalHeight = 500;

    /// The texture, and whether it is from the gallery.
    void ReceiveMessage(const std::vector<std::any>& args) override;
    void OnImageCropped();
    void OnCropCancelled();

    void Show() override;
    void Hide() override;
    /// Asks first.
    void OnBack() override;

private:
    void Report(bool isView, const char* action, std::optional<bool> hasPicture = {}) const;
    void Discard();

    bool choosingFromGallery = false;
};

}
