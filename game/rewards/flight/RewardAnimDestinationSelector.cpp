/*
 * Turns a reward's type and currency into a counter and writes it into the held `UI_Reward`, which
 * flies its icons there. The counters have to be set before a destination is chosen, because the
 * choice copies the reference and later changes to the counters don't reach it.
 * `AnimateToDestination` comes last and looks at the destination as it is at that moment.
 */
#include "game/rewards/flight/RewardAnimDestinationSelector.h"

#include "game/wallet_and_xp/currency/CurrencyIconConfig.h"

namespace ui {

namespace {

// These types are expected to have no counter, so a missing one isn't worth a warning.
bool NeedsNoCounter(const Text& rewardType) {
    return ContainsIgnoreCase(rewardType, "Gear") || ContainsIgnoreCase(rewardType, "NFT") ||
           wallet_and_xp::CurrencyIconConfig::Instance()->IsCurrencyTypeCollectible(rewardType);
}

}

void RewardAnimDestinationSelector::SetRewardCurrencyDestination(Ref<UI_Reward> uiReward, const Text& rewardType,
                                                                 const Text& currencyType) {
    _ui_Reward = uiReward;
    SetRewardCurrencyDestination(rewardType, currencyType);
}

void RewardAnimDestinationSelector::SetRewardCurrencyDestination(const Text& rewardType, const Text& currencyType) {
    if (!_ui_Reward) return CustomLogger::LogError(RewardCurrencyDestinations::LogTag, "_ui_Reward is null!");
    // A reference into the reward's own flight settings, so each assignment below takes effect
    // there directly.
    Ref<SceneObject>& destination = _ui_Reward->destinationSceneObject;
    if (ContainsIgnoreCase(rewardType, "VirtualCurrency")) {
        // A multiplier or a missing currency type clears the destination, which keeps
        // `AnimateToDestination` from starting. For an amount, only an unknown currency keeps the
        // old destination; a known one whose counter is unset overwrites it with null.
        bool isAmount = !currencyType.IsEmpty() && !ContainsIgnoreCase(rewardType, "Multiplier");
        destination = isAmount ? rewardCurrencyDestinations.OfVirtualCurrency(currencyType).value_or(destination)
                               : Ref<SceneObject>();
        return;
    }
    // The optional keeps two cases apart that both end in a null destination: a known type whose
    // counter is unset stays silent, while an unknown type is logged.
    auto listed = rewardCurrencyDestinations.OfRewardType(rewardType);
    destination = listed.value_or(Ref<SceneObject>());
    if (!listed && !NeedsNoCounter(rewardType))
        CustomLogger::LogWarning(RewardCurrencyDestinations::LogTag,
                                 RewardCurrencyDestinations::UnhandledMessage(rewardType, currencyType));
}

void RewardAnimDestinationSelector::AnimateToDestination(const std::string& rewardTemplate,
                                                         std::function<void()> onSingleRewardFinished,
                                                         std::function<void()> onAllRewardsFinished) {
    if (AnimDestinationEnabled())
        _ui_Reward->Animate(rewardTemplate, std::move(onSingleRewardFinished), std::move(onAllRewardsFinished));
}

bool RewardAnimDestinationSelector::AnimDestinationEnabled() const {
    return _ui_Reward && _ui_Reward->destinationSceneObject && _ui_Reward->destinationSceneObject->ActiveInHierarchy();
}

void RewardAnimDestinationSelector::SetCpPointsDestination(Ref<SceneObject> destination) {
    rewardCurrencyDestinations.CpPointsDestinationSceneObject = destination;
}

void RewardAnimDestinationSelector::SetCurrencyDestinationFromLaunchpadHeader(const ICurrencyHeader& launchpadHeader) {
    // Replaces just these four counters; those for XP, CP points, champ points and the seasonal
    // currency keep their values.
    auto& counters = rewardCurrencyDestinations;
    counters.VirtualCurrencyDestinationSceneObject = launchpadHeader.GetCurrency(CurrencyType::VirtualCurrency);
    counters.RealCurrencyDestinationSceneObject = launchpadHeader.GetCurrency(CurrencyType::RealCurrency);
    counters.TicketDestinationSceneObject = launchpadHeader.GetCurrency(CurrencyType::TicketCurrency);
    counters.ShardDestinationSceneObject = launchpadHeader.GetCurrency(CurrencyType::ShardCurrency);
}

}
