/*
 * Steps a bar from one value to another within a second, frame by frame, and sets shine and hue on
 * its fill's material meanwhile.
 */
#include "game/challenges/spare/results/ShiningFill.h"

#include "engine/render/Material.h"
#include "engine/ui/Graphic.h"

namespace battle {

Routine ShiningFill(Ref<SizeSlider> bar, float from, float to) {
    Ref<Graphic> fill = bar->rectTransform->Get<Graphic>();
    auto set = [material = fill ? fill->material : nullptr](const char* name, float value) {
        if (material) material->Set(name, value);
    };
    set("_ShineIntensity", 1);
    // The bar may be destroyed during the wait for a frame, so it is tested each time.
    for (float time = 0; time < 1 && bar;) {
        // The cap makes the last step land exactly on the target.
        time = std::min(time + Time().FrameTime(), 1.0f);
        bar->SetValue(Lerp(from, to, time));
        set("_HueOffset", Lerp(0.3f, 0.0f, time));
        co_await NextFrame();
    }
    set("_ShineIntensity", 0);
}

}
