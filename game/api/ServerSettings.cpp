/*
 * Reads the servers' addresses from a JSON file packaged with the app; without that file it logs
 * an error and returns settings that have no environments.
 */
#include "game/api/ServerSettings.h"

#include "engine/device/Device.h"
#include "engine/storage/PackagedFiles.h"

namespace api {

ServerSettings ServerSettings::Load() {
    constexpr const char* File = "settings/servers.json";
    if (std::optional<std::string> text = Packaged().ReadText(File)) return FromJson<ServerSettings>(*text);
    CustomLogger::LogError(fmt::format("The servers' addresses are missing: {}/{}", Packaged().Path(), File));
    return {};
}

}
