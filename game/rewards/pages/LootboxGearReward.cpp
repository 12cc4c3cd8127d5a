/*
 * Turns a reward entry into a gear item, hands it with its highest grade count to the card's
 * views, and then loads its picture.
 */
#include "game/rewards/pages/LootboxGearReward.h"

#include "game/gear/GearModelInfo.h"
#include "game/gear/GearUtility.h"
#include "game/wallet_and_xp/UserWalletUseCase.h"
#include "game/wallet_and_xp/currency/CurrencyIconConfig.h"

namespace rewards {

namespace {

// The entry's own template name goes first, together with its own grade; only without it do the
// name and grade of the nested reward count. Null when neither has a name.
gear::GearModelInfo::Template GearOf(const gameContent::RewardsList& entry) {
    const gear::GearModelInfo& templates = *gear::GearModelInfo::Instance();
    if (!entry.TemplateName.IsEmpty()) return templates.GenerateGearTemplate(entry.TemplateName, entry.Grade);
    if (!entry.Reward || entry.Reward->TemplateName.IsEmpty()) return nullptr;
    return templates.GenerateGearTemplate(entry.Reward->TemplateName, entry.Reward->Grade);
}

}

void LootboxGearReward::PopulateRewardData() {
    auto gear = GearOf(rewardData);
    if (!gear) return;
    const int maxGradeCount = wallet_and_xp::UserWalletUseCase::Instance()->GetMaxGearGradeCount(*gear);
    for (const Ref<IGearView>& view : views)
        if (view) view->ShowGear(gear, maxGradeCount);
    if (gearImage) wallet_and_xp::CurrencyIconConfig::LoadRemoteIcon(gearImage, gear::PictureOf(*gear));
}

}
