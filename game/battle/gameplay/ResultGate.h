#pragma once

#include "game/common/threading/OwnedTimer.h"

namespace wallet_and_xp {
struct UserXPResponse;
}

namespace battle {

/// Holds the server's result back until the match's experience and champ points have come too, for two seconds at
/// most. It opens once.
class ResultGate : public Object {
public:
    /// From the own end on, or from a result that comes before it; earlier updates belong to something else.
    void ListenForRewards();
    bool IsListening() const { return !listeners_.empty(); }
    /// A later result takes the place of one that still waits.
    void Hold(std::function<void()> showResult);
    /// Without waiting any longer. False when no result waits.
    bool Force();
    /// Nothing that comes afterwards opens it.
    void Close();

private:
    void OnXpChanged(const wallet_and_xp::UserXPResponse& xp);
    void OnChampPointsChanged();
    void Try();

    std::function<void()> showResult_;
    bool xpReceived = false, cpReceived = false, isClosed_ = false;
    std::vector<Subscription> listeners_;
    OwnedTimer resultTimer;
};

}
