#pragma once

#include <functional>

#include "engine/event/Handlers.h"

namespace engine {

/// Tells its listeners, in the order in which they were added. One added twice is called twice. A listener removed
/// during a raise is still called in it, one added is not; the dead never are. Any thread may add and remove.
///
///     panel->OnReady.Add(this, &PanelManager::OnPanelReady);
///     clicked = button->onClick.Add([this] { Close(); });      // as long as `clicked` is kept
template <class... Args>
class Event : public detail::HandlerSet<void, Args...> {
public:
    void operator()(Args... args) const {
        auto call = [&](void* function) { (*static_cast<typename Event::Function*>(function))(args...); };
        detail::CallEach(
            this->handlers_, [](void* function, void* context) { (*static_cast<decltype(call)*>(context))(function); },
            &call);
    }
};

}
