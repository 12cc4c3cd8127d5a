#pragma once

#include <string>
#include <vector>

#include "engine/ui/Rect.h"
#include "game/fue/FueSettings.h"

namespace fue {

struct FUEMessage {
    std::string msgType, msg, widgetName;
};

struct TipMessages {
    std::vector<FUEMessage> FUEMessages;
};

/// Where the widget for one kind of tip is: known beforehand, or a child that is found by its name.
struct FueWidgetData {
    MsgType FueMsgType = MsgType::Empty;
    Ref<SceneObject> StaticWidget;
    std::string DynamicWidgetName;
    Ref<SceneObject> DynamicWidgetParent;
};

/// Finds what a tip points at.
class FueWidgetsConfig : public Component {
public:
    std::vector<FueWidgetData> fueWidgetMap;

    const FueWidgetData* GetWidgetData(const FueSettings& settings) const;
    /// The name given here comes before the entry's own.
    Ref<SceneObject> GetWidget(const FueSettings& settings, const std::string& widgetNameToSearch) const;
    Ref<Rect> GetTargetWidgetRectTransform(const FueSettings& settings, const std::string& widgetNameToSearch) const;
};

}
