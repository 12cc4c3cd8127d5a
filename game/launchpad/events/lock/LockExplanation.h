#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "game/Namespaces.h"

namespace gameContent {
struct BattleEvent;
}

namespace launchpad {

/// Why an event is locked, and how to get what it asks for. Every line ends with a line break.
struct LockExplanation {
    /// Lines by their remote key.
    using Tips = std::map<std::string, std::vector<std::string>>;
    using Highlight = std::function<std::string(std::string)>;

    std::string conditions, description;
    /// A tip leads to the marketplace.
    bool hasLink = false;

    /// Of the locks as they were last checked.
    static LockExplanation Of(gameContent::BattleEvent& event, const Tips& tips, const Highlight& highlight);
    /// Adds the lists that it hasn't got yet.
    static void ReadTips(Tips& tips);
};

}
