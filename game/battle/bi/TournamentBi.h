#pragma once

#include <string>

#include "game/battle/bi/BiSlots.h"
#include "game/battle/bi/TournamentBiData.h"

namespace battle {

/// Base of the analytics events of asynchronous tournaments, with the slots that they share. Each has a form for
/// tournaments of one entry and one for those of several, which tells more.
class TournamentBi : public BiEvent {
public:
    static StrParams GetCommonStringParams(const TournamentBiData& data) { return TournamentTexts(*data.Battle); }
    static IntParams GetCommonIntParams(const gameContent::BattleEvent& event);
    static FloatParams GetCommonFloatParams(const gameContent::BattleEvent& event);

    static StrParams TournamentTexts(const gameContent::BattleEvent& event);
    /// "battle" when its matches are played live, else "async".
    static const char* PlayWord(const gameContent::BattleEvent& event);

protected:
    TournamentBi(std::string eventName, bool isMultiEntry)
        : BiEvent(std::move(eventName)), isMultiEntry_(isMultiEntry) {}

    /// The event's own slots, with those of the match and of the tournament over them.
    void SendAbout(const TournamentBiData& data, const BiSlots& own);
    /// The best score, the player's rank and the places taken; for several entries also which one this is.
    IntParams Standings(const TournamentBiData& data) const;

    bool isMultiEntry_;
};

}
