/*
 * Turns a player's winnings into a request for payment. Read checks and cleans the request, Take
 * holds it against the wallet and the player's last withdrawal, then books the amount and appends
 * it to his list. The length of that list numbers the bookings, so the list and the wallet must
 * grow together.
 */
#include "game/backend/account/Withdrawals.h"

#include "engine/text/Strings.h"
#include "game/settings/cash/EmailAddress.h"
#include "game/settings/cash/WithdrawPopup.h"
#include "game/wallet_and_xp/data/WithdrawEmailRequest.h"

namespace backend {

using settings::WithdrawPopup;

namespace {

constexpr size_t LongestAddress = 254;
constexpr int CentPlaces = 2;

// The number is how many withdrawals the user has before this one, so his first is number 0.
std::string BookingKey(size_t number) { return Fill("withdrawal {0}", number); }

/// A Turkish keyboard begins an address with "İ" for its "i": no mail gets there, but the check lets it pass.
Text WithPlainLetters(const std::string& address) {
    // The letter has to be unsigned: as a signed char, bytes from 128 up are negative and would
    // pass for plain ones.
    bool isPlain = std::ranges::all_of(address, [](unsigned char letter) { return letter < 128; });
    return isPlain ? address : ToLower(address);
}

Withdrawal Read(const Call& call) {
    auto request = call.Body<wallet_and_xp::WithdrawEmailRequest>();
    const std::string &id = request.withdrawToId.Str(), &email = request.emailId.Str();
    if (request.withdrawTo != "PayPal" || !settings::IsPayPalId(id) ||
        std::max(id.size(), email.size()) > LongestAddress || !settings::IsEmailAddress(ToLower(email)))
        throw Refusal{400, "invalid_recipient", "Please check your payment details."};
    // Text that is no number counts as 0 and then meets the limit like any other amount.
    Decimal amount = Decimal::TryParse(request.withdrawAmount.Str()).value_or(0);
    if (amount < WithdrawPopup::kWithdrawMinimumLimit) throw Refusal{400, "amount_too_low", "This is too little."};
    return {NowInMilliseconds(), amount, request.withdrawTo, WithPlainLetters(id), WithPlainLetters(email)};
}

}

Withdrawals::Withdrawals(Backend& backend) : wallets_(backend.Get<Wallets>()) {
    backend.Routes().Add("POST", "unclassified/email/{user}/sendWithdrawEmail",
                         std::bind_front(&Withdrawals::Take, this));
    // Of one that was cut short, the wallet knows whether the money has left.
    requests_.TakeOver("withdrawals.json", [this](const Json& old) {
        for (const auto& [userId, list] : old.Members())
            for (const Json& request : list.Items()) {
                std::vector<Withdrawal>& kept = requests_[userId];
                // The key comes from the requests kept so far, as in Take. With two kept, a
                // pending third is looked up as number 2; if the wallet doesn't know it, no money
                // has left and it is dropped.
                if (!request["isPending"].AsBool() || wallets_.HasBooked(userId, BookingKey(kept.size())))
                    kept.push_back(FromJson<Withdrawal>(request));
            }
    });
}

WebResponse Withdrawals::Take(const Call& call) {
    const std::string& userId = call.session.userId;
    Withdrawal wanted = Read(call);
    std::vector<Withdrawal>& earlier = requests_[userId];
    Decimal winnings = wallets_.Of(userId).Real({}).winningsAmount;
    // Not refused at once: after a withdrawal whose answer got lost, the repeat isn't covered any
    // more and still deserves an answer.
    bool isCovered = wanted.amount <= winnings;
    if (!earlier.empty() && wanted.time - earlier.back().time < WithdrawPopup::PauseInMilliseconds) {
        // He asks again because the answer got lost.
        if (!isCovered && wanted.amount == earlier.back().amount && wanted.withdrawToId == earlier.back().withdrawToId)
            return Reply(earlier.back());
        throw Refusal{429, "daily_limit", "You can withdraw once every 24 hours."};
    }
    if (!isCovered) throw Refusal{400, "insufficient_balance", "You haven't won so much."};
    // Fractions of a cent may leave only with the whole balance: of 12.345 he can take 12.345 or
    // 12.34, but not 12.341.
    if (wanted.amount != winnings && wanted.amount != wanted.amount.Round(CentPlaces))
        throw Refusal{400, "invalid_amount", "Only whole cents can be paid."};

    // The key needs the size from before the push below. Booking comes first, so if it throws, no
    // request is listed.
    wallets_.Book(userId, BookingKey(earlier.size()), {.winnings = -wanted.amount}, "Withdrawal");
    earlier.push_back(wanted);
    return Reply(wanted);
}

}
