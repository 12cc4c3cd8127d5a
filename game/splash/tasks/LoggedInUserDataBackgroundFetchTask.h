#pragma once

#include "game/core/startup/FetchTask.h"

namespace splash {

/// Fetches what the signed-in player needs only later: the fees and rewards of champs.
class LoggedInUserDataBackgroundFetchTask : public FetchTask {
protected:
    void Fetch(std::function<void(int64_t)> onAnswer) override;
};

}
