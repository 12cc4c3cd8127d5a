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
        /// Set for a further template of the type: the `PanelClass` of the panel that it makes.
        std::string panelClass;
    };
    std::vector<Panel> panels;

    /// The lookup in use.
    static inline Global<std::map<ui::PanelType, ContentReference<>>> panelsLookup;
    /// The further templates, by type and class.
    static inline Global<std::map<ui::PanelType, std::map<std::string, ContentReference<>>>> classLookup;

    /// That of the class; without one, the type's own. Null when it isn't listed.
    static const ContentReference<>* Find(ui::PanelType type, const std::string& panelClass);

    /// Puts this list in its place. Names that are no panel's are logged and left out.
    void CreateLookup() const;
};
RECORD(ContentPanelLookup::Panel, panelStr, assetReference, panelClass)
RECORD(ContentPanelLookup, panels)

}
