/*
 * Holds what users own in real money, virtual currencies and tickets, and changes it through
 * bookings. Fees, prizes and other changes go through Book, which remembers each under user and
 * key and ignores a repeat; Apply then moves the amounts, writes the ledger and pushes the new
 * state. A refund erases the fee's booking and applies its reverse. Tickets grow with time but no
 * timer runs: what is due is worked out whenever Of hands out a wallet, so code should get wallets
 * through it.
 */
#include "game/backend/wallet/Wallets.h"

#include "engine/crypto/Hash.h"
#include "engine/text/Parse.h"
#include "game/backend/content/StaticData.h"
#include "game/backend/realtime/RealTime.h"
#include "game/backend/users/SignIn.h"
#include "game/messaging/LSMessageConstants.h"
#include "game/wallet_and_xp/fees/RealCurrencyHandler.h"

namespace backend {

using namespace messaging::LSMessageConstants;
using gameContent::EntryFeeList;
using wallet_and_xp::Boost;
using wallet_and_xp::VirtualWallet;
using wallet_and_xp::WalletType;

namespace {

// The reference points into the vector, and adding another wallet to the same list may invalidate
// it. Real and virtual wallets are separate lists, so one of each can be held together.
template <class T>
T& FindOrAdd(std::vector<T>& wallets, Text T::* key, const Text& name) {
    if (auto found = std::ranges::find(wallets, name, key); found != wallets.end()) return *found;
    wallets.emplace_back().*key = name;
    return wallets.back();
}

/// There is no chain here. It is too short for a real one, so that nobody can send anything to it.
std::string MadeUpAddress(const std::string& userId) { return "0x" + HexLower(Sha256(userId)).substr(0, 32); }

void PublishPrices(StaticData& data) {
    using enum gameContent::StaticDataTypes;
    data.PublishTable(CHARACTER_FEE_REWARD_CONFIG, "character/apps/{app}/feeRewardConfig",
                      "CharacterRewardFeeData/ProdRewardConfig.json");
    data.Publish(CASH_PRODUCT, "wallet/currency/{currency}/cashProducts",
                 Backend::ReadContent("backend/CashProducts.json"));
}

}

// No currency means the user's main one, which is how a Booking without a currency finds its
// wallet.
RealWallet& Wallet::Real(const Text& currency) {
    return FindOrAdd(summary.realWallets, &RealWallet::currencyCode,
                     currency.IsEmpty() ? summary.realWallet.currencyCode : currency);
}

VirtualWallet& Wallet::Virtual(const std::string& currencyType) {
    return FindOrAdd(summary.virtualWallets, &VirtualWallet::CurrencyType, currencyType);
}

// A boost that has run out stays in the list, so its end is compared with the clock each time.
int32_t Wallet::Multiplier(gameContent::RewardType boost) const {
    Boost found = boosts.Get(EnumName(boost));
    return found.until > NowInSeconds() ? found.multiplier : 1;
}

Boost Wallet::Extend(const std::string& boost, int32_t multiplier, int64_t seconds) {
    Boost& known = boosts[boost];
    return known = known.Extended(multiplier, seconds, NowInSeconds());
}

// Boosts are kept beside the summary and put into the copy here; the ones in the stored summary
// aren't kept up to date.
wallet_and_xp::WalletSummaryResponse Wallet::Shown() const {
    wallet_and_xp::WalletSummaryResponse shown = summary;
    shown.boosts = boosts;
    return shown;
}

Wallets::Wallets(Backend& backend) : realTime_(backend.Get<RealTime>()), appId_(backend.AppId()) {
    ReadJson(Backend::ReadContent("backend/NewWallet.json"), first_);
    Json game = Backend::ReadContent("settings/game.json");
    coins_ = game["VirtualCurrency"].AsText();
    tickets_ = game["TicketCurrency"].AsText();
    PublishPrices(backend.Get<StaticData>());
    wallets_.TakeOver("wallets.json", std::bind_front(&Wallets::TakeOver, this));

    Router& routes = backend.Routes();
    auto tell = [this](const std::string& userId) {
        // Has to come first, since listeners may still book something that the summary should
        // contain.
        OnAsked(userId);
        return ToJson(Of(userId).Shown());
    };
    routes.Add("GET", "wallet/users/{user}/walletSummary",
               [tell](const Call& call) { return Reply(tell(call.session.userId)); });
    routes.Add("GET", "wallet/users/{user}/v2/walletLedger", std::bind_front(&Wallets::ListLedger, this));
    // Nothing is refreshed by the handler itself: Of adds the tickets that are due.
    routes.Add("POST", "character/apps/{app}/users/{user}/platform/{platform}/refreshTickets",
               [this](const Call& call) { return Reply(TicketsOf(Of(call.session.userId))); });
    backend.Get<SignIn>().AddToAnswer(
        [tell](const std::string& userId, Json& answer) { answer.Set("userWalletSummaryDto", tell(userId)); });
}

// Bookings and ledger used to stand in the wallet.
void Wallets::TakeOver(const Json& old) {
    for (const auto& [userId, record] : old.Members()) {
        wallets_[userId] = FromJson<Wallet>(record);
        // Keys stay as they were, so a fee or prize booked in an old wallet still counts as
        // booked.
        for (const auto& [key, booking] : record["booked"].Members())
            booked_[KeyOf(userId, key)] = FromJson<Booking>(booking);
        for (const Json& entry : record["ledger"].Items()) Note(userId, FromJson<LedgerLine>(entry));
    }
}

Wallet& Wallets::Of(const std::string& userId) {
    Wallet* wallet = wallets_.Find(userId);
    if (!wallet) {
        wallet = &wallets_[userId];
        auto& summary = wallet->summary = first_;
        // Derived from the user's ID, so it is the same however often it is made.
        summary.realWallet.blockchainAddress = MadeUpAddress(userId);
        for (RealWallet& money : summary.realWallets) money.blockchainAddress = summary.realWallet.blockchainAddress;
    }
    AddDueTickets(*wallet);
    return *wallet;
}

// ---- fees and prizes

std::optional<Booking> Wallets::PriceFor(const std::string& userId, const EntryFeeList& fee) {
    Wallet& wallet = Of(userId);
    Booking price;
    // The handler splits the amount among deposit, bonus and winnings within the fee's percentage
    // limits. Those limits can leave the split short even if the wallet as a whole holds enough,
    // and then he can't pay.
    if (const auto& real = fee.realAmount; real && real->AmountValue() > 0) {
        auto split = wallet_and_xp::RealCurrencyHandler(wallet.Real(real->Currency))
                         .GetWalletBreakdownForDeduction(real->AmountValue(), real->MaxBonusCutPercentage.value_or(0),
                                                         real->MaxWinningsCutPercentage.value_or(0));
        if (split.GetTotal() < real->AmountValue()) return std::nullopt;
        price = {real->Currency, -split.depositWallet, -split.bonusWallet, -split.winningWallet};
    }
    for (const auto& part : fee.virtualAmountList)
        if (part.AmountValue() > 0) price.virtuals[part.CurrencyType] -= part.AmountValue().ToInt();
    // Checked after adding up, so that a currency listed twice counts in full: two parts of 30
    // coins need 60, though 40 would cover either one.
    for (const auto& [type, amount] : price.virtuals)
        if (wallet.Virtual(type).Amount < -amount) return std::nullopt;
    return price;
}

bool Wallets::TakeFee(const std::string& userId, const std::string& matchId, const EntryFeeList& fee,
                      const char* description) {
    // Asked before the price: a fee that took his last coins would otherwise be refused when asked
    // for again.
    if (HasTakenFee(userId, matchId)) return true;
    std::optional<Booking> price = PriceFor(userId, fee);
    if (price) Book(userId, "fee " + matchId, *price, description);
    return price.has_value();
}

void Wallets::Refund(const std::string& userId, const std::string& matchId) {
    // Copied before the erasure, which also tells whether there was a fee at all. With the key
    // gone, a second refund does nothing, and the fee can be taken anew for the same match.
    Booking back = booked_.Get(KeyOf(userId, "fee " + matchId));
    if (!booked_.Erase(KeyOf(userId, "fee " + matchId))) return;
    for (Decimal* part : {&back.deposit, &back.bonus, &back.winnings}) *part = -*part;
    for (auto& [type, amount] : back.virtuals) amount = -amount;
    Apply(userId, back, "Refund");
}

Prize Wallets::Credit(const std::string& userId, const std::string& matchId, Prize prize) {
    Booking booking{.currency = prize.currency, .bonus = prize.bonus, .winnings = prize.winnings};
    for (const auto& part : prize.virtuals) booking.virtuals[part.CurrencyType] += part.AmountValue().ToInt();
    // A boost multiplies what he has won, not the fee that comes back with it.
    int32_t boost = Of(userId).Multiplier(gameContent::RewardType::VirtualCurrencyMultiplier);
    // The fee was booked as a negative amount. With 50 coins paid, a prize of 200 and a multiplier
    // of 2, the 150 won count twice, which makes 350. If just the 50 come back, the difference is
    // 0 and nothing is added.
    int32_t fee = -booked_.Get(KeyOf(userId, "fee " + matchId)).virtuals.Get(coins_);
    if (int32_t* coins = booking.virtuals.Find(coins_)) *coins += (boost - 1) * std::max(*coins - fee, 0);
    Book(userId, "prize " + matchId, booking, "Prize");

    // Read back and not taken from above, because Book ignores a repeat: a second call after the
    // boost has ended still answers the amounts that were really paid.
    const Booking& booked = booked_[KeyOf(userId, "prize " + matchId)];
    prize = {.winnings = booked.winnings, .bonus = booked.bonus, .currency = booked.currency};
    for (const auto& [type, amount] : booked.virtuals) prize.virtuals.push_back({amount, type});
    return prize;
}

// Doesn't check that the wallet can bear the booking; callers who take something do that first.
// The key must be unique for the user, hence prefixes such as "fee " and "prize ".
void Wallets::Book(const std::string& userId, const std::string& key, const Booking& booking, const char* description) {
    if (HasBooked(userId, key)) return;
    booked_[KeyOf(userId, key)] = booking;
    Apply(userId, booking, description);
}

void Wallets::Apply(const std::string& userId, const Booking& booking, const char* description) {
    Wallet& wallet = Of(userId);
    RealWallet& money = wallet.Real(booking.currency);
    bool movesMoney = false;
    // Each part that changes gets a ledger line of its own. Virtual currencies move below without
    // one.
    for (auto [type, held, change] : {std::tuple(WalletType::BONUS, &money.bonusAmount, booking.bonus),
                                      {WalletType::DEPOSIT, &money.depositAmount, booking.deposit},
                                      {WalletType::WINNINGS, &money.winningsAmount, booking.winnings}}) {
        if (change == 0) continue;
        *held += change;
        movesMoney = true;
        Note(userId, {{money.currencyCode, change.ToFloat(), appId_, type, description, NowInMilliseconds()}});
    }
    // The main wallet stands in the summary twice, alone and in the list. Only the one in the list
    // was changed, so the other has to follow.
    if (money.currencyCode == wallet.summary.realWallet.currencyCode) wallet.summary.realWallet = money;
    for (const auto& [type, amount] : booking.virtuals) wallet.Virtual(type).Amount += amount;
    // Of has done this for the stock before the booking. Now a spent ticket may have to start the
    // clock, or a won one stop it.
    AddDueTickets(wallet);

    // Pushes wait until all amounts are in place, so that none shows a wallet half booked.
    if (movesMoney) realTime_.PushCommand(userId, REAL_WALLET_UPDATE, ToJson(money));
    if (booking.virtuals.Contains(tickets_))
        realTime_.PushCommand(userId, ENERGY_REGEN_CHANGED, ToJson(TicketsOf(wallet)));
    for (const auto& [type, amount] : booking.virtuals)
        realTime_.PushCommand(userId, VIRTUAL_WALLET_UPDATE, ToJson(wallet.Virtual(type)));
}

// ---- tickets

void Wallets::AddDueTickets(Wallet& wallet) const {
    VirtualWallet& tickets = wallet.Virtual(tickets_);
    std::optional<int64_t>& next = wallet.nextTicketAt;
    // The clock starts when a wallet is first seen below capacity, so time spent full earns
    // nothing. For a full one the value is dropped again at the end.
    if (!next) next = NowInSeconds() + SecondsPerTicket;
    // Moves in whole steps to keep the time already waited. With the next ticket due at 1000 and
    // the clock at 2300, those of 1000, 1600 and 2200 are added and the next is due at 2800. It
    // stops early when the tickets are full.
    for (; tickets.IsBelowCapacity() && *next <= NowInSeconds(); *next += SecondsPerTicket) ++tickets.Amount;
    if (!tickets.IsBelowCapacity()) next.reset();
}

wallet_and_xp::EnergyRegenInfo Wallets::TicketsOf(Wallet& wallet) const {
    const VirtualWallet& tickets = wallet.Virtual(tickets_);
    return {wallet.nextTicketAt, SecondsPerTicket, tickets.Amount, tickets_, tickets.Capacity};
}

// ---- the ledger

void Wallets::Note(const std::string& userId, LedgerLine line) {
    line.userId = userId;
    ledger_[std::to_string(ledger_.LastNumber() + 1)] = std::move(line);
}

WebResponse Wallets::ListLedger(const Call& call) {
    auto page = Parse<uint32_t>(call.Query("pn")), size = Parse<uint32_t>(call.Query("ps"));
    if (!page || !size) throw Refusal{400, "invalid_page", "There is no such page."};
    const std::string& userId = call.session.userId;
    std::string currency = call.Query("filterForCurrency");

    // Entries of the base type: copying a line into one leaves the user's ID behind.
    std::vector<wallet_and_xp::WalletLedgerEntry> entries;
    // Pages count from 0: page 2 with a size of 20 skips 40 lines. The product is made in 64 bits,
    // since two large 32-bit numbers would wrap around.
    for (const LedgerLine* line : ledger_.Latest(currency.empty() ? "owner" : "purse",
                                                 currency.empty() ? userId : LedgerLine::PurseOf(userId, currency),
                                                 int64_t{*page} * *size, *size))
        entries.push_back(*line);
    return Reply(entries);
}

}
