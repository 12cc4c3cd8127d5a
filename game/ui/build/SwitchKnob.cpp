/*
 * Moves the knob towards 26 or -26 by at most 500 a second in unscaled time, so a full switch
 * takes about 0.1 seconds. Without a toggle it goes left.
 */
#include "game/ui/build/SwitchKnob.h"

#include "engine/ui/Rect.h"

namespace ui {

void SwitchKnob::OnLateFrame() {
    constexpr float Speed = 500;
    float& x = GetRect().anchoredPosition.x;
    float step = Speed * Time().UnscaledFrameTime();
    x += std::clamp((toggle && toggle->Value() ? Way : -Way) - x, -step, step);
}

}
