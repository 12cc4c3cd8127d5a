/*
 * Holds the state of one wheel screen as plain structs whose reactive fields let presenters follow
 * a change without knowing who made it. The structs are shared through the ModelLocator, and
 * SpinnerModels gathers them, so that a component that asks for them works on the same objects as
 * the others below that locator. The free spin is the one part with logic: its count, counter and
 * flag move together.
 */
#pragma once

#include <memory>
#include <optional>
#include <string>

#include "game/spinner/models/ModelLocator.h"
#include "game/spinner/models/Reactive.h"
#include "game/wallet_and_xp/currency/WheelConfigModel.h"

namespace spinner {

/// The player's campaign: so many spins within so many days bring the final reward.
struct UserSpinnerModel {
    std::string Name;
    Reactive<std::string> DisplayName;
    Reactive<bool> ShowRemainingDays;
    Reactive<int> TotalProgression, CurrentProgression;
    Reactive<int> RemainingDaysCounter{-1};
    /// Unix seconds.
    Reactive<int64_t> RewardStartDate;
};

struct FreeSpinModel {
    Reactive<int> RemainingSpinCounter;
    Reactive<bool> HasSpin, HasLockTimeOver;
    /// Unix seconds. Setting the first starts the countdown to the second.
    Reactive<int64_t> LastSpinTime, NextFreeRewardCollectionDate;
    // Set it before SetCompletedSpinCount, which reckons with it; a change here alone leaves the
    // counter and HasSpin as they were.
    int SpinPerDay = 0;
    int64_t SpinResetTime = 0;

    int CompletedSpinCount() const { return completed_; }
    // With 3 spins a day and a count of 1, the counter becomes 2 and HasSpin true; a count of 3
    // gives 0 and false. Nothing is clamped, so a count above SpinPerDay makes the counter
    // negative.
    void SetCompletedSpinCount(int count) {
        completed_ = count;
        RemainingSpinCounter.Set(SpinPerDay - count);
        HasSpin.Set(count < SpinPerDay);
    }
    // Spins that are left aren't enough: while the lock still runs, nothing is offered.
    bool IsOffered() const { return HasSpin.Value() && HasLockTimeOver.Value(); }
    std::string isSpinAvailable() const { return IsOffered() ? "available" : "claimed"; }

private:
    // Private, so that it can't change without the counter and the flag.
    int completed_ = 0;
};

struct SpinResult {
    /// The slot of the last spin.
    int index = -1;
};

struct FinalReward {
    Text rewardType;
    /// Set after the other fields.
    Reactive<double> Amount;
    Text currencyCode, CurrencyType;
    float duration = 0;
    std::optional<gameContent::Reward> reward;
};

struct PaidSpinModel {
    Reactive<bool> IsRealCurrency, IsVirtualCurrency;
    int amount = 0;
    Text currencyCode, currencyType;
};

/// All models of one screen.
struct SpinnerModels {
    std::shared_ptr<WheelConfigModel> wheel;
    std::shared_ptr<UserSpinnerModel> user;
    std::shared_ptr<FreeSpinModel> freeSpin;
    std::shared_ptr<PaidSpinModel> paidSpin;
    std::shared_ptr<FinalReward> finalReward;
    std::shared_ptr<SpinResult> result;

    static SpinnerModels Above(const Component& part) {
        ModelLocator& locator = ModelLocator::Above(part);
        return {locator.GetOrCreate<WheelConfigModel>(), locator.GetOrCreate<UserSpinnerModel>(),
                locator.GetOrCreate<FreeSpinModel>(),    locator.GetOrCreate<PaidSpinModel>(),
                locator.GetOrCreate<FinalReward>(),      locator.GetOrCreate<SpinResult>()};
    }
};

}
