/*
 * Looks up a scene's settings in a list read from the app's packaged files.
 */
#include "game/common/gameInteraction/InGameConfigs.h"

#include "engine/device/Device.h"
#include "engine/storage/PackagedFiles.h"

namespace gameInteraction {

namespace {

Global<InGameConfigs> configs{[] {
    auto text = Packaged().ReadText("settings/InGameConfigs.json");
    // Without the file the list is empty, and each look-up gives null.
    return text ? FromJson<InGameConfigs>(*text) : InGameConfigs();
}};

}

const InGameConfig* InGameConfigs::GetInGameConfig(std::string_view sceneAddress) {
    // The first match wins; the pointer leads into the shared list, which keeps ownership.
    for (const InGameConfig& config : configs->gameConfigs)
        if (config.sceneAddressableName == sceneAddress) return &config;
    return nullptr;
}

}
