#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "engine/object/Object.h"
#include "game/splash/IBackgroundTaskExecutor.h"

namespace splash {

/// Fetches what the app can't start without. It reports once: without a network only when a retry has ended. After any
/// other failure the player can only leave.
class FetchTask : public IBackgroundTaskExecutor, public Object {
public:
    Routine Execute(Completion OnComplete) override;
    float GetProgress() const override { return 0; }
    std::string GetProcessInfo() const override { return ""; }
    void Retry(Completion OnComplete);

    /// Tells the player that a fetch of the start-up has failed, by its HTTP status.
    static void ShowFailure(int64_t code, std::function<void()> retry);

protected:
    /// Calls back with the HTTP status; 0 when no server answered. The task lives until then.
    virtual void Fetch(std::function<void(int64_t)> onAnswer) = 0;
};

}
