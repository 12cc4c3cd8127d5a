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

}

SceneObject& MakeLayer(std::string name, int order) {
    auto canvas = MakeCanvas(std::move(name), order);
    canvas->overrideSorting = order != SortingOrder::Screen;
    canvas->GetRect().FillParent();
    if (canvas->ActiveAndEnabled()) canvas->FitScreen();
    return canvas->Owner();
}

SceneObject& SafeColumn(SceneObject& parent) {
    SceneObject& column = Stretch(Column(parent, {.gap = 20, .inset = 24}));
    column.name = "Safe";
    parent.Add<SafeAreaManager>([&](SafeAreaManager& area) { area.targetRectTransfromList = {column.Get<Rect>()}; });
    return column;
}

Ref<Image> PageGround(SceneObject& object) {
    const std::vector<Color>& colors = ThemeManager::Current().commonBGGradient;
    object.Add<TwoColorGradient>([&](TwoColorGradient& sky) {
        sky.color1 = colors.empty() ? Tone::Back() : colors.front();
        sky.color2 = colors.empty() ? Tone::Back() : colors.back();
    });
    return object.Add<Image>();
}

Page MakePage(std::string name, const PageStyle& style) {
    SceneObject& root = MakeLayer(std::move(name), style.order);
    SceneObject& sheet = Stretch(MakeWidget<Rect>("Sheet", root)->Owner());
    if (style.ground) PageGround(sheet);
    SceneObject& safe = SafeColumn(sheet);
    Page page{.canvas = root.Get<Canvas>(),
              .header = Row(safe, {.gap = 16}),
              .body = Grow(Column(safe, {.gap = 20})),
              .footer = Row(safe),
              .root = root,
              .sheet = sheet};
    page.header.name = "Header";
    page.body.name = "Body";
    page.footer.name = "Footer";
    if (style.back) {
        page.back = SignButton(page.header, "‹", Tone::Quiet());
        page.back->Owner().name = "Back";
    }
    if (!style.title.empty()) page.title = Grow(WriteLine(page.header, style.title, Title));
    return page;
}

void build::Connect(Panel& panel, PanelType type, const Page& page) {
    panel.type = type;
    panel.panelTypeStr = EnumName(type);
    if (!page.back) return;
    auto arrow = page.back->Owner().Add<BackArrow>([&](BackArrow& made) { made.panel = &panel; });
    page.back->onClick.Bind(arrow, &BackArrow::GoBack);
}

}
