#pragma once

#include "game/battle/bi/BattleBi.h"

namespace battle {

class VoMatchMakingViewModel;

/// The search for an opponent. That of an asynchronous tournament goes out under another name, with other slots.
class MatchMakingBi : public BattleBi {
public:
    explicit MatchMakingBi(std::string eventName = "pvp_matchmaking") : BattleBi(std::move(eventName)) {}

    std::string GetVisibleButtons() const override { return hasFailed_ ? "retry" : ""; }

    void SendViewOpenBi(const VoMatchMakingViewModel& search);
    void SendStateChangeBi(const VoMatchMakingViewModel& search, const std::string& state);
    void SendClickBi(const VoMatchMakingViewModel& search, const std::string& action, const std::string& state);

    void SendTournamentViewOpenBi(const VoMatchMakingViewModel& search);
    void SendTournamentStateChangeBi(const VoMatchMakingViewModel& search, const std::string& state);
    void SendTournamentClickBi(const VoMatchMakingViewModel& search, const std::string& action,
                               const std::string& state);

    static IntParams GetMatchMakingIntParams(const VoMatchMakingViewModel& search);
    static StrParams GetTournamentMatchMakingStringParams(const BattleSession& session);
    static IntParams GetTournamentMatchMakingIntParams(const VoMatchMakingViewModel& search);

private:
    /// True for a tournament, whose name the event keeps from then on.
    bool TurnsToTournament(const VoMatchMakingViewModel& search);
    void SendSearch(const VoMatchMakingViewModel& search, const StrParams& words);
    void SendTournamentSearch(const VoMatchMakingViewModel& search, const StrParams& words);

    bool hasFailed_ = false;
};

}
