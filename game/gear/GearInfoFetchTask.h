#pragma once

#include "game/Namespaces.h"
#include "game/core/startup/FetchTask.h"

namespace gear {

/// Fills the template store while the app starts.
class GearInfoFetchTask : public splash::FetchTask {
public:
    /// Good answers so far.
    int count = 0;

    float GetProgress() const override { return static_cast<float>(count); }

protected:
    void Fetch(std::function<void(int64_t)> onAnswer) override;
};

}
