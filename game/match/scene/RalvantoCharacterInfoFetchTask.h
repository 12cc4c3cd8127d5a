#pragma once

#include "game/Namespaces.h"
#include "game/core/startup/FetchTask.h"

namespace match {

/// Fetches the signed-in user's champs while the app starts.
class RalvantoCharacterInfoFetchTask : public splash::FetchTask {
protected:
    void Fetch(std::function<void(int64_t)> onAnswer) override;
};

}
