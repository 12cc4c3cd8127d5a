/*
 * Plays the reward popup in over the lobby and, once the player collects, flies the reward towards
 * the currency header and plays the popup out. Show() and DelayedClose() share the routine
 * PlayAnimation(); they differ in the animation it triggers and in whether the popup stays active
 * at its end.
 */
#include "game/profile/edit/ProfileRewardPopup.h"

#include "engine/routine/Calls.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/common/threading/RoutineRunner.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/currency/ICurrencyHeader.h"
#include "game/ui/lobby/ILaunchpadPanel.h"
#include "game/ui/panel/PanelManager.h"
#include "game/wallet_and_xp/data/VirtualWallet.h"

namespace profile {

namespace {

constexpr double AnimationSeconds = 0.5, FlightSeconds = 1.4;

}

std::optional<int32_t> ProfileRewardPopup::Amount() {
    std::optional<wallet_and_xp::VirtualWallet> reward;
    Guarded(RemoteConfig::profile_completion_reward, [&] {
        reward = GameServices::RemoteConfig().GetData<decltype(reward)>(RemoteConfig::profile_completion_reward);
    });
    return reward ? std::optional(reward->Amount) : std::nullopt;
}

void ProfileRewardPopup::Show() {
    isCollected_ = false;
    Owner().SetActive(true);
    // Without an amount the label keeps the text it had.
    if (auto amount = Amount()) rewardAmountText->text = ToText(*amount);
    RoutineRunner::IStartRoutine(PlayAnimation(this, "Show", true));
    AudioManager::Instance()->PlaySFX("UIpopup");
}

Routine ProfileRewardPopup::PlayAnimation(Ref<ProfileRewardPopup> popup, std::string animation, bool stays) {
    Trigger(popup->anim, animation);
    co_await Seconds(AnimationSeconds);
    PanelManager::ClearStack();
    PanelManager::ShowPanel(PanelType::LaunchpadPanel, true);
    if (auto lobby = launchpad::ILaunchpadPanel::Registered())
        lobby->NavigateToTab(UiPage::Playground, "profile_Reward", true);
    // The popup may be destroyed during the wait, so the reference is tested before it is used
    // again. The lobby has been brought up by then either way.
    if (!popup) co_return;
    popup->PrepPanel(stays);
    popup->Owner().SetActive(stays);
}

void ProfileRewardPopup::OnRewardCollect() {
    // The exchange sets the flag and reads its old value in one step, so a second tap starts no
    // second flight. Show() clears it again.
    if (std::exchange(isCollected_, true)) return;
    if (Ref<ICurrencyHeader> header = *ICurrencyHeader::Shown)
        rewardFlyConfig.destinationSceneObject = header->GetCurrency(CurrencyType::VirtualCurrency);
    RewardFlyEffect::Animate(rewardFlyConfig, collectButton, [] {}, false, true);
    // The popup waits 1.4 s for the flight, then PlayAnimation() takes another 0.5 s, so it is
    // switched off about 1.9 s after the tap.
    StartRoutine(CallAfter(FlightSeconds, [this] { DelayedClose(); }));
}

void ProfileRewardPopup::DelayedClose() {
    RoutineRunner::IStartRoutine(PlayAnimation(this, "Hide", false));
    AudioManager::Instance()->PlaySFX("UIclose");
}

}
