#pragma once

#include "game/gameContent/bi/LaunchpadBi.h"

namespace launchpad {

// What the home page and the contest page report. Without a battle event its parameters are left out.

/// One of the two pages is shown. Empty season texts are left out; an empty section is the home page.
class PlaygroundOrContestOpenEvent : public LaunchpadBi {
public:
    explicit PlaygroundOrContestOpenEvent(const Text& eventValue, const gameContent::BattleEvent* battleEvent = nullptr,
                                          const Text& seasonstate = {}, const Text& seasonLabelText = {},
                                          const Text& sectionName = {});
};

/// An event has been unlocked on one of them.
class PlaygroundOrContestStateChangeEvent : public LaunchpadBi {
public:
    explicit PlaygroundOrContestStateChangeEvent(bool isPG);
};

/// The home page is shown with the season's card.
class PlaygroundChallengeOpenEvent : public LaunchpadBi {
public:
    PlaygroundChallengeOpenEvent(const Text& seasonState, const Text& cardText, int32_t milestoneLevel);
};

/// The player leaves the home page to choose something else.
class PlaygroundChangeClick : public LaunchpadBi {
public:
    explicit PlaygroundChangeClick(const Text& eventValue, const gameContent::BattleEvent* battleEvent = nullptr);
};

class PlaygroundQuickPlayClickBi : public LaunchpadBi {
public:
    explicit PlaygroundQuickPlayClickBi(gameContent::BattleEvent* battleEvent);
};

/// He looks at a champ. The champ's texts hold over the event's own.
class PlaygroundNftInfoBI : public LaunchpadBi {
public:
    PlaygroundNftInfoBI(const Text& eventType, const Text& eventValue, const StrParams& otherStringParams = {});
};

class CharacterSelected : public LaunchpadBi {
public:
    explicit CharacterSelected(const Text& characterName);
};

}
