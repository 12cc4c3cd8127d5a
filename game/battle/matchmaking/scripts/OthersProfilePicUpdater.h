#pragma once

#include "game/authentication/pictures/OthersProfilePicUpdater.h"

namespace battle::scripts {

/// Also shows the portrait of the champ that a player brings to a match.
class OthersProfilePicUpdater : public profile::OthersProfilePicUpdater {
public:
    using profile::OthersProfilePicUpdater::SetNFTPic;
    void SetNFTPic(const authentication::LeanUser* user, const OnLoaded& OnComplete) override;
};

}
