/*
 * Builds a popup that lists what an upgrade brought and plays the flight of those rewards when
 * they are collected. Initialize has to come before ShowPopup, because showing reads the tier from
 * the stored info. Collect starts the flights and a timer, the timer hides the popup, and the end
 * of hiding switches the object off and calls the caller back. The list in rewards_ is shared:
 * Initialize makes its rows from it and Collect sends it flying.
 */
#include "game/inventory/spare/CharacterUpgradeFeedbackPopup.h"

#include "game/character/CharacterModelInfoData.h"
#include "game/rewards/RewardHelper.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"
#include "game/wallet_and_xp/currency/RewardsConfig.h"

namespace character {

using gameContent::RewardsList;
using gameContent::RewardType;
using spinner::RewardsConfig;

Ref<CharacterUpgradeFeedbackPopup> CharacterUpgradeFeedbackPopup::Make() {
    return MakeFeaturePopup<CharacterUpgradeFeedbackPopup>(
        "UpgradeFeedback", {.title = "UPGRADED"}, [](CharacterUpgradeFeedbackPopup& popup, PopupCard& card) {
            card.root.SetActive(false);
            popup.tierText = WriteLine(card.body, "", Large, Tone::Gold());
            SceneObject& rows = Row(card.body, {.gap = 12, .align = Align::Center});
            popup.upgradePopupRewardsView = card.body.Add<rewards::UpgradePopupRewardsView>([&](auto& view) {
                SceneObject& row = Row(card.body, {.gap = 10, .inset = 14, .color = Tone::Back()});
                // The pattern for the rows is hidden, and rewardsViewRoot is a row of its own
                // beside it.
                row.SetActive(false);
                view.rewardsViewRoot = &rows;
                view.UpgradeRewardsUITemplate = row.Add<rewards::UpgradeRewardsUITemplate>([&](auto& made) {
                    made.background = row.Get<Image>();
                    made.RewardTypeIcon = Icon(row, "gift", 56);
                    made.rewardAmount = WriteLine(row, "", Large, Tone::Gold());
                });
            });
            popup.collectButton = Share(Tappable(card.buttons, "COLLECT", Tone::Good()));
            popup.uiReward =
                popup.collectButton->Owner().Add<UI_Reward>([&](UI_Reward& flight) { flight.parent = &card.content; });
            popup.rewardAnimDestinationSelector = card.content.Add<RewardAnimDestinationSelector>();
        });
}

void CharacterUpgradeFeedbackPopup::Initialize(std::shared_ptr<CharacterUpgradeInfo> record,
                                               bool displayCurrencyHeader) {
    info_ = std::move(record);
    displayHeader_ = displayCurrencyHeader;
    isRewardAnimationPlaying_ = false;
    SetVisible(launchpadHeader, false);
    rewards_ = rewards::RewardHelper::GetNonLootBoxRewards(info_->rewardsLists);
    std::vector<rewards::CharacterUpgradePopupRewardData> rows;
    for (const RewardsList& reward : rewards_) {
        // An NFT gets no row here, though it stays in rewards_.
        if (reward.rewardType == RewardType::NFT) continue;
        bool isFactor =
            reward.rewardType == RewardType::VirtualCurrencyMultiplier || reward.rewardType == RewardType::XPMultiplier;
        rows.push_back({RewardsConfig::SharedIcon(reward.rewardType, reward.currencyType),
                        ToText(static_cast<int>(reward.amount)) + (isFactor ? "x" : ""), ""});
    }
    upgradePopupRewardsView->Initialize(std::move(rows));
}

void CharacterUpgradeFeedbackPopup::ShowPopup(float delay, std::function<void()> onHideCallback) {
    onHide_ = std::move(onHideCallback);
    Show(delay);
}

void CharacterUpgradeFeedbackPopup::Show(float delay) {
    Owner().SetActive(true);
    // Collect leaves the flag set and the button locked, so both are put back for each showing.
    isRewardAnimationPlaying_ = false;
    collectButton->interactable = true;
    PopupBase::Show(delay);
    // The tier is read at the time of showing, not when Initialize stored the info.
    tierText->text = Fill("TIER {0}", info_->CharacterInfoData->GetCurrentTier());
    upgradePopupRewardsView->OnParentPopupShown();
}

void CharacterUpgradeFeedbackPopup::OnShowCompleted() { SetVisible(launchpadHeader, displayHeader_); }

void CharacterUpgradeFeedbackPopup::Collect() {
    // The flag is set and tested in one step, so a second tap during the flight changes nothing.
    if (std::exchange(isRewardAnimationPlaying_, true)) return;
    collectButton->interactable = false;
    // The timer starts before the selector is checked, so the popup closes even when no flight can
    // be played.
    StartRoutine(collecting_, WaitForCollectionAnimation(rewardCollectionAnimationDuration));
    if (!rewardAnimDestinationSelector) return CustomLogger::LogError("rewardAnimDestinationSelector is null!");
    for (const RewardsList& reward : rewards_) {
        Text type = EnumName(reward.rewardType);
        // Each reward sets its own destination just before its flight, since the rewards may go to
        // different counters.
        rewardAnimDestinationSelector->SetRewardCurrencyDestination(uiReward, type, reward.currencyType);
        rewardAnimDestinationSelector->AnimateToDestination(
            RewardsConfig::Shared()->GetRewardCollectionAnimTemplate(type, reward.currencyType), nullptr, nullptr);
    }
}

Routine CharacterUpgradeFeedbackPopup::WaitForCollectionAnimation(float duration) {
    co_await Seconds(duration);
    // Hide stops this very routine, so it has to stay the last step.
    Hide(0);
}

void CharacterUpgradeFeedbackPopup::Hide(float delay) {
    PopupBase::Hide(delay);
    // If something else closes the popup during the wait, the timer must not hide it a second
    // time.
    collecting_.Stop();
}

void CharacterUpgradeFeedbackPopup::OnHideCompleted() {
    Owner().SetActive(false);
    // Runs after the object is off, so the callback may open the next popup. It may be empty.
    if (onHide_) onHide_();
}

}
