#pragma once

#include <vector>

#include "game/core/data/RewardsList.h"

namespace liveops {

/// Tells the back end which live offer a purchase belongs to.
struct KinoaIdParameters {
    Text KinoaInAppMessageId, KinoaInApMessageUuid, TriggerSource, TriggerCriteria;
};
RECORD(KinoaIdParameters, (KinoaInAppMessageId, "kinoaInAppMessageId"), (KinoaInApMessageUuid, "kinoaInApMessageUuid"),
       (TriggerSource, "triggerSource"), (TriggerCriteria, "triggerCriteria"))

/// The same with what the offer is and costs.
struct KinoaBuyShopItemParameters : KinoaIdParameters {
    Text KinoaInApProductType;
    std::vector<gameContent::Reward> CurrencyFeeList;
};
RECORD_OF(KinoaBuyShopItemParameters, KinoaIdParameters, (KinoaInApProductType, "kinoaInApProductType"),
          (CurrencyFeeList, "currencyFeeList"))

}
