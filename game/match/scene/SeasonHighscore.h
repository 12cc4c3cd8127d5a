#pragma once

#include <cstdint>

#include "engine/app/Global.h"
#include "engine/event/Query.h"

namespace match {

/// The player's best solo score on the target in this season, kept on the device.
class SeasonHighscore {
public:
    /// In Unix seconds; answered by the challenges, for a season that the remote settings don't date.
    static inline engine::Global<engine::Query<int64_t>> SeasonStart;

    /// 0 when there is none.
    static int Current();
    /// As it stood before the last solo round.
    static int Old();
    /// After a solo round. True for a new best score.
    static bool Enter(int score);
    /// A score that was reached before the season began no longer counts.
    static void ForgetLastSeason();
};

}
