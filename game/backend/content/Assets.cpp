#include "game/backend/content/Assets.h"

#include "engine/device/Device.h"
#include "engine/storage/PackagedFiles.h"

namespace backend {

Assets::Assets(Backend& backend) {
    backend.Routes().AddOpen("GET", "assets/{file...}", [](const Call& call) {
        std::optional<std::string> file = Packaged().ReadText("backend/assets/" + call.path.At("file"));
        if (file) return WebResponse{.status = 200, .body = std::move(*file)};
        LogWarning("The back end has no file {:.200}", call.path.At("file"));
        throw Refusal{404, "not_found", "There is no such file."};
    });
}

}
