/*
 * Builds a square box for each of the four kinds of gear, in display order, and puts a
 * PlainGearSlot into each. No champ is shown yet: that takes a call to Initialize on the returned
 * slots.
 */
#include "game/inventory/GearSlotView.h"

#include "game/inventory/PlainGearSlot.h"
#include "game/ui/build/Boxes.h"
#include "game/ui/build/Displays.h"

namespace inventory {

std::vector<Ref<GearSlotView>> MakeGearSlots(SceneObject& parent, float size, bool) {
    using enum gear::GearSubType;
    std::vector<Ref<GearSlotView>> slots;
    for (gear::GearSubType subType : {Headwear, Outfit, Feet, Racket}) {
        SceneObject& box = FixSize(Row(parent, {.color = Tone::Back(), .align = Align::Center}), Vec2(size));
        box.name = EnumName(subType);
        slots.push_back(box.Add<PlainGearSlot>([&](PlainGearSlot& slot) {
            slot.gearSubType = subType;
            // The picture leaves a margin in the box: 72 wide for a size of 100.
            slot.picture = Icon(box, "", size * 0.72f);
        }));
    }
    return slots;
}

}
