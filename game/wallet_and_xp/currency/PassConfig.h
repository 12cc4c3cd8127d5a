#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "engine/animation/AnimatorController.h"
#include "engine/data/Record.h"
#include "game/Namespaces.h"
#include "game/core/content/SpriteByName.h"

namespace wallet_and_xp {

ENUM(PassType, MINT_PASS, GEAR_PASS)

struct PassData {
    PassType passType{};
    std::shared_ptr<Sprite> icon;
    /// Made by code, as all controllers are.
    std::shared_ptr<const AnimatorController> recruitmentAnimatorController;

    std::shared_ptr<const AnimatorController> GetRecruitmentPassAnimatorController() const {
        return recruitmentAnimatorController;
    }
};
RECORD(PassData, (passType, ByName), icon)

/// How the passes look. It ships in "settings/passes.json"; what isn't listed there is null.
class PassConfig {
public:
    std::vector<PassData> passData;

    // The app's own; null when there is none.

    static const std::shared_ptr<PassConfig>& Shared();
    static std::shared_ptr<Sprite> SharedIcon(std::string_view type);

    const PassData* GetPassData(std::string_view type) const;
    const PassData* GetPassData(PassType type) const { return GetPassData(EnumName(type)); }
    std::shared_ptr<Sprite> GetPassIcon(std::string_view type) const;
    std::shared_ptr<Sprite> GetPassIcon(PassType type) const { return GetPassIcon(EnumName(type)); }
};
RECORD(PassConfig, passData)

}
