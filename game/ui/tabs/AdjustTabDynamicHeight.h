#pragma once

#include <vector>

#include "engine/scene/SceneObject.h"
#include "game/Namespaces.h"

namespace engine {
class Rect;
class VerticalLayout;
}

namespace ui {

/// Gives a tab's content the height that the other parts of its column leave.
class AdjustTabDynamicHeight : public Component {
public:
    Ref<Rect> tabContent;
    /// Holds the column.
    Ref<Rect> tabContentParent;
    Ref<VerticalLayout> tabParentLayoutGroup;
    /// What stands in the column.
    std::vector<Ref<Rect>> allTabContent;

    void AdjustTabHeight();
};

}
