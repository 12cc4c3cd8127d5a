#include "engine/paint/ScreenFaults.h"

#include <algorithm>

#include "engine/input/Screen.h"
#include "engine/paint/Painter.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Control.h"
#include "engine/ui/HitTest.h"
#include "engine/ui/Label.h"
#include "engine/ui/Mask.h"
#include "engine/ui/PointerEvent.h"
#include "engine/ui/TouchHandlers.h"

namespace engine {

namespace {

struct Span {
    Vec2 min{1e9f, 1e9f}, max{-1e9f, -1e9f};
    void Add(Vec2 point) { min = glm::min(min, point), max = glm::max(max, point); }
    bool Empty() const { return min.x >= max.x || min.y >= max.y; }
    Vec2 Size() const { return max - min; }
    Span Cut(const Span& other) const { return {glm::max(min, other.min), glm::min(max, other.max)}; }
    float Area() const { return Empty() ? 0 : Size().x * Size().y; }
};

Span SpanOf(const Rect& rect) {
    Span span;
    for (Vec3 corner : rect.WorldCorners()) span.Add(Vec2(corner));
    return span;
}

/// What masks above leave of it.
Span Visible(Span span, const SceneObject& object) {
    for (const SceneObject* above = object.ParentObject(); above; above = above->ParentObject())
        if (auto mask = above->Get<Mask>(); mask && mask->Enabled()) span = span.Cut(SpanOf(mask->GetRect()));
    return span;
}

std::string PathOf(const SceneObject& object) {
    std::string path = object.name;
    for (const SceneObject* above = object.ParentObject(); above; above = above->ParentObject())
        path = above->name + "/" + path;
    return path;
}

struct ShownText {
    Ref<Label> label;
    Span span;
};

}

std::vector<std::string> FindScreenFaults() {
    std::vector<std::string> faults;
    Vec2 size = Screen::Current->Size();
    Span screen{{0, 0}, size};
    Bitmap picture = Capture(static_cast<int>(size.x) / 2, static_cast<int>(size.y) / 2);

    // Under a shade over the whole screen everything waits for a popup to close.
    int lowest = std::numeric_limits<int>::min();
    for (auto& graphic : FindAll<Graphic>())
        if (auto canvas = graphic->Enabled() && graphic->catchesTouches && graphic->color.a > 0.3f
                              ? graphic->GetCanvas()
                              : nullptr;
            canvas && SpanOf(graphic->GetRect()).Cut(screen).Area() > screen.Area() * 0.9f &&
            GroupState::Of(graphic->Owner()).alpha > 0.5f)
            lowest = std::max(lowest, canvas->SortingCanvas()->sortingOrder);
    auto waits = [&](const Ref<Canvas>& canvas) { return canvas->SortingCanvas()->sortingOrder < lowest; };

    std::vector<ShownText> texts;
    for (auto& label : FindAll<Label>()) {
        if (!label->Enabled() || !label->GetCanvas() || waits(label->GetCanvas()) ||
            GroupState::Of(label->Owner()).alpha < 0.5f || label->color.a < 0.1f)
            continue;
        Span span;
        for (auto& glyph : label->Glyphs())
            if (glyph.visible)
                for (size_t i = 0; i < 4; ++i) {
                    // Without the room above and below the letters.
                    Vec3 up = (glyph.corners[1] - glyph.corners[0]) * (i == 1 || i == 2 ? -0.2f : 0.2f);
                    span.Add(Vec2(label->Place().ToWorld(glyph.corners[i] + up)));
                }
        Span seen = Visible(span, label->Owner());
        if (span.Empty() || seen.Area() < span.Area() * 0.5f) continue;
        std::string name = fmt::format("{} \"{}\"", PathOf(label->Owner()), label->PlainText().substr(0, 30));
        if (seen.Cut(screen).Area() < seen.Area() * 0.98f) {
            faults.push_back(name + " runs off the screen");
            continue;
        }
        if (Area safe = Screen::Current->SafeArea(); seen.Cut({safe.Min(), safe.Max()}).Area() < seen.Area() * 0.9f)
            faults.push_back(name + " leaves the safe area");
        if (auto control = label->Owner().GetInParents<Control>()) {
            Span box = SpanOf(control->GetRect());
            if (span.Cut(box).Area() < span.Area() * 0.95f) faults.push_back(name + " runs out of its button");
        }
        // Text that can't be seen leaves a smooth picture.
        int low = 255 * 3, high = 0;
        for (int y = static_cast<int>(size.y - seen.max.y) / 2; y < static_cast<int>(size.y - seen.min.y) / 2; ++y)
            for (int x = static_cast<int>(seen.min.x) / 2; x < static_cast<int>(seen.max.x) / 2; ++x) {
                Pixel p = picture.At(std::clamp(x, 0, picture.Width() - 1), std::clamp(y, 0, picture.Height() - 1));
                low = std::min(low, p.r + p.g + p.b), high = std::max(high, p.r + p.g + p.b);
            }
        if (high - low < 120) {
            faults.push_back(name + " can't be seen");
            continue;
        }
        for (auto& other : texts)
            if (other.span.Cut(seen).Area() > 0.1f * std::min(other.span.Area(), seen.Area()) &&
                other.label->GetCanvas()->SortingCanvas() == label->GetCanvas()->SortingCanvas())
                faults.push_back(fmt::format("{} lies on {} \"{}\"", name, PathOf(other.label->Owner()),
                                             other.label->PlainText().substr(0, 30)));
        texts.push_back({label, seen});
    }

    for (auto& control : FindAll<Control>()) {
        if (!control->Responds() || !control->GetCanvas() || waits(control->GetCanvas()) ||
            GroupState::Of(control->Owner()).alpha < 0.5f)
            continue;
        if (!GroupState::Of(control->Owner()).blocksTouches) continue;
        Span span = SpanOf(control->GetRect()), seen = Visible(span, control->Owner());
        if (seen.Area() < span.Area() * 0.5f) continue;
        Vec2 middle = (seen.min + seen.max) * 0.5f;
        if (middle.x < 0 || middle.y < 0 || middle.x > size.x || middle.y > size.y) {
            faults.push_back(PathOf(control->Owner()) + " is off the screen");
            continue;
        }
        Ref<SceneObject> hit = HitAt(middle);
        if (hit && hit->GetInParents<Control>() == control) {
            float inches = std::min(span.Size().x, span.Size().y) / Screen::Current->dpi;
            if (inches < 0.2f)
                faults.push_back(fmt::format("{} is only {:.1f} mm small", PathOf(control->Owner()), inches * 25.4f));
            continue;
        }
        faults.push_back(
            fmt::format("{} can't be tapped: {} is there", PathOf(control->Owner()), hit ? PathOf(*hit) : "nothing"));
    }
    return faults;
}

}
