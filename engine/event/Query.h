#pragma once

#include <functional>
#include <optional>

#include "engine/event/Handlers.h"

namespace engine {

/// An event that is answered. The last listener's answer counts; without listeners there is none.
template <class R, class... Args>
class Query : public detail::HandlerSet<R, Args...> {
public:
    std::optional<R> operator()(Args... args) const {
        std::optional<R> answer;
        auto call = [&](void* function) { answer = (*static_cast<typename Query::Function*>(function))(args...); };
        detail::CallEach(
            this->handlers_, [](void* function, void* context) { (*static_cast<decltype(call)*>(context))(function); },
            &call);
        return answer;
    }
};

}
