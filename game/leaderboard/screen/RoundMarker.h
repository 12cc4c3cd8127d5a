#pragma once

#include "game/leaderboard/data/Leaderboard.h"

namespace leaderboard {

/// Remembers on the device up to when the ends of rounds are handled, so that final standings are shown once. A marker
/// that can't be read makes every check give up.
class RoundMarker {
public:
    using Round = SocialLeaderboardResponse;

    static constexpr const char* LAST_LEADERBOARD_KEY = "Last_Leaderboard_Key";
    static constexpr const char* PREVIOUS_ROUND_POPUP_SHOWN = "Previous_Last_Round_Popup_Shown";
    static constexpr const char* CURRENT_ROUND_POPUP_SHOWN = "Current_Last_Round_Popup_Shown";
    static constexpr const char* DEFAULT_END_TIME = "0";

    /// On a new device nothing is owed.
    static void Begin();
    /// The player sees a running round: its end is owed to him.
    static void NoteRunningRound();
    static void NoteLastRound(const Round& last);
    /// It isn't handled yet.
    static bool IsOwed(const Round& ended);
    // These two answer whether that round's end is due now, and then count it as handled.
    static bool TakeEnd(const Round& ended);
    static bool TakePrevious(const Round& current, const Round& last, int64_t serverTime);
    /// Without a popup.
    static void SkipEnd(const Round& ended);

private:
    static std::optional<int64_t> Read();
    static bool IsUnhandled(const Round& round);
    static void Store(int64_t marker, bool isCurrentHandled);
};

}
