#pragma once

#include "game/core/startup/FetchTask.h"

namespace splash {

/// Fetches the static data that the lobby needs, all side by side.
class StaticDataFetchTask : public FetchTask {
public:
    std::string GetProcessInfo() const override { return "App Initializing"; }

protected:
    int FetchCount() const override { return 7; }
    void Fetch(std::function<void(int64_t)> onAnswer) override;
};

}
