#pragma once

#include <memory>

#include "engine/ui/Image.h"
#include "game/ui/widgets/TaggedTextView.h"
#include "game/wallet_and_xp/currency/WheelConfigModel.h"

namespace spinner {

class RewardsConfig;

/// One slice of the wheel. Slices follow each other anticlockwise from the top.
class Slot : public Component {
public:
    static constexpr float Diameter = 470;

    Ref<Image> _backgroundImage;
    /// Its x axis is turned through the middle of the slice.
    Ref<SceneObject> m_item;
    std::shared_ptr<RewardsConfig> m_RewardsConfig;
    // The rest may be absent. The texts are patterns with "{AMOUNT}" and "{CURRENCYCODE}", and with "{DURATION}".
    Ref<TaggedTextView> m_AmountView, m_DurationView;
    std::shared_ptr<Sprite> _jackpotBGSprite;
    Ref<SceneObject> _raysContainer;
    Ref<Image> _currencyIcon;

    void SetupSlot(int slotIndex, int slotsCount, const WheelConfigModel::Slot& slot, SceneObject& parent, Color color);

private:
    void SetAmount(const WheelConfigModel::Slot& slot);
    void SetDuration(float seconds);
    void SetIcon(const WheelConfigModel::Slot& slot);
};

}
