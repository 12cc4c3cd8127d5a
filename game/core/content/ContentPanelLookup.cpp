/*
 * Fills two shared maps from the build's panel list, one by type and one by type and class, and
 * answers from them. Before `CreateLookup` has run, nothing is found.
 */
#include "game/core/content/ContentPanelLookup.h"

namespace core {

// An unlisted class gives null, not the type's own template. The pointer leads into the shared
// map, so `CreateLookup` makes it invalid.
const ContentReference<>* ContentPanelLookup::Find(ui::PanelType type, const std::string& panelClass) {
    auto in = [](const auto& lookup, const auto& key) { return lookup.contains(key) ? &lookup.at(key) : nullptr; };
    if (panelClass.empty()) return in(*panelsLookup, type);
    const auto* classes = in(*classLookup, type);
    return classes ? in(*classes, panelClass) : nullptr;
}

void ContentPanelLookup::CreateLookup() const {
    panelsLookup->clear();
    classLookup->clear();
    for (const Panel& panel : panels) {
        if (auto type = ParseEnum<ui::PanelType>(panel.panelStr))
            (panel.panelClass.empty() ? (*panelsLookup)[*type] : (*classLookup)[*type][panel.panelClass]) =
                panel.assetReference;
        else
            CustomLogger::LogError("Content",
                                   fmt::format("The panel lookup lists {}, which is no panel", panel.panelStr));
    }
}

}
