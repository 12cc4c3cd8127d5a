#pragma once

#include <functional>

#include "engine/ui/Rect.h"
#include "game/Namespaces.h"

namespace launchpad {

/// Something on a page that comes and goes in a way of its own when the lobby's strip moves.
class LaunchpadTransitionItemBase : public Component {
public:
    void OnCreated() override { rectTransform = Get<Rect>(); }
    virtual void Transition(bool show, std::function<void()> onComplete) = 0;
    virtual void PreShow() = 0;
    virtual void PreHide() = 0;
    virtual void TransitionComplete() {
        if (auto callback = onTransitionComplete) callback();
    }

protected:
    void CompleteAtOnce(std::function<void()> onComplete) {
        onTransitionComplete = std::move(onComplete);
        TransitionComplete();
    }

    Ref<Rect> rectTransform;
    std::function<void()> onTransitionComplete;
};

}
