/*
 * Hangs a picture at the lower edge of a list's view and sizes it every frame to the room below
 * the rows.
 */
#include "game/ui/build/ChampsBelow.h"

#include "game/ui/build/Boxes.h"
#include "game/ui/build/Displays.h"

namespace ui {

Ref<Image> ChampsBelow::Make(SceneObject& list, std::shared_ptr<Sprite> champs) {
    Ref<ScrollView> scroll = list.GetInParents<ScrollView>();
    Ref<Image> picture = Icon(scroll->Owner(), "");
    picture->Owner().name = "Champs";
    picture->sprite = std::move(champs);
    picture->SetEnabled(false);
    // As first sibling it is drawn behind the rows.
    Pin(picture->Owner(), {0.5f, 0}, Vec2(0)).SetAsFirstSibling();
    picture->Owner().Add<ChampsBelow>()->list = scroll;
    return picture;
}

void ChampsBelow::OnLateFrame() {
    constexpr float least = 260, gap = 24;
    Vec2 view = list->ViewSize();
    // A view of 1000 with 600 of rows leaves 376, enough to show; beyond 540 the picture stops
    // growing.
    float room = view.y - list->content->Size().y - gap;
    Get<Image>()->SetEnabled(room >= least);
    Get<Rect>()->SetSize({view.x, std::min(room, MostHeight)});
}

}
