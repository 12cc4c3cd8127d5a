#pragma once

#include <string>
#include <vector>

#include "engine/data/Record.h"
#include "engine/data/Text.h"
#include "game/Namespaces.h"

namespace gameContent {

struct StageUiConfig {
    Text BotDisplayImage;
    Text BgDisplayImage;
};
RECORD(StageUiConfig, (BotDisplayImage, "botDisplayImage"), (BgDisplayImage, "bgDisplayImage"))

struct StageReward {
    /// "NFT" in any case, "LootBox", "VirtualCurrency", "DepositCurrency" and others.
    Text RewardType;
    Text CurrencyType;
    Text CurrencyCode;
    Text DisplayName;
    /// The gear template; `TemplateName` when absent.
    Text Name;
    Text TemplateName;
};
RECORD(StageReward, (RewardType, "rewardType"), (CurrencyType, "currencyType"), (CurrencyCode, "currencyCode"),
       (DisplayName, "displayName"), (Name, "name"), (TemplateName, "templateName"))

/// One match of a story chapter.
struct Stage {
    StageUiConfig UiConfig;
    std::vector<StageReward> Rewards;

    /// The picture of its main reward: a gear item before a loot box before a currency. Empty when there is none.
    std::string GetRewardUrl() const;
};
RECORD(Stage, (UiConfig, "stageUiConfig"), (Rewards, "rewards"))

}
