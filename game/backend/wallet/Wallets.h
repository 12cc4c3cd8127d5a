#pragma once

#include "game/backend/Backend.h"
#include "game/backend/Stored.h"
#include "game/core/data/RewardsList.h"
#include "game/gameContent/data/EntryFee.h"
#include "game/wallet_and_xp/data/WalletLedgerEntry.h"
#include "game/wallet_and_xp/data/WalletSummaryResponse.h"
#include "game/wallet_and_xp/energy/EnergyRegenInfo.h"

namespace backend {

class RealTime;

/// What a match brings.
struct Prize {
    Decimal winnings = 0, bonus = 0;
    std::vector<gameContent::VirtualEntryFee> virtuals = {};
    /// Of the real money; none for the user's main one.
    Text currency = {};
};

/// One change of a wallet: what is taken is negative.
struct Booking {
    Text currency = {};
    Decimal deposit = 0, bonus = 0, winnings = 0;
    OrderedMap<std::string, int32_t> virtuals = {};
};
RECORD(Booking, currency, deposit, bonus, winnings, virtuals)

struct LedgerLine : wallet_and_xp::WalletLedgerEntry {
    std::string userId;

    /// Of one user's lines, those in this currency.
    static std::string PurseOf(const std::string& userId, const Text& currency) { return userId + " " + currency; }
};
RECORD_OF(LedgerLine, wallet_and_xp::WalletLedgerEntry, userId)

struct Wallet {
    wallet_and_xp::WalletSummaryResponse summary;
    /// None while the tickets are full.
    std::optional<int64_t> nextTicketAt;
    wallet_and_xp::Boosts boosts;

    /// One that the user doesn't have yet begins empty.
    RealWallet& Real(const Text& currency);
    wallet_and_xp::VirtualWallet& Virtual(const std::string& currencyType);
    /// Of the boost that runs now; else 1.
    int32_t Multiplier(gameContent::RewardType boost) const;
    wallet_and_xp::Boost Extend(const std::string& boost, int32_t multiplier, int64_t seconds);
    /// What a phone gets.
    wallet_and_xp::WalletSummaryResponse Shown() const;
};
RECORD(Wallet, summary, nextTicketAt, boosts)

/// Every user's money, coins and tickets. Whatever changes is pushed to him. A fee and a prize are each booked once for
/// a match, however often they are asked for.
class Wallets : public Service {
public:
    static constexpr int64_t SecondsPerTicket = 600;

    /// Before a user's phone hears what he has, for what he is due by then.
    Event<const std::string&> OnAsked;

    explicit Wallets(Backend& backend);

    /// What would be taken for it; none when he can't pay.
    std::optional<Booking> PriceFor(const std::string& userId, const gameContent::EntryFeeList& fee);
    bool CanPay(const std::string& userId, const gameContent::EntryFeeList& fee) {
        return PriceFor(userId, fee).has_value();
    }
    /// All of it or, with false, nothing.
    bool TakeFee(const std::string& userId, const std::string& matchId, const gameContent::EntryFeeList& fee,
                 const char* description = "Entry fee");
    bool HasTakenFee(const std::string& userId, const std::string& matchId) const {
        return HasBooked(userId, "fee " + matchId);
    }
    /// Each part goes back to where it came from. Nothing happens when no fee was taken.
    void Refund(const std::string& userId, const std::string& matchId);
    /// Answers what the user has got: a boost multiplies the coins.
    Prize Credit(const std::string& userId, const std::string& matchId, Prize prize);
    /// Anything else, once for its key. The description stands in the ledger.
    void Book(const std::string& userId, const std::string& key, const Booking& booking, const char* description);
    bool HasBooked(const std::string& userId, const std::string& key) const {
        return booked_.Contains(KeyOf(userId, key));
    }

    /// With the tickets that have come by now. A new user's is what "backend/NewWallet.json" says.
    Wallet& Of(const std::string& userId);

private:
    static std::string KeyOf(const std::string& userId, const std::string& key) { return userId + " " + key; }
    void TakeOver(const Json& old);
    void Apply(const std::string& userId, const Booking& booking, const char* description);
    void AddDueTickets(Wallet& wallet) const;
    wallet_and_xp::EnergyRegenInfo TicketsOf(Wallet& wallet) const;
    void Note(const std::string& userId, LedgerLine line);
    WebResponse ListLedger(const Call& call);

    RealTime& realTime_;
    std::string appId_, coins_, tickets_;
    wallet_and_xp::WalletSummaryResponse first_;
    Stored<Wallet> wallets_{"wallets"};
    /// What was booked, by user and key.
    Stored<Booking> booked_{"bookings"};
    Stored<LedgerLine> ledger_{
        "ledger",
        {{"owner", [](const LedgerLine& line) { return line.userId; }},
         {"purse", [](const LedgerLine& line) { return LedgerLine::PurseOf(line.userId, line.currencyCode); }}}};
};

}
