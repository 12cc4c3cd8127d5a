/*
 * Gives the paint tests a small screen, short ways to put widgets on it, and ways to ask for the
 * colours that come out. Put and Write place widgets by pixel areas measured from the parent's
 * lower left corner; At, Count and the matcher Shows then judge a fresh capture.
 */
#pragma once

#include "engine/input/Screen.h"
#include "engine/paint/Capture.h"
#include "engine/render/Sprite.h"
#include "engine/ui/Dock.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Widgets.h"
#include "tests/support/Test.h"

namespace engine {

inline void PrintTo(Pixel p, std::ostream* out) { *out << fmt::format("({}, {}, {}, {})", p.r, p.g, p.b, p.a); }

constexpr Color Red{1, 0, 0, 1}, Green{0, 1, 0, 1}, Blue{0, 0, 1, 1}, White{1, 1, 1, 1}, Black{0, 0, 0, 1};

// The channel that differs most decides, alpha included.
inline bool IsNear(Pixel a, Pixel b, int tolerance = 8) {
    return std::max({std::abs(a.r - b.r), std::abs(a.g - b.g), std::abs(a.b - b.b), std::abs(a.a - b.a)}) <= tolerance;
}
MATCHER_P(Shows, color, testing::PrintToString(ToPixel(color))) { return IsNear(arg, ToPixel(color)); }

/// A black screen of 200 x 200 with a canvas whose units are its pixels.
struct PaintTest : testing::Test {
    TestApp app;
    Ref<Canvas> canvas;

    PaintTest() {
        // The size has to be set before the canvas is made, because the canvas is fitted to the
        // screen at once.
        Screen::Current->width = Screen::Current->height = 200;
        canvas = MakePlainCanvas(0);
    }

    static Ref<Canvas> MakePlainCanvas(int order);

    template <class T>
    static Ref<T> Put(SceneObject& parent, Area area, Color color = White) {
        Ref<T> graphic = MakeWidget<T>("widget", parent);
        Dock(graphic->GetRect(), Align::LowerLeft, area.Size(), area.Min());
        graphic->color = color;
        return graphic;
    }
    template <class T>
    Ref<T> Put(Area area, Color color = White) {
        return Put<T>(canvas->Owner(), area, color);
    }
    static Ref<Label> Write(SceneObject& parent, std::string text, Area area, Color color = White) {
        auto label = Put<Label>(parent, area, color);
        label->text = std::move(text);
        label->fontSize = 30;
        // Without wrapping, a long text runs on past its area in one line. Without catching
        // touches, a caption doesn't take the taps meant for the button below it.
        label->wrapping = label->catchesTouches = false;
        return label;
    }
    Ref<Label> Write(std::string text, Area area = {0, 0, 200, 36}, Color color = White) {
        return Write(canvas->Owner(), std::move(text), area, color);
    }

    /// With y up.
    static Pixel At(int x, int y) { return Capture(200, 200).At(x, 199 - y); }
    /// How many pixels of an area have about this colour.
    static int Count(Color color, Area area = {0, 0, 200, 200}) {
        Bitmap picture = Capture(200, 200);
        Pixel wanted = ToPixel(color);
        int count = 0;
        // The far edges don't count: {0, 0, 30, 36} covers columns 0 to 29 and rows 0 to 35. The
        // area must lie on the screen, as nothing is clipped here. The tolerance of 60 lets in
        // softened edges of letters.
        for (int y = RoundToInt(area.y); y < area.y + area.height; ++y)
            for (int x = RoundToInt(area.x); x < area.x + area.width; ++x)
                count += IsNear(picture.At(x, 199 - y), wanted, 60);
        return count;
    }
};

}
