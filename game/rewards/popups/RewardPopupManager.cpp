/*
 * Opens one popup sequence per kind of reward and passes on the caller's callback for its end.
 * Recruit slots go out as a query that other screens answer, gear, gear slots and mint passes go
 * to handlers of their own, and the currency popup is made, shown and destroyed here. The two
 * methods that do such work themselves wrap the callback in Once, so that an early exit and a
 * later hide can share it.
 */
#include "game/rewards/popups/RewardPopupManager.h"

#include "game/rewards/CurrencyRewardPopup.h"
#include "game/rewards/popups/GearRewardsHandler.h"
#include "game/rewards/popups/GearSlotRewardHandler.h"
#include "game/rewards/popups/MintPassRewardsHandler.h"

namespace rewards {

void RewardPopupManager::ShowRecruitSlotRewards(const Items& rewards, const std::string& popupTitle,
                                                Callback onHideCallback) const {
    Once done(std::move(onHideCallback));
    // An empty list skips the query, and an absent answer counts as false. In each of these cases
    // no popup will be hidden later, so the callback has to run here.
    if (rewards.empty() || !(*ShowRecruitSlots)(newRecruitSlotRewardPopup, rewards, popupTitle, done).value_or(false))
        done();
}

void RewardPopupManager::ShowGearSlotRewards(std::vector<std::string> rewardsList, std::string popupTitle,
                                             Callback onHideCallback) const {
    GearSlotRewardHandler::Show(newGearSlotRewardPopup, std::move(rewardsList), std::move(popupTitle),
                                std::move(onHideCallback));
}

void RewardPopupManager::ShowGearRewards(Items rewards, std::string popupTitle, Callback onHideCallback,
                                         std::string popupLabelText, bool hideSubHeader) const {
    // Only a temporary pointer holds the handler here, so whatever must live until the popup is
    // hidden needs its own reference to it.
    std::make_shared<GearRewardsHandler>()->Show(gearRewardPopup, std::move(rewards), std::move(popupTitle),
                                                 std::move(onHideCallback), std::move(popupLabelText), hideSubHeader);
}

void RewardPopupManager::ShowCurrencyRewards(Rewards rewards, Callback onCollected,
                                             const std::string& labelText) const {
    Once done(std::move(onCollected));
    if (rewards.empty()) return done();
    auto popup = InstantiatePopup<CurrencyRewardPopup>(currencyRewardPopup);
    if (!popup) {
        CustomLogger::LogError("Currency Reward Data Error", "Currency Reward Popup not initialized!");
        return done();
    }
    // Holds copies of the reference and of the callback, as it may run after this method has
    // returned. The popup is given up first, then the caller's code runs.
    auto onHidden = [object = Ref(&popup->Owner()), done] {
        Destroy(object);
        done();
    };
    popup->Show(std::move(rewards), onHidden, labelText);
}

void RewardPopupManager::ShowMintPassRewards(Rewards rewards, std::string popupTitle, Callback onHideCallback,
                                             std::string labelText, bool hideHeader) const {
    MintPassRewardsHandler::Show(mintPassRewardPopup, std::move(rewards), std::move(popupTitle),
                                 std::move(onHideCallback), std::move(labelText), hideHeader);
}

}
