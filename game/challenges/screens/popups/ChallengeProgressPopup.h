#pragma once

#include "game/challenges/screens/popups/ChallengeInfoPopup.h"

namespace challenges {

class ChallengeProgressView;

/// All that the season can pay, kind by kind, and how much of it the player has.
class ChallengeProgressPopup : public ChallengePopup {
public:
    Ref<SceneObject> m_contentHolder;
    Ref<ChallengeProgressView> m_progressView;
    Ref<ChallengeInfoPopup> challengeInfoPopup;

    /// With its info popup.
    static Ref<ChallengeProgressPopup> Make(SceneObject& screen);

    /// Nothing without a season.
    void Initialize();
    void hideMe() { Close(); }
    /// Makes room for the info popup.
    void next();
    void CleanUp() override;

private:
    void DestroyRows();

    std::vector<Ref<SceneObject>> addedEntries_;
};

}
