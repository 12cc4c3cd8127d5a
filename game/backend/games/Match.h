#pragma once

#include "game/backend/games/Events.h"
#include "game/battle/flow/UserPvpSessionSummary.h"
#include "game/battle/gameplay/data/GameSessionPlayer.h"
#include "game/match/scene/RalvantoGameSpecificData.h"

namespace backend {

using authentication::LeanUser;
using battle::GameResult;
using battle::PlayerState;

/// A person or a bot in a match.
struct Seat : battle::GameSessionPlayer {
    using GameSessionPlayer::GameSessionPlayer;

    /// The step of the event's fees that he has paid.
    int32_t entryFeeIndex = 0;
    /// When his phone last listened to the match, and when it last did so or could not; in milliseconds.
    int64_t heardAt = 0, excusedAt = 0;
    /// When his phone last said something about the match, and the session of that phone.
    int64_t spokeAt = 0;
    std::string sessionId;
    /// Until then a phone that plays would need to say as much as his has said; in milliseconds.
    int64_t saidUntil = 0;
    /// From the match's start until his phone first told its end, in milliseconds.
    int64_t playedFor = 0;
    /// He is gone, or late with his end, and has lost unless the match server knows better.
    bool isMissing = false;
    /// Whether his phone has told with its end that he was ahead. An older one tells only his points.
    std::optional<bool> saysHeHasWon;

    bool HasLeft() const { return playerState == PlayerState::ABANDONED; }
    bool IsDone() const { return HasLeft() || playerState == PlayerState::ENDED; }
};

/// One match from the moment it is paid for. People sit before bots.
struct Match {
    enum class Stage { Waiting, Playing, Over };

    std::string id;
    /// Of its tournament; else its own id.
    std::string groupId;
    std::shared_ptr<const BattleEvent> event;
    std::vector<Seat> seats;
    /// What the event says about it: by this the claims of its phones are judged.
    match::RalvantoGameSpecificData rules;
    Stage stage = Stage::Waiting;
    /// When this stage has begun, and when it ends at the latest; in milliseconds.
    int64_t since = 0, deadline = 0;
    /// The match server's word for who has won is still to come.
    bool awaitsReport = false;
    /// Its phones have claimed what can't be: nobody wins.
    bool isDisputed = false;
    /// Its only person can't have played it, so it brings no experience either.
    bool isUnplayed = false;
    /// The `data` of its GAME_RESULT; null when it was called off.
    Json result;

    /// Null when he has none.
    Seat* SeatOf(std::string_view userId);
    std::vector<Seat*> People();
    /// By one person: against a bot, or for a score.
    bool IsPlayedAlone() const;
    /// Its scores are the health that is left.
    bool IsPlayedForHealth() const { return rules.battleMatchData.has_value(); }
    /// All have left, as when their match server is lost. So nobody has left another.
    bool IsDeserted() const;
    /// Nobody's score is missing, or nobody is left to tell it.
    bool IsDecided() const;
};

/// What a winner has: so many points, or any health at all.
int32_t ScoreToWin(const Match& match);

/// In milliseconds. The quickest winner needs more than twice as long.
constexpr int64_t ShortestMatch = 10'000;

/// Who plays alone can't have come to the end in so many milliseconds.
bool IsOverTooSoon(const Match& match, int64_t played);

/// Why nobody can have made so many points in so many milliseconds; null when he can.
const char* DoubtAboutPoints(int32_t points, int32_t pointsToWin, int64_t played);

/// Why the ends that phones have told can't be true; null when they can.
const char* DoubtAbout(const Match& match);

/// The longest that a tournament's entry may take, in milliseconds, for the others wait for their prizes meanwhile.
/// Nobody who plays needs half as long.
int64_t LongestEntry(const Match& match);

/// Leaves the player's own points of an async match, which his phone tells as one score with his opponent's: a bot's
/// score is plain. A tournament counts them as they come.
void UnpackScores(Match& match);

/// How a match ended for each seat: who has left loses, else the higher score wins. One that all have left is a draw.
/// Without prizes.
std::vector<battle::UserPvpSessionSummary> Judge(const Match& match);

/// Null for a rank that wins nothing.
const gameContent::RangedReward* PrizeFor(const BattleEvent& event, int32_t rank);

}
