/*
 * Builds a page from a root, a ground stretched over it and a safe column for the content.
 */
#include "game/ui/lobby/LobbyPage.h"

#include "engine/ui/VerticalLayout.h"
#include "engine/ui/Widgets.h"
#include "game/ui/build/Boxes.h"
#include "game/ui/build/Page.h"

namespace launchpad {

LobbyPage MakeLobbyPage(SceneObject& parent, std::string name) {
    SceneObject& root = Stretch(MakeWidget<Rect>(std::move(name), parent)->Owner());
    Ref<Image> ground = PageGround(Stretch(MakeWidget<Rect>("Ground", root)->Owner()));
    ground->catchesTouches = false;
    SceneObject& body = SafeColumn(root);
    auto& padding = body.Get<VerticalLayout>()->padding;
    // The column starts 200 + 16 = 216 below the safe area's top and ends 140 + 16 = 156 above its
    // bottom.
    padding.top = LobbyPage::HeaderHeight + 16;
    padding.bottom = LobbyPage::FooterHeight + 16;
    return {.root = root, .body = body, .ground = ground};
}

}
