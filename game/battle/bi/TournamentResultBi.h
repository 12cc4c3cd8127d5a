/*
 * Declares the events of the tournament result screen. Both public methods lead to the private
 * SendResult, which keeps what they share in one place, and the flag given at construction decides
 * which score and slots are sent.
 */
#pragma once

#include "game/battle/bi/TournamentBi.h"

namespace battle {

/// The result screen of an asynchronous tournament.
class TournamentResultBi : public TournamentBi {
public:
    /// The form that fits the tournament.
    static TournamentResultBi For(const gameContent::BattleEvent& event);

    void SendViewOpenBi(const TournamentBiData& data, const std::string& resultState);
    void SendClickBi(const std::string& action, const TournamentBiData& data, const std::string& resultState,
                     const std::string& buttonName);

protected:
    explicit TournamentResultBi(bool isMultiEntry) : TournamentBi("tournament_result", isMultiEntry) {}

private:
    // Takes the words by value, since it adds slots of its own to them.
    void SendResult(const TournamentBiData& data, StrParams words, int32_t score);
};

struct SingleEntryTournamentResultBi : TournamentResultBi {
    SingleEntryTournamentResultBi() : TournamentResultBi(false) {}
};
struct MultiEntryTournamentResultBi : TournamentResultBi {
    MultiEntryTournamentResultBi() : TournamentResultBi(true) {}
};

}
