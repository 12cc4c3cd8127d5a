/*
 * Feeds a PopupChain with one popup for each entry. An empty template name or a used-up list ends
 * the chain, which then runs the hide callback.
 */
#include "game/rewards/popups/MintPassRewardsHandler.h"

#include "game/rewards/popups/MintPassRewardPopup.h"
#include "game/rewards/popups/PopupChain.h"

namespace rewards {

void MintPassRewardsHandler::Show(std::string mintPassRewardPopup, Rewards rewards, std::string popupTitle,
                                  std::function<void()> onHideCallback, std::string labelText, bool hideHeader) {
    // The copies keep the arguments alive between popups. The counter advances only with a popup
    // that was made; a failed one returns empty and so ends the chain.
    auto next = [=, shown = size_t(0)]() mutable -> Ref<CollectPopup> {
        if (shown == rewards.size() || mintPassRewardPopup.empty()) return {};
        auto popup = InstantiatePopup<MintPassRewardPopup>(mintPassRewardPopup);
        if (popup)
            popup->Initialize(rewards[shown++], popupTitle, labelText, hideHeader);
        else
            CustomLogger::LogError("MINT_PASS", "Mint Pass Reward Popup is null");
        return popup;
    };
    PopupChain::Run(std::move(next), std::move(onHideCallback));
}

}
