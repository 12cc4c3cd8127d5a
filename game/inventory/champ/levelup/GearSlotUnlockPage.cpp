/*
 * Fills the page of opened gear slots: the page itself writes the slots' display names in one
 * line, and each reward on it sets its own icon.
 */
#include "game/inventory/champ/levelup/GearSlotUnlockPage.h"

#include "engine/text/Strings.h"
#include "game/gear/GearSlotsIconConfig.h"
#include "game/ui/OptionalParts.h"

namespace character {

void GearSlotUnlockPage::Initialize(const rewards::Rewards& rewardsList, std::function<void()> onShowComplete,
                                    std::function<void()> onHideAction) {
    MarqueeRewardPage::Initialize(rewardsList, std::move(onShowComplete), std::move(onHideAction));
    std::vector<std::string> names;
    for (const auto& slot : rewardsList) names.push_back(slot.DisplayName.Str());
    if (!names.empty()) SetText(unlockedSlotText, Join(names, ", "));
}

void GearSlotUnlockReward::PopulateRewardData() {
    auto category = ParseEnum<gear::GearCategory>(rewardData.Name.Str(), {.anyCase = true});
    // A name that is no category, or a category with no icon, leaves the picture as it was.
    if (auto icon = category ? inventory::GearSlotsIconConfig::SharedIcon(*category) : nullptr)
        SetSprite(unlockedSlotImage, icon);
}

}
