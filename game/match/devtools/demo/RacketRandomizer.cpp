/*
 * Draws two random colours when the racket is created, and sets them on its first two materials.
 */
#include "game/match/devtools/demo/RacketRandomizer.h"

#include "engine/app/Random.h"
#include "engine/render/MeshRenderer.h"

namespace match {

namespace {

/// `hue` goes from 0 to 1 once around the colours.
Color FromHue(float hue, float saturation, float value) {
    // Hue 0 at full saturation gives red: shift 0 puts `place` at 0, and |0 - 3| - 1 = 2 is
    // clamped to 1, while green lands at 4 and gets 0.
    auto channel = [&](float shift) {
        float place = 6 * (hue + shift - std::floor(hue + shift));
        return value * Lerp(1.0f, Clamp01(std::abs(place - 3) - 1), saturation);
    };
    return {channel(0), channel(2.0f / 3), channel(1.0f / 3)};
}

Color Draw(float leastSaturation, float mostSaturation) {
    float hue = Chance().Value(), saturation = Chance().Range(leastSaturation, mostSaturation);
    return FromHue(hue, saturation, Chance().Range(0.8f, 1.0f));
}

}

void RacketRandomizer::OnCreated() {
    auto racket = Get<MeshRenderer>();
    racket->OwnMaterial(0)->SetColor(Draw(0.8f, 1));
    racket->OwnMaterial(1)->SetColor(Draw(0, 0.2f));
}

}
