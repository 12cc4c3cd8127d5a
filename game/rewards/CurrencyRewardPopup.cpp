/*
 * Shows rewards as cards whose amounts count up, and lets the player collect them once. Show fills
 * the cards and stops the currency header from taking taps. The button leads to Collect, which
 * hands the rewards to the collection manager to be animated. The end of an animation closes the
 * popup through Hide, and OnHideCompleted then gives the header back, tells the caller and
 * destroys the object.
 */
#include "game/rewards/CurrencyRewardPopup.h"

#include "engine/tween/Tween.h"
#include "engine/ui/Layout.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/rewards/RewardHelper.h"
#include "game/rewards/UpgradeRewardsUITemplate.h"
#include "game/rewards/collection/RewardCollectionManager.h"
#include "game/ui/build/SortingOrder.h"
#include "game/wallet_and_xp/currency/CurrencyIconConfig.h"
#include "game/wallet_and_xp/currency/RewardsConfig.h"

namespace rewards {

using gameContent::RewardsList;
using gameContent::RewardType;

namespace {

/// Above a guided step and what that points at.
constexpr int OwnSortingOrder = SortingOrder::Guide + 15;

bool IsShard(const RewardsList& reward) { return IsEnumName<wallet_and_xp::ShardType>(reward.currencyType); }
void CountUp(Ref<Label> label, float amount) {
    constexpr double seconds = 0.45;
    Tween::Value(0, amount, seconds, [label](float shown) { label->text = RewardHelper::AmountText(shown); })
        .Ease(Ease::OutCubic)
        .Target(label);
}

bool IsSeasonal(const Text& currency) { return currency == GameConfigManager::Instance->GetSeasonalCurrencyKey(); }

}

void CurrencyRewardPopup::Show(std::vector<RewardsList> rewards, std::function<void()> onHideCompleted,
                               const std::string& labelText) {
    onHideCompleteEvent = std::move(onHideCompleted);
    // A list that is already there wins over the one passed in: a second call keeps the first
    // call's rewards, but takes its own callback.
    if (rewardsList.empty()) rewardsList = std::move(rewards);
    if (!labelText.empty()) SetPopupLabelText(labelText);
    isRewardAnimationPlaying = false;

    collecting_ = collectButton->onClick.Add([this] { Collect(); });
    // One shard among the rewards is enough for the shard title.
    titleText->text = std::ranges::any_of(rewardsList, IsShard) ? SHARDS_TITLE : CURRENCY_TITLE;
    BuildCards();
    for (const Ref<Rect>& rect : rectTransformToReBuild) ForceRebuild(rect);

    Show(0);
    popUpCanvas->overrideSorting = true;
    popUpCanvas->sortingOrder = OwnSortingOrder;
    AudioManager::Instance()->PlaySFX("Collect_Rewards_Appears");
    if (!launchpadHeader) launchpadHeader = *ICurrencyHeader::Shown;
    if (launchpadHeader) launchpadHeader->SetInteractable(false);
}

void CurrencyRewardPopup::BuildCards() {
    const size_t count = rewardsList.size();
    if (count == 0) return;
    DestroyChildren(rewardHolderRow1);
    DestroyChildren(rewardHolderRow2);
    // With the default limits four rewards stand as 2 and 2, five as 3 and 2, and up to three
    // leave the second row hidden.
    size_t inFirstRow = count == currencyCountForColumnConstraint ? numberOfCurrencyInColumnConstraint
                                                                  : numberOfCurrencyInRowConstraint;
    rewardHolderRow2->SetActive(count > numberOfCurrencyInRowConstraint);
    for (size_t card = 0; card < count; ++card)
        AddCard(rewardsList[card], card < inFirstRow ? rewardHolderRow1 : rewardHolderRow2);
}

void CurrencyRewardPopup::AddCard(const RewardsList& reward, Ref<SceneObject> row) {
    auto card = Clone(rewardsList.size() == 1 && soleTemplate ? soleTemplate : currencyTemplate, row);
    card->Owner().SetActive(true);
    auto icon = spinner::RewardsConfig::SharedIcon(reward.rewardType, reward.currencyType);
    card->InitializeView({icon, RewardHelper::AmountText(reward.amount)}, reward.currencyType, true);
    // InitializeView has already been given the final amount; the count starts over from zero and
    // ends at it.
    CountUp(card->rewardAmount, reward.amount);
    // Only the seasonal currency goes on from here. Its icon is kept because Collect passes it on
    // to the collection manager.
    if (reward.rewardType != RewardType::VirtualCurrency || !IsSeasonal(reward.currencyType)) return;
    // The catalogue's icon stands in until the season's own has come.
    seasonalGemRefIcon = card->RewardTypeIcon;
    gameContent::StaticDataUseCase::Instance()->LoadSeasonalCurrencyIcon(seasonalGemRefIcon);
}

void CurrencyRewardPopup::Collect() {
    // The exchange lets the first call through and turns later ones away until Show clears the
    // flag.
    if (std::exchange(isRewardAnimationPlaying, true)) return;
    collectButton->interactable = false;
    if (!rewardCollectionManager)
        return CustomLogger::LogError("Reward Collection Error", "rewardCollectionManager is null!");
    if (rewardsList.empty()) return ClosePopUp();
    rewardCollectionManager->Initialize();
    for (const RewardsList& reward : rewardsList) Collect(reward);
}

void CurrencyRewardPopup::Collect(const RewardsList& reward) {
    // Virtual currencies are told apart by their type, other rewards by their code.
    const Text& currency = reward.rewardType == RewardType::VirtualCurrency ? reward.currencyType : reward.currencyCode;
    if (wallet_and_xp::CurrencyIconConfig::Instance()->IsCurrencyTypeCollectible(currency)) return ClosePopUp();
    if (IsSeasonal(currency))
        rewardCollectionManager->SetupRewardCollection(EnumName(reward.rewardType), currency, seasonalGemRefIcon);
    else
        rewardCollectionManager->SetupRewardCollection(EnumName(reward.rewardType), currency);
    // With several rewards, the first animation to finish closes the popup. The others may call
    // ClosePopUp again, but the flag in Hide is never cleared, so an instance hides only once.
    rewardCollectionManager->AnimateRewards(nullptr, WhileAlive(this, &CurrencyRewardPopup::ClosePopUp));
}

void CurrencyRewardPopup::ClosePopUp() {
    popUpCanvas->overrideSorting = false;
    Hide(0);
}

void CurrencyRewardPopup::Hide(float delay) {
    if (!std::exchange(isHiding_, true)) PopupBase::Hide(delay);
}

// The header is given back first: the callback may show the next popup, which takes it again.
void CurrencyRewardPopup::OnHideCompleted() {
    collecting_ = {};
    FreeHeader();
    Ref<SceneObject> self = &Owner();
    // The callback leaves the member before it runs, so it can't run a second time.
    if (auto onHidden = std::exchange(onHideCompleteEvent, nullptr)) onHidden();
    Destroy(self);
}

void CurrencyRewardPopup::FreeHeader() {
    // Emptying the member lets a second call do nothing: OnDestroyed comes here again after
    // OnHideCompleted.
    if (auto header = std::exchange(launchpadHeader, {})) header->SetInteractable(true);
}

}
