#pragma once

#include "engine/render/Texture.h"
#include "game/profile/ProfilePanel.h"
#include "game/profile/bi/ChooseProfilePicBi.h"

namespace ui {
class InOutAnimation;
}

namespace profile {

enum class FailureReason;

/// Asks where the player's new picture is to come from, and hands it to the crop panel.
class ChooseProfilePicPanel : public ProfilePanel {
public:
    Ref<InOutAnimation> inOutAnim;
    ChooseProfilePicBi chooseProfilePicBi;

    /// Over the top panel.
    static void Open();

    void ChooseFromGallery();
    void TakeProfilePic();

    void Show() override;
    void Hide() override;
    void OnBack() override;

private:
    void CropImage(std::shared_ptr<Texture> texture, FailureReason);

    bool choosingFromGallery = false;
};

}
