#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/routine/Waits.h"

namespace engine {

/// Something under way that ends once, well or badly: a scene or content that loads, a request. Hold it by
/// shared_ptr; await it in a routine or leave a callback.
class Operation : public Object {
public:
    enum class Status { None, Succeeded, Failed };

    Status Result() const { return status_; }
    bool Done() const { return status_ != Status::None; }
    bool Succeeded() const { return status_ == Status::Succeeded; }
    const std::string& Error() const { return error_; }
    /// 0 to 1.
    virtual float Progress() const { return Done() ? 1.0f : progress_; }

    /// Called once, at the end; at once when that has been.
    void WhenDone(std::function<void()> callback);

    /// Only the first end counts.
    void Succeed() { End(Status::Succeeded, {}); }
    void Fail(std::string error) { End(Status::Failed, std::move(error)); }
    void SetProgress(float progress) { progress_ = progress; }

private:
    void End(Status status, std::string error);

    Status status_ = Status::None;
    float progress_ = 0;
    std::string error_;
    std::vector<std::function<void()>> callbacks_;
};

/// `co_await operation`: an absent one counts as done.
template <std::derived_from<Operation> T>
auto operator co_await(std::shared_ptr<T> operation) {
    struct Wait : detail::ConditionWait<std::function<bool()>> {
        bool ready;
        bool await_ready() const { return ready; }
    };
    bool ready = !operation || operation->Done();
    return Wait{{[operation] { return operation->Done(); }, nullptr}, ready};
}

}
