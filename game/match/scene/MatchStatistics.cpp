/*
 * Gathers what the player did in a match into a list indexed by DarizeStatsEnum. One table links
 * most statistics to their counter in GameInstance and to their labels, and Of, ToText and
 * Increase all walk through it. Results known only from the score, ball hits and gear uses have no
 * counter there, so Of fills them in separately.
 */
#include "game/match/scene/MatchStatistics.h"

#include "game/core/remoteconfig/GameServices.h"
#include "game/match/simulation/DarizePlayer.h"
#include "game/match/simulation/GameInstance.h"

namespace match {

namespace {

using enum DarizeStatsEnum;

struct Line {
    DarizeStatsEnum which;
    const char* logLabel;
    /// None for what is known only at the end, or isn't counted by the match.
    int GameInstance::* counter = nullptr;
    // Read only by Increase and only together with a counter, so entries without one leave it
    // empty.
    const char* questLabel = "";
};
// The order here decides only the order of the log lines. Values are found by enum value, so it
// may differ from DarizeStatsEnum.
constexpr Line Lines[] = {
    {CleanWin, "Clean win: "},
    {ServeVolleyWin, "Serve and Volley: ", &GameInstance::ServeVolleyWin, "Serve & Volley: "},
    {LongRallyCount, "Long Rally: ", &GameInstance::LongRallyCount, "Long Rally: "},
    {RiskyAffairCount, "Risky Affair: ", &GameInstance::RiskyAffairCount, "Risky Affair: "},
    {ServiceAceCount, "Service Aces: ", &GameInstance::ServiceAceCount, "Service Ace: "},
    {CritShotCount, "Crit Shots: ", &GameInstance::CritShotCount, "Crit Shot: "},
    {SlamShotCount, "Slam Shots: ", &GameInstance::SlamShotCount, "Slam Shot: "},
    {WinDeuce, "Win Deuces: "},
    {BaselineWinCount, "Baseline Wins: ", &GameInstance::BaselineCount, "Baseline Winner: "},
    {BallHitCount, "Ball HIt Count: "},
    {BullseyeCenterHitCount, "Bullseye Center Hit Count: ", &GameInstance::BullseyeCenterHitCount, "Bullseye Center: "},
    {LobShotWinnerCount, "Lob Shot Winner Count: ", &GameInstance::LobWinnerCount, "Lob Shot: "},
};

}

// Starts with a zero for each enum value, so whatever isn't filled in below reports 0.
std::vector<int> MatchStatistics::Of(const GameInstance& game) {
    std::vector<int> all(EnumValues<DarizeStatsEnum>().size());
    auto at = [&](DarizeStatsEnum which) -> int& { return all[static_cast<size_t>(which)]; };
    for (const Line& line : Lines)
        if (line.counter) at(line.which) = game.*line.counter;
    // With a limit of 0, an opponent score of 0 gives 1 and a score of 1 gives 0.
    at(CleanWin) = game.opponentScore() <= GameServices::RemoteConfig().GetInt("clean_win_points", 0);
    at(WinDeuce) = game.IsDeuceMatch && game.player->points() > game.opponent->points();
    at(BallHitCount) = game.player->BallHitCount;

    constexpr std::pair<DarizeStatsEnum, const char*> gear[] = {{RacketAbilityUsageCount, "Racket"},
                                                                {FeetAbilityUsageCount, "Feet"},
                                                                {BodyAbilityUsageCount, "Body"},
                                                                {HeadAcessoryAbilityUsageCount, "HeadAccessories"}};
    // The map is keyed by gear location; one without an entry stays 0.
    for (auto [which, location] : gear)
        if (auto uses = game.GearUsageCountMap.find(location); uses != game.GearUsageCountMap.end())
            at(which) = uses->second;
    return all;
}

// Expects a list as long as the one from Of, because at() throws for a shorter one. Gear uses have
// no table entry and don't appear in the text.
std::string MatchStatistics::ToText(const std::vector<int>& statistics) {
    std::string text;
    for (const Line& line : Lines)
        text += line.logLabel + std::to_string(statistics.at(static_cast<size_t>(line.which))) + "\n";
    return text;
}

// Changes the match's own counter, so the next call of Of includes it. With 4 ball hits it stores
// 5 and answers "Ball hits: 5". The two results derived from the score are refused with a message,
// and gear uses answer none.
std::optional<std::string> MatchStatistics::Increase(GameInstance& game, DarizeStatsEnum which) {
    if (which == CleanWin) return "Cannot progress Clean Win quest via cheats.";
    if (which == WinDeuce) return "Cannot progress Win Deuce quest via cheats.";
    if (which == BallHitCount) return "Ball hits: " + std::to_string(++game.player->BallHitCount);
    for (const Line& line : Lines)
        if (line.which == which && line.counter) return line.questLabel + std::to_string(++(game.*line.counter));
    return std::nullopt;
}

}
