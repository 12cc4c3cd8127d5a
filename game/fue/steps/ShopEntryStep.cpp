/*
 * Keeps a step wanted until the shop purchase step is completed, except while rewards are being
 * collected.
 */
#include "game/fue/steps/ShopEntryStep.h"

#include "game/common/remoteconfig/Constant.h"
#include "game/fue/FueManager.h"
#include "game/rewards/RewardsFlowManager.h"

namespace fue {

bool ShopEntryStep::IsWanted() {
    return !FueManager::Instance()->IsFueStepCompleted(Constant::FUE_SHOP_PURCHASE) &&
           !rewards::RewardsFlowManager::IsRewardCollectionInProgress();
}

}
