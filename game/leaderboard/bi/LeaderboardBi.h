/*
 * Defines the leaderboard's analytics events, each a type whose constructor fixes the action and
 * value and takes the rest from the caller. Views, status changes and clicks pass a full
 * RankContext to the first base constructor, while popups pass their texts and only the
 * RankFigures to the second. An event is complete once constructed, so the rank must be filled in
 * before that.
 */
#pragma once

#include <optional>

#include "game/bi/StrellBiConstants.h"
#include "game/gameContent/bi/LaunchpadBi.h"
#include "game/ui/panel/UiManager.h"

namespace launchpad {

/// Where the player stands on the leaderboard. What is absent is sent as 0.
struct RankFigures {
    int32_t lastReset = 0;
    std::optional<int32_t> rankLeague, rankGlobal;
    std::optional<double> userWinnings;
};

// The defaults describe an unranked player on the global board; with isGlobalLeaderboard false,
// the event says "league" instead.
struct RankContext {
    bool isGlobalLeaderboard = true, fueEnabled = false, locked = false, isRanked = false;
    int32_t userLevel = 0;
    RankFigures figures;
};

/// Base of the leaderboard's events that carry the player's rank. Whoever makes one sends it.
class LeaderboardBi : public LaunchpadBi {
protected:
    static constexpr const char* View = "leaderboard_view";

    // Without a trigger the slot is still set, to Text::None(), as in the click events below.
    LeaderboardBi(const RankContext& rank, const char* action, const char* value, const Text& trigger = Text::None());
    LeaderboardBi(const char* popup, const Text& name, const Text& title, const Text& text, const RankFigures& figures);
};

// The trigger is read from UiManager while the event is being built, so a later change of
// TriggerSource does not reach it.
struct LeaderboardTabOpenEvent : LeaderboardBi {
    explicit LeaderboardTabOpenEvent(const RankContext& rank)
        : LeaderboardBi(rank, StrellBiConstants::BI_VIEW_OPEN, View, *UiManager::TriggerSource) {}
};

struct LeaderboardContentLoadEvent : LeaderboardBi {
    explicit LeaderboardContentLoadEvent(const RankContext& rank)
        : LeaderboardBi(rank, StrellBiConstants::BI_STATUS_CHANGE, View, "content_refresh") {}
};

struct LeaderboardUnlockEvent : LeaderboardBi {
    explicit LeaderboardUnlockEvent(const RankContext& rank)
        : LeaderboardBi(rank, StrellBiConstants::BI_STATUS_CHANGE, View, "event_unlock") {}
};

struct LeaderboardLeagueCardIButtonClickEvent : LeaderboardBi {
    explicit LeaderboardLeagueCardIButtonClickEvent(const RankContext& rank)
        : LeaderboardBi(rank, StrellBiConstants::BI_CLICK, "league_info") {}
};

struct LeaderboardLeagueSelfRankClickEvent : LeaderboardBi {
    explicit LeaderboardLeagueSelfRankClickEvent(const RankContext& rank)
        : LeaderboardBi(rank, StrellBiConstants::BI_CLICK, "self_rank") {}
};

struct LeaderboardPlayClickEvent : LeaderboardBi {
    explicit LeaderboardPlayClickEvent(const RankContext& rank)
        : LeaderboardBi(rank, StrellBiConstants::BI_CLICK, "play_game") {}
};

// Takes no RankContext, so the event carries neither the user's level nor which board was shown.
struct LeaderboardLeagueCardIButtonPopupEvent : LeaderboardBi {
    LeaderboardLeagueCardIButtonPopupEvent(const Text& name, const Text& title, const Text& text,
                                           const RankFigures& figures)
        : LeaderboardBi("global_leaderboard_info", name, title, text, figures) {}
};

struct LeaderboardLastRoundResultsPopupEvent : LeaderboardBi {
    LeaderboardLastRoundResultsPopupEvent(const Text& name, const Text& title, const Text& text,
                                          const RankFigures& figures);
};

/// The home page's button.
struct SocialLeaderboardOpenClick : LaunchpadBi {
    SocialLeaderboardOpenClick();
};

}
