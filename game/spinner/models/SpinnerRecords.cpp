/*
 * Checks a wheel's config for empty lists, so that its first rewards and fee can be read.
 */
#include "game/spinner/models/SpinnerRecords.h"

namespace spinner {

bool SpinnerRewardDto::IsComplete() const {
    return slots.size() >= 3 && !finalReward.empty() &&
           std::ranges::none_of(slots, [](const ServerSlot& slot) { return slot.dailyRewardList.empty(); }) &&
           (paidSpin.realCurrencyFee || !paidSpin.virtualCurrencyFee.empty());
}

}
