#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "game/story/data/Dialogue.h"
#include "game/story/data/GameConfig.h"
#include "game/story/data/Reward.h"

namespace story {

struct StageUiConfig {
    /// Asset paths: the opponent's picture, and the background of the stage's lines.
    Text BotDisplayImage, BgDisplayImage;
    /// After a win the result offers no next mission.
    bool SwitchToHomeScreen = false;
};
RECORD(StageUiConfig, (BotDisplayImage, "botDisplayImage"), (BgDisplayImage, "bgDisplayImage"),
       (SwitchToHomeScreen, "switchToHomeScreen"))

/// One match of a chapter.
struct Stage {
    int32_t Level = 0;
    Text Name, Description;
    std::vector<Reward> Rewards;
    StageUiConfig UiConfig;
    story::GameConfig GameConfig;
    std::vector<Dialogue> PreMatchDialogues, PostMatchDialogues;
    Json EntryFee, ReplayFee;

    const GameSpecificParams& Params() const { return GameConfig.GameDataOverride.GameSpecificParams; }
    /// The first one that passes; null when none does.
    const Reward* FindReward(auto test) const {
        auto found = std::ranges::find_if(Rewards, test);
        return found == Rewards.end() ? nullptr : &*found;
    }
    /// The picture of its main reward: a gear item before a loot box before a currency. Empty when there is none.
    std::string GetRewardUrl() const;
};
RECORD(Stage, (Level, "level"), (Name, "name"), (Description, "description"), (Rewards, "rewards"),
       (EntryFee, "entryFee"), (ReplayFee, "replayFee"), (UiConfig, "stageUiConfig"), (GameConfig, "gameConfig"),
       (PreMatchDialogues, "preMatchDialogues"), (PostMatchDialogues, "postMatchDialogues"))

}
