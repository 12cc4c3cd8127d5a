/*
 * Splits a link at its slashes: "/Quests/SeasonalQuest" gives "Quests" and "SeasonalQuest".
 */
#include "game/ui/lobby/DeeplinkNavigationDependencies.h"

#include "engine/text/Strings.h"

namespace launchpad {

// The path is split from the member `url`, declared before it, since the parameter has been moved
// from.
DeeplinkNavigationDependencies::DeeplinkNavigationDependencies(std::string url, Info addInfo, std::string triggerSource,
                                                               Completion completion)
    : url(std::move(url)),
      triggerSource(std::move(triggerSource)),
      path(Split(this->url, "/")),
      addInfo(std::move(addInfo)),
      completion(std::move(completion)) {
    std::erase(path, "");
}

}
