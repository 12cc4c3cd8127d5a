#include "game/backend/games/Tournaments.h"

#include "engine/text/Parse.h"
#include "game/backend/games/History.h"
#include "game/backend/games/TournamentRivals.h"
#include "game/tournament/data/BattleSessionResult.h"
#include "game/tournament/data/TournamentPlayerCount.h"

namespace backend {

namespace {

constexpr int64_t SecondsKept = 30 * 24 * 3600;

Refusal NoSuchTournament() { return {404, "unknown_tournament", "There is no such tournament."}; }

bool HasNotPlayed(const Entrant& entrant) { return entrant.entries.empty(); }

size_t EntriesIn(const TournamentGroup& group) {
    size_t count = 0;
    for (const Entrant& entrant : group.entrants) count += std::max<size_t>(entrant.entries.size(), 1);
    return count;
}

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
      payouts_(backend.Get<Payouts>()),
      players_(backend.Get<Players>()) {
    for (TournamentGroup& group : *groups_) std::erase_if(group.entrants, HasNotPlayed); // they got their fees back
    AddRoutes(backend.Routes());
    backend.EachFrame([this] { Watch(); });
}

TournamentGroup* Tournaments::Find(std::string_view groupId) {
    auto found = std::ranges::find(*groups_, groupId, &TournamentGroup::id);
    return found == groups_->end() ? nullptr : &*found;
}

TournamentGroup* Tournaments::Find(int32_t eventId, int32_t occurrence) {
    for (TournamentGroup& group : *groups_)
        if (group.eventId == eventId && group.occurrence == occurrence) return &group;
    return nullptr;
}

TournamentGroup Tournaments::Shown(const BattleEvent& event) {
    std::optional<Occurrence> shown = OccurrenceShownAt(event, NowInSeconds());
    if (!shown) return {.eventId = event.id};
    if (const TournamentGroup* group = Find(event.id, shown->number)) return WithRivals(*group, event);
    return WithRivals({"", event.id, shown->number, shown->end, 0, NowInSeconds() >= shown->end}, event);
}

TournamentGroup Tournaments::WithRivals(TournamentGroup group, const BattleEvent& event) const {
    std::vector<Entrant> rivals = TournamentRivals(group, event, events_.RivalsOf(event), players_, NowInSeconds());
    std::ranges::move(rivals, std::back_inserter(group.entrants));
    return group;
}

// ---- entries

bool Tournaments::HasPlaceFor(const std::string& userId, const BattleEvent& event) {
    TournamentGroup group = Shown(event);
    return group.Find(userId) || std::ssize(group.entrants) < event.forcedAsyncPlayerCount;
}

std::string Tournaments::Enter(const std::string& pvpGameId, const Match& match) {
    Occurrence now = OccurrenceAt(*match.event, NowInSeconds()).value();
    TournamentGroup* group = Find(match.event->id, now.number);
    if (!group)
        group = &groups_->emplace_back(
            TournamentGroup{fmt::format("{}-{}", pvpGameId, now.number), match.event->id, now.number, now.end});
    if (group->entrants.empty()) group->firstEntry = NowInSeconds();
    const Seat& seat = match.seats.front();
    if (!group->Find(seat.userId)) group->entrants.push_back({seat.userModel});
    groups_.Save();
    playing_.insert(group->id);
    PushCount(Shown(*match.event));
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
    return {WithRivals(*group, *match.event).Standings(*match.event)};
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

void Tournaments::PushCount(const TournamentGroup& group) {
    entriesTold_[group.eventId] = EntriesIn(group);
    realTime_.TellEverybody("ENTRY_COUNT_UPDATE", PlayerCountOf(group));
}

// What changes with the clock: rivals enter, and a new occurrence begins with fewer players.
void Tournaments::WatchEntries() {
    for (const auto& event : events_.AllTournaments()) {
        TournamentGroup group = Shown(*event);
        if (entriesTold_.emplace(event->id, EntriesIn(group)).first->second != EntriesIn(group)) PushCount(group);
    }
}

// ---- the end

void Tournaments::Watch() {
    int64_t now = NowInSeconds();
    if (std::exchange(watchedAt_, now) != now) WatchEntries();
    for (TournamentGroup& group : *groups_)
        if (!group.isSettled && now >= group.end && !playing_.contains(group.id)) Settle(group);
    std::erase_if(*groups_, [&](const auto& group) { return group.isSettled && now >= group.end + SecondsKept; });
}

void Tournaments::Settle(TournamentGroup& group) {
    if (auto event = events_.Find(group.eventId))
        for (const auto& line : WithRivals(group, *event).Standings(*event)) {
            const std::string& userId = line.UserModel->UserId;
            if (!group.Find(userId)) continue;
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

TournamentGroup Tournaments::GroupOf(const Call& call) {
    const TournamentGroup* group = Find(call.path.At("group"));
    auto event = group ? events_.Find(group->eventId) : nullptr;
    if (!event) throw NoSuchTournament();
    return WithRivals(*group, *event);
}

TournamentGroup Tournaments::LiveGroupOf(const Call& call) {
    auto event = events_.Find(Parse<int32_t>(call.path.At("event")).value_or(-1));
    if (!event || !event->isAsyncTournament()) throw NoSuchTournament();
    return Shown(*event);
}

WebResponse Tournaments::TellStandings(const TournamentGroup& group) const {
    auto event = events_.Find(group.eventId);
    auto standings = std::make_shared<tournament::BattleSessionResult>(tournament::BattleSessionResult{
        group.id, event->forcedAsyncPlayerCount.value_or(0), MetaDataOf(*event), group.Standings(*event)});
    for (auto& line : standings->PlayerResultDataList) players_.RenewPicture(line.UserModel);
    // The phone's table lists them as they come.
    std::ranges::stable_sort(standings->PlayerResultDataList, {}, &tournament::AsyncTournamentResult::Rank);
    return Reply(tournament::TournamentSessionResponse{group.occurrence, appId_, group.id, standings, event->id});
}

WebResponse Tournaments::TellPlayerCounts() {
    Json counts = Json::Array();
    for (const auto& event : events_.AllTournaments()) counts.Add(PlayerCountOf(Shown(*event)));
    return Reply(counts);
}

Json Tournaments::PlayerCountOf(const TournamentGroup& group) const {
    return ToJson(tournament::TournamentPlayerCount{appId_, std::ssize(group.entrants), group.id, group.eventId});
}

}
