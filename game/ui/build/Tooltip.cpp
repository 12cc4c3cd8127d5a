#include "game/ui/build/Tooltip.h"

#include "engine/input/Screen.h"
#include "game/ui/build/Build.h"

namespace ui {

namespace {

/// Keeps its object above a widget, and as far sideways as it takes to be whole on the screen.
class HoversAbove : public Widget {
public:
    Ref<Rect> widget;

    void OnLateFrame() override {
        constexpr float Margin = 16;
        auto canvas = GetCanvas();
        if (!canvas || !widget) return;
        auto corners = widget->WorldCorners();
        Vec3 place = (corners[1] + corners[2]) / 2.0f;
        float scale = canvas->ScaleFactor(), half = (GetRect().Width() / 2 + Margin) * scale;
        place.x = std::max(half, std::min(place.x, Screen::Current->Size().x - half));
        place.y += Margin * scale;
        Place().SetPosition(place);
    }
};

}

// Beside the widget, not on it: one that is shut off is faint with all that stands on it.
Ref<Label> MakeBubble(SceneObject& widget, float width) {
    SceneObject& bubble = Column(*widget.Parent(), {.inset = 20, .color = Tone::Text(), .align = Align::Center});
    bubble.name = "Bubble";
    bubble.SetActive(false);
    bubble.Get<Image>()->catchesTouches = false;
    FitHeight(Pin(bubble, {0.5f, 0}, {width, 0}));
    bubble.Add<HoversAbove>([&](HoversAbove& hover) { hover.widget = widget.Get<Rect>(); });
    return Write(bubble, "", Small + 2, Tone::Ink());
}

}
