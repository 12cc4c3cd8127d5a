#pragma once

#include "game/battle/bi/TournamentBiData.h"
#include "game/bi/BiEvent.h"

namespace battle {

/// The screens in front of a match, as "pvp_battle", or of a tournament, as "tournament_battle". An empty
/// `displayedInfoJson` or `eventContext` is left out.
class PreTourneyBi : public BiEvent {
public:
    using BattleEvent = gameContent::BattleEvent;

    explicit PreTourneyBi(std::string eventName) : BiEvent(std::move(eventName)) {}

    void SendPvPPreTourneyBi(const Text& actionType, const Text& actionName, const Text& triggerSource,
                             const Text& sectionName, const Text& eventContext, const BattleEvent& battleEvent,
                             const Text& displayedInfoJson);
    void SendPvPPreTourneyConfirmBi(const Text& actionName, const BattleEvent& battleEvent, const Text& triggerSource,
                                    const Text& displayedInfoJson);
    void SendTournamentPreTourneyLoadoutBi(const Text& actionType, const Text& actionName, const Text& triggerSource,
                                           const Text& sectionName, const Text& eventContext, BattleEvent& battleEvent,
                                           const Text& displayedInfoJson);
    void SendTournamentEntryBi(BattleEvent& battleEvent);
    /// Here an empty context is sent; only none is left out.
    void SendTournamentPreTourneyBi(const Text& actionType, const Text& actionName, const Text& triggerSource,
                                    const Text& sectionName, const TournamentBiData& tournamentBiData,
                                    const Text& displayedInfoJson, const Text& context = Text::None());
};

}
