#pragma once

namespace match {

/// The player's best solo score on the target in this season, kept on the device.
class SeasonHighscore {
public:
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
