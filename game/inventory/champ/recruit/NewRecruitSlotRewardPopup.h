#pragma once

#include <vector>

#include "game/core/data/RewardsList.h"
#include "game/rewards/popups/CollectPopup.h"

namespace character {

/// Announces that a champ can recruit one more.
class NewRecruitSlotRewardPopup : public rewards::CollectPopup {
public:
    static constexpr const char* Template = "popups/new_recruit_slot_reward";

    /// The template, and the answer to whoever wants the popups shown.
    static void Register();
    /// One for each slot, one after the other. Calls back once, at the end.
    static void ShowAll(const std::string& address, const std::vector<gameContent::Reward>& rewards,
                        const std::string& title, std::function<void()> onHide);
};

}
