#pragma once

#include "game/core/startup/FetchTask.h"

namespace splash {

/// Fetches the signed-in player's state and connects the real-time channel. Without a user it never reports.
class LoggedInUserDataFetchTask : public FetchTask {
protected:
    int FetchCount() const override { return 4; }
    void Fetch(std::function<void(int64_t)> onAnswer) override;
};

}
