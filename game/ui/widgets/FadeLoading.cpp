#include "game/ui/widgets/FadeLoading.h"

#include "engine/tween/Tween.h"
#include "game/ui/widgets/ImageExtensions.h"

namespace ui {

Routine FadeLoading::Pulse() {
    for (auto& dot : dotImages) ImageExtensions::SetAlpha(dot, 1);
    co_await NextFrame();
    // The last dot starts 0.3 s after the first. One dot alone has nobody to wait for.
    float step = 0.3f / static_cast<float>(std::max<size_t>(2, dotImages.size()) - 1);
    for (auto& dot : std::vector(dotImages)) {
        pulses_.push_back(Tween::Fade(dot, minAlpha, 0.6).BackAndForth().Unscaled());
        co_await RealSeconds(step);
    }
}

void FadeLoading::OnDisabled() {
    pulsing_.Stop();
    for (auto& pulse : std::exchange(pulses_, {})) pulse.Kill();
}

}
