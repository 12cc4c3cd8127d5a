/*
 * Turns the events document into the list that phones get and the records by which the back end
 * plays. Replace unfolds each event, has AsPlayedNow build the records, publishes the list and
 * then tells subscribers. Every hour the records are built again from the published list, so that
 * terms which depend on time move on. The occurrence functions work out from an event's first
 * repetition which run is on at a given second.
 */
#include "game/backend/games/Events.h"

#include "game/backend/content/ContentCheck.h"

namespace backend {

using gameContent::StaticDataTypes;

namespace {

constexpr size_t LongestPvpGameId = 100;

/// Phones expect these as JSON within a text.
void Quote(Json& object, std::string_view member) {
    // A missing member stays missing.
    if (Json* value = object.EditMembers().Find(member)) *value = value->ToString();
}

/// An event of the file as it travels: with what all events share, and its "game" in both places where phones look.
Json Unfold(const Json& shared, const Json& own, const std::string& gameId) {
    // What the event says itself is set after the shared members and so wins over them.
    Json event = shared;
    for (const auto& [name, value] : own.Members()) event.Set(name, value);
    // The game is copied out before it is erased, and quoted before it goes into the two places,
    // so that both get the same text.
    Json game = event["game"];
    event.EditMembers().Erase("game");
    // Rivals don't travel to phones; Replace reads them from the file's own event.
    event.EditMembers().Erase("rivals");
    Quote(game, "gameSpecificParams");
    Quote(event, "unlockLogic");
    Json games = Json().Set(gameId, game);
    event.Set("gameIdToGameDataMap", games).Set("additionalParams", Json().Set("gameIdToGameDataMap", games));
    return event;
}

/// Its prizes are paid by now.
bool IsLongOver(const BattleEvent& event) {
    constexpr int64_t Day = 24 * 3600;
    // An event without repetitions can't be played and counts as long over. One that ends at
    // second 1000000 does so from 1086400 on.
    return event.repetitions.empty() ||
           event.repetitions.front().repetitionKeyValueMap.GetEndTime() + Day <= NowInSeconds();
}

/// The last one that has begun.
std::optional<Occurrence> LatestOccurrence(const BattleEvent& event, int64_t now) {
    if (event.repetitions.empty() || event.forceInvisible) return std::nullopt;
    const gameContent::RepetitionKeyValueMap& plan = event.repetitions.front().repetitionKeyValueMap;
    int64_t start = plan.GetStartTime(), gap = plan.GetStartTimeGap();
    if (now < start) return std::nullopt;
    // A duration of 0 means a single run over the whole plan. It is given even after its end, and
    // the callers decide how long it still matters.
    if (plan.GetDuration() == 0) return Occurrence{0, start, plan.GetEndTime()};
    // The gap is a divisor below, so it must be above 0. Calendar rules aren't worked out here and
    // give no occurrence.
    if (gap <= 0 || plan.HasCalendarRule() || now >= plan.GetEndTime()) return std::nullopt;
    // With start 1000, gap 100 and duration 60, second 1250 lies in number 2, from 1200 to 1260.
    // Second 1270 gives number 2 as well, though it is over by then.
    int64_t number = (now - start) / gap;
    start += number * gap;
    return Occurrence{static_cast<int32_t>(number), start, start + plan.GetDuration()};
}

}

std::optional<Occurrence> OccurrenceAt(const BattleEvent& event, int64_t now) {
    std::optional<Occurrence> latest = LatestOccurrence(event, now);
    // The end itself is outside: a run until 1260 is open at 1259 and closed at 1260.
    return latest && now < latest->end ? latest : std::nullopt;
}

std::optional<Occurrence> OccurrenceShownAt(const BattleEvent& event, int64_t now) {
    std::optional<Occurrence> latest = LatestOccurrence(event, now);
    // The longer of the two times counts. With an end at 1260, 30 extra seconds and a delay of
    // 120, results show until just before 1380.
    int64_t after = std::max<int64_t>(event.extraTimeAfterEnd, event.resultDelayDuration.value_or(0));
    return latest && now < latest->end + after ? latest : std::nullopt;
}

// The game's id is what follows the first dot of the app's id, or the whole id when there is no
// dot. It is cut from appId_, which must therefore be declared before it.
Events::Events(Backend& backend)
    : staticData_(backend.Get<StaticData>()),
      shown_(backend.Get<ShownContent>()),
      appId_(backend.AppId()),
      gameId_(appId_.substr(appId_.find('.') + 1)),
      hourPassed_(shown_.OnHour.Add(
          [this] { events_ = AsPlayedNow(staticData_.Payload(StaticDataTypes::BATTLES)["battleEvents"]); })) {
    staticData_.Publish(StaticDataTypes::BATTLES, "game-content/events/BATTLE", {});
    Replace(Backend::ReadContent("backend/Events.json"));
    CheckMembers<std::vector<std::shared_ptr<BattleEvent>>>(
        "backend/Events.json", ".events", staticData_.Payload(StaticDataTypes::BATTLES)["battleEvents"]);
}

void Events::Replace(const Json& document) {
    Json list = Json::Array();
    decltype(rivals_) rivals;
    for (const Json& own : document["events"].Items()) {
        Json event = Unfold(document["every"], own, gameId_);
        // Taken from the event as the file has it, since Unfold has removed the rivals from the
        // other.
        if (!own["rivals"].IsNull()) rivals[event["id"].AsInt()] = FromJson<RivalPlan>(own["rivals"]);
        list.Add(std::move(event));
    }
    // Up to here everything went into local values, so an event that can't be read leaves the old
    // records and rivals in place. The list is used here before it is moved away below.
    events_ = AsPlayedNow(list);
    rivals_ = std::move(rivals);
    staticData_.Replace(StaticDataTypes::BATTLES, Json().Set("battleEvents", std::move(list)));
    // Last, so that subscribers who ask at once find the new events.
    OnReplaced();
}

Events::Records Events::AsPlayedNow(const Json& events) {
    Records records;
    std::set<std::string> open;
    for (const Json& event : events.Items()) {
        // This first reading gives the id and the dates. For an event that is long over it remains
        // the record, with the terms as listed.
        auto& record = records[event["id"].AsInt()] = FromJson<std::shared_ptr<BattleEvent>>(event);
        if (IsLongOver(*record)) continue;
        // The text lives in the set, whose elements don't move, so the reference holds while more
        // are inserted.
        const std::string& key = *open.insert(fmt::format("event {}", record->id)).first;
        record = FromJson<std::shared_ptr<BattleEvent>>(
            shown_.ForSale(key, event, {"entryFeeList", "playerCountToRewardList"}));
    }
    // Events that were removed or are long over aren't among the open keys, so their shown terms
    // end here.
    shown_.EndOthers("event ", open);
    return records;
}

std::shared_ptr<const BattleEvent> Events::Find(int32_t id) const {
    auto found = events_.find(id);
    return found == events_.end() ? nullptr : found->second;
}

std::vector<std::shared_ptr<const BattleEvent>> Events::All() const {
    std::vector<std::shared_ptr<const BattleEvent>> all;
    for (const auto& [id, event] : events_) all.push_back(event);
    return all;
}

std::vector<std::shared_ptr<const BattleEvent>> Events::AllTournaments() const {
    std::vector<std::shared_ptr<const BattleEvent>> tournaments = All();
    std::erase_if(tournaments, [](const auto& event) { return !event->isAsyncTournament(); });
    return tournaments;
}

// The text becomes the beginning of session ids, item names and the room on the match server.
std::shared_ptr<const BattleEvent> Events::Named(const std::string& pvpGameId) const {
    // The parameter is unsigned because isalnum is undefined for negative values, which a plain
    // char may have.
    auto isPlain = [](unsigned char c) { return std::isalnum(c) || c == '_' || c == '.'; };
    if (pvpGameId.size() <= LongestPvpGameId && std::ranges::all_of(pvpGameId, isPlain))
        for (const auto& [id, event] : events_)
            if (pvpGameId.ends_with(fmt::format("_{}_{}_{}", appId_, id, gameId_))) return event;
    throw Refusal{404, "unknown_event", "There is no such event.", "pvpGameId"};
}

const gameContent::OverridablePlatformGameModeData& Events::GameOf(const BattleEvent& event) const {
    // Unfold files each event's game under this very id.
    return event.gameIdToGameDataMap.At(gameId_);
}

}
