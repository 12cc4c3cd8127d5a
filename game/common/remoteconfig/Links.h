#pragma once

#include <string>

#include "engine/app/Global.h"
#include "engine/data/Record.h"
#include "game/Namespaces.h"

namespace common {

/// The addresses that `Constant` hands out. They ship in "settings/links.json", and a program may replace them.
struct Links {
    std::string image;
    std::string marketplaceItem;
    std::string marketplaceCollection;
    std::string defaultProfilePicture;
    std::string staticContent;
    std::string supportEmail;
    /// Never ships. It takes the place of the address that the build has for analytics.
    std::string analytics;

    static Global<Links> Current;
};
RECORD(Links, image, marketplaceItem, marketplaceCollection, defaultProfilePicture, staticContent, supportEmail)

}
