/*
 * Feeds a PopupChain with one popup for each slot name. An empty template name or a used-up list
 * ends the chain, and onHide still runs.
 */
#include "game/rewards/popups/GearSlotRewardHandler.h"

#include "game/rewards/popups/NewGearSlotRewardPopup.h"
#include "game/rewards/popups/PopupChain.h"

namespace rewards {

void GearSlotRewardHandler::Show(std::string gearSlotRewardPopup, std::vector<std::string> rewards,
                                 std::string popupTitle, std::function<void()> onHide) {
    // Everything is captured by value, since the chain calls this long after Show has returned.
    // The counter lives in the lambda and moves on only when a popup was made.
    auto next = [=, shown = size_t(0)]() mutable -> Ref<CollectPopup> {
        if (shown == rewards.size() || gearSlotRewardPopup.empty()) return {};
        auto popup = InstantiatePopup<NewGearSlotRewardPopup>(gearSlotRewardPopup);
        if (popup)
            popup->Initialize(rewards[shown++], popupTitle, false);
        else
            CustomLogger::LogError("Gear Slot Reward Popup not initialized!");
        return popup;
    };
    PopupChain::Run(std::move(next), std::move(onHide));
}

}
