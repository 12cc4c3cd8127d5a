#pragma once

#include "engine/tween/TweenHandle.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "game/authentication/pictures/OthersProfilePicUpdater.h"
#include "game/battle/flow/UserPvpSessionSummary.h"

namespace battle {

/// Either player of a match of two. A winner's crown jumps onto his picture.
class WinnerPlayerView : public Component {
public:
    Ref<profile::OthersProfilePicUpdater> profilePicUpdater, modelPicUpdater;
    Ref<Label> nameLabel, scoreText;
    // These may be absent.
    Ref<SceneObject> glitter, winnerLabel, winSparkle, winTitle, winBackground, normalBackground, crown, crownShine;
    Ref<CanvasGroup> virtualWinObject;

    virtual void UpdatePlayerView(const UserPvpSessionSummary& summary);
    void UpdateForTie() { ShowHonours(true); }
    void UpdateForPending();
    void SetupUnknownPlayer();
    void CrownShine();

    void OnDisabled() override;

private:
    void ShowHonours(bool show);
    void ShowNobody(const char* name);
    void Crown();

    TweenHandle currentSeq, crowning_, shining_;
};

namespace scripts {

/// The game's own, which writes the final score itself unless both have played at once.
class WinnerPlayerView : public battle::WinnerPlayerView {
public:
    void UpdatePlayerView(const UserPvpSessionSummary& summary) override;
};

}

}
