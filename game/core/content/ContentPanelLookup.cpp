#include "game/core/content/ContentPanelLookup.h"

namespace core {

void ContentPanelLookup::CreateLookup() const {
    panelsLookup->clear();
    for (const Panel& panel : panels) {
        if (auto type = ParseEnum<ui::PanelType>(panel.panelStr))
            (*panelsLookup)[*type] = panel.assetReference;
        else
            CustomLogger::LogError("Content",
                                   fmt::format("The panel lookup lists {}, which is no panel", panel.panelStr));
    }
}

}
