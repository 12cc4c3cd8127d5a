#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/scene/SceneObject.h"
#include "game/character/AdaptiveBotConfigOptions.h"
#include "game/character/BotConfig.h"

namespace match {

class GameInstance;

/// Lets a bot play better or worse as the score goes. The match was set up with a list of bots, from which the rules
/// take another one for some differences of points.
class AdaptiveBot : public engine::Component {
public:
    character::BotConfigOptions bots;
    character::AdaptiveBotConfigOptions rules;
    /// What the last pass chose; none before the first.
    std::optional<character::BotConfig> adaptiveBotConfig;

    /// After a point, with the player's points minus the bot's; with 0 before the match.
    void UpdateBotConfig(int scoreDiff);

private:
    engine::Ref<GameInstance> Game() const;
    void TakeProfiles();
    /// Null when the rules say nothing about this difference.
    const character::AdaptiveBotConfig* FindRule(int scoreDiff) const;
    /// Null without any bots.
    const character::BotConfig* FindNearest(int64_t id) const;
    /// False when the bot stays as it is.
    bool ChooseByRules(int64_t level, int scoreDiff);

    std::string botOutCome_;
    std::vector<int64_t> botProfiles_;
};

}
