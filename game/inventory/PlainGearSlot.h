#pragma once

#include "engine/ui/Image.h"
#include "game/gear/GearSubType.h"
#include "game/inventory/GearSlotView.h"

namespace inventory {

/// Only the picture of what the champ wears there. Without gear of its own the slot's sign shows, faintly.
class PlainGearSlot : public Component, public GearSlotView {
public:
    gear::GearSubType gearSubType{};
    Ref<Image> picture;

    void Initialize(const std::shared_ptr<character::CharacterModelInfoData>& champ) override;
    void Reset() override;
};

}
