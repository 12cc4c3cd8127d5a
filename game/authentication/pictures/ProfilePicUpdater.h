#pragma once

#include "engine/ui/RawImage.h"
#include "game/authentication/pictures/ProfilePicInfo.h"

namespace profile {

/// Shows the player's own picture in the raw image of its object, and follows its changes.
class ProfilePicUpdater : public Component {
public:
    /// An animated one shows a frame a second.
    static void ShowOwnPicture(RawImage& image, const ProfilePicInfo& info);

    void OnCreated() override;
    void OnStart() override;

private:
    void SetPic(const ProfilePicInfo& info) { ShowOwnPicture(*rawImage, info); }

    Ref<RawImage> rawImage;
};

}
