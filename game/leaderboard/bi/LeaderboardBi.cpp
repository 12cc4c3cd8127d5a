/*
 * Turns the player's rank and the texts of a view, click or popup into the numbered string,
 * integer and float slots of an analytics event. Both LeaderboardBi constructors pass their texts
 * through WithFigures, which adds the numbers, and hand the result to LaunchpadBi. The numeric
 * slots therefore mean the same in both, while the text slots do not. The open click carries no
 * rank and fills its slots itself.
 */
#include "game/leaderboard/bi/LeaderboardBi.h"

#include "game/common/logging/CustomLogger.h"

namespace launchpad {

namespace {

// Winnings are narrowed to float, which is exact for whole numbers only up to 16777216: 16777217
// goes out as 16777216.
BiSlots WithFigures(StrParams texts, const RankFigures& figures) {
    return {
        std::move(texts),
        {{Int0, figures.lastReset}, {Int9, figures.rankLeague.value_or(0)}, {Int10, figures.rankGlobal.value_or(0)}},
        {{Float0, float(figures.userWinnings.value_or(0))}}};
}

}

LeaderboardBi::LeaderboardBi(const RankContext& rank, const char* action, const char* value, const Text& trigger)
    : LaunchpadBi(WithFigures({{Str0, action},
                               {Str1, value},
                               {Str2, rank.isGlobalLeaderboard ? "global" : "league"},
                               {Str3, trigger},
                               {Str4, ToText(rank.locked)},
                               {Str5, ToText(rank.fueEnabled)},
                               {Str6, ToText(rank.isRanked)},
                               {Str7, ToText(rank.userLevel)}},
                              rank.figures)) {}

// Str4 to Str6 are the popup's name, title and text here, but the locked, fue and ranked flags in
// the constructor above.
LeaderboardBi::LeaderboardBi(const char* popup, const Text& name, const Text& title, const Text& text,
                             const RankFigures& figures)
    : LaunchpadBi(WithFigures(
          {{Str0, StrellBiConstants::BI_POPUP}, {Str1, popup}, {Str4, name}, {Str5, title}, {Str6, text}}, figures)) {}

LeaderboardLastRoundResultsPopupEvent::LeaderboardLastRoundResultsPopupEvent(const Text& name, const Text& title,
                                                                             const Text& text,
                                                                             const RankFigures& figures)
    : LeaderboardBi("last_round_results", name, title, text, figures) {
    // Must stay in the body, where the base has already filled the slots.
    LogParams("last_round_results", "last_round_results", *this);
}

SocialLeaderboardOpenClick::SocialLeaderboardOpenClick() {
    strParams = {{Str0, StrellBiConstants::BI_CLICK},
                 {Str1, "leaderboard"},
                 {Str2, LobbyView()},
                 {Str3, *UiManager::TriggerSource}};
    intParams = ChampOwnership();
    CustomLogger::Log(Fill("leaderboard with eventName: leaderboard, strParams: {0}, intParams: {1}",
                           DebugText(strParams), DebugText(intParams)));
}

}
