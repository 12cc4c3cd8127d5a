#pragma once

#include <functional>
#include <memory>

#include "engine/routine/Routine.h"

namespace common {

/// Waits for several loads, however each of them ends.
///
///     LoadBarrier barrier;
///     for (auto& picture : pictures) Load(picture, barrier.Expect());
///     co_await barrier.Wait();
class LoadBarrier {
public:
    /// One load more. It has ended with the first call of the answer, or when nobody is left who could call it.
    std::function<void()> Expect();
    /// Takes no frame when nothing is under way.
    engine::Routine Wait() const;

private:
    std::shared_ptr<int> underWay_ = std::make_shared<int>(0);
};

}
