#include "game/backend/games/Entries.h"

namespace backend {

using gameContent::EventCountDetail;

Entries::Entries(Backend& backend) : events_(backend.Get<Events>()), wallets_(backend.Get<Wallets>()) {
    for (const OpenEntry& entry : std::vector(book_->open)) {
        bool isPaid = wallets_.Of(entry.userId).booked.Contains("prize " + entry.matchId);
        Close(entry.matchId, entry.userId, isPaid ? Outcome::Played : Outcome::NotPlayed);
    }
    backend.Routes().Add("GET", "games/app/{app}/user/{user}/country/{country}/userPlayEventCountDetail",
                         std::bind_front(&Entries::ListCounts, this));
}

EventCountDetail Entries::CountOf(const std::string& userId, const BattleEvent& event) const {
    const auto* counts = book_->counts.Find(userId);
    EventCountDetail count = counts ? counts->Get(event.id) : EventCountDetail();
    count.eventId = event.id;
    std::optional<Occurrence> now = OccurrenceAt(event, NowInSeconds());
    if (!now || now->number != count.occurenceId) count.occurenceCount = 0;
    if (now) count.occurenceId = now->number;
    return count;
}

bool Entries::IsOpenTo(const std::string& userId, const BattleEvent& event) const {
    return OccurrenceAt(event, NowInSeconds()) &&
           (event.maxEntryCount == 0 || CountOf(userId, event).occurenceCount < event.maxEntryCount);
}

// Without a limit, and after the last step, that is the first step.
gameContent::EntryFeeList Entries::NextFee(const std::string& userId, const BattleEvent& event) const {
    if (event.entryFeeList.empty()) return {};
    auto step = static_cast<size_t>(CountOf(userId, event).occurenceCount);
    return event.entryFeeList[event.maxEntryCount != 0 && step < event.entryFeeList.size() ? step : 0];
}

bool Entries::CanPay(const std::string& userId, const BattleEvent& event) {
    return wallets_.CanPay(userId, NextFee(userId, event));
}

// Noted before the fee is taken: a kill in between gives back nothing, and loses nothing.
int32_t Entries::Pay(const std::string& matchId, const std::string& userId, const BattleEvent& event) {
    gameContent::EntryFeeList fee = NextFee(userId, event);
    EventCountDetail count = CountOf(userId, event);
    int32_t before = count.occurenceCount++;
    ++count.count;
    book_->counts[userId][event.id] = count;
    book_->open.push_back({matchId, userId, event.id, count.occurenceId});
    book_.Save();
    if (wallets_.TakeFee(userId, matchId, fee)) return before;
    Close(matchId, userId, Outcome::NotPlayed);
    throw Refusal{400, "insufficient_balance", "The fee could not be taken."};
}

void Entries::Close(const std::string& matchId, const std::string& userId, Outcome outcome) {
    auto entry = std::ranges::find_if(
        book_->open, [&](const OpenEntry& open) { return open.matchId == matchId && open.userId == userId; });
    if (entry == book_->open.end()) return;
    if (outcome != Outcome::Played) wallets_.Refund(userId, matchId);
    if (outcome == Outcome::NotPlayed) {
        EventCountDetail& count = book_->counts[userId][entry->eventId];
        --count.count;
        if (count.occurenceId == entry->occurrence) --count.occurenceCount;
    }
    book_->open.erase(entry);
    book_.Save();
}

WebResponse Entries::ListCounts(const Call& call) const {
    std::vector<EventCountDetail> counts;
    for (const auto& [eventId, stored] : book_->counts.Get(call.session.userId))
        if (auto event = events_.Find(eventId)) counts.push_back(CountOf(call.session.userId, *event));
    return Reply(counts);
}

}
