#include "game/backend/games/Tournaments.h"

#include "engine/text/Parse.h"
#include "game/backend/games/History.h"
#include "game/tournament/data/BattleSessionResult.h"
#include "game/tournament/data/TournamentPlayerCount.h"

namespace backend {

namespace {

constexpr int64_t SecondsKept = 30 * 24 * 3600;

Refusal NoSuchTournament() { return {404, "unknown_tournament", "There is no such tournament."}; }

bool HasNotPlayed(const Entrant& entrant) { return entrant.entries.empty(); }

WebResponse TellEntries(TournamentGroup group, const Call& call) {
    std::vector<tournament::EntryResultData> entries;
    if (const Entrant* entrant = group.Find(call.session.userId))
        entries.assign(entrant->entries.begin(), entrant->entries.end());
    return Reply(entries);
}

tournament::AsyncTournamentResultMetaData MetaDataOf(const BattleEvent& event) {
    return {.ForcedAsyncPlayerCount = event.forcedAsyncPlayerCount.value_or(0),
            .ForcedAsyncMinPlayerCount = event.forcedAsyncMinPlayerCount.value_or(0),
            .WinScoreLogic = event.winScoreLogic,
            .EntryFeeList = event.entryFeeList,
            .PlayerCountToRewardList = event.playerCountToRewardList,
            .DisplayName = event.displayName,
            .SmallRule = event.matchWinCriteria};
}

}

Tournaments::Tournaments(Backend& backend)
    : appId_(backend.AppId()),
      realTime_(backend.Get<RealTime>()),
      events_(backend.Get<Events>()),
      history_(backend.Get<History>()),
      payouts_(backend.Get<Payouts>()) {
    for (TournamentGroup& group : *groups_) std::erase_if(group.entrants, HasNotPlayed); // they got their fees back
    AddRoutes(backend.Routes());
    backend.EachFrame([this] { Watch(); });
}

TournamentGroup* Tournaments::Find(std::string_view groupId) {
    auto found = std::ranges::find(*groups_, groupId, &TournamentGroup::id);
    return found == groups_->end() ? nullptr : &*found;
}

TournamentGroup* Tournaments::Running(const BattleEvent& event) {
    std::optional<Occurrence> now = OccurrenceAt(event, NowInSeconds());
    for (TournamentGroup& group : *groups_)
        if (now && group.eventId == event.id && group.occurrence == now->number) return &group;
    return nullptr;
}

// ---- entries

bool Tournaments::HasPlaceFor(const std::string& userId, const BattleEvent& event) {
    TournamentGroup* group = Running(event);
    return !group || group->Find(userId) || std::ssize(group->entrants) < event.forcedAsyncPlayerCount;
}

std::string Tournaments::Enter(const std::string& pvpGameId, const Match& match) {
    TournamentGroup* group = Running(*match.event);
    if (!group) {
        Occurrence now = OccurrenceAt(*match.event, NowInSeconds()).value();
        group = &groups_->emplace_back(
            TournamentGroup{fmt::format("{}-{}", pvpGameId, now.number), match.event->id, now.number, now.end});
    }
    const Seat& seat = match.seats.front();
    if (!group->Find(seat.userId)) group->entrants.push_back({seat.userModel});
    groups_.Save();
    playing_.insert(group->id);
    for (const Entrant& entrant : group->entrants)
        realTime_.PushCommand(entrant.user.UserId, "ENTRY_COUNT_UPDATE", PlayerCountOf(*group));
    return group->id;
}

tournament::Tournament Tournaments::Record(const Match& match, const battle::UserPvpSessionSummary& line) {
    playing_.extract(match.groupId);
    TournamentGroup* group = Find(match.groupId);
    Entrant* entrant = group ? group->Find(line.UserId.Str()) : nullptr;
    if (!entrant) return {};
    entrant->user = *line.UserModel;
    entrant->entries.push_back(
        {{match.id, match.groupId, *line.EntryFeeIndex, *line.FinalScore, *line.GameAbandoned}, *line.Result});
    groups_.Save();
    return {group->Standings(*match.event)};
}

void Tournaments::Withdraw(const Match& match) {
    playing_.extract(match.groupId);
    TournamentGroup* group = Find(match.groupId);
    if (!group) return;
    std::erase_if(group->entrants, [&](const Entrant& entrant) {
        return HasNotPlayed(entrant) && entrant.user.UserId.Str() == match.seats.front().userId;
    });
    groups_.Save();
}

// ---- the end

void Tournaments::Watch() {
    int64_t now = NowInSeconds();
    for (TournamentGroup& group : *groups_)
        if (!group.isSettled && now >= group.end && !playing_.contains(group.id)) Settle(group);
    std::erase_if(*groups_, [&](const auto& group) { return group.isSettled && now >= group.end + SecondsKept; });
}

void Tournaments::Settle(TournamentGroup& group) {
    if (auto event = events_.Find(group.eventId))
        for (const auto& line : group.Standings(*event)) {
            const std::string& userId = line.UserModel->UserId;
            const auto* prize = PrizeFor(*event, line.Rank);
            if (prize) payouts_.Pay(userId, group.id, *prize);
            history_.Settle(userId, group.id, line.Rank, prize);
            realTime_.PushCommand(userId, "GAME_RESULT_UPDATE",
                                  Json().Set("gameSessionId", group.id).Set("appId", appId_).Set("userId", userId));
        }
    group.isSettled = true;
    groups_.Save();
}

// ---- what phones read

void Tournaments::AddRoutes(Router& routes) {
    routes.Add("GET", "games/apps/{app}/sessionGroup/{group}/sessionResultData",
               [this](const Call& call) { return TellStandings(GroupOf(call)); });
    routes.Add("GET", "games/apps/{app}/liveEvents/{event}/sessionResultData",
               [this](const Call& call) { return TellStandings(LiveGroupOf(call)); });
    routes.Add("GET", "games/users/{user}/sessionGroup/{group}/entryResultData",
               [this](const Call& call) { return TellEntries(GroupOf(call), call); });
    routes.Add("GET", "games/apps/{app}/users/{user}/liveEvents/{event}/entryResultData",
               [this](const Call& call) { return TellEntries(LiveGroupOf(call), call); });
    routes.Add("GET", "games/apps/{app}/country/{country}/liveTournamentsPlayerCount",
               [this](const Call&) { return TellPlayerCounts(); });
}

TournamentGroup& Tournaments::GroupOf(const Call& call) {
    TournamentGroup* group = Find(call.path.At("group"));
    if (!group) throw NoSuchTournament();
    return *group;
}

TournamentGroup Tournaments::LiveGroupOf(const Call& call) {
    auto event = events_.Find(Parse<int32_t>(call.path.At("event")).value_or(-1));
    if (!event || !event->isAsyncTournament()) throw NoSuchTournament();
    const TournamentGroup* group = Running(*event);
    return group ? *group : TournamentGroup{.eventId = event->id};
}

WebResponse Tournaments::TellStandings(const TournamentGroup& group) const {
    auto event = events_.Find(group.eventId);
    if (!event) throw NoSuchTournament();
    auto standings = std::make_shared<tournament::BattleSessionResult>(tournament::BattleSessionResult{
        group.id, event->forcedAsyncPlayerCount.value_or(0), MetaDataOf(*event), group.Standings(*event)});
    return Reply(tournament::TournamentSessionResponse{group.occurrence, appId_, group.id, standings, event->id});
}

WebResponse Tournaments::TellPlayerCounts() {
    Json counts = Json::Array();
    for (const TournamentGroup& group : *groups_)
        if (NowInSeconds() < group.end) counts.Add(PlayerCountOf(group));
    return Reply(counts);
}

Json Tournaments::PlayerCountOf(const TournamentGroup& group) const {
    return ToJson(tournament::TournamentPlayerCount{appId_, std::ssize(group.entrants), group.id, group.eventId});
}

}
