#pragma once

#include "engine/ui/Label.h"
#include "game/authentication/pictures/OthersProfilePicUpdater.h"
#include "game/battle/flow/UserPvpSessionSummary.h"

namespace battle {

class ILosserPlayerViewController {
public:
    virtual ~ILosserPlayerViewController() = default;
    virtual bool CanShowAbandonedInScoreLabel() const = 0;
};

/// On the object of a loser's view: in this game he keeps his score, also when he has left.
class LosserPlayerViewController : public Component, public ILosserPlayerViewController {
public:
    bool CanShowAbandonedInScoreLabel() const override { return false; }
};

/// A player who hasn't won, in one line.
class LosserPlayerView : public Component {
public:
    /// May be absent.
    Ref<profile::OthersProfilePicUpdater> profilePicUpdater;
    Ref<Label> nameText, scoreLabel;

    void UpdatePlayerView(const UserPvpSessionSummary& summary);
    void OnCreated() override { losserPlayerViewController = Get<ILosserPlayerViewController>(); }

private:
    std::string ScoreText(const UserPvpSessionSummary& summary) const;

    Ref<ILosserPlayerViewController> losserPlayerViewController;
};

}
