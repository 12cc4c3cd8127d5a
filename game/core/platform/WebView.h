#pragma once

#include <functional>
#include <string>

#include "engine/app/Global.h"
#include "engine/event/Event.h"
#include "engine/scene/Component.h"
#include "game/Namespaces.h"

namespace core {

/// A page in the phone's own browser view, which lasts as long as this component.
class WebView : public Component {
public:
    bool transparent = false;
    bool zoom = true;
    bool visible = true;
    std::function<void()> onStarted, onLoaded;
    std::function<void(const std::string&)> onHttpError;

    void LoadURL(const std::string& url) { (*OnLoad)(*this, url); }

    /// The phone's browser listens here, or a test. Where nobody does, nothing is loaded.
    static inline Global<Event<WebView&, const std::string&>> OnLoad;
};

}
