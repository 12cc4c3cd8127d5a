/*
 * Adds a tab whose component is a class derived from `TabItem`: the tab's object is made in the
 * controller's own object, then gets the component, and `SetUpTab` runs on that within `Add`.
 */
#pragma once

#include <concepts>

#include "game/ui/build/Controls.h"
#include "game/ui/tabs/TabController.h"
#include "game/ui/tabs/TabItem.h"

namespace ui {

namespace build {
SceneObject& MakeTab(SceneObject& bar, const std::string& name, const std::string& picture);
void SetUpTab(TabItem& item, SceneObject& tab, const std::string& name);
}

/// `AddTab` for a tab with a class of its own.
template <std::derived_from<TabItem> T>
Ref<T> AddCustomTab(const Ref<TabController>& bar, const std::string& name, const std::string& picture = "") {
    SceneObject& tab = build::MakeTab(bar->Owner(), name, picture);
    return tab.Add<T>([&](T& item) { build::SetUpTab(item, tab, name); });
}

}
