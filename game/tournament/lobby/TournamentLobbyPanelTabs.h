#pragma once

namespace tournament {

/// The tabs of the screen before a match.
struct TournamentLobbyPanelTabs {
    enum class Enum { OVERVIEW, LEADERBOARD };

    static constexpr const char* ToUIString(Enum tab) { return tab == Enum::LEADERBOARD ? "Leaderboard" : "Overview"; }
};

}
