#pragma once

#include "game/gameContent/bi/LaunchpadBi.h"

namespace launchpad {

/// The player taps an event's card. An empty section is the home page.
class LockedGameEventClickEvent : public LaunchpadBi {
public:
    LockedGameEventClickEvent(gameContent::BattleEvent& battleEvent, const Text& type, const Text& matchType,
                              int32_t index, const Text& triggerSource, const Text& sectionName = {},
                              const Text& eventLockedText = {});
};

/// The same as the event selection tells it, with the unlock level and the attempts.
class GameEventClickEvent : public LaunchpadBi {
public:
    GameEventClickEvent(gameContent::BattleEvent& battleEvent, const Text& type, const Text& matchType, int32_t index,
                        const Text& triggerSource, const Text& sectionName = {}, const Text& eventLockedText = {});
};

/// He goes to another list of the event selection.
class GameEventTabChangeEvent : public LaunchpadBi {
public:
    GameEventTabChangeEvent(const Text& currentTabName, const Text& targetTabName);
};

}
