#pragma once

#include <memory>
#include <vector>

#include "engine/ui/list/ListView.h"
#include "game/onboarding/ui/countrySelection/Context.h"

namespace onboarding::countrySelection {

/// Where in the view a row is put.
enum class Alignment { Upper, Middle, Lower };

/// The countries in a list that scrolls, one of them selected.
class ScrollView : public Component {
public:
    /// It has the size, padding and spacing of the rows; its first template is a `Cell`.
    Ref<ListView> list;

    int DataCount() const { return static_cast<int>(items_.size()); }
    void OnCellClicked(std::function<void(int)> callback) { context_->OnCellClicked = std::move(callback); }
    void UpdateData(std::vector<ItemData> items);
    /// Both select the row.
    void ScrollTo(int index, double duration, Ease easing, Alignment alignment);
    void JumpTo(int index, Alignment alignment);

private:
    Ref<ListItem> CellAt(int index);
    void Select(int index, Alignment alignment);

    std::vector<ItemData> items_;
    std::shared_ptr<Context> context_ = std::make_shared<Context>();
};

}
