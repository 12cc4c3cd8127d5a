/*
 * Reads the build's settings from the shipped JSON file into a new object. Load returns an object
 * even when the file is missing: the error is logged and the fields keep their defaults, which
 * leaves currencyData empty.
 */
#include "game/core/configuration/GameConfigData.h"

#include "engine/device/Device.h"
#include "engine/storage/PackagedFiles.h"
#include "game/core/configuration/Config.h"
#include "game/core/content/ContentPanelLookup.h"
#include "game/ui/theme/Theme.h"

namespace core {

std::shared_ptr<GameConfigData> GameConfigData::Load() {
    constexpr const char* File = "settings/game.json";
    auto data = std::make_shared<GameConfigData>();
    if (std::optional<std::string> text = Packaged().ReadText(File))
        ReadJson(*text, *data);
    else
        CustomLogger::LogError(fmt::format("The app's settings are missing: {}/{}", Packaged().Path(), File));
    return data;
}

const BiConfig& GameConfigData::GetBiConfig() const { return Config::IsProductionEnv() ? prodBiConfig : qaBiConfig; }

}
