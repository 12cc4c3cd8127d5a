#include "engine/content/ContentOperation.h"

#include "engine/app/App.h"

namespace engine {

void ContentOperation::Attempt(const std::function<void()>& step) {
    if (Done()) return;
    try {
        step();
    } catch (const std::exception& failure) {
        Fail(failure.what());
    }
}

void ContentOperation::AttemptLater(std::function<void()> step) {
    App::Current().jobs.Post([self = shared_from_this(), this, step = std::move(step)] { Attempt(step); });
}

void ContentOperation::AttemptAfter(const std::shared_ptr<Operation>& other, std::function<void()> step) {
    awaited_ = other;
    other->WhenDone([self = shared_from_this(), this, other = other.get(), step = std::move(step)] {
        other->Succeeded() ? Attempt(step) : Fail(other->Error());
    });
}

float ContentOperation::Progress() const {
    auto awaited = awaited_.lock();
    return awaited && !Done() ? awaited->Progress() : Operation::Progress();
}

}
