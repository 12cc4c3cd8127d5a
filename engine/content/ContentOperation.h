#pragma once

#include <functional>
#include <memory>

#include "engine/routine/Operation.h"

namespace engine {

/// An operation in steps. A step that fails or throws ends it as a failure.
class ContentOperation : public Operation {
public:
    void Attempt(const std::function<void()>& step);
    /// As a job, not inside this call.
    void AttemptLater(std::function<void()> step);
    /// When the other one has succeeded; its failure is also this one's.
    void AttemptAfter(const std::shared_ptr<Operation>& other, std::function<void()> step);

    /// Until the end that of the last operation waited for.
    float Progress() const override;

private:
    std::weak_ptr<Operation> awaited_;
};

}
