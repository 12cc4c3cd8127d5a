#pragma once

#include <string>

#include "engine/data/Record.h"
#include "engine/data/Text.h"
#include "game/Namespaces.h"
#include "game/common/lifetime/Singleton.h"

namespace launchpad {

/// The push that says that an asynchronous match has its result.
struct GameResultUpdate {
    Text gameSessionId, appId, userId;
};
RECORD(GameResultUpdate, gameSessionId, appId, userId)

/// Counts the asynchronous matches whose result has come while the player was away. It stores those that are pending,
/// and compares them with the first fetch of a run and with the server's pushes.
class PendingMatchCounter {
public:
    /// The first comparison is made.
    bool isInitialized = false;
    int32_t resultCount = 0;

    virtual ~PendingMatchCounter() = default;

    /// A failed fetch changes nothing.
    void UpdatePendingMatchData();
    void OnGameResultUpdateReceived(const std::string& message);

protected:
    virtual void OnPendingMatchesStored() {}
    void SetResultCount(int32_t count);
};

}
