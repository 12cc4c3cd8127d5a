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
    float lowerEdge = GetRect().WorldCorners()[0].y / scale - raised_;
    float keyboard = ratio * Screen::Current->Size().y / scale;
    float wanted = ratio > 0 ? std::max(0.0f, keyboard + gap - lowerEdge) : 0;
    GetRect().anchoredPosition.y += wanted - raised_;
    raised_ = wanted;
}

}
