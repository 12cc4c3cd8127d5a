/*
 * Shows score progress, the next goal with its reward, and either the time or the balls left in a
 * bullseye match. Initialize picks between time and balls and resets what the last match left
 * behind; the update methods then write into the same timer text. lastFill_ carries the bar's
 * state from one progress update to the next.
 */
#include "game/match/bullseye/BullseyeHUD.h"

#include "engine/tween/Tween.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/match/scene/GameManager.h"
#include "game/ui/OptionalParts.h"

namespace match {

namespace {

const Color white, yellow(1, 0.92f, 0.016f, 1), red(1, 0, 0, 1);

}

void BullseyeHUD::Initialize(int target, float time, int remainingShot) {
    SetColor(timer, white);
    if (progressFill) progressFill->anchorMax = {1, 1};
    UpdateProgress(0, target, false);
    currentGoalCurrencyCode_.clear();
    Owner().SetActive(true);
    // A time of 0 or less means the match counts balls, so the ball icon shows and remainingShot
    // is used; otherwise remainingShot is ignored.
    SetVisible(darizeBallIcon, time <= 0);
    if (time > 0) return UpdateTimer(time);
    TotalDarizeShot = remainingShot;
    UpdateDarizeBall(TotalDarizeShot);
}

/// When a goal is reached the bar fills up first and falls back for the next one.
void BullseyeHUD::UpdateProgress(int score, int target, bool animate) {
    // Without a target the bar is full as soon as there is a score, which also avoids a division
    // by 0.
    float fill = target > 0  ? std::min(1.0f, static_cast<float>(score) / static_cast<float>(target))
                 : score > 0 ? 1.0f
                             : 0.0f;
    // With 100 of 100 the bar fills over 1 s. A next target of 200 gives 0.5, which is lower, so
    // the bar waits delayBeforeNextGoal and drops in 0.3 s.
    bool falls = fill < lastFill_;
    if (animate)
        Tween::AnchorMax(progressFill, {fill, 1}, falls ? 0.3 : 1).Delay(falls ? delayBeforeNextGoal : 0);
    else if (progressFill)
        progressFill->anchorMax = {fill, 1};
    lastFill_ = fill;
    if (auto scene = *GameManager::Instance) scene->playerHud->SetScore(score, true, false);
}

void BullseyeHUD::UpdateTimer(float time) {
    // Part seconds are cut off: 75.9 shows as 01:15, and a negative time as 00:00.
    int seconds = static_cast<int>(std::max(time, 0.0f));
    SetText(timer, Fill("{0:00}:{1:00}", seconds / 60, seconds % 60));
}

void BullseyeHUD::UpdateDarizeBall(int darizeShot) { SetText(timer, ToText(darizeShot)); }

void BullseyeHUD::SetReward(int target, const Rewards& rewards, bool unlocked) {
    if (unlocked) return RewardUnlocked(target, rewards);
    std::vector<std::string> texts;
    for (const auto& reward : rewards) texts.push_back(Fill("{0} {1}", reward.amount, GetSpriteDataForReward(reward)));
    SetText(goalText, Fill("Goal {0}", target));
    SetText(goalReward, "Reward " + fmt::format("{}", fmt::join(texts, " + ")));
}

void BullseyeHUD::RewardUnlocked(int target, const Rewards& rewards) {
    TweenSequence()
        .Append(Tween::Paint(goalReward, yellow, 0.25))
        .Append(Tween::Paint(goalReward, white, 0.25))
        .OnComplete(WhileAlive(this, [this, target, rewards] { SetReward(target, rewards, false); }));
}

void BullseyeHUD::AllGoalsAchieved() { CustomLogger::Log("BullseyeHUD", "AllGoalsAchieved"); }

void BullseyeHUD::TimeUp() {
    CustomLogger::Log("BullseyeHUD", "TimeUp");
    UpdateTimer(0);
    SetColor(timer, red);
}

void BullseyeHUD::SetScoreboardVisibility(bool isSoloMode) {
    SetVisible(scoreBoardRoot, isSoloMode);
    if (timerRoot) timerRoot->anchoredPosition = isSoloMode ? timerAnchoredPosWhenScoreboardActive : Vec2(0);
}

std::string BullseyeHUD::GetSpriteDataForReward(const gameContent::RewardsList& reward) {
    using enum gameContent::RewardType;
    if (auto config = *GameConfigManager::Instance) {
        std::string virtualCurrency = config->GetVirtualCurrency();
        if (reward.rewardType == DepositCurrency)
            currentGoalCurrencyCode_ = config->GetRealCurrencyCode();
        else if (reward.rewardType == VirtualCurrency)
            currentGoalCurrencyCode_ =
                reward.currencyType == virtualCurrency ? virtualCurrency : config->GetTicketCurrencyCode();
    }
    return rewardTextSpriteData.GetFormat(currentGoalCurrencyCode_);
}

}
