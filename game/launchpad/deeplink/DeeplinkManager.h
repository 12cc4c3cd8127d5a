#pragma once

#include "game/common/lifetime/Singleton.h"
#include "game/ui/lobby/DeeplinkHooks.h"

namespace launchpad {

/// Opens the lobby's pages by their paths. It keeps only the last request: a route that waits ends with that one.
class DeeplinkManager : public Singleton<DeeplinkManager>, public DeeplinkHooks {
public:
    void HandleDeeplink(DeeplinkNavigationDependencies request);

private:
    void ParseDeeplinkDependencies();
    Routine FollowFromLobby();
    void NavigateToQuests();
    void NavigateToCharacterDetails();
    void NavigateToEvents();
    void NavigateToShop();
    Routine WaitForLobby(UiPage pageToRestore);
    void HandleShopNavigation(UiPage pageToRestore);
    void Complete(bool reached) const;

    DeeplinkNavigationDependencies request_;
    Running waiting_;
};

}
