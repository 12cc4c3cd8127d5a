/*
 * Picks the bot configuration that fits the current score and hands it to BotPlay. UpdateBotConfig
 * drives it: it takes the outcome and profile list from the opponent's champ, then either looks up
 * a rule for the score difference or, without an outcome or a readable level, takes the bot
 * nearest to the match's level. A rule shifts the place in the profile list, and the profile found
 * there is turned into a bot id.
 */
#include "game/match/bot/AdaptiveBot.h"

#include "engine/app/Random.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/match/bot/BotPlay.h"
#include "game/match/bot/EncodedBotLevel.h"
#include "game/match/network/NetworkManager.h"
#include "game/match/scene/GameManager.h"
#include "game/match/simulation/DarizePlayer.h"
#include "game/match/simulation/GameInstance.h"

namespace match {

using character::BotConfig;

namespace {

constexpr const char* ADAPTIVE_BOT_TAG = "AdaptiveBot";

}

// Null unless there is an opponent too, which UpdateBotConfig and TakeProfiles use without asking
// again.
Ref<GameInstance> AdaptiveBot::Game() const {
    NetworkManager* session = (*NetworkManager::Instance).Get();
    return session && session->game && session->game->opponent ? session->game : nullptr;
}

void AdaptiveBot::UpdateBotConfig(int scoreDiff) {
    Ref<GameInstance> game = Game();
    if (!game) return;
    // Outside Battle the difference decides: with pointsToWin 3, a difference of 2 still adapts
    // the bot, while 3 or -3 does not.
    bool isOver =
        game->gameMode == GameMode::Battle ? game->opponent->points() < 1 : std::abs(scoreDiff) >= game->pointsToWin;
    if (isOver) return;

    const auto& match = *NetworkManager::ConnectionToken;
    int64_t level = match.difficultyLevel;
    auto encoded = EncodedBotLevel::Parse(level);
    TakeProfiles();
    if (botOutCome_.empty() || !encoded) {
        // An unreadable level counts as id 0, which gives the bot whose id is closest to zero.
        const BotConfig* bot = FindNearest(encoded ? encoded->botId : 0);
        // The test of bot also covers an empty list, where front() would be undefined.
        if (match.isFue && bot) bot = &bots.Config.front();
        adaptiveBotConfig = bot ? std::optional(*bot) : std::nullopt;
    } else if (!ChooseByRules(level, scoreDiff)) {
        // BotPlay keeps what it has, and so does adaptiveBotConfig.
        return;
    }
    auto play = Get<BotPlay>();
    if (play && adaptiveBotConfig) play->UpdateBotConfig(*adaptiveBotConfig);
}

/// Once, from the bot's champ.
void AdaptiveBot::TakeProfiles() {
    const auto& champ = Game()->opponent->characterConfig;
    // An empty outcome counts as not taken yet, so the next pass tries again.
    if (!botOutCome_.empty() || !champ) return;
    botOutCome_ = champ->MatchBotOutCome.Str();
    botProfiles_ = champ->MatchBotProfiles;
}

bool AdaptiveBot::ChooseByRules(int64_t level, int scoreDiff) {
    const character::AdaptiveBotConfig* rule = FindRule(scoreDiff);
    if (!rule || botProfiles_.empty()) return false;
    // Always from the match's own level on, not from the bot that plays now. An unknown level lies before the list.
    auto place = std::ranges::find(botProfiles_, level);
    // With five profiles and the level at index 2, a difference of 1 gives index 3 and a
    // difference of 4 is held at 4. An unknown level starts at -1, so a difference of 1 gives the
    // first profile.
    int64_t index = place == botProfiles_.end() ? -1 : place - botProfiles_.begin();
    index = std::clamp<int64_t>(index + rule->BotValueDifference, 0, std::ssize(botProfiles_) - 1);
    int64_t wanted = botProfiles_[static_cast<size_t>(index)];
    Ref<GameManager> scene = *GameManager::Instance;
    // A profile may be an encoded level, of which the scene gets the whole value and the search
    // below just the bot id. Any other value is taken as a bot id as it stands.
    if (auto encoded = EncodedBotLevel::Parse(wanted)) {
        if (scene) scene->AddAdaptiveBotId(std::to_string(wanted));
        wanted = encoded->botId;
    }

    const BotConfig* bot = FindNearest(wanted);
    if (!bot || Chance().Value() < 0.5f) {
        CustomLogger::LogWarning(
            ADAPTIVE_BOT_TAG, Fill("An invalid bot id was attempted to be loaded. Rejecting bad bot id: {0}", wanted));
        return false;
    }
    // A copy, since bot points into the list. The scene is told the wanted id, which can differ
    // from the id of the nearest bot; the log has both.
    adaptiveBotConfig = *bot;
    if (scene) scene->UpdateOpponentBotId(std::to_string(wanted));
    CustomLogger::Log(ADAPTIVE_BOT_TAG,
                      Fill("BotOutcome: {0} ScoreDiff: {1} BotValueDiff: {2} DesiredBotId: {3} ReceivedBotId: {4} "
                           "index: {5}",
                           botOutCome_, scoreDiff, rule->BotValueDifference, wanted, bot->id, index));
    return true;
}

// Outcome and difference must both match exactly; there is no nearest rule. The result points into
// rules and lasts until that list changes.
const character::AdaptiveBotConfig* AdaptiveBot::FindRule(int scoreDiff) const {
    auto table = std::ranges::find(rules.Config, Text(botOutCome_), &character::AdaptiveBotConfigs::BotOutCome);
    if (table == rules.Config.end()) return nullptr;
    auto rule = std::ranges::find(table->Config, scoreDiff, &character::AdaptiveBotConfig::ScoreDifference);
    return rule == table->Config.end() ? nullptr : &*rule;
}

// Of two bots equally far away the earlier in the list wins: for 15, with 10 listed before 20, it
// is 10. The result points into bots.
const BotConfig* AdaptiveBot::FindNearest(int64_t id) const {
    auto nearest = std::ranges::min_element(bots.Config, {},
                                            [id](const BotConfig& bot) { return std::abs(id - int64_t{bot.id}); });
    return nearest == bots.Config.end() ? nullptr : &*nearest;
}

}
