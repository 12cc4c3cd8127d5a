/*
 * Shows the free claim and keeps it in step with the server. A fetched answer goes through
 * `SetUI`, which stores its times for the badges and starts two countdowns: one unlocks the
 * button, the other fetches anew when the offer changes. A claim's answer takes the same way,
 * which begins the next round. `earnedMoreReward_` holds the latest usable answer, and the
 * `Running` members hold the routines so that they can be stopped or replaced.
 */
#include "game/ads/claim/EarnedMoreRewards.h"

#include "engine/routine/Calls.h"
#include "game/api/ConnectionManager.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/common/threading/RoutineRunner.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/core/time/ServerCountdown.h"
#include "game/core/time/TimeUtility.h"
#include "game/gameContent/bi/ProfileViewBi.h"
#include "game/spinner/ProfileBadges.h"
#include "game/ui/badges/Badge.h"
#include "game/ui/badges/NewNotificationHandler.h"
#include "game/ui/build/Build.h"
#include "game/ui/effects/ButtonEffects_JumpStretchSqueeze.h"
#include "game/ui/popup/CommonPopUps.h"
#include "game/wallet_and_xp/currency/RewardsConfig.h"

namespace ads {

using launchpad::NewNotificationId;

namespace {

/// Seconds between two fetches.
constexpr int64_t ShortestPause = 60;

/// They look at the stored times.
void RefreshBadges() {
    for (NewNotificationId id : {NewNotificationId::PROFILE, NewNotificationId::DAILY_FREE_CLAIM})
        launchpad::NewNotificationHandler::Instance()->Notify(id, true);
}

}

Ref<EarnedMoreRewards> EarnedMoreRewards::Make(SceneObject& parent) {
    SceneObject& card = Row(parent, {.gap = 14, .inset = 14, .color = Tone::Card()});
    // `OnCreated` writes to `m_rewardText` and `OnStart` uses `iearnedDriver`, so the references
    // must be filled in here.
    return card.Add<EarnedMoreRewards>([&](EarnedMoreRewards& claim) {
        SceneObject& offer = Share(Row(card, {.gap = 14}));
        claim.m_rewardIcon = Icon(offer, "gift", 60);
        claim.m_hop = claim.m_rewardIcon->Owner().Add<ButtonEffects_JumpStretchSqueeze>(
            [](auto& hop) { hop.activeOnStartup = false; });
        SceneObject& texts = Share(Column(offer, {.gap = 0}));
        WriteLine(texts, "Free Gift");
        claim.m_rewardText = WriteLine(texts, "", Normal, Tone::Gold());
        // The offer beside the button is tappable as well and has a `LoadingButton` of its own, so
        // that both can be locked together.
        claim.m_smallButton = MakeTappable(offer)->Owner().Add<LoadingButton>();

        Ref<Button> button = FixSize(Tappable(card, "CLAIM", Tone::Gold()), {260, -1});
        claim.m_claimText = LabelOf(button);
        claim.loadingButton = WithLoading(button);
        for (const Ref<SceneObject>& tapped : {Ref(&offer), Ref(&button->Owner())})
            tapped->Get<Button>()->onClick.Add(&claim, &EarnedMoreRewards::OnRewardClaim);
        claim.iearnedDriver = card.Add<EarnedMoreRewardDriver>();
        launchpad::AddBadge<launchpad::ProfileDailyClaimNotification>(button->Owner(),
                                                                      NewNotificationId::DAILY_FREE_CLAIM, true);
    });
}

// The routines go on while the page is hidden.

void EarnedMoreRewards::FetchReward() { RoutineRunner::IStartRoutine(fetchRoutine_, IeFetchDailyReward()); }

/// Hidden while there is none. Without a network nobody knows, so it asks again.
Routine EarnedMoreRewards::IeFetchDailyReward() {
    co_await iearnedDriver->GetRewardConfig();
    // `SetUI` runs only on a successful answer. A failed request and an answer without rewards
    // both hide the card and silence the badge.
    IsOffered = iearnedDriver->NetworkResponse.isSuccess && SetUI();
    Owner().SetActive(*IsOffered);
    // Code 0 means that no answer came, and only then is there another try. It waits in
    // `resetRoutine_`, which `WaitForReset` stops, so a usable answer that arrives sooner cancels
    // it.
    if (iearnedDriver->NetworkResponse.responseCode == 0)
        RoutineRunner::IStartRoutine(resetRoutine_,
                                     CallAfter(ShortestPause, WhileAlive(this, &EarnedMoreRewards::FetchReward)));
}

void EarnedMoreRewards::OnRewardClaim() {
    if (!api::ConnectionManager::Instance()->IsInternetAvailable()) return CommonPopUps::ShowNoInternetPopup();
    // Locks both buttons before the request goes out, so a second tap cannot send a second claim.
    ActivateClaim(false);
    RoutineRunner::IStartRoutine(ieClaimRoutine_, IeClaimReward());
}

Routine EarnedMoreRewards::IeClaimReward() {
    co_await iearnedDriver->ClaimReward();
    // Done here because a failed claim never reaches `SetUI`, and the button would go on loading.
    loadingButton->ShowLoading(false);
    if (iearnedDriver->NetworkResponse.isSuccess && SetUI())
        OnSuccess();
    else
        SetInteractable(true);
}

bool EarnedMoreRewards::SetUI() {
    EarnedMoreReward reward;
    // Checked before anything is changed, so a useless answer leaves the reward, the stored times
    // and the countdowns as they were.
    if (!TryReadJson(iearnedDriver->NetworkResponse.data, reward) || reward.rewards.empty()) return false;
    earnedMoreReward_ = reward;
    const auto& first = reward.rewards.front();
    m_rewardText->text = ToText(first.amount);
    using spinner::RewardsConfig;
    // A reward type unknown to this app falls back to the enum's zero value, and without an icon
    // for it the picture shown so far stays.
    auto type = ParseEnum<gameContent::RewardType>(first.rewardType.Str()).value_or(gameContent::RewardType());
    if (auto sprite = RewardsConfig::SharedIcon(type, first.currencyType)) m_rewardIcon->sprite = sprite;
    StoreTimes();
    WaitForReset();
    WaitForNextClaim();
    return true;
}

/// For the badges.
void EarnedMoreRewards::StoreTimes() const {
    ReaderWriter::SetInt(Constant::Next_Claim_Reward_TIME, static_cast<int32_t>(earnedMoreReward_.nextTimer));
    ReaderWriter::SetInt(Constant::Reset_Claim_Reward_TIME, static_cast<int32_t>(earnedMoreReward_.nextResetTimer));
    // Comes after both times are written, since the badges read them.
    RefreshBadges();
}

/// One that has passed already must not fetch again and again.
void EarnedMoreRewards::WaitForReset() {
    // Stopped before the check, so that the early return leaves no countdown of an older answer
    // behind. A reset that is not before the next claim needs no fetch of its own.
    resetRoutine_.Stop();
    if (earnedMoreReward_.nextResetTimer >= earnedMoreReward_.nextTimer) return;
    // With a server time of 1000 and the next claim at 5000, a reset at 3000 is awaited as it is,
    // while one at 980 becomes 1060, a minute from now.
    int64_t end = std::max(earnedMoreReward_.nextResetTimer, TimeUtility::GetServerTime() + ShortestPause);
    RoutineRunner::IStartRoutine(resetRoutine_,
                                 CountDownTo(end, nullptr, WhileAlive(this, &EarnedMoreRewards::FetchReward)));
}

// Locks the claim until the countdown ends in `OnTimerComplete`. Meanwhile the button's label
// shows the time left.
void EarnedMoreRewards::WaitForNextClaim() {
    loadingButton->ShowLoading(false);
    SetInteractable(false);
    auto onTick = [this](int left) {
        m_claimText->text = TimeUtility::ConvertSecondsToDayHrMinFormat(left, true, true, true);
    };
    RoutineRunner::IStartRoutine(timerRoutine_,
                                 CountDownTo(earnedMoreReward_.nextTimer, WhileAlive(this, onTick),
                                             WhileAlive(this, &EarnedMoreRewards::OnTimerComplete), m_UpdateFrequency));
}

void EarnedMoreRewards::OnTimerComplete() {
    ActivateClaim(true);
    // The stored time of the next claim has just been reached, so the badges have to look at it
    // again.
    RefreshBadges();
}

void EarnedMoreRewards::OnSuccess() {
    if (fetchRoutine_) FetchReward(); // the answer that is on its way still offers what he has
    // `SetUI` has already replaced the reward, so the amount is that of the claim's answer.
    // `front` is valid because `SetUI` turns down an empty list.
    profile::ProfileViewBi::Instance->SendEarnSectionClaimClickEvent(
        GameConfigManager::Instance->GetVirtualCurrencyName(),
        static_cast<float>(earnedMoreReward_.rewards.front().amount), "Claim", "");
}

// True offers the claim; false is the state while a claim is on its way, locked and loading. The
// label is set in both cases because it may still show the last countdown.
void EarnedMoreRewards::ActivateClaim(bool show) {
    loadingButton->ShowLoading(!show);
    SetInteractable(show);
    m_claimText->text = "CLAIM";
}

// All locking goes through here, which keeps the two buttons alike and the hopping icon in line
// with them.
void EarnedMoreRewards::SetInteractable(bool value) {
    loadingButton->SetInteractable(value);
    m_smallButton->SetInteractable(value);
    ShowWhetherItIsDue();
}

/// The reward hops while it can be had. That begins only on a page that shows.
void EarnedMoreRewards::ShowWhetherItIsDue() {
    constexpr float Pause = 3, Height = 12;
    // Asks the button instead of taking a value, because `OnEnabled` calls this too, to resume the
    // hop when a hidden page shows again.
    loadingButton->IsInteractable() ? m_hop->StartAnimation(Pause, Height) : m_hop->StopAnimation();
}

}
