#pragma once
// What neighbours put onto the Info tab of a champ's screen.

#include <string>

#include "engine/event/Event.h"
#include "game/Namespaces.h"
#include "game/character/ItemList.h"

namespace character {

class CharacterSpawner;

/// The champ's strengths, at the side of the screen.
class IChampStats {
public:
    virtual ~IChampStats() = default;
    virtual void ShowPopup(bool show) = 0;
    virtual void ShowStats(const Item& champ, const std::string& triggerSource) = 0;
    /// The next champ's rows move.
    virtual void ResetStatsTabsInfo() = 0;
};

}
