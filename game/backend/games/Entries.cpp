/*
 * Books entries into events: Pay takes the fee, raises the user's counts and leaves an open entry,
 * which Close later removes, with or without a refund. The stored counts are left as they were
 * when an occurrence ends; CountOf corrects them on reading, so whatever asks about limits or fees
 * has to go through it. Open entries that are found at the start are closed as not played.
 */
#include "game/backend/games/Entries.h"

namespace backend {

using gameContent::EventCountDetail;

Entries::Entries(Backend& backend) : events_(backend.Get<Events>()), wallets_(backend.Get<Wallets>()) {
    // The old file has to be taken over before the loop, so that its open entries are paid back
    // too.
    counts_.TakeOver("entries.json", std::bind_front(&Entries::TakeOver, this));
    for (const OpenEntry* entry : open_.All()) Close(entry->matchId, entry->userId, Outcome::NotPlayed);
    backend.Routes().Add("GET", "games/app/{app}/user/{user}/country/{country}/userPlayEventCountDetail",
                         std::bind_front(&Entries::ListCounts, this));
}

// A match that was cut short after its prize was paid has been played.
void Entries::TakeOver(const Json& old) {
    for (const auto& [userId, counts] : old["counts"].Members()) counts_[userId] = FromJson<Counts>(counts);
    for (const Json& entry : old["open"].Items()) {
        std::string matchId = entry["matchId"].AsText(), userId = entry["userId"].AsText();
        // Left out here, such an entry isn't refunded by the constructor.
        if (!wallets_.HasBooked(userId, "prize " + matchId)) open_[KeyOf(matchId, userId)] = FromJson<OpenEntry>(entry);
    }
}

// The same number comes again when the event gets other dates.
EntryCount Entries::CountOf(const std::string& userId, const BattleEvent& event) const {
    const Counts* counts = counts_.Find(userId);
    EntryCount count = counts ? counts->Get(event.id) : EntryCount();
    count.eventId = event.id;
    std::optional<Occurrence> now = OccurrenceAt(event, NowInSeconds());
    // An entry made at second 900 doesn't count in an occurrence that began at 1000, even if both
    // have the same number. A lastEntry of 0 tells nothing, and then the number alone decides.
    bool isOver = now && count.lastEntry != 0 && count.lastEntry < now->start;
    // Only the count of the occurrence starts anew; the total in count.count goes on.
    if (!now || now->number != count.occurenceId || isOver) count.occurenceCount = 0;
    if (now) count.occurenceId = now->number;
    return count;
}

bool Entries::IsOpenTo(const std::string& userId, const BattleEvent& event) const {
    // A maxEntryCount of 0 means no limit.
    return OccurrenceAt(event, NowInSeconds()) &&
           (event.maxEntryCount == 0 || CountOf(userId, event).occurenceCount < event.maxEntryCount);
}

// Without a limit, and after the last step, that is the first step.
gameContent::EntryFeeList Entries::FeeAfter(int32_t entries, const BattleEvent& event) {
    if (event.entryFeeList.empty()) return {};
    auto step = static_cast<size_t>(entries);
    // With three fees and a limit of five, entries 0, 1 and 2 cost the steps 0, 1 and 2, and
    // entries 3 and 4 cost step 0 again.
    return event.entryFeeList[event.maxEntryCount != 0 && step < event.entryFeeList.size() ? step : 0];
}

gameContent::EntryFeeList Entries::NextFee(const std::string& userId, const BattleEvent& event) const {
    return FeeAfter(CountOf(userId, event).occurenceCount, event);
}

bool Entries::CanPay(const std::string& userId, const BattleEvent& event) {
    return wallets_.CanPay(userId, NextFee(userId, event));
}

int32_t Entries::Pay(const std::string& matchId, const std::string& userId, const BattleEvent& event) {
    // The fee is taken before the count rises, because NextFee reads that count. When it throws,
    // nothing has been noted yet.
    if (!wallets_.TakeFee(userId, matchId, NextFee(userId, event)))
        throw Refusal{400, "insufficient_balance", "The fee could not be taken."};
    EntryCount count = CountOf(userId, event);
    count.lastEntry = NowInSeconds();
    // The number before this entry is the one for which FeeAfter gives the fee just taken.
    int32_t before = count.occurenceCount++;
    ++count.count;
    counts_[userId][event.id] = count;
    // Close needs the occurrence to know whether the entry still belongs to the current count.
    open_[KeyOf(matchId, userId)] = {matchId, userId, event.id, count.occurenceId};
    return before;
}

void Entries::Close(const std::string& matchId, const std::string& userId, Outcome outcome) {
    const OpenEntry* entry = open_.Find(KeyOf(matchId, userId));
    // A second Close for the same match and user ends here, so nothing is refunded or counted back
    // twice.
    if (!entry) return;
    if (outcome != Outcome::Played) wallets_.Refund(userId, matchId);
    if (outcome == Outcome::NotPlayed) {
        EntryCount& count = counts_[userId][entry->eventId];
        --count.count;
        // If he has entered a later occurrence meanwhile, its count doesn't include this entry.
        // Paid in occurrence 4 and closed when the count stands at 5, it lowers only the total.
        if (count.occurenceId == entry->occurrence) --count.occurenceCount;
    }
    open_.Erase(KeyOf(matchId, userId));
}

WebResponse Entries::ListCounts(const Call& call) const {
    std::vector<EventCountDetail> counts;
    // Events that are gone are left out. The others pass through CountOf, so an occurrence that is
    // over shows no entries; lastEntry is cut off by the type of the list.
    for (const auto& [eventId, stored] : counts_.Get(call.session.userId))
        if (auto event = events_.Find(eventId)) counts.push_back(CountOf(call.session.userId, *event));
    return Reply(counts);
}

}
