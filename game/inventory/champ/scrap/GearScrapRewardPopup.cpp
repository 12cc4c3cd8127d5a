/*
 * Shows what a scrap has brought, a card for each reward, and closes when the player collects.
 * Show stores the data, builds the cards and opens the popup; the collect button starts the
 * flights, and OnRewardCollected hides the popup. When the hiding is done, the caller's callback
 * runs and the popup destroys itself, so an instance serves one scrap.
 */
#include "game/inventory/champ/scrap/GearScrapRewardPopup.h"

#include "game/character/CharacterModelInfo.h"
#include "game/inventory/bi/GearBi.h"
#include "game/inventory/champ/bi/CharacterInfoBi.h"
#include "game/rewards/RewardHelper.h"
#include "game/rewards/UpgradeRewardsUITemplate.h"
#include "game/rewards/collection/RewardCollectionManager.h"
#include "game/wallet_and_xp/currency/CurrencyIconConfig.h"
#include "game/wallet_and_xp/currency/RewardsConfig.h"

namespace character {

using gameContent::RewardsList;
using gameContent::RewardType;

void GearScrapRewardPopup::Show(const Item& item, std::vector<RewardsList> rewards, const std::string& triggerSource,
                                std::function<void()> onHideCompleted) {
    onHideCompleteEvent_ = Once(std::move(onHideCompleted));
    triggerSource_ = triggerSource;
    infoData_ = item;
    // InitializeRewards builds the cards from this member, so it has to be set first.
    rewardsList_ = std::move(rewards);
    collectButton->onClick.Add(this, &GearScrapRewardPopup::OnCollectButtonClick);
    InitializeRewards();
    Show(0);
}

void GearScrapRewardPopup::InitializeRewards() {
    rows.Begin(rewardsList_.size());
    for (size_t i = 0; i < rewardsList_.size(); ++i) {
        const RewardsList& reward = rewardsList_[i];
        auto card = Clone(scrapRewardTemplate, rows.RowOf(i));
        card->Owner().SetActive(true);
        card->InitializeView({spinner::RewardsConfig::SharedIcon(reward.rewardType, reward.currencyType),
                              rewards::RewardHelper::AmountText(reward.amount)},
                             reward.currencyType, true);
    }
}

void GearScrapRewardPopup::OnCollectButtonClick() {
    // Only the first click counts: the flag is set here and not cleared again in this class, so a
    // second click repeats neither the animation nor the report.
    if (std::exchange(isRewardAnimationPlaying_, true)) return;
    PlayRewardCollectAnimation();
    SendCollectBi();
}

void GearScrapRewardPopup::SendCollectBi() const {
    constexpr const char *Value = "collect_rewards", *Context = "rewards_pop_up";
    if (CharacterModelInfo::IsGearType(infoData_->characterType))
        inventory::GearBi(EventNameOf(triggerSource_)).SendGearScrapBi(Value, Context, triggerSource_, *infoData_);
    if (CharacterModelInfo::IsNftType(infoData_->characterType))
        CharacterInfoBi().SendCharacterInfoBi({.type = "click",
                                               .value = Value,
                                               .context = Context,
                                               .triggerSource = triggerSource_,
                                               .section = "scrap",
                                               .champ = infoData_,
                                               .message = WriteJson(rewardsList_)});
}

// The popup closes through OnRewardCollected, which the loop reaches once per reward. With a
// manager the list must therefore not be empty, or nothing here would close it; ScrapPopup opens
// it only when there are rewards.
void GearScrapRewardPopup::PlayRewardCollectAnimation() {
    collectButton->interactable = false;
    if (!rewardCollectionManager) return OnRewardCollected();
    rewardCollectionManager->Initialize();
    for (const RewardsList& reward : rewardsList_) {
        // A virtual currency is looked up by its type, other rewards by their code.
        const Text& currency =
            reward.rewardType == RewardType::VirtualCurrency ? reward.currencyType : reward.currencyCode;
        // Such a currency gets no flight and counts as collected at once.
        if (wallet_and_xp::CurrencyIconConfig::Instance()->IsCurrencyTypeCollectible(currency)) {
            OnRewardCollected();
            continue;
        }
        rewardCollectionManager->SetupRewardCollection(EnumName(reward.rewardType), currency);
        rewardCollectionManager->AnimateRewards(nullptr, WhileAlive(this, &GearScrapRewardPopup::OnRewardCollected));
    }
}

// The callback is a member, so it runs before the owner is destroyed. From ScrapPopup it is
// OnRewardsCollected, which then hides that popup too.
void GearScrapRewardPopup::OnHideCompleted() {
    onHideCompleteEvent_();
    Destroy(&Owner());
}

}
