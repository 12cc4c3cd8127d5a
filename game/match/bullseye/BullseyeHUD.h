#pragma once

#include <string>
#include <vector>

#include "engine/ui/Label.h"
#include "game/core/data/RewardsList.h"
#include "game/ui/widgets/InlineTextSpriteData.h"

namespace match {

/// The goal and its reward, how far the player has come, and the clock or the balls that are left.
class BullseyeHUD : public engine::Component {
public:
    using Rewards = std::vector<gameContent::RewardsList>;

    // Set by the scene.

    engine::Ref<engine::SceneObject> scoreBoardRoot;
    engine::Ref<engine::Label> goalReward, goalText;
    engine::Ref<engine::Rect> timerRoot;
    /// Shows the clock or the number of balls.
    engine::Ref<engine::Label> timer;
    engine::Vec2 timerAnchoredPosWhenScoreboardActive{0, -125};
    engine::Ref<engine::Rect> progressFill;
    engine::Ref<engine::SceneObject> darizeBallIcon;
    ui::InlineTextSpriteData rewardTextSpriteData;
    float delayBeforeNextGoal = 1;

    /// Balls still to come.
    int TotalDarizeShot = 0;

    /// Without a time it counts balls.
    void Initialize(int target, float time, int remainingShot);
    void UpdateProgress(int score, int target, bool animate);
    void UpdateTimer(float time);
    void UpdateDarizeBall(int darizeShot);
    void SetReward(int target, const Rewards& rewards, bool unlocked);
    /// Flashes before it shows the next goal.
    void RewardUnlocked(int target, const Rewards& rewards);
    void AllGoalsAchieved();
    void TimeUp();
    void SetScoreboardVisibility(bool isSoloMode);
    /// The picture of its currency, for use inside a text.
    std::string GetSpriteDataForReward(const gameContent::RewardsList& reward);

private:
    std::string currentGoalCurrencyCode_;
    float lastFill_ = 0;
};

}
