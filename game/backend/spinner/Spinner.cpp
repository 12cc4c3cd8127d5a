/*
 * Runs a wheel in three requests: the status tells how far the user is, the draw fixes a slot, and
 * the credit pays it and counts the spin. They share one progress record for each user, which Of
 * fits to the clock and the campaign before its counts are read. The draw books nothing. It keeps
 * its moment, so that a spin across midnight is judged by the time at which it began.
 */
#include "game/backend/spinner/Spinner.h"

#include "game/backend/WeightedDraw.h"

namespace backend {

using spinner::DailyRewardList;
using spinner::ServerSlot;

namespace {

constexpr int64_t MillisecondsPerDay = 86'400'000;

/// Now, or when the wheel that still turns began to: the day may have ended since.
int64_t TimeOfSpin(const SpinnerProgress& progress) {
    // A wheel drawn at 23:59:50 and credited at 00:00:20 is 30 seconds old, so it still counts for
    // the day that has ended. From a minute on, or with no slot pending, the present time counts.
    constexpr int64_t LongestSpin = 60'000;
    int64_t now = NowInMilliseconds();
    return progress.slot && std::abs(now - progress.drawnAt) < LongestSpin ? progress.drawnAt : now;
}

bool IsCurrency(const DailyRewardList& prize) { return prize.dailyRewardType == "VirtualCurrency"; }
bool IsBoost(const DailyRewardList& prize) {
    return prize.dailyRewardType == "XPMultiplier" || prize.dailyRewardType == "VirtualCurrencyMultiplier";
}
bool CanBePaid(const DailyRewardList& prize) {
    return IsCurrency(prize) || IsBoost(prize) || prize.dailyRewardType == "NoReward";
}

int PickByProbability(const std::vector<ServerSlot>& slots) {
    std::vector<float> chances;
    for (const ServerSlot& slot : slots) chances.push_back(slot.probability);
    return DrawByWeight(chances);
}

// Currency is only added to the booking, which the caller has to book; a boost changes the wallet
// at once. Amounts add up because fee and prizes may share a currency: a fee of 50 and a prize of
// 200 leave +150.
void Give(const DailyRewardList& prize, Wallet& wallet, Booking& booking) {
    auto amount = static_cast<int32_t>(prize.amount);
    if (IsCurrency(prize)) booking.virtuals[prize.currencyType.Str()] += amount;
    if (IsBoost(prize)) wallet.Extend(prize.dailyRewardType.Str(), amount, prize.duration);
}

}

Spinner::Spinner(Backend& backend) : pick(PickByProbability), wallets_(backend.Get<Wallets>()) {
    Replace(FromJson<spinner::SpinnerRewardDto>(Backend::ReadContent("backend/Spinner.json")));
    progress_.TakeOver("spinner.json");
    const std::string path = "wallet/apps/{app}/users/{user}/placement/{placement}/platform/{platform}/";
    backend.Routes().Add("GET", path + "userSpinnerRewardStatus", std::bind_front(&Spinner::TellStatus, this));
    backend.Routes().Add("GET", path + "getSelectedSpinSlot", std::bind_front(&Spinner::Draw, this));
    backend.Routes().Add("POST", path + "creditSpinnerRewards/v2", std::bind_front(&Spinner::Credit, this));
}

void Spinner::Replace(spinner::SpinnerRewardDto campaign) {
    auto isPayable = [](const ServerSlot& slot) { return CanBePaid(slot.dailyRewardList.front()); };
    // A reset time below 1 is refused because FreeSpinsSince divides by the period made from it.
    // The throw comes before the assignment, so a refused campaign leaves the present one in
    // service.
    if (!campaign.IsComplete() || campaign.freeSpinResetTime < 1 || campaign.paidSpin.realCurrencyFee ||
        !CanBePaid(campaign.finalReward.front()) || !std::ranges::all_of(campaign.slots, isPayable))
        throw std::invalid_argument("\"backend/Spinner.json\" has a campaign that can't be served");
    campaign_ = std::move(campaign);
}

SpinnerProgress& Spinner::Of(const std::string& userId) {
    SpinnerProgress& progress = progress_[userId];
    const int64_t time = TimeOfSpin(progress), today = time / MillisecondsPerDay;
    if (progress.lastFreeSpin < FreeSpinsSince(time)) progress.freeSpinsThatDay = 0;
    // With a duration of 7, a campaign begun on day 100 still runs on day 106 and starts over on
    // day 107. Reaching the total number of spins ends it earlier.
    if (today - progress.campaignDay >= campaign_.duration || progress.spinsInCampaign >= campaign_.totalProgression)
        progress.spinsInCampaign = 0;
    if (progress.spinsInCampaign == 0) progress.campaignDay = today;
    // A slot drawn from a longer wheel may not exist in the present one, and at() would throw for
    // it at the credit.
    if (progress.slot && *progress.slot >= std::ssize(campaign_.slots)) progress.slot.reset();
    return progress;
}

SpinnerProgress& Spinner::CallerOf(const Call& call) {
    if (campaign_.placementName != call.path.Get("placement"))
        throw Refusal{404, "unknown_placement", "There is no such wheel."};
    return Of(call.session.userId);
}

int64_t Spinner::FreeSpinPeriod() const { return int64_t{campaign_.freeSpinResetTime} * 1000; }

// The integer division rounds down to a whole period: with 86,400,000 milliseconds,
// 1,700,000,000,000 holds 19,675 of them and becomes 1,699,920,000,000, a midnight.
int64_t Spinner::FreeSpinsSince(int64_t time) const { return time / FreeSpinPeriod() * FreeSpinPeriod(); }

// While a free spin is left, this is the start of the current period, a time already past.
int64_t Spinner::NextFreeSpin(const SpinnerProgress& progress) const {
    return FreeSpinsSince(NowInMilliseconds()) +
           (progress.freeSpinsThatDay < campaign_.freeSpinPerDay ? 0 : FreeSpinPeriod());
}

WebResponse Spinner::TellStatus(const Call& call) {
    progress_[call.session.userId].drawnAt = 0; // whoever loads the wheel sees none that still turns
    const SpinnerProgress& progress = CallerOf(call);
    return Reply(spinner::WheelConfigServerModel{campaign_, campaign_.placementName, progress.spinsInCampaign,
                                                 progress.freeSpinsThatDay, progress.campaignDay * MillisecondsPerDay,
                                                 progress.lastFreeSpin, NextFreeSpin(progress)});
}

// Both the draw and the credit ask this, since the balance or the free spins may have changed in
// between.
bool Spinner::CheckEntry(const Call& call, const SpinnerProgress& progress) {
    bool isPaid = EqualsIgnoreCase(call.Query("is_paid"), "True");
    const spinner::VirtualCurrencyFee& fee = campaign_.paidSpin.virtualCurrencyFee.front();
    if (isPaid && wallets_.Of(call.session.userId).Virtual(fee.currencyType.Str()).Amount < fee.amount)
        throw Refusal{400, "insufficient_balance", "You don't have enough for this."};
    if (!isPaid && progress.freeSpinsThatDay >= campaign_.freeSpinPerDay)
        throw Refusal{400, "no_free_spin", "You have no free spin left."};
    return isPaid;
}

WebResponse Spinner::Draw(const Call& call) {
    progress_[call.session.userId].drawnAt = NowInMilliseconds(); // first: what he may do depends on it
    SpinnerProgress& progress = CallerOf(call);
    CheckEntry(call, progress);
    if (!progress.slot) progress.slot = pick(campaign_.slots);
    return Reply(spinner::SpinResultServerModel{campaign_.placementName, *progress.slot});
}

WebResponse Spinner::Credit(const Call& call) {
    SpinnerProgress& progress = CallerOf(call);
    if (!progress.slot && progress.spins == 0) throw Refusal{400, "no_spin", "Spin the wheel first."};
    // Without a slot this is the last credit once more.
    if (progress.slot) {
        bool isPaid = CheckEntry(call, progress);
        if (!isPaid) {
            ++progress.freeSpinsThatDay;
            progress.lastFreeSpin = TimeOfSpin(progress);
        }
        // Books before the slot is cleared and the counters of spins move, because it reads them
        // as they were at the draw. TimeOfSpin above needs the slot for the same reason.
        Book(call.session.userId, progress, isPaid);
        progress.lastPrize = campaign_.slots.at(*progress.slot).dailyRewardList.front();
        progress.lastFinalReward.reset();
        progress.slot.reset();
        ++progress.spins;
        if (++progress.spinsInCampaign == campaign_.totalProgression)
            progress.lastFinalReward = campaign_.finalReward.front();
    }
    // Of runs once more now that no slot is pending: a spin from before midnight then no longer
    // uses up the new day's free spins, and a full campaign starts over.
    return Reply(spinner::SpinRewardModel{NextFreeSpin(Of(call.session.userId))});
}

void Spinner::DoublePrize(const std::string& userId, bool isFinalReward) {
    const SpinnerProgress& progress = Of(userId);
    const auto& prize = isFinalReward ? progress.lastFinalReward : progress.lastPrize;
    if (!prize || !IsCurrency(*prize)) return;
    Booking booking;
    Give(*prize, wallets_.Of(userId), booking);
    const char* reason = isFinalReward ? "spin {0} final reward doubled" : "spin {0} doubled";
    // The credit raised spins after its booking, so with spins at 5 the last one was "spin 4", and
    // this is "spin 4 doubled".
    wallets_.Book(userId, Fill(reason, progress.spins - 1), booking, "Spinner");
}

void Spinner::Book(const std::string& userId, const SpinnerProgress& progress, bool isPaid) {
    Wallet& wallet = wallets_.Of(userId);
    Booking booking;
    const spinner::VirtualCurrencyFee& fee = campaign_.paidSpin.virtualCurrencyFee.front();
    if (isPaid) booking.virtuals[fee.currencyType.Str()] = -fee.amount;
    Give(campaign_.slots.at(*progress.slot).dailyRewardList.front(), wallet, booking);
    // The counter is raised only after this: of 7 spins, the last is booked while it still stands
    // at 6.
    if (progress.spinsInCampaign + 1 == campaign_.totalProgression)
        Give(campaign_.finalReward.front(), wallet, booking);
    wallets_.Book(userId, Fill("spin {0}", progress.spins), booking, "Spinner");
}

}
