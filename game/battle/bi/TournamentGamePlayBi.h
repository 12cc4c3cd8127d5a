/*
 * Declares the events of a tournament match, from its loading to its end. For picks the form by
 * whether the event takes several entries, and the flag that it passes down decides which numbers
 * go along. The constructor is protected, so callers get their object from For or from one of the
 * two named forms.
 */
#pragma once

#include "game/battle/bi/TournamentBi.h"

namespace battle {

/// A match of an asynchronous tournament.
class TournamentGamePlayBi : public TournamentBi {
public:
    /// The form that fits the tournament.
    static TournamentGamePlayBi For(const gameContent::BattleEvent& event);

    void SendViewOpenBi(const TournamentBiData& data);
    void SendGameStartBi(const TournamentBiData& data);
    void SendGameOverBi(const TournamentBiData& data, const std::string& gameOverReason);
    void SendGameExitPopUpBi(const TournamentBiData& data);
    void SendGameExitClickBi(const TournamentBiData& data, const std::string& buttonName);
    void SendInternetDisconnectedBi(const TournamentBiData& data);
    void SendInternetConnectedBi(const TournamentBiData& data, const std::string& connectionState);

protected:
    explicit TournamentGamePlayBi(bool isMultiEntry) : TournamentBi("tournament_gameplay", isMultiEntry) {}

private:
    /// None in the form for one entry.
    IntParams EntryIntegers(const TournamentBiData& data) const;
};

// For callers that fix the form themselves and have no event to ask.
struct SingleEntryTournamentGamePlayBi : TournamentGamePlayBi {
    SingleEntryTournamentGamePlayBi() : TournamentGamePlayBi(false) {}
};
struct MultiEntryTournamentGamePlayBi : TournamentGamePlayBi {
    MultiEntryTournamentGamePlayBi() : TournamentGamePlayBi(true) {}
};

}
