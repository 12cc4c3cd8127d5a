/*
 * Keeps each person's finished matches and serves them in pages. Note stores an entry per human
 * seat, and Add files it by user and match. A tournament match is stored as awaiting its result,
 * until Settle or CallOff completes it for everyone's entries in that group, one user at a time.
 * Pictures are renewed in the copies that are handed out, not in the store.
 */
#include "game/backend/games/History.h"

#include <ranges>

#include "engine/text/Parse.h"
#include "game/backend/Router.h"
#include "game/backend/games/Payouts.h"

namespace backend {

using battle::UserPvpSessionSummary;

namespace {

HistoryEntry EntryOf(const Match& match, const Seat& person, std::vector<UserPvpSessionSummary> lines) {
    const BattleEvent& event = *match.event;
    // The event is the one that the match holds, so the entry shows its terms even if the list of
    // events has been replaced since.
    HistoryEntry entry{{.GameSessionId = match.id,
                        .Timestamp = NowInMilliseconds(),
                        .WinScoreLogic = event.winScoreLogic,
                        .UserSummaries = std::move(lines),
                        .Completed = !event.isAsyncTournament(),
                        .EventId = event.id}};
    gameContent::EntryFeeList fee = Entries::FeeAfter(person.entryFeeIndex, event);
    entry.EntryFee = fee.realAmount;
    entry.VirtualEntryFees = fee.virtualAmountList;
    if (event.isAsyncTournament()) {
        entry.BattleSessionGroupId = match.groupId;
        // The first line has to be the person's own, and there must be one: Settle and CallOff
        // write their results into it too.
        entry.UserSummaries.front().Result = GameResult::ASYNC_AWAITING;
    }
    return entry;
}

}

History::History(Backend& backend) : players_(backend.Get<Players>()) {
    matches_.TakeOver("history.json", [this](const Json& old) {
        // Each user's entries are added from the back, so that the first one in the file is added
        // last and counts as his latest.
        for (const auto& [userId, entries] : old.Members())
            for (const Json& entry : entries.Items() | std::views::reverse) Add(userId, FromJson<HistoryEntry>(entry));
    });
    backend.Routes().Add("GET", "games/apps/{app}/user/{user}/matchHistoryWithUserData",
                         std::bind_front(&History::TellPage, this));
}

void History::Note(const Match& match, const std::vector<UserPvpSessionSummary>& lines) {
    for (const Seat& seat : match.seats) {
        if (seat.IsBot()) continue;
        Add(seat.userId, EntryOf(match, seat, lines));
        // Skips the newest MatchesKept entries and looks at those behind them. Tournament matches
        // that still await a result stay beyond the limit, because Settle has to find them.
        for (const HistoryEntry* old : matches_.Latest("owner", seat.userId, MatchesKept, MatchesKept))
            if (old->Completed) matches_.Erase(KeyOf(seat.userId, old->GameSessionId));
    }
}

void History::Add(const std::string& userId, HistoryEntry entry) {
    entry.userId = userId;
    // The key is made before the entry is moved away. Noting the same match again replaces the
    // entry.
    std::string key = KeyOf(userId, entry.GameSessionId);
    matches_[key] = std::move(entry);
}

int64_t History::LastEndOf(const std::string& userId) const {
    std::vector<const HistoryEntry*> last = matches_.Latest("owner", userId, 0, 1);
    // Without matches, or without a timestamp, it is 0.
    return last.empty() ? 0 : last.front()->Timestamp.value_or(0);
}

std::vector<UserPvpSessionSummary> History::LinesOf(const std::string& userId, const std::string& matchId) const {
    const HistoryEntry* entry = matches_.Find(KeyOf(userId, matchId));
    // An unknown match gives an empty list.
    auto lines = entry ? entry->UserSummaries : std::vector<UserPvpSessionSummary>();
    for (UserPvpSessionSummary& line : lines) players_.RenewPicture(line.UserModel);
    return lines;
}

void History::Settle(const std::string& userId, const std::string& groupId, int32_t rank, const Prize* prize) {
    // Decided before the loop, because the prize becomes null after its first use.
    GameResult result = prize ? GameResult::WIN : GameResult::LOSE;
    // Runs from the last match to the first. After three matches in a group each gets the same
    // result and rank, but only the last one shows the prize, so that it isn't shown three times.
    for (HistoryEntry* entry : matches_.AllBy("tournament", KeyOf(userId, groupId)) | std::views::reverse) {
        UserPvpSessionSummary& line = entry->UserSummaries.front();
        entry->Completed = true;
        line.Result = result;
        line.Rank = rank;
        if (prize) Payouts::Write(*std::exchange(prize, nullptr), line);
    }
}

void History::CallOff(const std::string& userId, const std::string& groupId) {
    for (HistoryEntry* entry : matches_.AllBy("tournament", KeyOf(userId, groupId))) {
        // Being completed, it can be dropped by Note once newer matches push it out.
        entry->Completed = true;
        entry->UserSummaries.front().Result = GameResult::ASYNC_CANCELLED;
    }
}

WebResponse History::TellPage(const Call& call) {
    // A missing or unreadable number becomes -1 or 0 and fails the test below. Both are held in 64
    // bits, so that their product can't overflow: page 2 of size 20 skips 40 entries.
    int64_t page = Parse<int32_t>(call.Query("pn")).value_or(-1), size = Parse<int32_t>(call.Query("ps")).value_or(0);
    if (page < 0 || size < 1) throw Refusal{400, "invalid_page", "There is no such page."};
    profile::MatchHistory entries;
    for (const HistoryEntry* own : matches_.Latest("owner", call.session.userId, page * size, size))
        for (UserPvpSessionSummary& line : entries.emplace_back(*own).UserSummaries)
            players_.RenewPicture(line.UserModel);
    return Reply(entries);
}

}
