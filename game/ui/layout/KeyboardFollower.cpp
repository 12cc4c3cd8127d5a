#include "game/ui/layout/KeyboardFollower.h"

#include "engine/ui/Canvas.h"
#include "game/core/device/DeviceUtils.h"

namespace ui {

void KeyboardFollower::OnFrame() {
    float ratio = DeviceUtils::GetKeyboardHeightRatio();
    if (std::abs(ratio - keyboardRatio_) < 1e-5f) return;
    keyboardRatio_ = ratio;
    float screenHeight = Owner().GetInParents<Canvas>()->Get<Rect>()->Height();
    GetRect().anchoredPosition.y = startHeight_ + ratio * screenHeight * factor + offset;
}

}
