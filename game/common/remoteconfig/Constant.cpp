/*
 * Reads each address from Links::Current at the time of the call, so a changed link takes effect
 * with the next call, and hands the caller a string of its own.
 */
#include "game/common/remoteconfig/Constant.h"

#include "game/common/remoteconfig/Links.h"

namespace common {

std::string Constant::IMAGE_URL_LINK_3_PARAM() { return Links::Current->image; }
std::string Constant::OPENSEA_LINK() { return Links::Current->marketplaceItem; }
std::string Constant::OPENSEA_COLLECT_LINK() { return Links::Current->marketplaceCollection; }
std::string Constant::CDN_DEFAULT_PROFILE_GIF_URL() { return Links::Current->defaultProfilePicture; }
std::string Constant::STATIC_CONTENT_URL() { return Links::Current->staticContent; }
std::string Constant::EMAIL_HELP_SEND_TO() { return Links::Current->supportEmail; }

}
