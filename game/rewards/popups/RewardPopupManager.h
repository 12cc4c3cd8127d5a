#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/event/Query.h"
#include "game/common/lifetime/ComponentSingleton.h"
#include "game/rewards/LootBoxRewardData.h"

namespace rewards {

/// Opens the popups that announce rewards. Each sequence calls back exactly once; one without rewards or without its
/// template does so inside the call.
class RewardPopupManager : public PersistentComponentSingleton<RewardPopupManager> {
public:
    using Callback = std::function<void()>;
    using Items = std::vector<gameContent::Reward>;

    /// Answered by the champs' screens: shows their popups from this template, for these rewards under this title.
    static inline Global<Query<bool, const std::string&, const Items&, const std::string&, Callback>> ShowRecruitSlots;

    /// Addresses of templates, set by the scene.
    std::string gearRewardPopup, newRecruitSlotRewardPopup, currencyRewardPopup, mintPassRewardPopup,
        newGearSlotRewardPopup;

    void ShowRecruitSlotRewards(const Items& rewards, const std::string& popupTitle, Callback onHideCallback) const;
    /// By the names of gear sub-types.
    void ShowGearSlotRewards(std::vector<std::string> rewardsList, std::string popupTitle,
                             Callback onHideCallback) const;
    void ShowGearRewards(Items rewards, std::string popupTitle, Callback onHideCallback,
                         std::string popupLabelText = "", bool hideSubHeader = false) const;
    void ShowCurrencyRewards(Rewards rewards, Callback onCollected, const std::string& labelText = "") const;
    void ShowMintPassRewards(Rewards rewards, std::string popupTitle, Callback onHideCallback,
                             std::string labelText = "", bool hideHeader = false) const;
};

}
