/*
 * Builds the common frame of the developer screens, as a whole page or as a card over a match.
 * Both set the tool hue for as long as they build.
 */
#include "game/match/devtools/ToolLook.h"

#include "engine/ui/HorizontalLayout.h"
#include "game/match/devtools/Tools.h"

namespace match {

Page MakeToolPage(std::string title, bool ground) {
    AreaHue hue(ToolHue);
    Page page = MakePage(title, {.title = title, .back = true, .ground = ground});
    page.back->onClick.Add(&OpenScene<Tools::harness>);
    // A page with a ground is finished here. Without one the header gets a card of its own to
    // stand out from the scene behind, and that card lets touches through.
    if (ground) return page;
    RoundGround(page.header, Tone::Card())->catchesTouches = false;
    page.header.Get<HorizontalLayout>()->padding.right = 24;
    return page;
}

ToolCard MakeToolCard(std::string title) {
    AreaHue hue(ToolHue);
    SceneObject& root = MakeLayer(title, SortingOrder::Overlay + 1);
    SceneObject& column = SafeColumn(root);
    // Takes up the free height above, which pushes the card to the lower edge.
    Spacer(column);
    SceneObject& card = Column(column, {.gap = 16, .inset = 24, .color = Tone::Card()});
    SceneObject& header = Row(card);
    Grow(WriteLine(header, std::move(title), Large));
    return {root, card, SignButton(header, "×", Tone::Quiet())};
}

}
