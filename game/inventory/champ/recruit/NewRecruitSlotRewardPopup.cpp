/*
 * Shows one popup after another for the recruit slots that a player got. `Register` stores how the
 * popup is built and hooks `ShowSlots` to the event that asks for such popups. From there
 * `ShowAll` counts the slots and gives `PopupChain` a function that makes the next popup on each
 * call, until none is left.
 */
#include "game/inventory/champ/recruit/NewRecruitSlotRewardPopup.h"

#include "game/rewards/Glitter.h"
#include "game/rewards/RewardHelper.h"
#include "game/rewards/popups/PopupChain.h"
#include "game/rewards/popups/RewardPopupManager.h"
#include "game/ui/build/Build.h"

namespace character {

namespace {

bool ShowSlots(const std::string& address, const rewards::RewardPopupManager::Items& rewards, const std::string& title,
               rewards::RewardPopupManager::Callback onHide) {
    NewRecruitSlotRewardPopup::ShowAll(address, rewards, title, std::move(onHide));
    // The request counts as taken even if no popup comes of it.
    return true;
}

}

void NewRecruitSlotRewardPopup::Register() {
    Templates::Register(Template, [] {
        const CardStyle style{.title = "REWARD", .order = SortingOrder::Rewards};
        auto made = MakeFeaturePopup<NewRecruitSlotRewardPopup>(
            "NewRecruitSlot", style, [](NewRecruitSlotRewardPopup& popup, PopupCard& card) {
                popup.titleText = card.title;
                Write(card.body, "Your champ can recruit one more", Normal, Tone::Dim());
                rewards::ShiningIcon(card.body, "friends", 220, Tone::Accent());
                WriteLine(card.body, "NEW RECRUIT SLOT", Large, Tone::Gold());
                popup.collectButton = Share(Tappable(card.buttons, "Collect", Tone::Good()));
            });
        return Ref<SceneObject>(&made->Owner());
    });
    // Removed first so that a second `Register` doesn't show every slot twice.
    rewards::RewardPopupManager::ShowRecruitSlots->Remove(&ShowSlots);
    rewards::RewardPopupManager::ShowRecruitSlots->Add(&ShowSlots);
}

void NewRecruitSlotRewardPopup::ShowAll(const std::string& address, const std::vector<gameContent::Reward>& rewards,
                                        const std::string& title, std::function<void()> onHide) {
    int left = 0;
    // Rewards with the amounts 2 and 1 give three popups.
    for (const gameContent::Reward& reward : rewards) left += rewards::RewardHelper::WholeCount(reward.Amount);
    rewards::PopupChain::Run(
        [=]() mutable -> Ref<rewards::CollectPopup> {
            // An empty result means that there is no next popup: with three slots, the fourth call
            // gives it. The lambda counts down its own copy, which outlives `ShowAll`.
            if (left-- <= 0 || address.empty()) return {};
            auto popup = rewards::InstantiatePopup<NewRecruitSlotRewardPopup>(address);
            if (!popup) return CustomLogger::LogError("Recruit Slot Reward Popup not initialized!"), nullptr;
            popup->SetTitleText(title);
            return popup;
        },
        std::move(onHide));
}

}
