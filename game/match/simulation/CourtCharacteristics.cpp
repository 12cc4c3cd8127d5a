/*
 * Turns the court settings of the remote configuration into the CourtOption values that the
 * simulation plays with.
 */
#include "game/match/simulation/CourtCharacteristics.h"

#include "game/core/remoteconfig/GameServices.h"

namespace match {

CourtOption Characteristics::ToCourtOption() const {
    CourtOption court{friction, bounce, stamina, radius, {}};
    // Overrides convert through this same method, so an override's own overrides are carried over
    // as well.
    for (const auto& [style, values] : playStyleOverrides) court.playStyleOverrides[style] = values.ToCourtOption();
    return court;
}

std::vector<CourtOption> CourtCharacteristics::Load() {
    std::vector<CourtOption> courts;
    Guarded("court_stats", [&] {
        for (const Characteristics& court :
             GameServices::RemoteConfig().GetData<CourtCharacteristics>("court_stats").courts)
            courts.push_back(court.ToCourtOption());
    });
    return courts;
}

}
