/*
 * Puts the player's own picture into a raw image, at the start and at each change. The
 * subscription is made in OnCreated and the current picture is read in OnStart, so a change
 * between the two isn't missed.
 */
#include "game/authentication/pictures/ProfilePicUpdater.h"

#include "game/authentication/pictures/ProfileArt.h"
#include "game/authentication/pictures/ProfilePic.h"
#include "game/common/images/GliffoImage.h"

namespace profile {

void ProfilePicUpdater::OnCreated() {
    ProfilePic::Instance()->OnProfilePicChangedEvent.Add(this, &ProfilePicUpdater::SetPic);
    rawImage = Get<RawImage>();
}

void ProfilePicUpdater::OnStart() { SetPic(ProfilePic::Instance()->GetProfilePicInfo()); }

void ProfilePicUpdater::ShowOwnPicture(RawImage& image, const ProfilePicInfo& info) {
    // The info decides between still and animated, but the textures come from here; the list is
    // empty until a picture has loaded, hence the default below.
    const auto& textures = ProfilePic::Instance()->gifTextures;
    CustomLogger::Log("ProfilePic", fmt::format("Number Of Texture In gifList : {}", textures.size()));
    Ref<GliffoImage> player = GliffoImage::Get(&image.Owner(), *CustomLogger::isLogEnabled);
    if (!info.IsGif()) {
        // Stops an earlier animation before the still texture is set.
        player->Clear();
        image.texture = textures.empty() ? ProfileArt::Default() : textures.front();
        return;
    }
    GliffoImage::GifTextures frames;
    for (const auto& texture : textures) frames.push_back({texture, 1});
    player->UpdateTextureList(std::move(frames), info.loopCount, info.width, info.height, true, false);
}

}
