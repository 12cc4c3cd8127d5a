#include "game/backend/content/Assets.h"

#include "engine/device/Device.h"
#include "engine/storage/PackagedFiles.h"

namespace backend {

namespace {

/// A phone numbers the pictures of bots by its own list of champs, so they all get the same one.
std::string FileFor(const std::string& path) {
    return path.find("ralvanto/bots/") == std::string::npos ? path : "bot.png";
}

WebResponse Serve(const std::string& name) {
    std::optional<std::string> file = Packaged().ReadText("backend/assets/" + FileFor(name));
    if (file) return {.status = 200, .body = std::move(*file)};
    LogWarning("The back end has no file {:.200}", name);
    throw Refusal{404, "not_found", "There is no such file."};
}

}

Assets::Assets(Backend& backend) {
    backend.Routes().AddOpen("GET", "assets/{file...}", [](const Call& call) { return Serve(call.path.At("file")); });
    backend.Routes().AddOpen("GET", "banners/default.png", [](const Call&) { return Serve("banner.png"); });
}

}
