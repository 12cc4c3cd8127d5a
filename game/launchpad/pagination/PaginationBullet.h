#pragma once

#include "engine/ui/Label.h"
#include "game/launchpad/pagination/PageWindow.h"

namespace launchpad {

/// One dot of a row of pages. Each of its looks and labels may be absent.
class PaginationBullet : public Component {
public:
    enum class TextType { None, Numeric, Title };
    using ItemState = DotState;

    TextType textType = TextType::None;
    Ref<SceneObject> first, second, normal, selected, secondToLast, last;
    Ref<Label> txtFirst, txtSecond, textNormal, textSelected, txtSecondToLast, txtLast;
    ItemState itemState = ItemState::Selected;

    void SetItemState(ItemState state);
    void SetText(const std::string& text);
};

}
