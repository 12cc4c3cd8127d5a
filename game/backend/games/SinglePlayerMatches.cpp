#include "game/backend/games/SinglePlayerMatches.h"

namespace backend {

namespace {

void RefuseOthers(const BattleEvent& event) {
    if (!event.IsSinglePlayerBattleEvent()) throw Refusal{400, "not_single_player", "This event isn't played alone."};
}

WebResponse Opened(const Match& match) {
    const Seat& seat = match.seats.front();
    return Reply(Json()
                     .Set("status", true)
                     .Set("gameSessionId", match.id)
                     .Set("battleSessionGroupId", match.groupId)
                     .Set("validUserIds", Json::Array{seat.userId})
                     .Set("entryFeeIndex", seat.entryFeeIndex)
                     .Set("difficultyLevel", 0));
}

}

SinglePlayerMatches::SinglePlayerMatches(Backend& backend)
    : events_(backend.Get<Events>()),
      entries_(backend.Get<Entries>()),
      players_(backend.Get<Players>()),
      matches_(backend.Get<Matches>()) {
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

    Begun& last = begun_[userId];
    if (last.requestId == requestId && matches_.IsRunning(last.matchId))
        return Opened(matches_.Of(userId, last.matchId));
    matches_.Leave(userId);
    if (!entries_.IsOpenTo(userId, *event) || !entries_.CanPay(userId, *event))
        return Reply(Json().Set("status", false).Set("vfailedUserIds", Json::Array{userId}));

    Match& match = matches_.Open(pvpGameId, event, {players_.Person(userId, request["userModel"])});
    matches_.Start(match);
    last = {requestId, match.id};
    return Opened(match);
}

WebResponse SinglePlayerMatches::End(const Call& call) {
    Json request = call.Body<Json>();
    Match& match = matches_.Of(call.session.userId, request["gameSessionId"].AsText());
    RefuseOthers(*match.event);
    if (request["gameAbandoned"].AsBool() && matches_.IsRunning(match.id)) matches_.Leave(call.session.userId);
    matches_.End(match, match.seats.front(), std::max(request["score"].AsInt(), 0));
    return Reply(
        Json(match.result).Set("battleSessionId", match.id).Set("cashBattle", match.event->IsCashEntryBattle()));
}

}
