/*
 * Serves the two requests around a match that is played alone. Begin checks the event, its locks
 * and the fee, opens and starts a match, and remembers which request began it; End passes the
 * score to Matches and answers with the result stored in the match. A repeated Begin finds its
 * running match through begun_ and gets an answer built from it again.
 */
#include "game/backend/games/SinglePlayerMatches.h"

#include "engine/text/Parse.h"
#include "game/battle/flow/SinglePlayerMatch.h"

namespace backend {

using battle::SinglePlayerMatchInitResponse;

namespace {

void RefuseOthers(const BattleEvent& event) {
    if (!event.IsSinglePlayerBattleEvent()) throw Refusal{400, "not_single_player", "This event isn't played alone."};
}

/// By the phone's clock, whose milliseconds end its ids. When the latest one is far ahead, that clock was put back.
bool IsOvertaken(const std::string& requestId, const std::string& latestId) {
    constexpr int64_t LongestWay = 5 * 60'000;
    // An id without a dash is read whole, and one that doesn't end in a number counts as 0.
    auto madeAt = [](const std::string& id) { return Parse<int64_t>(id.substr(id.rfind('-') + 1)).value_or(0); };
    // If the latest request was made 60000 ms after this one, this one is overtaken; at 300000 ms
    // or more the clock is taken to have been put back, and the request goes through.
    int64_t lead = madeAt(latestId) - madeAt(requestId);
    return lead > 0 && lead < LongestWay;
}

WebResponse Opened(const Match& match) {
    const Seat& seat = match.seats.front();
    return Reply(SinglePlayerMatchInitResponse{.battleSessionGroupId = match.groupId,
                                               .status = true,
                                               .validUserIds = {seat.userId},
                                               .entryFeeIndex = seat.entryFeeIndex,
                                               .gameSessionId = match.id});
}

}

SinglePlayerMatches::SinglePlayerMatches(Backend& backend)
    : events_(backend.Get<Events>()),
      entries_(backend.Get<Entries>()),
      locks_(backend.Get<EventLocks>()),
      players_(backend.Get<Players>()),
      matches_(backend.Get<Matches>()) {
    // The routes keep a bare pointer to this service, so it has to live as long as they are
    // called.
    backend.Routes().Add("POST", "games/app/{app}/user/{user}/initiateSinglePlayerGameSession",
                         std::bind_front(&SinglePlayerMatches::Begin, this));
    backend.Routes().Add("POST", "games/app/{app}/user/{user}/endSinglePlayerGameSession",
                         std::bind_front(&SinglePlayerMatches::End, this));
}

WebResponse SinglePlayerMatches::Begin(const Call& call) {
    const std::string& userId = call.session.userId;
    Json request = call.Body<Json>();
    std::string requestId = request["requestId"].AsText(), pvpGameId = request["pvpGameId"].AsText();
    std::shared_ptr<const BattleEvent> event = events_.Named(pvpGameId);
    RefuseOthers(*event);

    // Clears the ended matches of every user, and must come before the reference below is taken,
    // which an erased entry would leave dangling.
    std::erase_if(begun_, [this](const auto& one) { return !matches_.IsRunning(one.second.matchId); });
    Begun& last = begun_[userId];
    // A new entry has empty ids, which a request without an id would equal, so the match must be
    // running too.
    if (last.requestId == requestId && matches_.IsRunning(last.matchId))
        return Opened(matches_.Of(userId, last.matchId));
    // The request was long on its way, and the player has gone on to another match.
    if (IsOvertaken(requestId, last.requestId) || matches_.IsOnCourt(call.session))
        throw Refusal{409, "plays_already", "You are playing another match."};
    // Comes before the checks, so the player has left his earlier match even if this one is denied
    // him.
    matches_.Leave(call.session);
    LeanUser person = players_.Person(userId, request["userModel"]);
    if (!locks_.AreOpenTo(person, *event) || !entries_.IsOpenTo(userId, *event) || !entries_.CanPay(userId, *event))
        return Reply(SinglePlayerMatchInitResponse{.vfailedUserIds = {userId}});

    Match& match = matches_.Open(pvpGameId, event, {person});
    matches_.Start(match);
    // Noted once the match has started; until then a repeated request isn't taken for one already
    // served.
    last = {requestId, match.id};
    return Opened(match);
}

WebResponse SinglePlayerMatches::End(const Call& call) {
    auto request = call.Body<battle::SinglePlayerMatchEndRequest>();
    Match& match = matches_.Of(call.session.userId, request.gameSessionId);
    RefuseOthers(*match.event);
    // The loss has to be noted before End settles the match.
    if (request.gameAbandoned) matches_.Lose(match, match.seats.front());
    // A negative score counts as 0.
    matches_.End(match, match.seats.front(), std::max(request.score, 0));

    if (match.result.IsNull()) throw Refusal::Failure();
    auto answer = FromJson<battle::SinglePlayerEndResponse>(match.result);
    // These two come from the match and replace whatever the stored result holds for them.
    answer.battleSessionId = match.id;
    answer.cashBattle = match.event->IsCashEntryBattle();
    return Reply(answer);
}

}
