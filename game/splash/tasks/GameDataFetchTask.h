#pragma once

#include "game/core/startup/FetchTask.h"

namespace splash {

/// Fetches the games' configurations. It reports success also after a failure, whose popup only lets the player leave.
class GameDataFetchTask : public FetchTask {
public:
    Routine Execute(Completion OnComplete) override;
    std::string GetProcessInfo() const override { return "Fetching Game Data"; }

protected:
    void Fetch(std::function<void(int64_t)> onAnswer) override;
};

}
