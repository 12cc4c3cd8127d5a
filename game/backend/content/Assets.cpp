#include "game/backend/content/Assets.h"

#include "engine/device/Device.h"
#include "engine/storage/PackagedFiles.h"

namespace backend {

namespace {

/// A phone numbers the pictures of bots by its own list of champs, so they all get the same one.
std::string FileFor(const std::string& path) {
    return "backend/assets/" + (path.find("ralvanto/bots/") == std::string::npos ? path : "bot.png");
}

/// The pictures that the content names are asked for as "{app}/{environment}/{file}". All environments share them.
std::string WithoutEnvironment(const std::string& path, const std::string& app) {
    return path.starts_with(app) ? path.substr(path.find('/', app.size()) + 1) : path;
}

WebResponse Serve(const std::string& name) {
    std::optional<std::string> file = Packaged().ReadText(FileFor(name));
    if (file) return {.status = 200, .body = std::move(*file)};
    LogWarning("The back end has no file {:.200}", name);
    throw Refusal{404, "not_found", "There is no such file."};
}

}

Assets::Assets(Backend& backend) {
    backend.Routes().AddOpen("GET", "assets/{file...}", [app = backend.AppId() + "/"](const Call& call) {
        return Serve(WithoutEnvironment(call.path.At("file"), app));
    });
    backend.Routes().AddOpen("GET", "banners/default.png", [](const Call&) { return Serve("banner.png"); });
    backend.Routes().AddOpen("GET", "{app}/squareLogo.png", [](const Call&) { return Serve("logo.png"); });
}

bool Assets::Has(const std::string& file) { return Packaged().HasFile(FileFor(file)); }

}
