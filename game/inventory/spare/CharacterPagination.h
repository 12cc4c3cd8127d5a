#pragma once

#include "engine/ui/Label.h"
#include "game/Namespaces.h"

namespace inventory {

/// Tells at which of several items the player is, with an arrow to each side where there are more.
class CharacterPagination : public Component {
public:
    Ref<SceneObject> leftArrow, rightArrow;
    Ref<Label> countText;

    void Init(int currentItem, int maxItem);
    void updateItems(int currentItem);
    void UpdateItems();

private:
    int itemCount_ = 0, currentIndex_ = -1, lastIndex_ = -1;
};

}
