/*
 * Pays both sides of an invitation. Enter checks the code that a new player sends, books his own
 * reward, stores the code with his user and then calls PayInviterOf for the other half. That half
 * needs a phone number, so the constructor also hooks PayInviterOf to sign-in, where it looks at
 * the stored code again. Booking keys and the signed phone number keep a repeated call from paying
 * twice.
 */
#include "game/backend/account/Referrals.h"

#include "engine/text/Strings.h"
#include "game/authentication/ReferralData.h"
#include "game/backend/users/SignIn.h"
#include "game/common/remoteconfig/RemoteConfig.h"

namespace backend {

using gameContent::RewardType;

namespace {

// Rewards of the same type add up into one booking. A reward of another type than these three adds
// nothing.
Booking BookingOf(const std::vector<gameContent::RewardsList>& rewards) {
    Booking booking;
    for (const auto& reward : rewards) {
        Decimal amount = Decimal::From(reward.amount);
        if (reward.dailyRewardType == RewardType::DepositCurrency) booking.deposit += amount;
        if (reward.dailyRewardType == RewardType::BonusCurrency) booking.bonus += amount;
        if (reward.dailyRewardType == RewardType::VirtualCurrency)
            booking.virtuals[reward.currencyType] += amount.ToInt();
    }
    return booking;
}

}

Referrals::Referrals(Backend& backend)
    : backend_(backend), accounts_(backend.Get<Accounts>()), wallets_(backend.Get<Wallets>()) {
    // The inner read yields the name of the settings file that the outer one then reads.
    Json settings = Backend::ReadContent(Backend::ReadContent("settings/game.json")["defaultRemoteConfig"].AsText());
    ReadJson(settings[ToLower(RemoteConfig::REFERRAL_REWARD)], rewards_);
    backend.Routes().Add("POST", "user-management/users/{user}/apps/{app}/updateReferralCode",
                         std::bind_front(&Referrals::Enter, this));
    // Somebody who entered a code without a phone number gets his inviter paid at a later sign-in,
    // once he has one.
    backend.Get<SignIn>().WhenEntered(std::bind_front(&Referrals::PayInviterOf, this));
}

Account* Referrals::FindOwner(const std::string& code) {
    // substr(1) throws on empty text, so this has to come first.
    if (code.empty()) return nullptr;
    // A code is taken as one character and then the user id. The id alone isn't enough: the
    // account's own code must match too, in any case of letters. Otherwise the whole text is tried
    // as a name.
    Account* owner = accounts_.Find(code.substr(1));
    return owner && EqualsIgnoreCase(owner->appUser.referralCode, code) ? owner : accounts_.FindByName(code);
}

// A longer way round isn't looked for: anybody can make one of any length, and each step of it takes time.
bool Referrals::GoesBackTo(const Account& account, const Account& user) {
    constexpr int LongestWay = 10;
    const Account* link = &account;
    // With no step taken this catches a player's own code. If B invited A and B now enters A's
    // code, the first step leads from A to B, and B is refused.
    for (int steps = 0; link && link != &user && steps < LongestWay; ++steps)
        link = FindOwner(link->User().referralCode);
    return link == &user;
}

WebResponse Referrals::Enter(const Call& call) {
    Account& invited = *accounts_.Find(call.session.userId);
    std::string code = Trim(call.Body<authentication::ReferralData>().referralCode.Str());
    Account* inviter = FindOwner(code.starts_with('@') ? code.substr(1) : code); // profiles write names so
    if (!inviter || accounts_.IsBanned(inviter->Id()) || GoesBackTo(*inviter, invited))
        throw Refusal{400, "invalid_referral_code", "Invalid referral code"};
    // A reference into the account, so the assignment below stores the code.
    Text& entered = invited.User().referralCode;
    // He asks again because the answer got lost.
    if (entered == inviter->appUser.referralCode) return Reply(Json().Set("referralCode", entered.Str()));
    if (!entered.IsNone()) throw Refusal{400, "referral_code_used", "You have entered a code before."};
    if (NowInMilliseconds() - invited.appUser.createdAt >= rewards_.allowedTimeToAddReferralCode)
        throw Refusal{400, "referral_too_late", "Only new players can enter a code."};

    wallets_.Book(invited.Id(), "invited", BookingOf(rewards_.refereeRewards), "Referral");
    // This must be stored before the next call, which finds the inviter by it.
    entered = inviter->appUser.referralCode;
    PayInviterOf(invited);
    return Reply(Json().Set("referralCode", entered.Str()));
}

void Referrals::PayInviterOf(const Account& invited) {
    const authentication::User& user = invited.User();
    // An empty code finds nobody, so users who were never invited end here.
    const Account* inviter = user.phone.IsEmpty() ? nullptr : FindOwner(user.referralCode);
    if (!inviter || accounts_.IsBanned(inviter->Id())) return;
    // The exchange marks the number and tells whether it was marked before. It comes after the
    // checks above, so a number isn't used up while its inviter is missing or banned.
    if (std::exchange(counted_[backend_.GetKeys().Sign("invited", user.phone)], true)) return;
    // The key holds the invited user's id, so that one inviter can be paid for several users.
    wallets_.Book(inviter->Id(), "invited " + invited.Id(), BookingOf(rewards_.referralRewards), "Referral");
}

}
