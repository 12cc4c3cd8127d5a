#include "game/wallet_and_xp/currency/PassConfig.h"

namespace wallet_and_xp {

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
