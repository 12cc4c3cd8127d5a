#pragma once

#include <vector>

#include "game/launchpad/home/widgets/WidgetSlotUi.h"

namespace launchpad {

/// Makes the widgets that the remote settings list, in two columns beside the champ.
class HomeWidgetController : public Component {
public:
    /// Inactive originals. A kind without one is skipped.
    Ref<WidgetSlotUi> adsSlotTemplate, eventsSlotTemplate, monetizationSlotTemplate;
    Ref<SceneObject> leftParent, rightParent;

    /// The columns hang from the area's upper corners.
    static Ref<HomeWidgetController> Make(SceneObject& area);

    /// Refreshes them.
    void Initialize();

    void OnStart() override;

private:
    Ref<WidgetSlotUi> GetSlotTemplate(WidgetType type) const;
    Routine CreateWidgets(std::vector<WidgetDto> widgetsList);

    std::vector<Ref<WidgetSlotUi>> leftSlots_, rightSlots_;
};

}
