#include "game/ui/layout/KeyboardFollower.h"

#include "engine/input/Input.h"
#include "engine/ui/Canvas.h"
#include "game/core/device/DeviceUtils.h"

namespace ui {

void KeyboardFollower::OnFrame() {
    // A press on a button closes the keyboard: the button must stay under the finger until that is lifted.
    if (Input::Current->Held()) return;
    float ratio = DeviceUtils::GetKeyboardHeightRatio();
    if (std::abs(ratio - keyboardRatio_) < 1e-5f) return;
    keyboardRatio_ = ratio;
    float screenHeight = Owner().GetInParents<Canvas>()->Get<Rect>()->Height();
    GetRect().anchoredPosition.y = startHeight_ + ratio * screenHeight * factor + offset;
}

}
