#include "game/core/configuration/GameConfigData.h"

#include "engine/device/Device.h"
#include "engine/storage/PackagedFiles.h"
#include "game/character/GearAbilityIconMap.h"
#include "game/character/filter/FilterConfig.h"
#include "game/core/configuration/Config.h"
#include "game/core/content/BuiltIn.h"
#include "game/core/content/ContentPanelLookup.h"
#include "game/gear/GearSlotsIconConfig.h"
#include "game/shop/spare/ShopIconsConfig.h"
#include "game/ui/theme/Theme.h"
#include "game/wallet_and_xp/currency/PassConfig.h"
#include "game/wallet_and_xp/currency/RewardsConfig.h"

namespace core {

std::shared_ptr<GameConfigData> GameConfigData::Load() {
    constexpr const char* File = "settings/game.json";
    auto data = std::make_shared<GameConfigData>();
    if (std::optional<std::string> text = Packaged().ReadText(File))
        ReadJson(*text, *data);
    else
        CustomLogger::LogError(fmt::format("The app's settings are missing: {}/{}", Packaged().Path(), File));
    if (std::optional<std::string> text = Packaged().ReadText("settings/filters.json"))
        ReadJson(*text, data->FilterConfig);
    data->rewardsConfig = BuiltIn::Table<decltype(rewardsConfig)>("settings/rewards").value_or(nullptr);
    data->passConfig = BuiltIn::Table<decltype(passConfig)>("settings/passes").value_or(nullptr);
    data->GearSlotsIconConfig = BuiltIn::Table<decltype(GearSlotsIconConfig)>("settings/gear_slots").value_or(nullptr);
    data->GearAbilityIconMap =
        BuiltIn::Table<decltype(GearAbilityIconMap)>("settings/gear_abilities").value_or(nullptr);
    data->shopIconsConfig = BuiltIn::Table<decltype(shopIconsConfig)>("settings/shop_icons").value_or(nullptr);
    return data;
}

const BiConfig& GameConfigData::GetBiConfig() const { return Config::IsProductionEnv() ? prodBiConfig : qaBiConfig; }

std::shared_ptr<spinner::RewardsConfig> GameConfigData::GetRewardsConfigData() const {
    if (!rewardsConfig) CustomLogger::LogError("Rewards Config object missing!");
    return rewardsConfig;
}

}
