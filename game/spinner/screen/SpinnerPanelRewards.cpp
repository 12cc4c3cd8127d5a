// Showing and collecting what a spin or the whole campaign has brought.

#include "game/ads/EAdFinishedState.h"
#include "game/ads/LateReward.h"
#include "game/character/CharacterModelInfo.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/common/threading/RoutineRunner.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/core/time/TimeUtility.h"
#include "game/gameContent/abtest/ABTestHandler.h"
#include "game/rewards/RewardHelper.h"
#include "game/rewards/RewardsFlowManager.h"
#include "game/spinner/models/SpinnerRecords.h"
#include "game/spinner/popups/RewardAnimSelector.h"
#include "game/spinner/popups/RewardIcons.h"
#include "game/spinner/popups/SpinnerRewardPopup.h"
#include "game/spinner/screen/SpinnerAds.h"
#include "game/spinner/screen/SpinnerPanel.h"
#include "game/ui/build/Boxes.h"
#include "game/ui/popup/CommonPopUps.h"
#include "game/wallet_and_xp/UserWalletUseCase.h"
#include "game/wallet_and_xp/Wallet.h"
#include "game/wallet_and_xp/currency/RewardsConfig.h"
#include "game/wallet_and_xp/data/ShardType.h"

namespace spinner {

using gameContent::RewardType;

namespace {

constexpr const char *MULTIPLIER_TEXT_FORMAT = "{0}x", *RewardSound = "collect_rewards_appears";
constexpr Vec2 TicketSize{43, 30};

int32_t Coins() {
    return wallet_and_xp::Wallet::Instance()->AmountOf(GameConfigManager::Instance->GetVirtualCurrency());
}

/// What goes through the common reward flow, and gets no popup of the spinner's: items and shards.
std::optional<gameContent::RewardsList> FlowEntryOf(const WheelConfigModel::Slot& slot) {
    // An item goes through the flow whatever its currency says. Without one, only a currency named
    // in ShardType does; coins, tickets and money give nothing here and get the spinner's popup.
    if (slot.reward) return rewards::RewardHelper::ToEntry(*slot.reward);
    if (!IsEnumName<wallet_and_xp::ShardType>(slot.currencyType)) return std::nullopt;
    // A shard slot whose reward type is unknown is still collected, as VirtualCurrency.
    RewardType type = ParseEnum<RewardType>(slot.rewardType).value_or(RewardType::VirtualCurrency);
    return gameContent::RewardsList{.dailyRewardType = type,
                                    .rewardType = type,
                                    .amount = static_cast<float>(slot.amount),
                                    .currencyCode = slot.currencyCode,
                                    .currencyType = slot.currencyType};
}

// Currency slots report their own type. For an item the gear list is searched by template name, so
// that a sub type "Hat" gives "hat_gear"; an item that isn't in the list gives "-1".
Text BiTypeOf(const WheelConfigModel::Slot& slot) {
    if (!slot.reward) return slot.rewardType;
    for (const auto& gear : character::CharacterModelInfo::Instance()->GearModelInfoDatas)
        if (gear->nftTemplateName == slot.reward->TemplateName) return ToLower(gear->gearSubType.Str()) + "_gear";
    return "-1";
}

SpinnerRewardData DataOf(const RewardData& entry, const WheelConfigModel::Slot& slot, std::string header,
                         std::string message) {
    // A slot with a duration is a multiplier that runs for some time, and its amount is the
    // factor: 2 becomes "2x". For other slots the text stays empty.
    bool isTimed = slot.duration != 0;
    RewardIcons icons = RewardIcons::Of(entry, slot.amount, isTimed);
    // Without an offer of a video both ad texts are empty.
    auto ad = SpinnerAds::Find(SpinnerAds::DoubleReward).value_or(SpinnerAds::Placement());
    return {.Header = std::move(header),
            .Message = std::move(message),
            .Icon = icons.main,
            .IsRewardAvailable = true,
            .IsMultiplierReward = slot.duration > 0,
            .MultiplierText = isTimed ? Fill(MULTIPLIER_TEXT_FORMAT, slot.amount) : "",
            .MultiplierSprite = icons.multiplied,
            .WheelSlot = slot,
            .watchAdCta = ad.CtaText,
            .watchAdtext = ad.Description};
}

}

std::string SpinnerPanel::PopupTextOf(const RewardData& entry, const Slot& slot) const {
    return _rewardsConfig->ToString(entry.popupInfo.message, slot.currencyCode, static_cast<float>(slot.amount),
                                    slot.duration, true, Text::None(), true);
}

// ---- the slot

void SpinnerPanel::ShowPopup(Slot slot) {
    const RewardData* entry = _rewardsConfig->GetRewardData(slot);
    // Set before the entry is checked, because RewardCollectAction reads the slot from here even
    // when no popup appears.
    currentSpinRewardData = {.WheelSlot = slot};
    if (!entry) {
        CustomLogger::LogError("Spinner", "Unable to show reward popup for RewardType: " + slot.rewardType.Str());
        // A reward that can't be shown is collected all the same; otherwise the spin would never
        // end.
        return RewardCollectAction();
    }
    std::string text = PopupTextOf(*entry, slot);
    bool isNothing = EqualsIgnoreCase(slot.rewardType.Str(), _noReward);
    const PopUpInfo& words = entry->popupInfo;
    // For items and shards Offer starts the collection at once, without the spinner's popup.
    if (!isNothing) Offer(DataOf(*entry, slot, slot.isJackpot ? words.headerIfJackpot : words.header, text));
    AudioManager::Instance()->PlaySFX(isNothing ? "try_again" : RewardSound);
    ReaderWriter::SetInt(Constant::SPIN_COUNT, models_.freeSpin->RemainingSpinCounter.Value() - 1);
    SendRewardEvent("popup", "spin_reward", BiTypeOf(slot), text, slot.amount);
    SendRewardEvent("click", "claim_reward", BiTypeOf(slot), text, slot.amount);
    // There is no popup to tap for an empty slot, so it collects itself, last of all, when sound
    // and events are out.
    if (isNothing) RewardCollectAction();
}

void SpinnerPanel::Offer(SpinnerRewardData data) {
    currentSpinRewardData = std::move(data);
    if (FlowEntryOf(currentSpinRewardData.WheelSlot)) return RewardCollectAction();
    spinnerRewardPopup->Show(currentSpinRewardData);
}

// ---- collecting

bool SpinnerPanel::IsCampaignComplete() const {
    // The spin just made isn't counted until its collection has ended. On the last of 7 spins this
    // is still false while its own reward is collected (6 of 7), and true from then on, also while
    // the final reward is collected.
    return models_.user->CurrentProgression.Value() == models_.user->TotalProgression.Value();
}

void SpinnerPanel::RewardCollectAction() {
    // Collect button, video and automatic collection all lead here, and the first one wins. The
    // flag has to be cleared before the next reward, as FinalRewardAnimation does for the final
    // one.
    if (std::exchange(isRewardCollected, true)) return;
    spinnerRewardPopup->SetInteractable(false);
    IsCampaignComplete() ? m_OnFinalRewardCollected() : m_OnRewardCollected();
    auto finishAfter = [this](float seconds) {
        RoutineRunner::IStartRoutine(sequence_, WaitForCollectionAnimation(seconds));
    };
    const Slot& slot = currentSpinRewardData.WheelSlot;
    auto entry = FlowEntryOf(slot);
    // The spinner's own rewards wait for the flight of the icons, if there is a place for them to
    // fly to. The common flow below reports its own end, so nothing is added to it.
    if (!entry)
        return finishAfter(rewardAnimSelector->AnimDestinationEnabled() ? _rewardCollectionAnimationDuration : 0);
    auto onLootboxTap = [this](rewards::LootBoxType box) {
        SendBiEvents({.eventAction = "click",
                      .eventValue = "lootbox",
                      .entryCurrency = currencyEntry,
                      .spinEntryMode = entryMode,
                      .lootBoxType = std::string(EnumName(box))});
    };
    // The flow may outlast this panel, so both callbacks do nothing once it is gone.
    rewards::RewardsFlowManager::CollectRewards(
        rewards::Rewards{*entry}, WhileAlive(this, [finishAfter] { finishAfter(0); }),
        slot.isJackpot ? "MEGA \nREWARD" : "DAILY SPIN\nREWARD", WhileAlive(this, onLootboxTap));
}

/// After the campaign's last spin the screen stays taken: the bar's arrival brings the final reward.
Routine SpinnerPanel::WaitForCollectionAnimation(float duration) {
    co_await Seconds(duration);
    spinnerRewardPopup->Hide();
    // True here only for the final reward, as the last spin hasn't been counted yet. The campaign
    // is then over: its colours are deleted and a new load is noted as owed before the task ends.
    if (IsCampaignComplete()) {
        _onFinalRewardCollectionAniamtionCompleted();
        DeleteSlotsColorKeys();
        owesReload_ = true;
        EndTask();
        co_return;
    }
    // A listener counts the spin during this call, so the check below sees the new number. After 7
    // of 7 the task is kept, and ShowFinalRewardPopup goes on when the bar arrives.
    _onRewardCollectionAniamtionCompleted();
    if (_isFreeSpin) CountFreeSpin();
    if (!IsCampaignComplete()) EndTask();
}

void SpinnerPanel::CountFreeSpin() {
    FreeSpinModel& free = *models_.freeSpin;
    free.SetCompletedSpinCount(free.CompletedSpinCount() + 1);
    // The server sends milliseconds, the model holds seconds: 1700000000000 becomes 1700000000. If
    // the answer can't be read, the old date stays.
    if (SpinRewardModel credit; TryReadJson(_spinnerDriver->NetworkResponse.data, credit))
        free.NextFreeRewardCollectionDate.Set(credit.nextFreeRewardCollectionDate / 1000);
    // Set last, so that whoever listens to it finds the count and the next date already renewed.
    free.LastSpinTime.Set(TimeUtility::GetServerTime());
}

// ---- the final reward

WheelConfigModel::Slot SpinnerPanel::FinalSlot() const {
    // Turns the final reward into a slot, so that lookup, popup, collection and analytics work for
    // it as for a slot of the wheel.
    const FinalReward& prize = *models_.finalReward;
    return {.rewardType = prize.rewardType,
            .amount = prize.Amount.Value(),
            .currencyCode = prize.currencyCode,
            .currencyType = prize.CurrencyType,
            .duration = prize.duration,
            .reward = prize.reward};
}

void SpinnerPanel::SetFinalReward(double) {
    Slot slot = FinalSlot();
    const RewardData* entry = _rewardsConfig->GetRewardData(slot);
    if (!entry || !finalRewardText) return;
    // For gear and loot boxes the label gives the number of items, for everything else the amount
    // of the reward.
    bool countsItems =
        slot.reward && (entry->rewardType == RewardType::Gear || entry->rewardType == RewardType::LootBox);
    auto amount = static_cast<float>(countsItems ? slot.reward->Amount : slot.amount);
    const std::string& pattern = entry->finalRewardViewData.text;
    // An entry without a pattern shows the bare number. With one the fraction is cut off, so 2.7
    // is shown as 2.
    finalRewardText->text =
        pattern.empty() ? ToText(amount)
                        : _rewardsConfig->ToString(pattern, "", std::trunc(amount), 0, true, Text::None(), true);
    if (!finalRewardIcon) return;
    if (Contains(entry->displayName, GameConfigManager::Instance->GetTicket())) FixSize(finalRewardIcon, TicketSize);
    finalRewardIcon->sprite = entry->icon;
}

void SpinnerPanel::ShowFinalRewardPopup() {
    // The bar arrives after each counted spin, but only the last one goes on to the final reward.
    // isRewardCollected makes sure that the reward of the spin itself is done.
    if (isSpinning_ && isRewardCollected && IsCampaignComplete())
        RoutineRunner::IStartRoutine(sequence_, FinalRewardAnimation());
}

Routine SpinnerPanel::FinalRewardAnimation() {
    co_await Seconds(_finalRewardCollectionAnimationDelay);
    // Still true from the last spin's own reward; RewardCollectAction would return at once and the
    // task would never end.
    isRewardCollected = false;
    Slot slot = FinalSlot();
    const RewardData* entry = _rewardsConfig->GetRewardData(slot);
    if (!entry) {
        currentSpinRewardData = {.WheelSlot = slot};
        RewardCollectAction();
        co_return;
    }
    std::string text = PopupTextOf(*entry, slot);
    SpinnerRewardData data = DataOf(*entry, slot, "Mega Reward", text);
    // Has to be set before Offer moves the data away: the video's parameters later depend on it.
    data.IsMegaReward = true;
    Offer(std::move(data));
    AudioManager::Instance()->PlaySFX(RewardSound);
    SendRewardEvent("popup", "claim_jackpot", slot.rewardType, text, slot.amount);
}

// ---- doubling by a video, which the server credits

void SpinnerPanel::WatchAdsClickOnSpinnerRewardPop() {
    auto ad = SpinnerAds::Find(SpinnerAds::DoubleReward);
    if (!ad || isRewardCollected) return;
    spinnerRewardPopup->SetInteractable(false);
    // The coins are counted before the video starts, as the measure of whether the server has
    // credited anything.
    auto onEnd = [this, before = Coins()](bool finished) {
        if (isRewardCollected) return;
        // A video that was broken off costs nothing: the popup's buttons work again, and the
        // reward can still be collected as it is.
        if (!finished) return spinnerRewardPopup->SetInteractable(true);
        RoutineRunner::IStartRoutine(sequence_, WaitTillRewardCredited(before));
    };
    SpinnerAds::Video video{ad->PlacementId,
                            "spin_reward_multiplier",
                            {{"spinSlotNumber", ToText(models_.result->index)},
                             {"spinPlacement", launchLocation},
                             {"adLocation", ad->PlacementId}},
                            WhileAlive(this, onEnd)};
    // Tells the server to double the campaign's reward and not that of the slot.
    if (currentSpinRewardData.IsMegaReward) video.extraParameters["finalReward"] = "true";
    std::string economy = "EconomyABTest_" + GameConfigManager::Instance->GetAppId();
    if (const auto* test = ABTestHandler::Instance()->GetDataForServerSideAbtest(economy))
        video.extraParameters["economyAbTestVariantNo"] = ToText(test->VariantNo);
    (*SpinnerAds::OnVideoWanted)(video);
    const Slot& slot = currentSpinRewardData.WheelSlot;
    SendRewardEvent("click", "multiplier_claim_reward", slot.rewardType, currentSpinRewardData.watchAdtext,
                    slot.amount);
}

/// Only what has come flies to the counter. Out of the server's reach nothing was refused: the network tells it of the
/// video once it can.
Routine SpinnerPanel::WaitTillRewardCredited(int32_t coinsBefore) {
    co_await Seconds(1);
    // Shared with the callback, which may come after this routine has ended.
    auto answer = std::make_shared<std::optional<int64_t>>();
    wallet_and_xp::UserWalletUseCase::Instance()->FetchUserWalletSummary([answer](int64_t code) { *answer = code; });
    // With 100 coins before, the wait ends at 101 or more, at an answer of 0, or when BookingTime
    // is over. An answer that hasn't come isn't equal to 0, so the loop goes on; another code
    // doesn't end it either, since the coins may still arrive.
    for (double end = Time().realTime + ads::BookingTime; Coins() <= coinsBefore && Time().realTime < end;) {
        if (*answer == 0) break;
        co_await NextFrame();
    }
    // Coins that have come are animated. Otherwise a code other than 0 is shown as an error, while
    // 0 or no answer only says that the reward is late.
    if (Coins() > coinsBefore)
        rewardAnimSelector->AnimateCoinCurrency();
    else
        answer->value_or(0) ? CommonPopUps::ShowSomethingWentWrong() : ads::ShowRewardIsLate();
    co_await Seconds(1);
    // Whatever became of the doubling, the collection goes on, so that the spin can end.
    RewardCollectAction();
}

}
