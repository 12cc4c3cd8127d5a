#include "game/backend/content/Assets.h"

#include "engine/device/Device.h"
#include "engine/storage/PackagedFiles.h"

namespace backend {

namespace {

/// A phone numbers the pictures of bots by its own list of champs, so they all get the same one.
std::string FileFor(const std::string& path) {
    return path.find("ralvanto/bots/") == std::string::npos ? path : "bot.png";
}

}

Assets::Assets(Backend& backend) {
    backend.Routes().AddOpen("GET", "assets/{file...}", [](const Call& call) {
        std::optional<std::string> file = Packaged().ReadText("backend/assets/" + FileFor(call.path.At("file")));
        if (file) return WebResponse{.status = 200, .body = std::move(*file)};
        LogWarning("The back end has no file {:.200}", call.path.At("file"));
        throw Refusal{404, "not_found", "There is no such file."};
    });
}

}
