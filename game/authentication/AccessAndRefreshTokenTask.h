#pragma once

#include "engine/object/Object.h"
#include "game/core/startup/IBackgroundTaskExecutor.h"

namespace authentication {

/// Checks the stored tokens when the app starts and when it returns from the background: renews an access token that is
/// about to expire and logs the user out when the refresh token has expired. Each check takes a new task.
class AccessAndRefreshTokenTask : public splash::IBackgroundTaskExecutor, public Object {
public:
    /// Reports true; or never, when the user is logged out and the app ends.
    Routine Execute(Completion OnComplete) override;
    float GetProgress() const override { return 0; }
    std::string GetProcessInfo() const override { return ""; }

private:
    void CheckAccessToken();

    bool isChecked_ = false;
};

}
