#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/data/Record.h"
#include "game/match/simulation/CourtOption.h"

namespace match {

/// How one court plays, as the remote settings say it.
struct Characteristics {
    int index = 0;
    std::string type;
    float friction = 0, bounce = 0, stamina = 0, radius = 0;
    /// For players of these styles.
    std::map<std::string, Characteristics> playStyleOverrides;

    CourtOption ToCourtOption() const;
};
RECORD(Characteristics, index, type, friction, bounce, stamina, radius, playStyleOverrides)

struct CourtCharacteristics {
    std::vector<Characteristics> courts;

    /// The remote setting "court_stats"; empty when it can't be read.
    static std::vector<CourtOption> Load();
};
RECORD(CourtCharacteristics, courts)

}
