#pragma once

#include <functional>

#include "game/common/lifetime/ComponentSingleton.h"

namespace common {

/// Runs callbacks from any thread on the main thread, once a frame, in the order in which they were posted.
class MainThreadDispatcher : public PersistentComponentSingleton<MainThreadDispatcher> {
public:
    static void AddJob(std::function<void()> newJob);

    /// What a job throws leaves this hook; the jobs behind it run in the next frame.
    void OnFrame() override;
};

}
