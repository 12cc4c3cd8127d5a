#include "game/match/devtools/overlays/FPSDisplay.h"

namespace match {

/// The frame after a reading only starts the timer again.
void FPSDisplay::OnFrame() {
    float frame = Time().UnscaledFrameTime();
    if (frame <= 0) return;
    seconds_ = seconds_ > 0 ? Lerp(seconds_, frame, 0.2f) : frame;
    timer_ = timer_ <= 0 ? refresh : timer_ - seconds_;
    if (timer_ <= 0) avgFramerate = static_cast<int>(1 / seconds_);
    text_->text = ToText(avgFramerate);
}

}
