/*
 * Builds whole pages and ties them to their panels. `MakePage` stacks a canvas, a sheet with
 * ground and banner, and a safe column with header, body and footer. `MakePanel` calls it first,
 * then `Connect` and the caller's `fill` while the panel is being added. Colours are taken at
 * building time, so an `AreaHue` must be alive until the page is done.
 */
#include "game/ui/build/Page.h"

#include "engine/ui/Widgets.h"
#include "game/ui/build/Boxes.h"
#include "game/ui/build/Controls.h"
#include "game/ui/build/Displays.h"
#include "game/ui/layout/SafeAreaManager.h"
#include "game/ui/theme/ThemeManager.h"
#include "game/ui/theme/TwoColorGradient.h"

namespace ui {

namespace {

/// A second tap while the panel slides out must not leave the next one too.
class BackArrow : public Component {
public:
    Ref<Panel> panel;

    void GoBack() {
        if (panel && panel->IsShowing) panel->OnDeviceBack();
    }
};

/// Faint lines, so that a page with little on it doesn't look empty.
void DrawCourt(SceneObject& sheet) {
    // From corner to corner, in parts of the screen.
    constexpr Vec2 lines[][2] = {{{0.06f, 0.03f}, {0.06f, 0.45f}}, {{0.17f, 0.03f}, {0.17f, 0.45f}},
                                 {{0.83f, 0.03f}, {0.83f, 0.45f}}, {{0.94f, 0.03f}, {0.94f, 0.45f}},
                                 {{0.06f, 0.03f}, {0.94f, 0.03f}}, {{0.17f, 0.22f}, {0.83f, 0.22f}},
                                 {{0.5f, 0.22f}, {0.5f, 0.45f}},   {{0, 0.45f}, {1, 0.45f}}};
    // Each line is an image with its anchors at the line's two ends. They agree in one direction,
    // where just the size of 5 is left as its thickness.
    SceneObject& court = Stretch(MakeWidget<Rect>("Court", sheet)->Owner());
    for (const auto& [from, to] : lines) {
        auto line = MakeWidget<Image>("Line", court, Vec2(5));
        line->color = Tone::Text().WithAlpha(0.05f);
        line->catchesTouches = false;
        line->GetRect().anchorMin = from;
        line->GetRect().anchorMax = to;
    }
}

}

SceneObject& MakeLayer(std::string name, int order) {
    auto canvas = MakeCanvas(std::move(name), order);
    // At the order `Screen` the canvas doesn't override, which lets one below another canvas
    // follow that one.
    canvas->overrideSorting = order != SortingOrder::Screen;
    canvas->GetRect().FillParent();
    if (canvas->ActiveAndEnabled()) canvas->FitScreen();
    return canvas->Owner();
}

SceneObject& SafeColumn(SceneObject& parent) {
    SceneObject& column = Stretch(Column(parent, {.gap = 20, .inset = 24}));
    column.name = "Safe";
    // The manager sits on the parent but has the column as its target, so the parent's ground
    // still reaches the screen's edges.
    parent.Add<SafeAreaManager>([&](SafeAreaManager& area) { area.targetRectTransfromList = {column.Get<Rect>()}; });
    return column;
}

Ref<Image> PageGround(SceneObject& object) {
    const std::vector<Color>& colors = ThemeManager::Current().commonBGGradient;
    object.Add<TwoColorGradient>([&](TwoColorGradient& sky) {
        sky.color1 = colors.empty() ? Tone::Back() : AreaHue::Turned(colors.front());
        // `Tone::Back` is turned by the area's hue already; turning it again would shift it twice.
        sky.color2 = colors.empty() ? Tone::Back() : AreaHue::Turned(colors.back());
    });
    return object.Add<Image>();
}

void AreaBanner(SceneObject& sheet, const std::string& emblem) {
    constexpr float height = 460;
    const Vec2 middle{0.7f, 0.85f};
    Ref<Image> light = Fading(sheet, Tone::Accent().WithAlpha(0.75f), Tone::Accent().WithAlpha(0), "Banner");
    light->catchesTouches = false;
    light->GetRect().anchorMin.y = 1;
    // With the lower anchor moved to the upper edge, the offsets measure from there: the light
    // reaches 460 down.
    light->GetRect().SetOffsets({0, -height}, {0, 0});
    for (float size : {620.0f, 400.0f}) {
        auto ring = MakeWidget<Image>("Ring", light->Owner());
        ring->sprite = LargeDisc();
        ring->color = Tone::Text().WithAlpha(0.05f);
        ring->catchesTouches = false;
        // Pivots in the middle put both rings and the emblem around the same point, whatever their
        // sizes.
        Pin(ring->Owner(), middle, Vec2(size)).Get<Rect>()->pivot = Vec2(0.5f);
    }
    Ref<Image> sign = Icon(light->Owner(), emblem);
    sign->SetAlpha(0.45f);
    Pin(sign->Owner(), middle, Vec2(170)).Get<Rect>()->pivot = Vec2(0.5f);
    sign->Place().SetLocalEuler({0, 0, 14});
}

Page MakePage(std::string name, const PageStyle& style) {
    SceneObject& root = MakeLayer(std::move(name), style.order);
    SceneObject& sheet = Stretch(MakeWidget<Rect>("Sheet", root)->Owner());
    if (style.ground) {
        PageGround(sheet);
        DrawCourt(sheet);
    }
    if (!style.emblem.empty()) AreaBanner(sheet, style.emblem);
    SceneObject& safe = SafeColumn(sheet);
    // Braced initialisers run in the order written, so header, body and footer join the column
    // from top to bottom. Swapping the fields would swap the rows.
    Page page{.canvas = root.Get<Canvas>(),
              .header = Row(safe, {.gap = 16}),
              .body = Grow(Column(safe, {.gap = 20})),
              .footer = Row(safe),
              .root = root,
              .sheet = sheet};
    page.header.name = "Header";
    page.body.name = "Body";
    page.footer.name = "Footer";
    // The arrow is made before the title because the row places its children in the order they are
    // added. Without `back` or a title, the page's field for it stays null.
    if (style.back) {
        page.back = SignButton(page.header, "‹", Tone::Quiet());
        page.back->Owner().name = "Back";
    }
    if (!style.title.empty()) page.title = Grow(WriteLine(page.header, style.title, Title));
    return page;
}

Ref<Image> StandBehind(const Page& page, std::shared_ptr<Sprite> champs, Vec2 size, float height) {
    Ref<Image> picture = Icon(page.sheet, "");
    picture->Owner().name = "Champs";
    picture->sprite = std::move(champs);
    // The picture takes the safe column's place among the sheet's children and so is drawn before
    // it. With the court at 0 and the column at 1, the picture goes to 1 and the column moves to
    // 2.
    Pin(picture->Owner(), {0.5f, 0}, size, {0, height}).SetSiblingIndex(page.header.ParentObject()->SiblingIndex());
    return picture;
}

// A page without an arrow still gives the panel its type. The arrow goes through the panel's
// `OnDeviceBack`, so a panel that overrides it changes both ways back.
void build::Connect(Panel& panel, PanelType type, const Page& page) {
    panel.type = type;
    panel.panelTypeStr = EnumName(type);
    if (!page.back) return;
    auto arrow = page.back->Owner().Add<BackArrow>([&](BackArrow& made) { made.panel = &panel; });
    page.back->onClick.Bind(arrow, &BackArrow::GoBack);
}

}
