/*
 * Keeps a career for each user, with level, statistics and skill rating, and moves it once for
 * each match. NoteMatch does the work: it finds the points, raises the level, pays the prizes of
 * the levels reached, counts the match, rates the player and pushes the outcome. AddPoints has to
 * run before GiveLevelPrizes, which starts from the old level that it leaves in the record. The
 * routes and the sign-in answer hand out copies, so what is cleared or added for display isn't
 * stored.
 */
#include "game/backend/wallet/Progress.h"

#include "game/backend/realtime/RealTime.h"
#include "game/backend/users/SignIn.h"
#include "game/core/time/TimeUtility.h"
#include "game/messaging/LSMessageConstants.h"
#include "game/wallet_and_xp/TrueSkill.h"

namespace backend {

using wallet_and_xp::TrueSkill;
using wallet_and_xp::UserStats;
using wallet_and_xp::UserTrueSkillResponse;
using wallet_and_xp::UserXPResponse;
using wallet_and_xp::UserXPUpdateReason;

namespace {

struct Worth {
    // Experience before a running boost multiplies it: a win under a multiplier of 2 brings 100.
    int32_t points;
    /// As a share of a win.
    double result;
};
/// By `MatchOutcome`.
constexpr Worth Worths[] = {{50, 1}, {20, 0}, {30, 0.5}};

constexpr int DaysShown = 7;

// The constructor runs each listed prize through this, so a misspelt type fails when the service
// is built and not when a player reaches the level.
gameContent::RewardsList LineOf(const wallet_and_xp::LevelReward& prize) {
    auto type = ParseEnum<gameContent::RewardType>(prize.rewardType.Str());
    if (!type)
        throw std::invalid_argument(fmt::format("\"backend/LevelPrizes.json\" promises a \"{}\"", prize.rewardType));
    gameContent::Reward item = prize.reward.value_or(gameContent::Reward());
    return {.Name = item.Name,
            .DisplayName = item.DisplayName,
            .rewardType = *type,
            .amount = float(prize.virtualAmount),
            .currencyType = prize.currencyType};
}

// What it takes to get from this level to the next: 100 points at level 1, 150 at level 2, 200 at
// level 3.
int32_t PointsWithin(int32_t level) { return 50 + 50 * level; }
int64_t Today() { return NowInSeconds() / TimeUtility::DayInSeconds; }

// Points and targets are running totals that don't start again at a new level. With 200 points at
// level 2 (target 250), 260 more make 460: the target moves to 450 at level 3, then to 700 at
// level 4, where the loop ends. One call can thus climb several levels, and oldLevel tells where
// it began.
void AddPoints(UserXPResponse& xp, int32_t points) {
    xp.oldLevel = xp.level;
    xp.oldPoints = xp.points;
    xp.levelRewardPopupDtos.clear();
    xp.points += points;
    while (xp.points >= xp.nextTarget) {
        xp.prevTarget = xp.nextTarget;
        xp.nextTarget += PointsWithin(++xp.level);
    }
}

/// Without the news of the last match.
UserXPResponse AsRequested(UserXPResponse xp) {
    // Adding nothing sets the old level and points to the present ones and empties the prize
    // popups, so that a phone doesn't celebrate the same match again.
    AddPoints(xp, 0);
    xp.trigger = UserXPUpdateReason::USER_REQUEST;
    return xp;
}

void Count(Career& career, const PlayedMatch& match) {
    bool won = match.outcome == MatchOutcome::Won;
    UserStats& stats = career.stats;
    ++stats.matchesPlayed;
    stats.winCount += won;
    // Practice counts as a draw, and ends no streak either.
    if (match.outcome != MatchOutcome::Drawn) stats.winStreak = won ? stats.winStreak + 1 : 0;
    stats.bestWinStreak = std::max(stats.bestWinStreak, stats.winStreak);
    stats.bestScore = std::max(stats.bestScore, match.score);

    // On day 100, day 93 and those before it go, and 94 to 100 stay: the same seven that WithDays
    // shows.
    std::erase_if(career.days, [](const PlayedDay& day) { return day.number <= Today() - DaysShown; });
    // Days are added in order, so today's can only be the last. A day without a match gets no
    // entry.
    if (career.days.empty() || career.days.back().number != Today()) career.days.push_back({Today()});
    PlayedDay& day = career.days.back();
    ++day.played;
    day.won += won;
    day.forCash += match.isCash;
    day.bestScore = std::max(day.bestScore, match.score);
    day.scoreSum += double(match.score);
}

/// The lists end with today.
UserStats WithDays(const Career& career) {
    UserStats stats = career.stats;
    // Declared outside the loop because the last pass leaves today's entry in it, or an empty one,
    // for the figures below.
    PlayedDay day;
    for (int ago = DaysShown - 1; ago >= 0; --ago) {
        auto found = std::ranges::find(career.days, Today() - ago, &PlayedDay::number);
        day = found == career.days.end() ? PlayedDay() : *found;
        // -1 marks a day without matches; 0 is a day on which he won none.
        stats.dailyWinPercentages.push_back(day.played == 0 ? -1 : float(day.won) / float(day.played));
        stats.dailyCashGamesPlayed.push_back(day.forCash);
        stats.dailyCoinGamesPlayed.push_back(day.played - day.forCash);
        stats.dailyInvites.push_back(0);
    }
    stats.todaysGamesPlayed = float(day.played);
    stats.todaysBestScore = day.bestScore;
    stats.todaysAverageScore = float(day.scoreSum / std::max(day.played, 1));
    return stats;
}

double& MeanOf(UserTrueSkillResponse& skill, bool isCash) {
    return isCash ? skill.cashMeanSkill : skill.nonCashMeanSkill;
}

// A rating moves by how surprising the result was, and the less the surer it is.
void Rate(UserTrueSkillResponse& skill, const PlayedMatch& match, double opponentMean) {
    double& mean = MeanOf(skill, match.isCash);
    double& deviation = match.isCash ? skill.cashStandardDeviation : skill.nonCashStandardDeviation;
    double expected = 1 / (1 + std::exp((opponentMean - mean) / 8));
    // With both means at 25 and a deviation of 8, the expected result is 0.5. A win then lifts the
    // mean by 4 * 0.5 to 27, a loss lowers it to 23, and a draw leaves it. The deviation shrinks
    // to 7.6 whatever the result, and neither figure falls below 1.
    mean = std::max(1.0, mean + deviation / 2 * (Worths[int(match.outcome)].result - expected));
    deviation = std::max(1.0, deviation * 0.95);
}

}

Progress::Progress(Backend& backend)
    : wallets_(backend.Get<Wallets>()),
      treasury_(backend.Get<Treasury>()),
      realTime_(backend.Get<RealTime>()),
      appId_(backend.AppId()) {
    ReadJson(Backend::ReadContent("backend/LevelPrizes.json"), levelPrizes_);
    for (const auto& [level, prizes] : levelPrizes_)
        for (const auto& prize : prizes) treasury_.Check("backend/LevelPrizes.json", {LineOf(prize)});
    // The old records held the noted matches inside each career. They move to a store of their own
    // under the key that NoteMatch builds, so that a match noted back then isn't counted again.
    careers_.TakeOver("careers.json", [this](const Json& old) {
        for (const auto& [userId, record] : old.Members()) {
            careers_[userId] = FromJson<Career>(record);
            for (const auto& [matchId, points] : record["noted"].Members())
                noted_[userId + " " + matchId] = points.AsInt();
        }
    });
    Router& routes = backend.Routes();
    routes.Add("GET", "xp/apps/{app}/user/{user}/userXp",
               [this](const Call& call) { return Reply(AsRequested(Of(call.session.userId).xp)); });
    routes.Add("GET", "games/apps/{app}/user/{user}/stats",
               [this](const Call& call) { return Reply(WithDays(Of(call.session.userId))); });
    routes.Add("GET", "games/apps/{app}/user/{user}/trueSkill",
               [this](const Call& call) { return Reply(std::vector{Of(call.session.userId).skill}); });
    backend.Get<SignIn>().AddToAnswer([this](const std::string& userId, Json& answer) {
        answer.Set("userXPDto", ToJson(AsRequested(Of(userId).xp)));
    });
}

Career& Progress::Of(const std::string& userId) {
    if (Career* known = careers_.Find(userId)) return *known;
    Career& career = careers_[userId];
    career.xp = {.userId = userId, .level = 1, .nextTarget = PointsWithin(1), .prevTarget = 0};
    // The game's ID is the second part of the app's, in lower case, so an app ID needs at least
    // one dot.
    career.skill = {.skillId = int64_t(careers_.LastNumber()),
                    .gameId = ToLower(Split(appId_, ".").at(1)),
                    .appId = appId_,
                    .userId = userId,
                    .cashMeanSkill = TrueSkill::MEAN_SKILLS_FOR_CASH_GAMES,
                    .cashStandardDeviation = TrueSkill::STANDARD_DEVIATION_FOR_CASH_GAMES,
                    .nonCashMeanSkill = TrueSkill::MEAN_SKILLS_FOR_CASH_NON_GAMES,
                    .nonCashStandardDeviation = TrueSkill::STANDARD_DEVIATION_FOR_NON_CASH_GAMES};
    return career;
}

void Progress::GiveLevelPrizes(UserXPResponse& xp) {
    // Relies on AddPoints having just set oldLevel. A climb from 1 to 3 pays levels 2 and 3, each
    // under a key of its own, and gathers the prizes of both for the popup.
    for (int32_t level = *xp.oldLevel + 1; level <= xp.level; ++level) {
        gameContent::Costs prizes;
        for (const auto& prize : levelPrizes_[levelPrizes_.Contains(ToText(level)) ? ToText(level) : "other"]) {
            prizes.push_back(LineOf(prize));
            xp.levelRewardPopupDtos.push_back(prize);
        }
        treasury_.Pay(xp.userId.Str(), "level " + ToText(level), prizes, "Level prize");
    }
}

int32_t Progress::NoteMatch(const std::string& userId, const std::string& matchId, const PlayedMatch& match) {
    std::string key = userId + " " + matchId;
    // Must come before any change: a repeat gets the points of the first call, even if a boost has
    // begun or ended since.
    if (const int32_t* points = std::as_const(noted_).Find(key)) return *points;

    Career& career = Of(userId);
    int32_t points =
        Worths[int(match.outcome)].points * wallets_.Of(userId).Multiplier(gameContent::RewardType::XPMultiplier);
    noted_[key] = points;
    AddPoints(career.xp, points);
    career.xp.trigger = UserXPUpdateReason::GAME_END;
    GiveLevelPrizes(career.xp);
    Count(career, match);
    // Find adds no career for an unknown ID. Only this player's rating moves here; the opponent's
    // moves when the match is noted for him, and whoever comes second is measured against a mean
    // that has already changed.
    Career* opponent = careers_.Find(match.opponentId); // a bot is as good as the player
    Rate(career.skill, match, MeanOf((opponent ? *opponent : career).skill, match.isCash));

    // Pushed last, so that the phone gets the finished rating and, with the experience, the old
    // level and the prizes.
    realTime_.PushCommand(userId, messaging::LSMessageConstants::TRUE_SKILLS_UPDATE, ToJson(career.skill));
    realTime_.PushCommand(userId, messaging::LSMessageConstants::USER_XP_UPDATE, ToJson(career.xp));
    return points;
}

}
