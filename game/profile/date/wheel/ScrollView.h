#pragma once

#include "engine/ui/list/ListView.h"
#include "game/profile/date/wheel/Context.h"

namespace profile::wheel {

/// A wheel of numbers that comes to rest on one. Drags, taps and code all choose through `OnSelectionChanged`.
class ScrollView : public Component {
public:
    Ref<ListView> scroller;
    std::shared_ptr<Context> context = std::make_shared<Context>();
    Event<int> OnSelectionChanged;

    static Ref<ScrollView> Make(SceneObject& row);

    void UpdateData(std::vector<ItemData> items);
    /// Turns to it. Nothing happens for an index that it lacks, or has chosen already.
    void SelectCell(int index);
    void UpdateSelection(int index);

private:
    void Initialize();
    Ref<ListItem> CellAt(int index);

    std::vector<ItemData> items_;
};

}
