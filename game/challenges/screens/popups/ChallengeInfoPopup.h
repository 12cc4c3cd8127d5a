#pragma once

#include "game/challenges/screens/popups/ChallengePopup.h"

namespace challenges {

/// Tells how quests, points and milestones go together.
class ChallengeInfoPopup : public ChallengePopup {
public:
    static Ref<ChallengeInfoPopup> Make(SceneObject& screen);

    void Initialize() { Owner().SetActive(true); }
    void hideMe() { Close(); }
};

}
