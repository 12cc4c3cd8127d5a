#include "game/backend/games/Matches.h"

#include "engine/crypto/SecureRandom.h"
#include "game/backend/games/History.h"
#include "game/battle/flow/BattleUtility.h"
#include "game/battle/gameplay/data/SessionEndResponse.h"
#include "game/common/remoteconfig/Constant.h"

namespace backend {

using Stage = Match::Stage;

namespace {

constexpr int64_t Second = 1000, Minute = 60 * Second;
/// Longer than a phone needs to load, and then waits for its opponent.
constexpr int64_t TimeToGetReady = 45 * Second;
/// A phone that is ready waits a little longer for the start, and then looks for another opponent.
constexpr int64_t LongestWaitForStart = (Constant::GAMEREADY_EXPIRED_WAIT_TIME - 2) * Second;
constexpr int64_t LongestMatch = 60 * Minute;
/// A little more than a phone gives itself to reconnect. A bot waits longer than a person.
constexpr int64_t PatienceOfPeople = 20 * Second, PatienceOfBots = 5 * Minute;
/// For who is beaten anyway, or has won by his opponent's word: that phone waits only five seconds for the result.
constexpr int64_t PatienceOfWinners = 3 * Second;
/// A phone that is connected and doesn't listen has left on purpose. `battle::LateResult` is silent for longer.
constexpr int64_t TimeToSubscribe = 5 * Second;
/// A phone that plays says something every five seconds.
constexpr int64_t LongestPause = 10 * Second;
/// For who is left alone: his phone sends its end after the cheering, and only then expects his points.
constexpr int64_t TimeToEnd = 10 * Second;
constexpr int64_t ResultKept = 5 * Minute;
constexpr int64_t PauseToBook = Second;
/// All of the waits above are far longer, and with a thousand players a look takes long.
constexpr int64_t PauseBetweenLooks = Second / 4;
constexpr size_t LargestEvent = 16 << 10;
/// A phone that plays tells each point, and a ping every five seconds. After a tunnel, all points come at once.
constexpr int64_t TimePerMessage = Second / 10, TimePerKilobyte = Second / 4, LongestSpeech = 20 * Second;

std::string ItemOf(const Match& match, const std::string& userId) {
    return battle::BattleUtility::GetGamePlaySubscriptionItem(match.id, userId);
}

void EndWithin(Match& match, int64_t time) { match.deadline = std::min(match.deadline, NowInMilliseconds() + time); }

void Enter(Match& match, Stage stage, int64_t time) {
    match.stage = stage;
    match.since = NowInMilliseconds();
    match.deadline = match.since + time;
}

int32_t ScoreIn(const Json& value) {
    int32_t score = value.AsInt(-1);
    if (score < 0) throw Refusal{400, "invalid_score", "That is no score.", "score"};
    return score;
}

// Else a changed phone could fill its opponent's line, and he would seem to be gone.
void CheckPace(Seat& speaker, size_t eventSize) {
    int64_t now = NowInMilliseconds(), begin = speaker.saidUntil;
    if (begin < now || begin > now + LongestSpeech) begin = now; // the clock may have been put back
    int64_t end = begin + TimePerMessage + int64_t(eventSize) * TimePerKilobyte / 1024;
    if (end > now + LongestSpeech) throw Refusal{429, "too_many_messages", "Your opponent couldn't hear all of that."};
    speaker.saidUntil = end;
}

bool IsPlaying(const Seat& seat) { return seat.playerState == PlayerState::PLAYING; }

/// For one of them, at least.
bool HasEndedFor(Match& match) {
    return std::ranges::count(match.People(), PlayerState::ENDED, &Seat::playerState) > 0;
}

/// Who says himself that he has lost; null when nobody does. An older phone tells only its points.
const Seat* LoserByHisOwnWord(Match& match) {
    auto admitsIt = [](const Seat& seat) {
        return seat.playerState == PlayerState::ENDED && seat.saysHeHasWon == false;
    };
    auto found = std::ranges::find_if(match.seats, admitsIt);
    return found == match.seats.end() ? nullptr : &*found;
}

int64_t PatienceWith(Match& match, const Seat& absent) {
    auto hasBeatenHim = [&](const Seat* other) {
        return other->playerState == PlayerState::ENDED && other->score > absent.score;
    };
    std::vector<Seat*> people = match.People();
    if (people.size() == 1) return PatienceOfBots;
    bool isSettled = LoserByHisOwnWord(match) || std::ranges::any_of(people, hasBeatenHim);
    return isSettled ? PatienceOfWinners : PatienceOfPeople;
}

}

Matches::Matches(Backend& backend)
    : realTime_(backend.Get<RealTime>()),
      shown_(backend.Get<ShownContent>()),
      events_(backend.Get<Events>()),
      entries_(backend.Get<Entries>()),
      history_(backend.Get<History>()),
      payouts_(backend.Get<Payouts>()),
      referee_(backend.Get<Referee>()),
      tournaments_(backend.Get<Tournaments>()) {
    // The last two change nothing in a match of two.
    const std::pair<const char*, Handler> handlers[] = {{"GAME_READY", &Matches::OnReady},
                                                        {"SCORE_CHANGE", &Matches::OnScore},
                                                        {"EXP_SCORE", &Matches::OnExpectedScore},
                                                        {"GAME_EVENT", &Matches::OnEvent},
                                                        {"GAME_END", &Matches::OnEnd},
                                                        {"USER_ABANDONED", &Matches::OnAbandoned},
                                                        {"GAME_READY_TIMEOUT", nullptr},
                                                        {"SET_CUSTOM_DATA", nullptr}};
    for (const auto& [command, handler] : handlers)
        realTime_.Hear(command, std::bind_front(&Matches::Hear, this, handler), RealTime::About::Anybody);
    backend.EachFrame([this] { Watch(); });
}

Match& Matches::Open(const std::string& pvpGameId, std::shared_ptr<const BattleEvent> event,
                     const std::vector<LeanUser>& players) {
    std::string id = pvpGameId + "-" + NewGuid();
    TheBooks().Remember(matches_, id);
    Match& match = matches_[id] = {id, id, std::move(event), {players.begin(), players.end()}};
    TryReadJson(events_.GameOf(*match.event).gameSpecificParams, match.rules);
    Enter(match, Stage::Waiting, TimeToGetReady);
    for (Seat* person : match.People()) person->entryFeeIndex = entries_.Pay(id, person->userId, *match.event);
    if (match.event->isAsyncTournament()) match.groupId = tournaments_.Enter(pvpGameId, match);
    return match;
}

Match& Matches::Of(const std::string& userId, const std::string& matchId) {
    auto found = matches_.find(matchId);
    if (found == matches_.end() || !found->second.SeatOf(userId))
        throw Refusal{404, "unknown_match", "You are in no such match.", "gameSessionId"};
    return found->second;
}

bool Matches::IsRunning(const std::string& matchId) const {
    auto found = matches_.find(matchId);
    return found != matches_.end() && found->second.stage != Stage::Over;
}

// Else a changed phone that leaves whom it meets, or keeps him waiting for the start, could do so again and again. Who
// of the two is to blame nobody can tell: it may have taken the other one's place at the match server.
bool Matches::HaveMissedEachOther(std::string_view one, std::string_view other) {
    return std::ranges::any_of(matches_, [&](auto& entry) {
        Match& match = entry.second;
        return match.stage == Stage::Over && match.result.IsNull() && NowInMilliseconds() - match.since < Minute &&
               match.SeatOf(one) && match.SeatOf(other);
    });
}

bool Matches::IsOnCourt(const Session& phone) {
    return std::ranges::any_of(matches_, [&](auto& one) {
        const Seat* seat = one.second.SeatOf(phone.userId);
        return seat && !seat->IsDone() && IsRunning(one.first) &&
               realTime_.IsListening(phone.userId, phone.id, ItemOf(one.second, phone.userId));
    });
}

// ---- what phones say

void Matches::Hear(Handler handler, const Session& from, const Json& message) {
    // These two come again from a phone that was away for long.
    bool asksAgain = handler == &Matches::OnReady || handler == &Matches::OnEnd;
    std::string matchId = message["gameSessionId"].AsText();
    if (asksAgain && !matches_.contains(matchId)) return Recall(from.userId, matchId);
    Match& match = Of(from.userId, matchId);
    Seat* seat = match.SeatOf(message["userId"].AsText(from.userId));
    if (!seat || (seat->userId != from.userId && !seat->IsBot()))
        throw Refusal{403, "forbidden", "The message is another user's."};
    Seat& speaker = *match.SeatOf(from.userId);
    if (match.stage != Stage::Over && !speaker.HasLeft()) {
        CheckPace(speaker, message["gamePlayEventData"].AsText().size());
        speaker.spokeAt = NowInMilliseconds();
        speaker.sessionId = from.id;
        if (handler) (this->*handler)(match, *seat, message);
        return;
    }
    if (!asksAgain || seat->IsBot() || match.stage != Stage::Over) return;
    Tell(match, from.userId, match.result.IsNull() ? Command::FIND_MATCH : Command::GAME_RESULT, match.result);
}

// One that isn't in his history was called off, as by a restart.
void Matches::Recall(const std::string& userId, const std::string& matchId) {
    std::vector<battle::UserPvpSessionSummary> lines = history_.LinesOf(userId, matchId);
    if (lines.empty()) {
        lines.emplace_back().UserId = userId;
        lines.front().Result = GameResult::ASYNC_CANCELLED;
    }
    Tell({.id = matchId}, userId, Command::GAME_RESULT, ToJson(battle::SessionEndResponse{lines}));
}

// What a phone has said in a tunnel may come through only after it has given the match up.
void Matches::OnReady(Match& match, Seat& seat, const Json&) {
    bool hasGivenUp = !match.IsPlayedAlone() && !realTime_.IsHeard(ItemOf(match, seat.userId));
    if (match.stage != Stage::Waiting || hasGivenUp) return;
    seat.playerState = PlayerState::PLAYING;
    auto waits = [](const Seat* person) {
        return IsPlaying(*person) && NowInMilliseconds() - person->spokeAt < LongestWaitForStart;
    };
    if (std::ranges::all_of(match.People(), waits)) Start(match);
}

void Matches::OnScore(Match& match, Seat& seat, const Json& message) {
    if (match.stage != Stage::Playing || seat.IsDone()) return;
    seat.score = ScoreIn(message["score"]);
    TellAbout(match, seat, Command::SCORE_CHANGE);
}

void Matches::OnExpectedScore(Match& match, Seat& seat, const Json& message) {
    if (!seat.IsBot()) throw Refusal{400, "no_bot", "Only a bot has an expected score."};
    End(match, seat, ScoreIn(message["expScore"]));
}

void Matches::OnEvent(Match& match, Seat& seat, const Json& message) {
    std::string event = message["gamePlayEventData"].AsText();
    if (event.size() > LargestEvent) throw Refusal{413, "too_large", "The event is too large."};
    TellAbout(match, seat, Command::GAME_EVENT, event);
}

void Matches::OnEnd(Match& match, Seat& seat, const Json& message) {
    int32_t score = ScoreIn(message["score"]);
    if (const Json& hasWon = message["hasWon"]; !hasWon.IsNull()) seat.saysHeHasWon = hasWon.AsBool();
    End(match, seat, score);
}

void Matches::OnAbandoned(Match& match, Seat& seat, const Json&) {
    if (!seat.IsBot()) Lose(match, seat);
}

// ---- the course of a match

void Matches::Start(Match& match) {
    int64_t found = match.since;
    Enter(match, Stage::Playing, match.event->isAsyncTournament() ? LongestEntry(match) : LongestMatch);
    // Who plays alone may have begun before his phone's word for it came through.
    if (match.IsPlayedAlone()) match.since = found;
    battle::SessionStartResponse start{.playerIdsArray = std::vector<std::string>(),
                                       .gameSessionGroupId = match.groupId};
    for (Seat& seat : match.seats) {
        seat.playerState = PlayerState::PLAYING;
        seat.heardAt = seat.excusedAt = NowInMilliseconds();
        start.playerIdsArray->push_back(seat.userId);
        start.userUpdates.push_back({.userId = seat.userId});
    }
    for (Seat* person : match.People()) Tell(match, person->userId, Command::GAME_START, ToJson(start));
}

void Matches::End(Match& match, Seat& seat, int32_t score) {
    if (match.stage != Stage::Playing) return;
    seat.score = score;
    if (!seat.IsDone()) seat.playedFor = NowInMilliseconds() - match.since;
    seat.playerState = PlayerState::ENDED;
    TellAbout(match, seat, Command::PLAYER_GAME_END);
    if (match.IsDecided()) return Decide(match);
    if (!seat.IsBot()) EndWithin(match, PatienceOfPeople);
}

// Else whoever takes up the tablet loses the match, and its fee, for who plays on the phone. A tournament's entry goes
// on there, for nobody waits for it. Against a bot his phone has nothing to say from one point to the next.
void Matches::Leave(const Session& from) {
    auto plays = [&](const Match& match, const Seat& seat) {
        bool isQuiet = match.IsPlayedAlone() && !seat.sessionId.empty();
        return NowInMilliseconds() - seat.spokeAt < LongestPause ||
               (isQuiet && realTime_.IsListening(seat.userId, seat.sessionId));
    };
    std::vector<Match*> left;
    for (auto& [id, match] : matches_) {
        const Seat* seat = match.SeatOf(from.userId);
        if (!seat || seat->IsDone()) continue;
        // Nobody waits for a score at a target, and it may still be on its way.
        if (match.event->IsSinglePlayerBattleEvent() && !IsOverTooSoon(match, NowInMilliseconds() - match.since)) {
            EndWithin(match, ResultKept);
            continue;
        }
        bool isElsewhere = match.stage == Stage::Playing && seat->sessionId != from.id;
        if (isElsewhere && match.event->isAsyncTournament()) continue;
        if (isElsewhere && plays(match, *seat))
            throw Refusal{409, "plays_elsewhere", "You are playing on another phone."};
        left.push_back(&match);
    }
    for (Match* match : left) Lose(*match, *match->SeatOf(from.userId));
}

void Matches::Lose(Match& match, Seat& seat) {
    if (match.stage == Stage::Waiting) return CallOff(match);
    if (match.stage == Stage::Over || seat.IsDone()) return;
    seat.isMissing = true;
    Decide(match);
}

void Matches::Watch() {
    int64_t now = NowInMilliseconds();
    if (std::abs(now - watchedAt_) < PauseBetweenLooks) return;
    watchedAt_ = now;
    std::erase_if(matches_,
                  [&](const auto& one) { return one.second.stage == Stage::Over && now >= one.second.deadline; });
    for (auto& [id, match] : matches_) {
        if (match.stage == Stage::Playing && !match.event->IsSinglePlayerBattleEvent())
            for (Seat* person : match.People())
                if (IsGone(match, *person)) Lose(match, *person);
        if (now >= match.deadline) OnDeadline(match);
    }
}

bool Matches::IsGone(Match& match, Seat& seat) {
    int64_t now = NowInMilliseconds();
    bool isHeard = realTime_.IsHeard(ItemOf(match, seat.userId));
    if (isHeard) seat.heardAt = now;
    if (isHeard || !realTime_.IsConnected(seat.userId, seat.sessionId)) seat.excusedAt = now;
    bool hasFallenSilent = HasEndedFor(match) && now - seat.spokeAt > LongestPause;
    return hasFallenSilent || now - seat.excusedAt > TimeToSubscribe || now - seat.heardAt > PatienceWith(match, seat);
}

// A bot keeps its last known score, and a tournament's entry counts as it stands: there is nobody to leave. Who still
// tells of the match plays on, whatever end his opponent has claimed.
void Matches::OnDeadline(Match& match) {
    if (match.stage == Stage::Waiting) return CallOff(match);
    bool isClaimed = HasEndedFor(match) && !LoserByHisOwnWord(match);
    auto playsOn = [&](const Seat* person) {
        return isClaimed && NowInMilliseconds() - person->spokeAt < LongestPause;
    };
    if (std::ranges::none_of(match.seats, &Seat::HasLeft))
        for (Seat* person : match.People()) {
            if (match.event->isAsyncTournament())
                End(match, *person, person->score);
            else if (!playsOn(person))
                Lose(match, *person);
        }
    if (match.stage == Stage::Playing) Decide(match);
}

// What the books refuse is undone, and tried again a little later.
void Matches::Close(Match& match, void (Matches::*book)(Match&)) {
    auto close = [&] {
        TheBooks().WhenUndone([this, before = match] { EndWithin(matches_[before.id] = before, PauseToBook); });
        Enter(match, Stage::Over, ResultKept);
        (this->*book)(match);
    };
    Guarded("end of a match", [&] { TheBooks().Do(close); });
}

void Matches::BookResult(Match& match) {
    UnpackScores(match);
    std::vector<battle::UserPvpSessionSummary> lines = Judge(match);
    std::span people = std::span(lines).first(match.People().size());
    for (auto& line : people) payouts_.BookMoney(match, line);
    match.result = match.event->isAsyncTournament() ? ToJson(tournaments_.Record(match, lines.front()))
                                                    : ToJson(battle::SessionEndResponse{lines});
    for (const auto& line : people) Tell(match, line.UserId, Command::GAME_RESULT, match.result);
    for (const auto& line : people) payouts_.BookPoints(match, line);
    history_.Note(match, lines);
}

// Two phones that agree may be wrong, too: a changed one can lead the other to an end that isn't the match's. Once
// somebody has left a match, it is decided.
void Matches::Decide(Match& match) {
    bool isOpen = !match.IsPlayedAlone() && std::ranges::none_of(match.seats, &Seat::HasLeft);
    if (!isOpen || referee_.address.empty()) return TakeReport(match, {});
    if (match.awaitsReport) return;
    referee_.Ask(match.id, Description(match), [this, id = match.id](const match::RoomReport& report) {
        if (!IsRunning(id)) return;
        matches_[id].awaitsReport = false;
        TakeReport(matches_[id], report);
    });
    match.awaitsReport = true;
}

Json Matches::Description(const Match& match) {
    if (!match.IsPlayedForHealth()) return ScoreToWin(match);
    std::string battle = WriteJson(*match.rules.battleMatchData);
    return ToJson(shown_.VersionsOf(fmt::format("battle {}", match.event->id), battle));
}

// An undecided match is lost by who has left the court, else by whoever was the first to tell an end, else by who is
// missing. But whoever still plays isn't gone, though the back end can't reach his phone. An empty report leaves it to
// the phones.
void Matches::TakeReport(Match& match, const match::RoomReport& report) {
    std::vector<Seat*> people = match.People(), missing;
    for (Seat* person : people)
        if (std::exchange(person->isMissing, false) && !person->IsDone()) missing.push_back(person);
    const Seat* winner = match.SeatOf(report.winner);
    if (winner && !report.isUndecided) {
        for (Seat* person : people) {
            if (!person->IsDone()) {
                person->playedFor = NowInMilliseconds() - match.since;
                bool hasLeft = person != winner && !report.isPlayedOut && std::ranges::count(missing, person) > 0;
                person->playerState = hasLeft ? PlayerState::ABANDONED : PlayerState::ENDED;
            }
            person->score = person == winner ? report.winnerPoints : report.loserPoints;
        }
        return Conclude(match);
    }
    int64_t now = NowInMilliseconds();
    auto isCutOff = [&](const Seat* person) { return now - person->heardAt > PatienceOfPeople; };
    bool wasCutOff = report.isPlayed && !HasEndedFor(match) && std::erase_if(missing, isCutOff) > 0;
    for (Seat* person : people)
        if (report.isPlayed || person == winner) person->heardAt = now;
    if (wasCutOff && missing.empty()) return;
    if (report.isUndecided && (winner || HasEndedFor(match))) {
        auto order = [&](const Seat* person) {
            return std::tuple(person == winner, !person->IsDone(), person->playedFor);
        };
        Seat& loser = *std::ranges::min(people, {}, order);
        if (loser.IsDone()) loser.score = 0;
        return Abandon(match, loser);
    }
    if (missing.empty()) return BelievePhones(match);
    const Seat* loser = LoserByHisOwnWord(match);
    for (Seat* person : missing)
        loser ? End(match, *person, std::max(person->score, loser->score + 1)) : Abandon(match, *person);
}

void Matches::Abandon(Match& match, Seat& seat) {
    seat.playerState = PlayerState::ABANDONED;
    match.isUnplayed = IsOverTooSoon(match, NowInMilliseconds() - match.since);
    TellAbout(match, seat, Command::OPPONENT_DC);
    if (match.IsDecided()) return BelievePhones(match);
    match.deadline = NowInMilliseconds() + TimeToEnd; // the old one may have passed
}

void Matches::BelievePhones(Match& match) {
    if (const char* doubt = DoubtAbout(match)) Dispute(match, doubt);
    Conclude(match);
}

void Matches::Dispute(Match& match, const char* doubt) {
    std::string claims;
    for (const Seat& seat : match.seats)
        claims += fmt::format(", {} with {}{}", seat.userId, seat.score, seat.IsDone() ? " at the end" : "");
    LogWarning("Nobody wins match {}: its phones tell {}{}", match.id, doubt, claims);
    match.isDisputed = true;
    match.isUnplayed = match.IsPlayedAlone();
    // Without an opponent there is no draw, but an entry without a score.
    if (match.seats.size() == 1) match.seats.front().playerState = PlayerState::ABANDONED;
}

void Matches::GiveBack(Match& match) {
    for (Seat* person : match.People()) {
        entries_.Close(match.id, person->userId, Entries::Outcome::NotPlayed);
        Tell(match, person->userId, Command::FIND_MATCH, nullptr);
    }
    if (match.event->isAsyncTournament()) tournaments_.Withdraw(match);
}

// ---- what phones hear

void Matches::Tell(const Match& match, const std::string& userId, Command command, const Json& data) {
    realTime_.Tell(ItemOf(match, userId), Json().Set("command", EnumName(command)).Set("data", data).ToString());
}

void Matches::TellAbout(Match& match, const Seat& seat, Command command, Text event) {
    if (seat.IsBot()) return; // its phone knows
    using enum battle::UserState;
    battle::UserUpdateResponse update{seat.userId, seat.score,
                                      seat.HasLeft()  ? DISCONNECTED
                                      : seat.IsDone() ? ENDED
                                                      : PLAYING,
                                      std::move(event)};
    for (Seat* person : match.People())
        if (person != &seat) Tell(match, person->userId, command, ToJson(update));
}

}
