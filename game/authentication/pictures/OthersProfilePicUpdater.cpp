/*
 * Shows other players' pictures, and the signed-in player's own, in one raw image. A picture
 * loaded from an address goes through Load, which starts a loader that writes into the image when
 * its file arrives. DropRequests runs before each new picture, directly or through ShowStill, so
 * the loaders, the remembered address and the subscription belong to what is being shown now.
 */
#include "game/authentication/pictures/OthersProfilePicUpdater.h"

#include "engine/text/Strings.h"
#include "game/authentication/pictures/ProfileArt.h"
#include "game/authentication/pictures/ProfilePic.h"
#include "game/authentication/pictures/ProfilePicUpdater.h"
#include "game/common/images/GliffoImage.h"
#include "game/common/images/Pixvane.h"

namespace profile {

void OthersProfilePicUpdater::SetPic(const std::string& url, bool cacheImage) {
    if (!url.empty() && currentUrl_ == url) return;
    // The tint goes back to the default colour, so one set for an earlier picture doesn't colour
    // this one.
    Target().color = Color();
    ShowDefault();
    // Must follow ShowDefault, whose DropRequests empties the address; set earlier, it would be
    // lost and the next call with the same address would load again.
    currentUrl_ = url;
    Load(url, cacheImage, nullptr);
}

void OthersProfilePicUpdater::SetPic(const authentication::LeanUser* user, const OnLoaded& OnComplete) {
    ShowDefault();
    if (!user) return;
    for (const Text& url : {user->ProfileUrl, user->ProfileImage})
        if (!url.IsNone()) Load(url, false, OnComplete);
}

void OthersProfilePicUpdater::SetPic(const ProfilePicInfo& picInfo) {
    DropRequests();
    ProfilePicUpdater::ShowOwnPicture(Target(), picInfo);
    ownChanges_ = ProfilePic::Instance()->OnProfilePicChangedEvent.Add(
        [this](const ProfilePicInfo& changed) { ProfilePicUpdater::ShowOwnPicture(Target(), changed); });
}

void OthersProfilePicUpdater::SetNFTPic(const std::string& url, const OnLoaded& OnComplete) {
    DropRequests();
    LoadPortrait(url, true, OnComplete);
}

void OthersProfilePicUpdater::SetUnknownPic() { ShowStill(ProfileArt::UnknownPlayer()); }
void OthersProfilePicUpdater::SetUnknownNftPic() { ShowStill(ProfileArt::UnknownNft()); }
void OthersProfilePicUpdater::ShowDefault() { ShowStill(ProfileArt::Default()); }

void OthersProfilePicUpdater::Load(const std::string& url, bool cached, const OnLoaded& OnComplete) {
    // Any other address, an empty one included, ends here: no loader starts and OnComplete doesn't
    // run.
    if (!StartsWithIgnoreCase(url, "https://") && !StartsWithIgnoreCase(url, "http://")) return;
    Pixvane& loader = Pixvane::Get(&Owner());
    loaders_.push_back(&loader);
    loader.load(url).into(Ref(&Target())).setCached(cached).withLoadedAction(OnComplete).start();
}

void OthersProfilePicUpdater::DropRequests() {
    currentUrl_ = Text();
    ownChanges_ = {};
    for (const auto& loader : std::exchange(loaders_, {})) Destroy(loader);
}

void OthersProfilePicUpdater::LoadPortrait(std::string url, bool cached, const OnLoaded& OnComplete) {
    std::vector<std::string> parts = Split(url, ".");
    if (parts.size() > 1 && !Contains(url, "defaultCharacter")) {
        // The part before the last dot gets the suffix: "x.y/Champ_12.png" splits into "x",
        // "y/Champ_12" and "png", and joins to "x.y/Champ_12_Profile.png". An address that has the
        // suffix already stays as it is.
        if (std::string& name = parts[parts.size() - 2]; !Contains(name, "_Profile")) name += "_Profile";
        url = Join(parts, ".");
    }
    LogLine("[OthersProfilePicUpdater]URL:{}", url);
    Load(url, cached, OnComplete);
}

RawImage& OthersProfilePicUpdater::Target() {
    if (!rawImage) rawImage = Get<RawImage>();
    return *rawImage;
}

void OthersProfilePicUpdater::ShowStill(std::shared_ptr<Texture> texture) {
    DropRequests();
    // An animation still running on this object would go on replacing the texture set below.
    if (auto player = Get<GliffoImage>()) player->Clear();
    Target().texture = std::move(texture);
}

}
