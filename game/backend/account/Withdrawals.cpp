#include "game/backend/account/Withdrawals.h"

#include "engine/text/Strings.h"
#include "game/settings/cash/EmailAddress.h"
#include "game/settings/cash/WithdrawPopup.h"
#include "game/wallet_and_xp/data/WithdrawEmailRequest.h"

namespace backend {

using settings::WithdrawPopup;

namespace {

constexpr size_t LongestAddress = 254;

Withdrawal Read(const Call& call) {
    auto request = call.Body<wallet_and_xp::WithdrawEmailRequest>();
    const std::string &id = request.withdrawToId.Str(), &email = request.emailId.Str();
    if (request.withdrawTo != "PayPal" || Trim(id).empty() || std::max(id.size(), email.size()) > LongestAddress ||
        !settings::IsEmailAddress(ToLower(email)))
        throw Refusal{400, "invalid_recipient", "Please check your payment details."};
    Decimal amount = Decimal::TryParse(request.withdrawAmount.Str()).value_or(0);
    if (amount < WithdrawPopup::kWithdrawMinimumLimit) throw Refusal{400, "amount_too_low", "This is too little."};
    return {NowInMilliseconds(), amount, request.withdrawTo, id, email};
}

}

Withdrawals::Withdrawals(Backend& backend) : wallets_(backend.Get<Wallets>()) {
    backend.Routes().Add("POST", "unclassified/email/{user}/sendWithdrawEmail",
                         std::bind_front(&Withdrawals::Take, this));
}

WebResponse Withdrawals::Take(const Call& call) {
    const std::string& userId = call.session.userId;
    Withdrawal wanted = Read(call);
    std::vector<Withdrawal> earlier = requests_->Get(userId);
    bool isCovered = wanted.amount <= wallets_.Of(userId).Real({}).winningsAmount;
    if (!earlier.empty() && wanted.time - earlier.back().time < WithdrawPopup::PauseInMilliseconds) {
        // He asks again because the answer got lost.
        if (!isCovered && wanted.amount == earlier.back().amount && wanted.withdrawToId == earlier.back().withdrawToId)
            return Reply(earlier.back());
        throw Refusal{429, "daily_limit", "You can withdraw once every 24 hours."};
    }
    // Booked by its number: if the back end was killed between the two files, the next try takes nothing more.
    std::string key = Fill("withdrawal {0}", earlier.size());
    if (const Booking* taken = wallets_.Of(userId).booked.Find(key))
        wanted.amount = -taken->winnings;
    else if (!isCovered)
        throw Refusal{400, "insufficient_balance", "You haven't won so much."};
    wallets_.Book(userId, key, {.winnings = -wanted.amount}, "Withdrawal");
    (*requests_)[userId].push_back(wanted);
    requests_.Save();
    return Reply(wanted);
}

}
