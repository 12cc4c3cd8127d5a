#pragma once

#include <memory>
#include <string>

#include "engine/object/Object.h"
#include "game/Namespaces.h"
#include "game/splash/IBackgroundTaskExecutor.h"

namespace gear {

/// Fills the template store while the app starts. It reports once: without a network only when a retry has ended.
class GearInfoFetchTask : public splash::IBackgroundTaskExecutor, public Object {
public:
    /// Good answers so far.
    int count = 0;

    Routine Execute(Completion OnComplete) override;
    float GetProgress() const override { return static_cast<float>(count); }
    std::string GetProcessInfo() const override { return ""; }
    void Retry(Completion OnComplete);
};

}
