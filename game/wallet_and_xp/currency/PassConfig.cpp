/*
 * Finds a pass's data and icon by the name of its type, in the app's shared table or in a given
 * one.
 */
#include "game/wallet_and_xp/currency/PassConfig.h"

#include "game/core/content/BuiltIn.h"

namespace wallet_and_xp {

const std::shared_ptr<PassConfig>& PassConfig::Shared() { return BuiltIn::Shared<PassConfig>("settings/passes"); }

std::shared_ptr<Sprite> PassConfig::SharedIcon(std::string_view type) {
    return Shared() ? Shared()->GetPassIcon(type) : nullptr;
}

// Names must match exactly, as in "GEAR_PASS", and the first match wins. The pointer leads into
// `passData` and lasts only while that vector is unchanged.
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
