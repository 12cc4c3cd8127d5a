// What a bot does besides its shots: it uses its gear, and changes with the score.

#include "game/character/model/References.h"
#include "game/gear/GearModelInfoData.h"
#include "game/match/bot/AdaptiveBot.h"
#include "game/match/bot/BotAbilityHelper.h"
#include "game/match/bot/BotPlay.h"
#include "tests/game/match/LocalMatch.h"

using namespace engine;
using namespace match;
using character::BotConfig;
using gear::GearSubType;
using gear::StatModifiers;

namespace {

struct BotSide : LocalMatch {
    Ref<SceneObject> bot = SceneObject::Make();
};

// Each test puts on the gear and changes config before it calls Init, which is handed the config.
struct Abilities : BotSide {
    Ref<BotAbilityHelper> helper = bot->Add<BotAbilityHelper>();
    // A chance of 1.1 lies above a draw from 0 to 1, so whether an ability is used at all isn't
    // left to luck.
    BotConfig config{.chanceToUseAbility = 1.1f,
                     .chanceToUseAbilityTiming = 5,
                     .chanceToUseOutfitAbility = 0.3f,
                     .chanceToUseFeetAbility = 0.2f,
                     .chanceToUseRacketAbility = 0.3f,
                     .chanceToUseHeadgearAbility = 0.1f,
                     .chanceToUseOutfitEnergyThreshold = 0.5f,
                     .simultaneousActivePowerPlays = 4};

    /// An item whose ability adds 3 to the power of whoever wears it, for 4 seconds.
    void Wear(const std::string& slot, int ammo, float charges = 1) {
        auto item = std::make_shared<gear::GearModelInfoData>();
        item->SubType = slot;
        item->Ammo = ammo;
        auto ability = std::make_shared<gear::GearAbilities>();
        ability->Target = "PLAYER";
        ability->Metadata.Name = slot + " Boost";
        // The item itself is the key. Each call makes a new one, so gear for several slots stands
        // side by side, all of it on the opponent's side, where the bot plays.
        game->gearAbilities->OpponentActivatedStatMods[item] = {
            {.ability = ability,
             .condition = "None",
             .statsAffected = {
                 {StatModifiers::AddCharges, charges}, {StatModifiers::AddDuration, 4}, {StatModifiers::Power, 3}}}};
    }
    void WearAll() {
        for (const char* slot : {"Headwear", "Outfit", "Feet", "Racket"}) Wear(slot, 2);
    }
    // With one item worn this is 3 while its ability runs and 0 otherwise, so the tests can see
    // from it when an ability begins and ends.
    float Power() const { return game->gearAbilities->GetStatModification(StatModifiers::Power, false, true); }
    void Rally(BallState state) { game->ball->ballState = state; }
};

}

TEST(BotAbilities, ShareTheDrawBetweenTheSlots) {
    Abilities bot;
    bot.WearAll();
    bot.helper->Init(bot.config);
    auto choice = [&](float draw, float energy) { return bot.helper->ChooseSlot(draw, energy); };
    // The chances lie end to end on the draw: Feet up to 0.2, Racket up to 0.5, Headwear up to 0.6
    // and Outfit up to 0.9. A draw beyond that, such as 0.95, uses nothing.
    EXPECT_EQ(choice(0.15f, 0.5f), GearSubType::Feet);
    EXPECT_EQ(choice(0.45f, 0.5f), GearSubType::Racket);
    EXPECT_EQ(choice(0.55f, 0.5f), GearSubType::Headwear);
    EXPECT_EQ(choice(0.85f, 0.5f), GearSubType::Outfit);
    // The same draw gave the Outfit at an energy of 0.5. Above that threshold the slot is held
    // back, and no other one takes its place.
    EXPECT_EQ(choice(0.85f, 0.6f), std::nullopt) << "saved for a tired champ";
    EXPECT_EQ(choice(0.95f, 0.5f), std::nullopt);
}

TEST(BotAbilities, LastAsLongAsTheyWouldInRalliesAlone) {
    Abilities bot;
    bot.Wear("Feet", 3, 1.5f);
    // Feet come first in the draw, so with 1.1 they take all of it.
    bot.config.chanceToUseFeetAbility = 1.1f;
    bot.helper->Init(bot.config);
    // An Ammo of 3 with 1.5 for AddCharges comes to 4, as only whole charges count.
    EXPECT_EQ(bot.helper->RemainingAmmo(GearSubType::Feet), 4);

    bot.Rally(BallState::INPLAY);
    bot.helper->CalculateProbability(0, 1);
    EXPECT_EQ(bot.Power(), 3);
    bot.app.Run(1);
    // One of the ability's 4 seconds is used up when the rally ends. The 20 seconds of the pause
    // don't count, so 3 are left for the next rally.
    bot.Rally(BallState::OOB);
    bot.helper->PauseTimer();
    bot.app.Run(20);
    EXPECT_EQ(bot.Power(), 3);
    bot.Rally(BallState::INPLAY);
    // 1 + 2.9 seconds is just short of the 4, and 0.2 more is just past them.
    bot.app.Run(2.9);
    EXPECT_EQ(bot.Power(), 3);
    bot.app.Run(0.2);
    EXPECT_EQ(bot.Power(), 0);

    // Only 4.1 seconds of rally have passed since the first use, which took the charges from 4 to
    // 3. The pause of 5 seconds isn't over, so this call changes nothing.
    bot.helper->CalculateProbability(0, 1);
    EXPECT_EQ(bot.helper->RemainingAmmo(GearSubType::Feet), 3) << "it pauses for 5 seconds after each use";
    // Now it is 5.1 seconds, and the next call may spend a charge.
    bot.app.Run(1);
    bot.helper->CalculateProbability(0, 1);
    EXPECT_EQ(bot.helper->RemainingAmmo(GearSubType::Feet), 2);
}

TEST(BotAbilities, RunTogetherOnlyAsManyAsAllowed) {
    Abilities bot;
    bot.WearAll();
    bot.config.chanceToUseFeetAbility = 1.1f;
    bot.config.chanceToUseAbilityTiming = 1;
    bot.config.simultaneousActivePowerPlays = 2;
    bot.helper->Init(bot.config);
    bot.Rally(BallState::INPLAY);
    for (int shot = 0; shot < 3; ++shot) {
        bot.helper->CalculateProbability(0, 1);
        // 1.1 seconds is longer than the pause between two uses, so only the limit of 2 can hold
        // back the third. All three shots fit into 3.3 seconds, in which even the first ability,
        // with its 4, hasn't ended.
        bot.app.Run(1.1);
    }
    EXPECT_TRUE(bot.helper->IsRunning(GearSubType::Feet));
    EXPECT_TRUE(bot.helper->IsRunning(GearSubType::Racket));
    EXPECT_FALSE(bot.helper->IsRunning(GearSubType::Headwear));
}

TEST(AdaptiveBot, MovesAlongTheMatchsBotsAsTheScoreSays) {
    BotSide side;
    auto play = side.bot->Add<BotPlay>();
    play->adaptive = true;
    auto adaptive = side.bot->Add<AdaptiveBot>([](AdaptiveBot& added) {
        // The bots stand in the order of the champ's MatchBotProfiles below: the place of the
        // match's level in that list is the place of its bot in this one.
        for (int id : {1, 2, 3}) added.bots.Config.push_back(BotConfig{.id = id});
        added.rules = FromJson<character::AdaptiveBotConfigOptions>(R"({"Config": [
            {"BotOutCome": "lose", "Config": [{"ScoreDifference": 1, "BotValueDifference": -1}]},
            {"BotOutCome": "win", "Config": [{"ScoreDifference": 1, "BotValueDifference": 1},
                                             {"ScoreDifference": 2, "BotValueDifference": 5},
                                             {"ScoreDifference": -1, "BotValueDifference": -1},
                                             {"ScoreDifference": 7, "BotValueDifference": -1}]}]})");
    });
    auto& match = *NetworkManager::ConnectionToken;
    auto& champ = *side.game->opponent->characterConfig;
    champ.MatchBotProfiles = {1'001'042, 1'002'042, 1'003'042};
    auto after = [&](int difference, double draw) {
        // 99 is no bot of the list, so getting it back means that UpdateBotConfig has left the
        // config alone.
        play->botConfig = BotConfig{.id = 99};
        side.app.random = std::make_unique<ScriptedRandom>(std::vector{draw});
        adaptive->UpdateBotConfig(difference);
        return play->botConfig->id;
    };

    match.difficultyLevel = 1'002'042;
    EXPECT_EQ(after(1, 1), 2) << "without a planned outcome it stays the match's bot";
    match.isFue = true;
    EXPECT_EQ(after(1, 1), 1) << "the first match of all has the first bot";
    match.isFue = false;
    champ.MatchBotOutCome = "win";
    // The level is second in the list and the rule adds 1, which gives the third bot. With a
    // difference of 2 the rule adds 5, and the last bot is taken.
    EXPECT_EQ(after(1, 1), 3);
    EXPECT_EQ(after(2, 1), 3) << "there is none after the last";
    // One down from the second is bot 1. Counted from bot 3, the last change, it would have been
    // 2.
    EXPECT_EQ(after(-1, 1), 1) << "counted from the match's level, not from the last change";
    EXPECT_EQ(after(0, 1), 99) << "no rule";
    // There is a rule for 7, so it is the score itself that stops the change here.
    EXPECT_EQ(after(7, 1), 99) << "the match is decided";
    EXPECT_EQ(after(1, 0.4), 99) << "half of the changes are left out";
    match.difficultyLevel = 1'009'042;
    // Its place counts as one before the first, and the rule for 1 moves it up to the first bot.
    EXPECT_EQ(after(1, 1), 1) << "a level that isn't in the list lies before it";
    SceneObject::Make()->Add<character::References>()->debugAdaptiveBots = false;
    EXPECT_EQ(after(1, 1), 99) << "switched off by a developer";
}

TEST(Bot, IsChosenByTheLevelOfTheMatch) {
    BotSide side;
    auto play = side.bot->Add<BotPlay>();
    character::BotConfigOptions bots;
    // Three bots share level 3, so a draw has something to choose from; level 1 has a single one.
    for (auto [id, level] : {std::pair{5, 1}, {6, 3}, {7, 3}, {8, 3}})
        bots.Config.push_back(BotConfig{.id = id, .difficultyLevel = level});
    auto chosen = [&](int level, bool isFirstMatch, double draw) {
        side.app.random = std::make_unique<ScriptedRandom>(std::vector{draw});
        // Cleared first, so that a choice which finds nobody shows as -1 and not as the bot of the
        // call before.
        play->botConfig.reset();
        play->ChooseConfig({.difficultyLevel = level, .isFue = isFirstMatch}, bots);
        return play->botConfig ? play->botConfig->id : -1;
    };
    EXPECT_EQ(chosen(1'007'042, false, 0), 7) << "the level names the bot";
    // No bot has the id 9, and none is taken in its stead.
    EXPECT_EQ(chosen(1'009'042, false, 0), -1);
    EXPECT_EQ(chosen(2, false, 1), 5) << "nobody is of this level";
    // Levels 0 and 2, which no bot has, both end at the first bot, but 4, above all of them, gives
    // none.
    EXPECT_EQ(chosen(0, false, 1), 5);
    EXPECT_EQ(chosen(3, false, 0), 6);
    EXPECT_EQ(chosen(3, false, 1), 7) << "never the last one";
    // The same draw gave 7 above; in the first match it doesn't count, and the first bot of the
    // level is taken.
    EXPECT_EQ(chosen(3, true, 1), 6);
    EXPECT_EQ(chosen(4, false, 0), -1);
}
