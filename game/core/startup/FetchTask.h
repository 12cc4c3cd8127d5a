#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "game/core/startup/StartupTask.h"

namespace splash {

/// Fetches what the app can't start without. It reports once: without a network only when a retry has ended. After any
/// other failure the player can only leave.
class FetchTask : public StartupTask {
public:
    Routine Execute(Completion OnComplete) override;
    void Retry(Completion OnComplete);

    /// Tells the player that a fetch of the start-up has failed, by its HTTP status.
    static void ShowFailure(int64_t code, std::function<void()> retry);

protected:
    /// So many answers make one run.
    virtual int FetchCount() const { return 1; }
    /// Calls back with the HTTP status of each fetch; 0 when no server answered. The task lives until then.
    virtual void Fetch(std::function<void(int64_t)> onAnswer) = 0;
};

}
