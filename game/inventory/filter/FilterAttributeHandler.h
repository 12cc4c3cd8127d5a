#pragma once

#include <functional>

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/character/filter/FilterConfig.h"

namespace inventory {

/// A row of the filter popups: a filter with what is chosen in it, or something to tick.
class FilterAttributeHandler : public Component {
public:
    Ref<Image> filterIcon;
    /// On the icon, and in its place.
    Ref<Label> subIconText, iconText;
    Ref<Label> filterName;
    /// Only a filter has it.
    Ref<Label> filterValue;
    /// Only what can be ticked has it.
    Ref<SceneObject> tickMark;
    Ref<Button> filterButton;

    std::function<void()> onFilterButtonClicked;

    static Ref<FilterAttributeHandler> Make(SceneObject& parent, bool isToggleFilter);

    void Show(const FilterCommonUiData& look);
    void SetToggleValue(bool value);

    void OnCreated() override { filterButton->onClick.Add(this, &FilterAttributeHandler::OnFilterButtonClicked); }

private:
    void OnFilterButtonClicked() { onFilterButtonClicked(); }
};

}
