/*
 * Answers phones that ask for a match with a waiting person, a bot, a game alone or a refusal.
 * OnRequest ends what the user had before, then answers at once or puts the search in `waiting_`,
 * where a later request may take it through Pair, or Watch hands it to PlayAlone once it is due.
 * Answers go out through Tell, which also keeps them in `answers_` for phones that ask again. A
 * user has at most one waiting search and one kept answer; `ended_` holds ids of older requests,
 * so that they don't start over.
 */
#include "game/backend/games/Matchmaking.h"

#include "game/battle/flow/BattleUtility.h"

namespace backend {

namespace {

// The ids stay in memory with searches, answers and ended requests, so their size needs a bound.
constexpr size_t LongestRequestId = 300;
/// More than the searches that one account's phones can have at a time.
constexpr size_t EndedKept = 10;
/// By then a match is over, and no phone asks for its search any more.
constexpr int64_t SecondsKept = 2 * 3600, SecondsUntilNextLook = 60;

}

std::string Matchmaking::Search::Item() const {
    return battle::BattleUtility::GetMatchmakingSubscriptionItem(pvpGameId, person.UserId);
}

Matchmaking::Matchmaking(Backend& backend)
    : backend_(backend),
      realTime_(backend.Get<RealTime>()),
      events_(backend.Get<Events>()),
      entries_(backend.Get<Entries>()),
      locks_(backend.Get<EventLocks>()),
      players_(backend.Get<Players>()),
      progress_(backend.Get<Progress>()),
      tournaments_(backend.Get<Tournaments>()),
      matches_(backend.Get<Matches>()) {
    realTime_.Hear("MATCH_REQ", std::bind_front(&Matchmaking::OnRequest, this));
    backend.EachFrame([this] { Watch(); });
}

void Matchmaking::OnRequest(const Session& from, const Json& request) {
    // The phone's word for a first match counts only while the user has no experience points.
    Search search{.sessionId = from.id,
                  .requestId = request["requestId"].AsText(),
                  .pvpGameId = request["pvpGameId"].AsText(),
                  .rejectedUserId = request["rejectedUserId"].AsText(),
                  .isFirstMatch = request["fueUser"].AsBool() && progress_.Of(from.userId).xp.points == 0,
                  .since = NowInMilliseconds()};
    if (search.requestId.empty() || search.requestId.size() > LongestRequestId)
        throw Refusal{400, "invalid_request", "The request has no id.", "requestId"};
    // Must come before anything is ended: a request sent again would otherwise throw its own
    // sender out of the match it had found.
    if (Repeats(from, search.requestId)) return;
    search.event = events_.Named(search.pvpGameId);
    if (search.event->IsSinglePlayerBattleEvent()) throw Refusal{400, "single_player", "This event is played alone."};
    search.person = players_.Person(from.userId, request["userModel"]);

    // Leave comes first because it may refuse, and then the old search stays as it was. NoteEnded
    // reads the entry that StopWaiting erases, so these two can't change places.
    matches_.Leave(from);
    NoteEnded(from.userId);
    StopWaiting(from.userId);
    if (!locks_.AreOpenTo(search.person, *search.event)) return Tell(search, Command::EVENT_LIMIT_REACHED);
    if (TurnAway(search)) return;
    bool isAsync = search.event->isAsyncEnabled == true;
    // A new player's first match shows him the game: no person is kept waiting for that.
    if ((isAsync || search.isFirstMatch) && PlayAlone(search)) return;
    if (!isAsync && Pair(search)) return;
    waiting_[from.userId] = std::move(search);
}

// The answer may have been lost with the connection, so it goes out again while it still holds.
bool Matchmaking::Repeats(const Session& from, const std::string& requestId) {
    // An ended request is met with silence, but still counts as known; otherwise two phones of one
    // user would keep ending each other's searches.
    if (std::ranges::count(ended_[from.userId], requestId) > 0) return true;
    if (const Search* search = waiting_.Find(from.userId); search && search->requestId == requestId) return true;
    auto found = answers_.find(from.userId);
    if (found == answers_.end() || found->second.requestId != requestId) return false;
    const Answer& answer = found->second;
    // A refusal has no match id and is always sent again; a found match only while it runs. It
    // goes to the asking session, which may be newer than the one first told.
    if (answer.matchId.empty() || matches_.IsRunning(answer.matchId))
        realTime_.Tell(answer.item, answer.message, from.id);
    return true;
}

void Matchmaking::NoteEnded(const std::string& userId) {
    TheBooks().Remember(ended_, userId);
    std::vector<std::string>& ended = ended_[userId];
    if (const Search* search = waiting_.Find(userId)) ended.push_back(search->requestId);
    if (auto answer = answers_.find(userId); answer != answers_.end()) ended.push_back(answer->second.requestId);
    // The oldest ids go first: with 10 kept and two added, the first 2 of 12 are erased.
    if (ended.size() > EndedKept) ended.erase(ended.begin(), ended.end() - EndedKept);
}

// Who doesn't listen has closed his search or can't be reached, and must not pay. His next request begins it anew.
void Matchmaking::Watch() {
    ForgetOld();
    // Copies, because serving a search erases from `waiting_` and may add to it, which must not
    // happen during the loop over it.
    std::vector<Search> due;
    for (const auto& [userId, search] : waiting_)
        if (static_cast<double>(NowInMilliseconds() - search.since) >= backend_.GetRules().secondsUntilBot * 1000)
            due.push_back(search);
    auto serve = [this](Search& search) {
        StopWaiting(search.person.UserId);
        // Fees and places are looked at again, since they may have changed while he waited. Who
        // isn't heard is dropped without an answer, so his request id is not known afterwards.
        if (!realTime_.IsHeard(search.Item(), search.sessionId) || TurnAway(search) || PlayAlone(search)) return;
        // Without a new start time the search would be due again on the next frame; now it waits
        // the full time once more.
        search.since = NowInMilliseconds(); // the event has no bots
        waiting_[search.person.UserId.Str()] = search;
    };
    for (Search& search : due) Guarded("search", [&] { TheBooks().Do([&] { serve(search); }); });
}

void Matchmaking::ForgetOld() {
    int64_t now = NowInSeconds();
    if (now - forgottenAt_ < SecondsUntilNextLook) return;
    forgottenAt_ = now;
    // An answer 7200 seconds old is still kept, one of 7201 goes. This runs before the ended ids
    // are looked at, so that a user's ids can go in the same round as his answer.
    std::erase_if(answers_, [&](const auto& entry) { return now - entry.second.since > SecondsKept; });
    std::erase_if(ended_, [this](const auto& entry) {
        return !answers_.contains(entry.first) && !waiting_.Contains(entry.first);
    });
}

void Matchmaking::StopWaiting(const std::string& userId) {
    const Search* search = waiting_.Find(userId);
    if (!search) return;
    // The search is captured by value, as the erase below destroys the entry. If the work is
    // undone he waits from now on, so a failing search isn't tried again on each frame.
    TheBooks().WhenUndone([this, userId, before = *search] {
        waiting_[userId] = before;
        waiting_[userId].since = NowInMilliseconds();
    });
    waiting_.Erase(userId);
}

// The first reason that applies is the only one he hears, and Tell keeps it as his answer. Nothing
// is paid here: the fees are taken when the match opens.
bool Matchmaking::TurnAway(const Search& search) {
    const std::string& userId = search.person.UserId;
    const BattleEvent& event = *search.event;
    if (!entries_.IsOpenTo(userId, event))
        Tell(search, Command::EVENT_LIMIT_REACHED);
    else if (event.isAsyncTournament() && !tournaments_.HasPlaceFor(userId, event))
        Tell(search, Command::TOURNAMENT_FULL);
    else if (!entries_.CanPay(userId, event))
        Tell(search, Command::WALLET_DEBIT_FAILED);
    else
        return false;
    return true;
}

bool Matchmaking::Pair(const Search& search) {
    // Rejection counts both ways: neither may have turned down the other. The searcher can't meet
    // himself, because OnRequest has taken his old search out.
    auto fits = [&](const auto& entry) {
        const auto& [userId, other] = entry;
        return other.event->id == search.event->id && userId != search.rejectedUserId &&
               other.rejectedUserId != search.person.UserId.Str() && realTime_.IsHeard(other.Item(), other.sessionId) &&
               !matches_.HaveMissedEachOther(userId, search.person.UserId.Str());
    };
    // Each round starts from the front again, since the erase makes the old position useless. It
    // ends because each round takes one search out.
    for (auto found = waiting_.begin(); (found = std::ranges::find_if(waiting_, fits)) != waiting_.end();) {
        // A copy, as StopWaiting erases the entry and `other` is still needed for the match and
        // its message.
        Search other = found->second;
        StopWaiting(other.person.UserId);
        // He can't enter any more and has just been told so; the next one who fits is tried.
        if (TurnAway(other)) continue;
        const Match& match = matches_.Open(search.pvpGameId, search.event, {other.person, search.person});
        Announce(match, Command::MATCH_FOUND, 0, {other, search});
        return true;
    }
    return false;
}

// Against a bot; an async event without bots is played for the score alone. But only his phone tells how that has
// ended, and nobody may get real money for its word.
bool Matchmaking::PlayAlone(const Search& search) {
    if (search.event->IsCashRewardBattle() && !search.event->isAsyncTournament()) return false;
    bool isAsync = search.event->isAsyncEnabled == true;
    std::optional<Players::Bot> bot = players_.BotAgainst(search.person, *search.event, search.isFirstMatch);
    if (!bot && !isAsync) return false;
    std::vector players{search.person};
    if (bot) players.push_back(bot->user);
    // A bot in a non-async event is announced just like a person. An async event gives
    // ASYNC_MATCH_FOUND with a bot, and PLAY_ASYNC with a single seat and difficulty 0 without
    // one.
    Command command = !isAsync ? Command::MATCH_FOUND : bot ? Command::ASYNC_MATCH_FOUND : Command::PLAY_ASYNC;
    Announce(matches_.Open(search.pvpGameId, search.event, players), command, bot ? bot->difficulty : 0, {search});
    return true;
}

// Needs at least one search. All get the same message, so the event id of the first stands for
// both people of a pair.
void Matchmaking::Announce(const Match& match, Command command, int32_t difficulty,
                           const std::vector<Search>& searches) {
    battle::MatchFoundResponse found;
    found.matchId = found.gameSessionId = match.id;
    found.gameSessionGroupId = match.groupId;
    found.pvpGameId = searches.front().pvpGameId;
    found.appId = backend_.AppId();
    found.gameDifficultyLevel = difficulty;
    found.gameServerAddress = backend_.GetRules().matchServer;
    for (const Seat& seat : match.seats) found.players.push_back(seat.userModel);
    for (const Search& search : searches) Tell(search, command, ToJson(found), match.id);
}

// Replaces the user's previous answer, whose request id is lost unless NoteEnded has run before.
// The message is moved into the answer only after it has been sent.
void Matchmaking::Tell(const Search& search, Command command, const Json& data, const std::string& matchId) {
    std::string message = Json().Set("command", EnumName(command)).Set("data", data).ToString();
    realTime_.Tell(search.Item(), message, search.sessionId);
    TheBooks().Remember(answers_, search.person.UserId);
    answers_[search.person.UserId] = {search.requestId, search.Item(), matchId, std::move(message), NowInSeconds()};
}

}
