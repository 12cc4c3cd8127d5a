#pragma once

#include "game/backend/games/Events.h"
#include "game/backend/wallet/Wallets.h"

namespace backend {

/// A fee whose match isn't over.
struct OpenEntry {
    std::string matchId, userId;
    int32_t eventId = 0, occurrence = 0;
};
RECORD(OpenEntry, matchId, userId, eventId, occurrence)

struct EntryCount : gameContent::EventCountDetail {
    /// In seconds; 0 when an older back end has noted it.
    int64_t lastEntry = 0;
};
RECORD_OF(EntryCount, gameContent::EventCountDetail, lastEntry)

/// Who has entered which event how often, and what his next entry costs. Matches don't outlive the back end, so it
/// begins by giving back the fees of those that it didn't finish.
class Entries : public Service {
public:
    enum class Outcome { Played, Drawn, NotPlayed };

    explicit Entries(Backend& backend);

    /// It runs, and he has entries left.
    bool IsOpenTo(const std::string& userId, const BattleEvent& event) const;
    bool CanPay(const std::string& userId, const BattleEvent& event);
    /// For who has made so many entries in this occurrence.
    static gameContent::EntryFeeList FeeAfter(int32_t entries, const BattleEvent& event);
    /// Gives the number of entries that he had made in this occurrence. Refuses who can't pay.
    int32_t Pay(const std::string& matchId, const std::string& userId, const BattleEvent& event);
    /// Only a played match keeps the fee, and one that wasn't played doesn't count.
    void Close(const std::string& matchId, const std::string& userId, Outcome outcome);
    /// Notes that he has won this mission; false when he had before.
    bool WinMission(const std::string& userId, int32_t eventId) {
        return !std::exchange(counts_[userId][eventId].isWon, true);
    }

private:
    static std::string KeyOf(const std::string& matchId, const std::string& userId) { return matchId + " " + userId; }
    void TakeOver(const Json& old);
    EntryCount CountOf(const std::string& userId, const BattleEvent& event) const;
    gameContent::EntryFeeList NextFee(const std::string& userId, const BattleEvent& event) const;
    WebResponse ListCounts(const Call& call) const;

    Events& events_;
    Wallets& wallets_;
    using Counts = OrderedMap<int32_t, EntryCount>;
    /// By user, those of each event.
    Stored<Counts> counts_{"entries"};
    /// By match and user.
    Stored<OpenEntry> open_{"open_entries"};
};

}
