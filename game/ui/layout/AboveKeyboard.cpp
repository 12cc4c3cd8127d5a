#include "game/ui/layout/AboveKeyboard.h"

#include "engine/input/Input.h"
#include "engine/input/Screen.h"
#include "engine/ui/Canvas.h"
#include "game/core/device/DeviceUtils.h"

namespace ui {

void AboveKeyboard::OnFrame() {
    // A press on a button closes the keyboard: the button must stay under the finger until that is lifted.
    if (Input::Current->Held()) return;
    float ratio = DeviceUtils::GetKeyboardHeightRatio();
    if (ratio <= 0 && raised_ == 0) return;
    float scale = Owner().GetInParents<Canvas>()->ScaleFactor();
    auto corners = GetRect().WorldCorners();
    float covered = ratio * Screen::Current->Size().y + gap * scale - corners[0].y;
    float free = Screen::Current->SafeArea().Max().y - corners[1].y;
    float wanted = ratio > 0 ? std::max(0.0f, raised_ + std::min(covered, free) / scale) : 0;
    GetRect().anchoredPosition.y += wanted - raised_;
    raised_ = wanted;
}

}
