#pragma once

#include <functional>

#include "engine/ui/Rect.h"
#include "game/Namespaces.h"

namespace launchpad {

/// Takes another rectangle's size whenever their heights differ, and says so.
class ReplicateHeight : public Component {
public:
    Ref<Rect> sourceWidget;
    std::function<void()> onLayoutUpdated;

    void SetSource(SceneObject& source, std::function<void()> callback) {
        sourceWidget = source.Get<Rect>();
        onLayoutUpdated = std::move(callback);
    }

    void OnFrame() override;
};

}
