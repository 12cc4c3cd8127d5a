/*
 * Puts pages and popup cards together on canvases of their own, out of rows, columns, texts, icons
 * and buttons. MakePage stacks a header, a growing body and a last row inside the safe area, and
 * MakeCard lays a column as high as its content over a dark shade. Rows and columns come from
 * MakeBox, whose layouts size their children by what these ask for; Grow and FixSize write such
 * wishes into the child's LayoutElement. Colours are taken from the current theme, with fixed ones
 * to fall back on.
 */
#include "game/ui/build/Build.h"

#include "engine/render/Sprite.h"
#include "engine/ui/ContentSizeFitter.h"
#include "engine/ui/HorizontalLayout.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/Mask.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Shadow.h"
#include "engine/ui/VerticalLayout.h"
#include "engine/ui/Widgets.h"
#include "game/ui/layout/SafeAreaManager.h"
#include "game/ui/theme/ThemeManager.h"

namespace ui {

namespace {

// The fallback lets screens be built while no theme is set. The colour is looked up at the call
// and returned by value, so an object already built keeps its old colour when the theme changes.
Color Themed(const char* name, Color otherwise) {
    return *ThemeManager::currentTheme ? ThemeManager::GetColor(name) : otherwise;
}

template <class Layout>
SceneObject& MakeBox(const char* name, SceneObject& parent, const Box& box) {
    SceneObject& object = MakeWidget<Rect>(name, parent)->Owner();
    if (box.color.a > 0)
        object.Add<Image>([&](Image& back) {
            back.sprite = Rounded();
            back.type = Image::Type::Sliced;
            back.color = box.color;
        });
    object.Add<Layout>([&](Layout& layout) {
        layout.spacing = box.gap;
        layout.padding = {box.inset, box.inset, box.inset, box.inset};
        // Columns begin at their top, whatever the side.
        layout.childAlignment =
            std::is_same_v<Layout, VerticalLayout> ? static_cast<Align>(static_cast<int>(box.align) % 3) : box.align;
        layout.controlWidth = layout.controlHeight = true;
        // A column widens its children to its own width; in a row they keep theirs unless one is
        // flexible.
        layout.expandWidth = std::is_same_v<Layout, VerticalLayout>;
    });
    return object;
}

void Fill(SceneObject& object) { object.Get<Rect>()->FillParent(); }

}

Color Tone::Text() { return Themed("generalTextColor", {0.96f, 0.97f, 1}); }
Color Tone::Dim() { return Themed("subTitleTextColor", {0.66f, 0.7f, 0.82f}); }
Color Tone::Back() { return Themed("plainBGColor", {0.07f, 0.09f, 0.17f}); }
Color Tone::Card() { return Themed("bgPopupColor", {0.14f, 0.17f, 0.29f}); }
Color Tone::Accent() { return Themed("dotsColor", {0.16f, 0.52f, 0.96f}); }
// The same green under any theme, unlike its neighbours, which ask the theme first.
Color Tone::Good() { return {0.2f, 0.75f, 0.42f}; }
Color Tone::Bad() { return Themed("errorTextColor", {0.93f, 0.3f, 0.33f}); }

std::shared_ptr<Sprite> Rounded() {
    // Made at the first call and then shared, so a change to this sprite would show on all grounds
    // that use it.
    static const auto sprite = [] {
        constexpr int size = 48;
        Bitmap disc(size, size);
        for (int y = 0; y < size; ++y)
            for (int x = 0; x < size; ++x) {
                // How deep the pixel's centre lies inside a circle of radius 24, negative outside
                // it. Pixel (24, 0) has its centre about 23.51 from the middle, which gives 0.49;
                // the corner pixel (0, 0) gives about -9.2.
                float inside = size / 2.0f - glm::length(Vec2(x + 0.5f, y + 0.5f) - size / 2.0f);
                // Adding 0.5 spreads the edge over one pixel, which smooths it: 0.49 becomes an
                // alpha of 253, and the corner is cut to 0.
                disc.At(x, y) = {255, 255, 255, static_cast<uint8_t>(255 * Clamp01(inside + 0.5f))};
            }
        auto made = std::make_shared<Sprite>(std::make_shared<Texture>(std::move(disc), "Rounded"));
        made->texture->builtIn = true;
        // Leaves 48 - 2 * 23 = 2 pixels in the middle to stretch, so the corners stay round at any
        // size of box.
        made->border = 23;
        return made;
    }();
    return sprite;
}

SceneObject& Row(SceneObject& parent, const Box& box) { return MakeBox<HorizontalLayout>("Row", parent, box); }
SceneObject& Column(SceneObject& parent, const Box& box) { return MakeBox<VerticalLayout>("Column", parent, box); }

SceneObject& List(SceneObject& parent, const Box& box) {
    SceneObject& view = MakeWidget<Image>("List", parent)->Owner();
    view.Get<Image>()->color = Tone::None;
    // Cuts off the rows that are scrolled beyond the view.
    view.Add<Mask>();
    Grow(view);
    SceneObject& content = Column(view, box);
    Ref<Rect> rect = content.Get<Rect>();
    // Held to the view's upper edge over its whole width. With the pivot on top as well, the
    // content grows downwards when the fitter makes it higher, and the first row stays where it
    // is.
    rect->anchorMin = {0, 1};
    rect->anchorMax = rect->pivot = {1, 1};
    rect->sizeDelta = {0, 0};
    content.Add<ContentSizeFitter>(
        [](ContentSizeFitter& fitter) { fitter.vertical = ContentSizeFitter::Fit::Preferred; });
    view.Add<ScrollView>([&](ScrollView& made) {
        made.content = rect;
        made.horizontal = false;
    });
    return content;
}

Ref<Label> Write(SceneObject& parent, std::string text, float size, Color color) {
    auto label = MakeLabel("Text", parent, std::move(text));
    label->fontSize = size;
    label->color = color;
    // Goes by size alone; a caller who wants otherwise sets it afterwards, as Tappable does.
    label->bold = size >= Large;
    label->alignment = Align::MiddleLeft;
    label->catchesTouches = false;
    return label;
}

Ref<Image> Icon(SceneObject& parent, const char* picture, float size) {
    auto image = MakeWidget<Image>(picture, parent, Vec2(size));
    image->sprite = std::make_shared<Sprite>(picture, Vec2(size));
    // A picture that isn't square keeps its shape within the square.
    image->preserveAspect = true;
    image->catchesTouches = false;
    FixSize(image->Owner(), Vec2(size));
    return image;
}

Ref<Button> Tappable(SceneObject& parent, std::string text, Color color) {
    SceneObject& object = Row(parent, {.inset = 20, .color = color, .align = Align::Center});
    // The name has to be formed before `text` is moved into the label.
    object.name = "Button " + text;
    object.Add<LayoutElement>([](LayoutElement& size) {
        size.minHeight = size.minWidth = Touchable;
        size.priority = 0; // more where the text needs it
    });
    object.Add<Shadow>([&](Shadow& edge) {
        // The ground's own colour at 60 percent: a red of 0.5 becomes 0.3. It shows as an edge 6
        // units below the button.
        edge.color = {color.r * 0.6f, color.g * 0.6f, color.b * 0.6f};
        edge.distance = {0, -6};
    });
    auto label = Write(object, std::move(text), Normal);
    label->alignment = Align::Center;
    label->bold = true;
    label->wrapping = false;
    return object.Add<Button>([](Button& button) { button.colors.selected = {0.9f, 0.9f, 0.9f}; });
}

Ref<Button> Tab(SceneObject& parent, const char* picture, std::string text) {
    // Grow runs when the column already stands in its parent. In a row the tabs share the spare
    // width, but a longer word still makes its tab wider, as the preferred widths stay.
    SceneObject& tab = Grow(Column(parent, {.gap = 2, .inset = 10, .color = Tone::Card(), .align = Align::Center}));
    Icon(tab, picture, 52);
    Write(tab, std::move(text), Small)->alignment = Align::Center;
    return tab.Add<Button>();
}

SceneObject& Grow(SceneObject& object) {
    // FixSize uses the same element and leaves the flexible sides alone, so the two can be called
    // in either order.
    auto size = object.GetOrAdd<LayoutElement>();
    // Only along the parent's way: the other side would hand it on to all above.
    bool beside = object.ParentObject() && object.ParentObject()->Get<HorizontalLayout>();
    (beside ? size->flexibleWidth : size->flexibleHeight) = 1;
    return object;
}

void FixSize(SceneObject& object, Vec2 size) {
    auto fixed = object.GetOrAdd<LayoutElement>();
    fixed->minWidth = fixed->preferredWidth = size.x;
    fixed->minHeight = fixed->preferredHeight = size.y;
    // Puts the fixed size above what the content asks for, such as the natural size of an image.
    fixed->priority = 2;
}

Page MakePage(const char* name, int sortingOrder) {
    auto canvas = MakeCanvas(name, sortingOrder);
    auto back = MakeWidget<Image>("Back", canvas->Owner());
    back->color = Tone::Back();
    // The ground fills the whole canvas, while the column below is handed to the SafeAreaManager,
    // so the colour also reaches the margins outside the safe area.
    back->GetRect().FillParent();
    SceneObject& safe = Column(canvas->Owner(), {.gap = 16, .inset = 20});
    Fill(safe);
    canvas->Owner().Add<SafeAreaManager>(
        [&](SafeAreaManager& area) { area.targetRectTransfromList = {safe.Get<Rect>()}; });
    SceneObject& header = Row(safe);
    SceneObject& body = Column(safe, {.gap = 16});
    // Of the three parts the body alone grows, which pushes the last row to the bottom. That row
    // is made in the return statement, after the body, because a column stands its children in the
    // order they were made.
    Grow(body);
    return {canvas, header, body, Row(safe, {.gap = 8})};
}

SceneObject& MakeCard(const char* name, int sortingOrder) {
    auto canvas = MakeCanvas(name, sortingOrder);
    auto shade = MakeWidget<Image>("Shade", canvas->Owner());
    shade->color = {0, 0, 0, 0.65f};
    shade->GetRect().FillParent();
    SceneObject& card = Column(canvas->Owner(), {.gap = 24, .inset = 36, .color = Tone::Card()});
    // Takes 600 of the canvas's 750 units, which leaves 150 for the two sides. The height comes
    // from the fitter below.
    card.Get<Rect>()->sizeDelta.x = 600;
    card.Add<ContentSizeFitter>([](ContentSizeFitter& fitter) { fitter.vertical = ContentSizeFitter::Fit::Preferred; });
    return card;
}

}
