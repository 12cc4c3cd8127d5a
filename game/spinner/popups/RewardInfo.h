#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/wallet_and_xp/currency/WheelConfigModel.h"

namespace spinner {

/// One slot of the wheel with its chance, as a row.
class RewardInfo : public Component {
public:
    Ref<Label> _details, _winnigProbability;
    Ref<Image> rewardIcon, m_multiplierIcon;
    Ref<SceneObject> m_multiplierPanel;

    static Ref<RewardInfo> Make(SceneObject& parent);
    void Set(const WheelConfigModel::Slot& slot);
};

}
