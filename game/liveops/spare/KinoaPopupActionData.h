#pragma once

#include <string>
#include <vector>

#include "engine/data/Record.h"
#include "game/Namespaces.h"

namespace liveops {

/// One line of what an offer gives or costs.
struct RewardList {
    Text RewardName;
    int32_t Amount = 0;
};
RECORD(RewardList, RewardName, Amount)

/// What an offer's button does.
struct KinoaPopupActionData {
    std::vector<liveops::RewardList> RewardList, FeeList;
    Text TabName;
};
RECORD(KinoaPopupActionData, RewardList, FeeList, TabName)

}
