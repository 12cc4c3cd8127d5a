/*
 * Looks up the entry for a tip's message type in a table and gives out its object or that object's
 * rectangle. The three lookups build on each other, and each passes a null result on.
 */
#include "game/match/lesson/spare/FueWidgetsConfig.h"

#include "engine/text/Strings.h"

namespace fue {

const FueWidgetData* FueWidgetsConfig::GetWidgetData(const FueSettings& settings) const {
    for (const FueWidgetData& data : fueWidgetMap)
        if (data.FueMsgType == settings.msgType) return &data;
    return nullptr;
}

Ref<SceneObject> FueWidgetsConfig::GetWidget(const FueSettings& settings, const std::string& widgetNameToSearch) const {
    const FueWidgetData* data = GetWidgetData(settings);
    if (!data) return nullptr;
    // A known widget wins even when the caller names another one.
    if (data->StaticWidget) return data->StaticWidget;
    const std::string& name = widgetNameToSearch.empty() ? data->DynamicWidgetName : widgetNameToSearch;
    if (!data->DynamicWidgetParent || name.empty()) return nullptr;
    // Searches direct children only. Part of a name is enough, in either case, and the first child
    // that fits is taken.
    for (const Ref<SceneObject>& child : data->DynamicWidgetParent->Children())
        if (ContainsIgnoreCase(child->name, name)) return child;
    return nullptr;
}

Ref<Rect> FueWidgetsConfig::GetTargetWidgetRectTransform(const FueSettings& settings,
                                                         const std::string& widgetNameToSearch) const {
    Ref<SceneObject> widget = GetWidget(settings, widgetNameToSearch);
    return widget ? widget->Get<Rect>() : nullptr;
}

}
