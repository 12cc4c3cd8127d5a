#pragma once

#include "game/common/threading/OwnedTimer.h"

namespace battle {

class BattleSession;

/// Measures the way to the match server again and again while a match is on.
class MatchPings : public Object {
public:
    /// Measurements begun in this match.
    int32_t totalPingRequests = 0;

    ~MatchPings() override { Stop(); }
    /// A one-on-one, or a live tournament with at least two people.
    static bool AreWanted(const BattleSession& session);
    /// The first one at once. The callback gets milliseconds.
    void Start(std::string address, std::function<void(int)> onPing);
    void Stop();

private:
    void Measure();

    std::string address_;
    std::function<void(int)> onPing_;
    OwnedTimer pingTimer;
    Running measurement_;
};

}
