#pragma once

#include "game/backend/wallet/Wallets.h"
#include "game/spinner/models/SpinnerRecords.h"

namespace backend {

/// One user at the wheel. Days are counted from 1970, in UTC.
struct SpinnerProgress {
    /// All that were ever credited.
    int64_t spins = 0;
    int32_t spinsInCampaign = 0;
    int64_t campaignDay = 0;
    int32_t freeSpinsThatDay = 0;
    /// Unix milliseconds.
    int64_t lastFreeSpin = 0;
    /// Drawn, but not credited yet.
    std::optional<int32_t> slot;
    /// Unix milliseconds.
    int64_t drawnAt = 0;
    /// What the last credited slot has brought.
    std::optional<spinner::DailyRewardList> lastPrize;
    /// The campaign's final reward, if that spin has brought it.
    std::optional<spinner::DailyRewardList> lastFinalReward;
};
RECORD(SpinnerProgress, spins, spinsInCampaign, campaignDay, freeSpinsThatDay, lastFreeSpin, slot, lastPrize,
       lastFinalReward, drawnAt)

/// The daily wheel of "backend/Spinner.json". A slot that is drawn stays the user's until it is credited, so asking
/// again gains nothing; the credit books fee and prize in one step, so a lost answer costs nothing.
class Spinner : public Service {
public:
    /// Chooses a slot's number; by their probabilities unless it is replaced.
    std::function<int(const std::vector<spinner::ServerSlot>&)> pick;

    explicit Spinner(Backend& backend);

    /// Throws for a campaign that is incomplete, costs real money, or has a prize that can't be paid here.
    void Replace(spinner::SpinnerRewardDto campaign);
    const spinner::SpinnerRewardDto& Campaign() const { return campaign_; }
    /// Pays the last credited prize once more, or the final reward that came with it. Each once for a spin.
    void DoublePrize(const std::string& userId, bool isFinalReward);
    /// As it stands today.
    SpinnerProgress& Of(const std::string& userId);

private:
    SpinnerProgress& CallerOf(const Call& call);
    WebResponse TellStatus(const Call& call);
    WebResponse Draw(const Call& call);
    WebResponse Credit(const Call& call);
    /// Refuses a spin that the caller has no right to. Answers whether it is a paid one.
    bool CheckEntry(const Call& call, const SpinnerProgress& progress);
    void Book(const std::string& userId, const SpinnerProgress& progress, bool isPaid);
    /// Milliseconds. Those of a day begin at midnight, in UTC.
    int64_t FreeSpinPeriod() const;
    int64_t FreeSpinsSince(int64_t time) const;
    int64_t NextFreeSpin(const SpinnerProgress& progress) const;

    Wallets& wallets_;
    spinner::SpinnerRewardDto campaign_;
    Stored<SpinnerProgress> progress_{"spinner"};
};

}
