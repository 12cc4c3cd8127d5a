#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/data/OrderedMap.h"
#include "game/Namespaces.h"

namespace launchpad {

/// A request to open a page of the lobby by a path such as "/Quests/SeasonalQuest".
struct DeeplinkNavigationDependencies {
    using Info = OrderedMap<std::string, std::string>;
    using Completion = std::function<void(bool)>;

    DeeplinkNavigationDependencies() = default;
    DeeplinkNavigationDependencies(std::string url, Info addInfo, std::string triggerSource,
                                   Completion completion = nullptr);

    std::string url;
    std::string triggerSource;
    /// Without empty segments.
    std::vector<std::string> path;
    /// Gets the second segment: as "Id" when it is a number, else as "Section".
    Info addInfo;
    /// Whether the route has reached its page. Not every route tells.
    Completion completion;
};

}
