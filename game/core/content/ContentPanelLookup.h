#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/content/ContentReference.h"
#include "engine/data/Record.h"
#include "game/ui/panel/PanelType.h"

namespace core {

/// Which template shows which full-screen panel. It is part of the build's configuration.
class ContentPanelLookup {
public:
    struct Panel {
        /// The exact name of a `PanelType`.
        std::string panelStr;
        ContentReference<> assetReference;
    };
    std::vector<Panel> panels;

    /// The lookup in use.
    static inline Global<std::map<ui::PanelType, ContentReference<>>> panelsLookup;

    /// Puts this list in its place. Names that are no panel's are logged and left out.
    void CreateLookup() const;
};
RECORD(ContentPanelLookup::Panel, panelStr, assetReference)
RECORD(ContentPanelLookup, panels)

}
