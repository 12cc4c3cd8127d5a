/*
 * Switches the canvas's scaler off before fitting it, so that its units are screen pixels.
 */
#include "tests/engine/paint/PaintTest.h"

#include "engine/ui/CanvasScaler.h"

namespace engine {

Ref<Canvas> PaintTest::MakePlainCanvas(int order) {
    auto canvas = MakeCanvas("canvas", order);
    canvas->Get<CanvasScaler>()->SetEnabled(false);
    canvas->FitScreen();
    return canvas;
}

}
