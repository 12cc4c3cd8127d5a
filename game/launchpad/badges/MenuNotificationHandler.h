#pragma once

#include "engine/event/Event.h"
#include "game/launchpad/badges/PendingMatchCounter.h"
#include "game/ui/panel/UiPage.h"

namespace launchpad {

/// Raises badges by page, for a menu of `MenuNotification`s. It counts under the same stored keys as the
/// `NewNotificationHandler`: a lobby uses one of the two.
class MenuNotificationHandler : public Singleton<MenuNotificationHandler>, public PendingMatchCounter {
public:
    static inline Global<Event<UiPage, const std::string&, bool>> OnNotificationReceived;

    void Initialize(bool fetchMatchHistory) {
        if (!isInitialized && fetchMatchHistory) UpdatePendingMatchData();
    }
    void HideProfileHud();

private:
    void OnPendingMatchesStored() override;
};

}
