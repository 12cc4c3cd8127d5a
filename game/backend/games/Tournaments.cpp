/*
 * Keeps the shared standings of tournaments, from the first entry until the prizes are paid. Enter
 * gives a person a place in the stored group of the current occurrence; after the match Record
 * adds the score, or Withdraw gives up a place that was never played. Watch finds groups that have
 * ended and have no match under way, and PayNext then pays each of them in small steps until it is
 * settled. The lists playing_ and unpaid_ exist in memory only, so what a booking changes in them
 * is paired with WhenUndone. The routes read the same groups and show results from the moment
 * payment begins.
 */
#include "game/backend/games/Tournaments.h"

#include <ranges>

#include "engine/text/Parse.h"
#include "game/backend/games/History.h"
#include "game/backend/realtime/RealTime.h"
#include "game/gameContent/data/TournamentPlayerCount.h"
#include "game/tournament/data/BattleSessionResult.h"

namespace backend {

namespace {

// Counted from the end of the group, not from its payment, as the "settled" index holds the end
// time.
constexpr int64_t SecondsKept = 30 * 24 * 3600;

Refusal NoSuchTournament() { return {404, "unknown_tournament", "There is no such tournament."}; }

// Event 7 with occurrence 3 gives "7 3"; the space keeps 1 and 23 apart from 12 and 3. Several
// groups can share a key, so Find has to look through all of them.
std::string OccurrenceKey(int32_t eventId, int32_t occurrence) { return fmt::format("{} {}", eventId, occurrence); }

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
      players_(backend.Get<Players>()),
      wallets_(backend.Get<Wallets>()),
      groups_(
          "tournaments",
          {{"occurrence", [](const TournamentGroup& group) { return OccurrenceKey(group.eventId, group.occurrence); }},
           {"ends_at",
            [](const TournamentGroup& group) {
                // The end time is filed under "ends_at" until the group is settled, and under
                // "settled" from then on. FindEnded reads the first and ForgetOld the second, so
                // setting isSettled is what hands a group from one to the other.
                return group.isSettled ? "" : Stored<TournamentGroup>::Sortable(group.end);
            }},
           {"settled",
            [](const TournamentGroup& group) {
                return group.isSettled ? Stored<TournamentGroup>::Sortable(group.end) : "";
            }}}),
      entrants_(backend) {
    // This belongs in the body, because TakeOver also writes to entrants_, which is constructed
    // after groups_.
    groups_.TakeOver("tournaments.json", std::bind_front(&Tournaments::TakeOver, this));
    AddRoutes(backend.Routes());
    backend.EachFrame([this] { Watch(); });
}

// The old file kept entrants inside their group. Here each becomes a record of its own, and the
// group's id is added to it as the link back.
void Tournaments::TakeOver(const Json& old) {
    for (const Json& record : old.Items()) {
        std::string groupId = record["id"].AsText();
        groups_[groupId] = FromJson<TournamentGroup>(record);
        for (const Json& place : record["entrants"].Items())
            entrants_.Put(FromJson<Entrant>(Json(place).Set("groupId", groupId)));
    }
}

// The same number comes again when the event gets other dates. Who enters while the last one pays belongs to the next.
const TournamentGroup* Tournaments::Find(int32_t eventId, const Occurrence& occurrence) const {
    for (const TournamentGroup* group : groups_.AllBy("occurrence", OccurrenceKey(eventId, occurrence.number))) {
        // A group that is being paid or has been paid takes no more entries, though its number may
        // still be the current one.
        bool isOpen = !group->isSettled && !unpaid_.contains(group->id);
        // The first test drops groups from earlier dates: one that ended at 1000 can't belong to
        // an occurrence that starts at 5000. The second lets a closed group through only when the
        // occurrence is over, to show its results. If new dates run from 900 to 2000, that same
        // group is passed over at 1100 and Enter opens a new one.
        if (group->end > occurrence.start && (isOpen || NowInSeconds() >= occurrence.end)) return group;
    }
    return nullptr;
}

// Gives a copy, so callers can't change the stored group through it. The id is empty when no
// occurrence is shown or nobody has entered.
TournamentGroup Tournaments::Shown(const BattleEvent& event) const {
    std::optional<Occurrence> shown = OccurrenceShownAt(event, NowInSeconds());
    if (!shown) return {.eventId = event.id};
    if (const TournamentGroup* group = Find(event.id, *shown)) return WithResults(*group);
    // With no entrants there is nobody to pay, so the results count as final right at the end of
    // the occurrence.
    return {"", event.id, shown->number, shown->end, 0, NowInSeconds() >= shown->end};
}

// ---- entries

bool Tournaments::HasPlaceFor(const std::string& userId, const BattleEvent& event) {
    TournamentGroup group = Shown(event);
    // Who is in already may come back even when the group is full. An event without a player count
    // takes no newcomers, since a comparison with an empty optional is false.
    return entrants_.Find(group.id, userId) || entrants_.CountPlayers(group, event) < event.forcedAsyncPlayerCount;
}

std::string Tournaments::Enter(const std::string& pvpGameId, const Match& match) {
    // Throws when no occurrence is running, which is why the event must be open.
    Occurrence now = OccurrenceAt(*match.event, NowInSeconds()).value();
    const TournamentGroup* known = Find(match.event->id, now);
    // Its prizes are booked under this id, and for good. So it must never come again, as the number may.
    std::string id = known ? known->id : fmt::format("{}-{}-{}", pvpGameId, now.number, now.end);
    // Game "cup" with occurrence 3 that ends at 5000 gives "cup-3-5000".
    if (!known) groups_[id] = {id, match.event->id, now.number, now.end};
    // Must come before the Put below, after which the group has people. A known group that
    // everybody has withdrawn from gets a new first entry too.
    if (!entrants_.HasPeople(id)) groups_[id].firstEntry = NowInSeconds();
    const Seat& seat = match.seats.front();
    // A second entry must leave the record alone: a new one would replace the scores he already
    // has.
    if (!entrants_.Find(id, seat.userId)) entrants_.Put({.user = Players::Listed(seat.userModel), .groupId = id});
    playing_.insert(id);
    TheBooks().WhenUndone([this, id] { playing_.extract(id); });
    return id;
}

void Tournaments::StopPlaying(const std::string& groupId) {
    // Takes out a single match. Calling erase with the key would drop all matches of the group,
    // and FindEnded could then close it while others still play.
    playing_.extract(groupId);
    TheBooks().WhenUndone([this, groupId] { playing_.insert(groupId); });
}

// Adds a finished match to the person's entries and answers with his line alone. If the group or
// his place is gone, the answer is empty, but the match still stops counting as under way.
tournament::Tournament Tournaments::Record(const Match& match, const battle::UserPvpSessionSummary& line) {
    StopPlaying(match.groupId);
    const TournamentGroup* group = groups_.Find(match.groupId);
    const Entrant* known = entrants_.Find(match.groupId, line.UserId);
    if (!group || !known) return {};
    Entrant entrant = *known;
    entrant.user = Players::Listed(*line.UserModel);
    PlayedEntry entry{{match.id, match.groupId, *line.EntryFeeIndex, *line.FinalScore, *line.GameAbandoned},
                      *line.Result};
    // One that was begun on another phone may end after those that follow it.
    auto place = std::ranges::upper_bound(entrant.entries, entry.EntryFeeIndex, {}, &PlayedEntry::EntryFeeIndex);
    // With entries 0, 1 and 3 there, number 2 goes in before 3. An equal index goes after those
    // that have it already.
    entrant.entries.insert(place, entry);
    entrants_.Put(entrant);
    // Only after the Put: the books keep the listed form of the user, while the answer carries the
    // full one.
    entrant.user = *line.UserModel;
    return {entrants_.LinesOf({entrant}, *group, *match.event)};
}

void Tournaments::Withdraw(const Match& match) {
    StopPlaying(match.groupId);
    const Entrant* entrant = entrants_.Find(match.groupId, match.seats.front().userId);
    // His place stays if an earlier match of his has counted; only one without a result is given
    // up.
    if (entrant && !entrant->HasPlayed()) entrants_.Erase(*entrant);
}

// Once a second, however many enter: each push goes to everybody.
void Tournaments::TellNumbersOfPlayers() {
    for (const auto& event : events_.AllTournaments()) {
        int64_t players = entrants_.CountPlayers(Shown(*event), *event);
        // The first look at an event, also after a restart, stores the count without a push. From
        // then on a change, say from 40 to 41, is told once.
        int64_t& told = playersTold_.emplace(event->id, players).first->second;
        if (std::exchange(told, players) != players)
            realTime_.TellEverybody("ENTRY_COUNT_UPDATE", PlayerCountOf(*event));
    }
}

// ---- the end

void Tournaments::Watch() {
    // Frames come more often than seconds, so the old time is swapped for the new one and the work
    // is done only when they differ. Payments below go on in each frame.
    if (std::exchange(watchedAt_, NowInSeconds()) != NowInSeconds()) {
        TellNumbersOfPlayers();
        FindEnded();
        ForgetOld();
    }
    // The keys are copied first, since PayNext erases from unpaid_ while the loop runs.
    auto ids = std::views::keys(unpaid_);
    for (const std::string& groupId : std::vector(ids.begin(), ids.end()))
        Guarded("end of a tournament", [&] { TheBooks().Do([&] { PayNext(groupId); }); });
}

void Tournaments::FindEnded() {
    for (const TournamentGroup* group : groups_.AllUpTo("ends_at", NowInSeconds())) {
        // A group whose last match is still running is looked at again the next second. One that
        // is in unpaid_ must be left alone, or its list would start from the top again.
        if (playing_.contains(group->id) || unpaid_.contains(group->id)) continue;
        auto event = events_.Find(group->eventId);
        // Without its event the list is empty, and PayNext calls the group off.
        unpaid_[group->id] = event ? entrants_.Ranked(*group, *event) : std::vector<std::string>();
    }
}

// A few in each step: thousands at once would hold up all phones. Until the last one is paid the books have the group
// as it was, so that what is undone, or cut off by a restart, begins anew. Nobody is paid twice.
void Tournaments::PayNext(const std::string& groupId) {
    // With 25 people the steps pay 10, 10 and 5, and the third one settles the group.
    constexpr size_t AtOnce = 10;
    // The whole list goes, not just this step. As the group isn't settled, FindEnded will build a
    // new one.
    TheBooks().WhenUndone([this, groupId] { unpaid_.erase(groupId); });
    std::vector<std::string>& people = unpaid_[groupId];
    // Looked up anew in each step, because the event can be taken away between two of them.
    auto event = events_.Find(groups_[groupId].eventId);
    if (event) {
        auto end = people.begin() + ptrdiff_t(std::min(AtOnce, people.size()));
        Pay(groupId, {people.begin(), end}, *event);
        people.erase(people.begin(), end);
        if (!people.empty()) return;
    } else {
        CallOff(groupId);
    }
    // Find and WithResults treat this flag and a place in unpaid_ alike, so readers notice nothing
    // when one takes over from the other.
    groups_[groupId].isSettled = true;
    unpaid_.erase(groupId);
}

void Tournaments::Pay(const std::string& groupId, const std::vector<std::string>& people, const BattleEvent& event) {
    std::vector<Entrant> entrants;
    // Each id must still have its entrant in this group, as the result is used without a check.
    for (const std::string& userId : people) entrants.push_back(*entrants_.Find(groupId, userId));
    // The loop pairs lines and entrants by index, so both must keep the same order.
    std::vector lines = entrants_.LinesOf(entrants, *groups_.Find(groupId), event);
    for (size_t i = 0; i < entrants.size(); ++i) {
        const std::string& userId = entrants[i].user.UserId;
        std::optional<Prize> paid;
        if (const auto* prize = PrizeFor(event, lines[i].Rank)) {
            paid = payouts_.Pay(userId, groupId, *prize);
            entrants[i].paid = paid->virtuals;
            entrants_.Put(entrants[i]);
        }
        // Who has won nothing is settled too, with a null prize.
        history_.Settle(userId, groupId, lines[i].Rank, paid ? &*paid : nullptr);
        TellOfResult(entrants[i]);
    }
}

// The event was taken away meanwhile, and its prizes with it: all who have none yet get back what they have paid.
// Should it return, its table must promise them nothing.
void Tournaments::CallOff(const std::string& groupId) {
    for (const Entrant* entrant : entrants_.PeopleIn(groupId)) {
        const std::string& userId = entrant->user.UserId;
        // This booking tells who was paid in an earlier step, before the event went away. He keeps
        // his prize, his entries and his place.
        if (wallets_.HasBooked(userId, "prize " + groupId)) continue;
        // Each entry was paid for on its own, so each is refunded by its own session.
        for (const PlayedEntry& entry : entrant->entries) wallets_.Refund(userId, entry.SessionId.Str());
        history_.CallOff(userId, groupId);
        TellOfResult(*entrant);
        // Comes last, because userId and the entries above are read from this very record.
        entrants_.Erase(*entrant);
    }
}

void Tournaments::TellOfResult(const Entrant& entrant) {
    const std::string& userId = entrant.user.UserId;
    for (const PlayedEntry& entry : entrant.entries)
        realTime_.PushCommand(userId, "GAME_RESULT_UPDATE",
                              Json().Set("gameSessionId", entry.SessionId).Set("appId", appId_).Set("userId", userId));
}

void Tournaments::ForgetOld() {
    for (const TournamentGroup* group : groups_.AllUpTo("settled", NowInSeconds() - SecondsKept)) {
        // Entrants go before their group, whose id is needed to find them.
        for (const Entrant* entrant : entrants_.PeopleIn(group->id)) entrants_.Erase(*entrant);
        groups_.Erase(group->id);
    }
}

// ---- what phones read

void Tournaments::AddRoutes(Router& routes) {
    // The handlers go by the user of the session; a user named in the path isn't read, so people
    // get their own results only.
    routes.Add("GET", "games/apps/{app}/sessionGroup/{group}/sessionResultData",
               [this](const Call& call) { return TellStandings(GroupOf(call), call.session.userId); });
    routes.Add("GET", "games/apps/{app}/liveEvents/{event}/sessionResultData",
               [this](const Call& call) { return TellStandings(LiveGroupOf(call), call.session.userId); });
    routes.Add("GET", "games/users/{user}/sessionGroup/{group}/entryResultData",
               [this](const Call& call) { return TellEntries(GroupOf(call), call.session.userId); });
    routes.Add("GET", "games/apps/{app}/users/{user}/liveEvents/{event}/entryResultData",
               [this](const Call& call) { return TellEntries(LiveGroupOf(call), call.session.userId); });
    routes.Add("GET", "games/apps/{app}/country/{country}/liveTournamentsPlayerCount",
               [this](const Call&) { return TellPlayerCounts(); });
}

TournamentGroup Tournaments::GroupOf(const Call& call) const {
    const TournamentGroup* group = groups_.Find(call.path.At("group"));
    // A group whose event is gone counts as unknown, for TellStandings uses the event without
    // asking whether it exists.
    if (!group || !events_.Find(group->eventId)) throw NoSuchTournament();
    return WithResults(*group);
}

TournamentGroup Tournaments::LiveGroupOf(const Call& call) const {
    auto event = events_.Find(Parse<int32_t>(call.path.At("event")).value_or(-1));
    if (!event || !event->isAsyncTournament()) throw NoSuchTournament();
    return Shown(*event);
}

WebResponse Tournaments::TellStandings(const TournamentGroup& group, const std::string& userId) {
    auto event = events_.Find(group.eventId);
    auto standings = std::make_shared<tournament::BattleSessionResult>(
        tournament::BattleSessionResult{group.id, event->forcedAsyncPlayerCount.value_or(0), MetaDataOf(*event),
                                        entrants_.Standings(userId, group, *event)});
    for (auto& line : standings->PlayerResultDataList) players_.RenewPicture(line.UserModel);
    return Reply(tournament::TournamentSessionResponse{group.occurrence, appId_, group.id, standings, event->id});
}

// Who has no place in the group gets an empty list, not an error.
WebResponse Tournaments::TellEntries(const TournamentGroup& group, const std::string& userId) const {
    std::vector<tournament::EntryResultData> entries;
    if (const Entrant* entrant = entrants_.Find(group.id, userId))
        entries.assign(entrant->entries.begin(), entrant->entries.end());
    return Reply(entries);
}

WebResponse Tournaments::TellPlayerCounts() {
    Json counts = Json::Array();
    for (const auto& event : events_.AllTournaments()) counts.Add(PlayerCountOf(*event));
    return Reply(counts);
}

// Serves both the push and the route, so phones get the same figures either way. The group's id is
// empty until somebody enters.
Json Tournaments::PlayerCountOf(const BattleEvent& event) {
    TournamentGroup group = Shown(event);
    int64_t players = entrants_.CountPlayers(group, event);
    return ToJson(tournament::TournamentPlayerCount{appId_, players, group.id, event.id});
}

}
