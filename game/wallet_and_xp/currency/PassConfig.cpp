#include "game/wallet_and_xp/currency/PassConfig.h"

#include "game/core/configuration/GameConfigManager.h"

namespace wallet_and_xp {

std::shared_ptr<Sprite> PassConfig::SharedIcon(std::string_view type) {
    const auto& passes = GameConfigManager::Instance->configData->passConfig;
    return passes ? passes->GetPassIcon(type) : nullptr;
}

const PassData* PassConfig::GetPassData(std::string_view type) const {
    for (const PassData& pass : passData)
        if (EnumName(pass.passType) == type) return &pass;
    return nullptr;
}

std::shared_ptr<Sprite> PassConfig::GetPassIcon(std::string_view type) const {
    const PassData* pass = GetPassData(type);
    return pass ? pass->icon : nullptr;
}

}
