#pragma once

#include <functional>
#include <string>
#include <type_traits>

#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/ui/build/SortingOrder.h"
#include "game/ui/build/Style.h"
#include "game/ui/panel/Panel.h"

namespace ui {

struct PageStyle {
    std::string title;
    /// An arrow before the title.
    bool back = false;
    /// Off: what lies behind it is seen and can be touched.
    bool ground = true;
    int order = SortingOrder::Screen;
    /// By which a player knows the area: its hue as `AreaHue` takes it, and a picture.
    float hue = 0;
    std::string emblem = "";
};

/// A whole screen: within the safe area a header row, a body column that takes the room, and a footer row.
struct Page {
    Ref<Canvas> canvas;
    SceneObject &header, &body, &footer;
    /// The canvas's object, and its only child, which fills the screen and carries the ground.
    SceneObject &root, &sheet;
    /// Those that the style asked for.
    Ref<Label> title;
    Ref<Button> back;
};
Page MakePage(std::string name, const PageStyle& style = {});
/// Champs who stand so far above a page's lower edge, behind what it shows: they fill the room that this leaves.
Ref<Image> StandBehind(const Page& page, std::shared_ptr<Sprite> champs, Vec2 size, float height);

/// A canvas that fills the screen, also when it is put below another one; there it has that one's order unless it is
/// given one of its own.
SceneObject& MakeLayer(std::string name, int order);
/// A column that fills the safe area of a parent that fills the screen.
SceneObject& SafeColumn(SceneObject& parent);
/// Gives an object the ground of the pages.
Ref<Image> PageGround(SceneObject& object);
/// Light in the area's colour behind a page's title, and its emblem.
void AreaBanner(SceneObject& sheet, const std::string& emblem);

namespace build {
/// Gives the panel its type, and lets the page's arrow do what the back key does.
void Connect(Panel& panel, PanelType type, const Page& page);
}

/// A page with a panel on its root. `fill` builds what stands on it and sets the panel's fields, before its hooks run.
template <std::derived_from<Panel> T>
Ref<T> MakePanel(PanelType type, const PageStyle& style,
                 const std::type_identity_t<std::function<void(T&, Page&)>>& fill) {
    AreaHue hue(style.hue);
    Page page = MakePage(std::string(EnumName(type)), style);
    return page.root.Add<T>([&](T& panel) {
        build::Connect(panel, type, page);
        fill(panel, page);
    });
}

/// The same as a template, under the address that the panel's row in content/settings/game.json names.
template <std::derived_from<Panel> T>
void RegisterPanel(PanelType type, std::string address, PageStyle style,
                   std::type_identity_t<std::function<void(T&, Page&)>> fill) {
    Templates::Register(std::move(address), [type, style = std::move(style), fill = std::move(fill)] {
        return Ref<SceneObject>(&MakePanel<T>(type, style, fill)->Owner());
    });
}

}
