#pragma once

#include "engine/event/Event.h"
#include "engine/ui/RawImage.h"
#include "game/authentication/LeanUser.h"
#include "game/authentication/pictures/ProfilePicInfo.h"

namespace common {
class Pixvane;
}

namespace profile {

/// Shows any player's picture, or his champ's, in the raw image of its object. Other players write these addresses, so
/// only those of the web are loaded. The callbacks run for each picture that has come.
class OthersProfilePicUpdater : public Component {
public:
    using OnLoaded = std::function<void()>;

    Ref<RawImage> rawImage;

    /// What `SetPic` was given as an address, until another picture takes its place.
    const Text& CurrentUrl() const { return currentUrl_; }

    /// That is the address of this player's picture.
    bool Shows(const authentication::LeanUser* user) const {
        return user && !currentUrl_.IsNone() && currentUrl_ == user->ProfileImage;
    }
    void SetPic(const std::string& url, bool cacheImage);
    /// Null shows the default picture.
    void SetPic(const authentication::LeanUser* user, const OnLoaded& OnComplete);
    /// The signed-in player's own.
    void SetPic(const ProfilePicInfo& picInfo);
    /// For a game that knows which champ a player brings.
    virtual void SetNFTPic(const authentication::LeanUser*, const OnLoaded&) {}
    virtual void SetNFTPic(const std::string& url, const OnLoaded& OnComplete);
    void SetUnknownPic();
    void SetUnknownNftPic();

    void OnCreated() override { Target(); }

protected:
    void ShowDefault();
    void Load(const std::string& url, bool cached, const OnLoaded& OnComplete);
    /// The portrait that lies beside a champ's picture: "Champ_12.png" has "Champ_12_Profile.png".
    void LoadPortrait(std::string url, bool cached, const OnLoaded& OnComplete);

private:
    RawImage& Target();
    void ShowStill(std::shared_ptr<Texture> texture);
    /// A slow picture must not take the place of one that was asked for later.
    void DropRequests();

    Text currentUrl_;
    std::vector<Ref<Pixvane>> loaders_;
    /// While the own picture shows.
    Subscription ownChanges_;
};

}
