/*
 * Shows one reward, or a notice that there is none, and animates it. InitializeView must come
 * first: it stores the total that the count runs up to, finds the UI_Reward whose progress
 * AmountUnderWay reads, and prepares the sound source. After that the amount can be counted up,
 * and the card faded.
 */
#include "game/battle/results/views/RewardUI.h"

#include "game/core/audio/AudioManager.h"
#include "game/ui/OptionalParts.h"
#include "game/wallet_and_xp/currency/CurrencyIconConfig.h"
#include "game/wallet_and_xp/currency/RewardsConfig.h"

namespace battle {

namespace {

bool IsWhole(float amount) { return amount == std::trunc(amount); }

}

void RewardUI::InitializeView(const RewardData& rewardData) {
    uiReward = Get<UI_Reward>();
    // A card that has been used before may still be faded from FadeRewardsAlphaRoutine.
    rewardBG->SetAlpha(1);
    rewardAmount->SetAlpha(1);
    RewardType = rewardData.RewardType;
    CurrencyType = rewardData.CurrencyType;
    audioType = rewardData.AudioType;
    rewardTotal = rewardData.RewardAmount;
    wallet_and_xp::CurrencyIconConfig::Instance()->LoadCurrencyIcon(RewardType, CurrencyType, {}, rewardTypeIcon);
    const spinner::RewardData* listed =
        spinner::RewardsConfig::Shared()->GetRewardData(std::string(EnumName(RewardType)), CurrencyType);
    SetText(rewardName, listed ? listed->displayName : "");
    SetRewardAmount(rewardTotal);
    Setup();
}

void RewardUI::InitializeNoRewards() {
    SetVisible(noRewardsUI, true);
    SetVisible(rewardsUI, false);
    SetVisible(rewardTypeIcon, false);
}

void RewardUI::Setup() {
    // Reuses a source that is already there, so repeated setup doesn't pile them up. The volume is
    // read only here.
    Am = Owner().GetOrAdd<AudioSource>();
    Am->volume = AudioManager::Instance()->SfxAudioVolume;
}

void RewardUI::playAudio() {
    using enum RewardCollectionAudioType;
    // Champ and Xp have their own clips; the other types share the default.
    const auto& clip = audioType == Champ ? ChampAudioClip : audioType == Xp ? XpAudioClip : defaultSfx;
    if (Am && clip) Am->PlayOnce(clip);
}

void RewardUI::SetRewardAmount(float amount) {
    rewardAmount->text = fmt::format("{:.{}f}", amount, IsWhole(amount) ? 0 : 2);
}

void RewardUI::IncrementRewards() {
    // An earlier count is stopped first, or two would write to the same label.
    counting_.Kill();
    // A whole total is counted in whole steps: on the way to 12, a count of 7.8 shows "7". On the
    // way to 2.5, a count of 1.237 shows "1.24".
    auto show = [this](float count) { SetRewardAmount(IsWhole(rewardTotal) ? std::trunc(count) : count); };
    counting_ = Tween::Value(0.0f, rewardTotal, REWARD_INCREMENT_DURATION, show).Target(this);
}

Routine RewardUI::FadeRewardsAlphaRoutine(float delayDuration) {
    co_await Seconds(delayDuration);
    Tween::Fade(rewardBG, rewardBGFadeAlpha, fadeDuration);
    Tween::Fade(rewardAmount, rewardAmountFadeAlpha, fadeDuration);
}

// With a total of 12 and 1 of 4 icons landed, 12 * (1 - 1/4) = 9 is still under way. Without icons
// the result is 0, which also avoids a division by zero.
float RewardUI::AmountUnderWay() const {
    if (!uiReward || uiReward->amount < 1) return 0;
    return rewardTotal * (1 - static_cast<float>(uiReward->completedRewards) / static_cast<float>(uiReward->amount));
}

}
