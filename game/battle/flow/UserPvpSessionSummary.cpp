/*
 * Builds a summary on the device and answers whose it is and what kinds of reward it holds. Real
 * money is judged by amount, and the other currencies by comparing reward types with the
 * configured names.
 */
#include "game/battle/flow/UserPvpSessionSummary.h"

#include "engine/text/Strings.h"
#include "game/authentication/UserService.h"
#include "game/core/configuration/GameConfigManager.h"

namespace battle {

// Level, rewards and the fields not named here stay empty or at their defaults.
UserPvpSessionSummary::UserPvpSessionSummary(Text userId, std::optional<int32_t> rank,
                                             std::optional<int32_t> finalScore, std::optional<bool> gameAbandoned,
                                             std::optional<GameResult> result,
                                             std::optional<authentication::LeanUser> userModel)
    : UserId(std::move(userId)),
      UserModel(std::move(userModel)),
      Rank(rank),
      FinalScore(finalScore),
      GameAbandoned(gameAbandoned),
      Result(result) {}

// Compares with whoever is signed in at the time of the call.
bool UserPvpSessionSummary::IsSelf() const { return UserId == authentication::UserService::GetUserId().Str(); }

bool UserPvpSessionSummary::IsRealCurrencyReward() const {
    // A reward of zero does not count: with a real reward of 0 and a bonus of 5 the bonus alone
    // makes this true.
    return (RealReward && RealReward->AmountValue() > 0) || (BonusReward && BonusReward->AmountValue() > 0);
}

bool UserPvpSessionSummary::IsVirtualCurrencyReward() const {
    return HasVirtualReward(GameConfigManager::Instance->GetVirtualCurrency());
}

bool UserPvpSessionSummary::IsTicketCurrencyReward() const {
    return HasVirtualReward(GameConfigManager::Instance->GetTicketCurrency());
}

bool UserPvpSessionSummary::IsSeasonalCurrencyReward() const {
    return HasVirtualReward(GameConfigManager::Instance->GetSeasonalCurrencyKey());
}

bool UserPvpSessionSummary::HasVirtualReward(const std::string& currency) const {
    // Only the reward's type is put in capitals, so `currency` must already be in them. A part is
    // enough: "bonus_coins" matches "COIN".
    return std::ranges::any_of(VirtualRewards,
                               [&](const auto& reward) { return Contains(ToUpper(reward.CurrencyType), currency); });
}

}
