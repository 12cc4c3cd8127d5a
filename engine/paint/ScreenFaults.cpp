/*
 * Looks over the canvases as they stand and describes in words what is wrong with them.
 * UncoveredGraphics first drops what lies below the topmost shade or page; texts and controls are
 * then picked from the rest and judged apart. Texts are measured by their letters, compared with a
 * picture of the screen and with one another. Controls are tested with a hit at their middle and
 * by their size in millimetres. The shares used as limits leave room for small overhangs.
 */
#include "engine/paint/ScreenFaults.h"

#include "engine/input/Screen.h"
#include "engine/paint/Capture.h"
#include "engine/paint/Span.h"
#include "engine/text/Unicode.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/GraphicOrder.h"
#include "engine/ui/HitTest.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Label.h"

namespace engine {

namespace {

using Faults = std::vector<std::string>;

constexpr float SmallestControlMillimetres = 5;
/// Between the darkest and the brightest pixel where a text stands, of 765.
constexpr int LeastContrast = 120;

Span WholeScreen() { return {{0, 0}, Screen::Current->Size()}; }
Span SafeArea() { return {Screen::Current->SafeArea().Min(), Screen::Current->SafeArea().Max()}; }
bool IsFaded(const Component& component) { return GroupState::Of(component.Owner()).alpha < 0.5f; }
// Asks how much of the screen the widget covers after its masks, not how much of the widget is on
// the screen.
bool FillsScreen(const Widget& widget) {
    return WholeScreen().PartIn(SpanOf(widget.GetRect()).Cut(OpeningOf(widget.Owner()))) > 0.9f;
}

/// A shade that leaves one place free is several pieces of one colour, which lie around it.
bool SurroundsWindow(const Graphic& piece) {
    // Takes the box around all active siblings of the same colour, this piece included. Four
    // strips around a window thus count as one shade, though none of them fills the screen alone.
    const SceneObject* parent = piece.Owner().ParentObject();
    if (!parent) return false;
    Span all;
    for (const auto& child : parent->Children()) {
        auto other = child->Get<Graphic>();
        if (!other || !other->ActiveAndEnabled() || other->color != piece.color) continue;
        const Span span = SpanOf(other->GetRect());
        all.Add(span.min);
        all.Add(span.max);
    }
    return WholeScreen().PartIn(all) > 0.995f;
}

std::string PathOf(const SceneObject& object) {
    return object.ParentObject() ? PathOf(*object.ParentObject()) + "/" + object.name : object.name;
}

/// From the topmost shade or page on: all below it waits until that has gone.
std::vector<Ref<Graphic>> UncoveredGraphics() {
    // The order runs from the bottom to the top, so the search goes backwards to meet the topmost
    // cover first. Labels and faded graphics hide nothing and don't count.
    auto graphics = GraphicsInOrder();
    auto cover = std::find_if(graphics.rbegin(), graphics.rend(), [](const Ref<Graphic>& graphic) {
        return graphic->catchesTouches && graphic->color.a > 0.3f && !graphic.As<Label>() && !IsFaded(*graphic) &&
               (FillsScreen(*graphic) || SurroundsWindow(*graphic));
    });
    // The base of a reverse iterator lies one behind its element, so prev gives the cover itself.
    // It stays in the list, with all that is above it.
    if (cover != graphics.rend()) graphics.erase(graphics.begin(), std::prev(cover.base()));
    return graphics;
}

struct ShownText {
    Ref<Label> label;
    /// Around its letters, and what masks leave of that.
    Span whole, seen;

    std::string Name() const {
        return fmt::format("{} \"{}\"", PathOf(label->Owner()), ToUtf8(ToUtf16(label->PlainText()).substr(0, 30)));
    }
};

/// Without the room above and below them.
Span SpanOfLetters(Label& label) {
    // The box is gathered in the label's own space, cutting a fifth off the bottom and the top of
    // each glyph. Its four corners are then placed on the screen, so a turned label gets the
    // upright box around it.
    Span own, onScreen;
    for (auto& glyph : label.Glyphs()) {
        if (!glyph.visible) continue;
        own.Add(Lerp(glyph.corners[0], glyph.corners[1], 0.2f));
        own.Add(Lerp(glyph.corners[3], glyph.corners[2], 0.8f));
    }
    // Without visible letters the span is empty, and TextsOf then drops the label.
    if (own.Area() == 0) return {};
    for (Vec2 corner : {own.min, Vec2(own.min.x, own.max.y), own.max, Vec2(own.max.x, own.min.y)})
        onScreen.Add(label.Place().ToWorld({corner, 0}));
    return onScreen;
}

std::vector<ShownText> TextsOf(const std::vector<Ref<Graphic>>& graphics) {
    std::vector<ShownText> texts;
    for (auto& graphic : graphics) {
        auto label = graphic.As<Label>();
        if (!label || label->color.a < 0.1f || IsFaded(*label)) continue;
        Span whole = SpanOfLetters(*label), opening = OpeningOf(label->Owner());
        // A field shows as much of a long text as it has room for.
        if (auto field = label->Owner().GetInParents<InputField>(); field && field->label == label)
            whole = whole.Cut(SpanOf(field->GetRect()));
        // A text that is more than half masked, such as a row scrolled out of its list, isn't
        // meant to be read now. For the others both spans are kept: the whole one for the button,
        // the seen one for the screen.
        if (whole.PartIn(opening) >= 0.5f) texts.push_back({label, whole, whole.Cut(opening)});
    }
    return texts;
}

/// A text that can't be seen leaves the picture smooth.
bool IsSmooth(const Bitmap& picture, const Span& onScreen) {
    Vec2 size(picture.Width(), picture.Height());
    // From pixels of the screen to those of the picture, which may be smaller, and cut so that At
    // isn't asked for anything outside.
    Span span = (onScreen * (size / Screen::Current->Size())).Cut({{0, 0}, size});
    glm::ivec2 min(span.min), max(span.max);
    // The start values lie the wrong way round, so a span without pixels counts as smooth.
    int darkest = 765, brightest = 0;
    // Stops after the first row that shows enough contrast. White on light grey, 765 against 690,
    // differs by just 75 and stays smooth.
    for (int y = min.y; y < max.y && brightest - darkest < LeastContrast; ++y)
        for (int x = min.x; x < max.x; ++x) {
            // Rows of the picture count from the top, the span's y from the bottom.
            Pixel pixel = picture.At(x, picture.Height() - 1 - y);
            darkest = std::min(darkest, pixel.r + pixel.g + pixel.b);
            brightest = std::max(brightest, pixel.r + pixel.g + pixel.b);
        }
    return brightest - darkest < LeastContrast;
}

// Gives the first fault that applies, or null. The place is tested before the pixels, so a text
// beyond the edge is reported as that and not as invisible.
const char* FaultOf(const ShownText& text, const Bitmap& picture) {
    if (text.seen.PartIn(WholeScreen()) < 0.98f) return "runs off the screen";
    if (text.seen.PartIn(SafeArea()) < 0.9f) return "leaves the safe area";
    auto control = text.label->Owner().GetInParents<Control>();
    // Measures the whole text, because a mask on the button would otherwise hide that it is too
    // long.
    if (control && text.whole.PartIn(SpanOf(control->GetRect())) < 0.95f) return "runs out of its button";
    return IsSmooth(picture, text.seen) ? "can't be seen" : nullptr;
}

// Takes the larger of the two shares, so a small text that lies within a large one counts although
// it covers little of it. Texts of different sorting canvases aren't compared.
bool Overlap(const ShownText& a, const ShownText& b) {
    return std::max(a.seen.PartIn(b.seen), b.seen.PartIn(a.seen)) > 0.1f &&
           a.label->GetCanvas()->SortingCanvas() == b.label->GetCanvas()->SortingCanvas();
}

void CheckTexts(const std::vector<ShownText>& texts, Faults& faults) {
    if (texts.empty()) return;
    // Half the size in each direction is enough to judge contrast and leaves a quarter of the
    // pixels to read.
    Bitmap picture = Capture(Screen::Current->width / 2, Screen::Current->height / 2);
    // Holds the texts without a fault of their own so far, all of them lower than the next. A
    // faulty text is left out, so it isn't reported again for lying on others.
    std::vector<ShownText> sound;
    for (const ShownText& text : texts) {
        if (const char* fault = FaultOf(text, picture)) {
            faults.push_back(fmt::format("{} {}", text.Name(), fault));
            continue;
        }
        for (const ShownText& lower : sound)
            if (Overlap(text, lower)) faults.push_back(fmt::format("{} lies on {}", text.Name(), lower.Name()));
        sound.push_back(text);
    }
}

/// Those that the player is meant to operate now. A shade that closes its popup is none: the popup lies on its middle.
std::vector<Ref<Control>> ControlsOf(const std::vector<Ref<Graphic>>& graphics) {
    std::vector<Ref<Control>> controls;
    for (auto& graphic : graphics) {
        auto control = graphic->Owner().GetInParents<Control>();
        // A control often has several graphics, such as a background and a label, but is listed
        // once.
        if (!control || !control->Responds() || std::ranges::find(controls, control) != controls.end()) continue;
        if (GroupState::Of(control->Owner()).blocksTouches && !IsFaded(*control) && !FillsScreen(*control))
            controls.push_back(control);
    }
    return controls;
}

std::optional<std::string> FaultOf(const Ref<Control>& control) {
    Span whole = SpanOf(control->GetRect()), seen = whole.Cut(OpeningOf(control->Owner()));
    // Mostly masked, so it isn't judged at all.
    if (seen.Area() < whole.Area() / 2) return {};
    Vec2 middle = seen.Middle();
    // Clamping changes just a point that lies outside, so a difference means that the middle is
    // off the screen.
    if (middle != glm::clamp(middle, Vec2(0), Screen::Current->Size())) return "is off the screen";
    Ref<SceneObject> hit = HitAt(middle);
    // A hit on any child of the control is as good as one on itself. Something else in front, or
    // nothing, means that a tap doesn't reach it.
    if (!hit || hit->GetInParents<Control>() != control)
        return fmt::format("can't be tapped: {} is there", hit ? PathOf(*hit) : "nothing");
    // An inch has 25.4 mm: 60 pixels at 320 dpi are 4.8 mm, which is too small. The shorter side
    // decides, without regard to masks.
    float millimetres = std::min(whole.Size().x, whole.Size().y) / Screen::Current->dpi * 25.4f;
    if (millimetres < SmallestControlMillimetres) return fmt::format("is only {:.1f} mm small", millimetres);
    return {};
}

}

std::vector<std::string> FindScreenFaults() {
    Faults faults;
    auto graphics = UncoveredGraphics();
    CheckTexts(TextsOf(graphics), faults);
    for (auto& control : ControlsOf(graphics))
        if (auto fault = FaultOf(control)) faults.push_back(fmt::format("{} {}", PathOf(control->Owner()), *fault));
    return faults;
}

}
