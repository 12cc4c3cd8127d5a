#pragma once

#include <functional>

#include "engine/tween/TweenHandle.h"
#include "engine/ui/Rect.h"
#include "game/Namespaces.h"

namespace character {

/// Comes up from the lower edge of the screen and goes down there again. It is switched off when it has gone.
class SlidingPanel : public Component {
public:
    /// Its place while it is hidden.
    static constexpr float BasePosition = -1000;

    float tweenTimer = 0.3f;

    bool IsShown() const { return Owner().ActiveSelf(); }
    /// Another slide that is under way ends without its callback.
    void Slide(bool show, std::function<void()> onEnd = nullptr);
    /// At once.
    void PutAway();

private:
    TweenHandle slide_;
};

}
