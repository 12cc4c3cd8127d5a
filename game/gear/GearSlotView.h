#pragma once

#include <memory>
#include <vector>

#include "engine/scene/SceneObject.h"
#include "game/Namespaces.h"

namespace character {
struct CharacterModelInfoData;
}

namespace inventory {

/// One of a champ's four places for gear, as a screen shows it.
class GearSlotView {
public:
    virtual ~GearSlotView() = default;

    /// The champ may be null.
    virtual void Initialize(const std::shared_ptr<character::CharacterModelInfoData>& champ) = 0;
    virtual void Reset() = 0;
};

/// A square of that size for each kind of gear, put into a row or grid. It is a picture: taps go through it.
std::vector<Ref<GearSlotView>> MakeGearSlots(SceneObject& parent, float size, bool disableGearLock = false);

}
