#pragma once

#include "game/launchpad/badges/PendingMatchCounter.h"

namespace launchpad {

/// Raises the badges for other features' news, among them the results of asynchronous matches.
class FeatureBadges : public Singleton<FeatureBadges>, public PendingMatchCounter {
public:
    /// Listens to those features. Once in an app.
    static void Register();

    void Initialize() {
        if (!isInitialized) UpdatePendingMatchData();
    }
    void HideProfileNotification();
};

}
