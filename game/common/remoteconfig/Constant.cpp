#include "game/common/remoteconfig/Constant.h"

#include "engine/device/Device.h"
#include "engine/storage/PackagedFiles.h"

namespace common {

namespace {

Global<Json> links{[] { return Json::Parse(Packaged().ReadText("settings/links.json").value_or("{}")); }};

std::string Link(const char* name) { return (*links)[name].AsText(); }

}

std::string Constant::IMAGE_URL_LINK_3_PARAM() { return Link("image"); }
std::string Constant::OPENSEA_LINK() { return Link("marketplaceItem"); }
std::string Constant::OPENSEA_COLLECT_LINK() { return Link("marketplaceCollection"); }
std::string Constant::CDN_DEFAULT_PROFILE_GIF_URL() { return Link("defaultProfilePicture"); }
std::string Constant::STATIC_CONTENT_URL() { return Link("staticContent"); }
std::string Constant::EMAIL_HELP_SEND_TO() { return Link("supportEmail"); }

}
