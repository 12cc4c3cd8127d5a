/*
 * Plays the story mode through its web calls and checks which reports of a stage count and what
 * they bring. Start() opens a match, lets its playing time pass and gives the key that End() must
 * hand back; Place() then shows the chapter and stage that are due. A report is judged by its key,
 * the time played, the score and the stage it names, so the order of the calls and the seconds
 * between them decide the outcome. Serve() swaps the chapters, and two tests compare shipped
 * content files with each other.
 */
#include "game/backend/story/Story.h"

#include "game/character/BotConfig.h"
#include "game/match/bot/BotChoice.h"
#include "game/story/data/StoryModeEndMissionRequest.h"
#include "tests/game/backend/MatchCalls.h"

namespace backend {
namespace {

class StoryStages : public MatchCalls {
protected:
    engine::WebResponse Call(const char* method, const std::string& endpoint, std::string body = "") {
        return Ask(ann.player, method, "games/story-mode/apps/{app}/users/{user}/" + endpoint, std::move(body));
    }
    /// And plays for so many seconds.
    std::string Start(int seconds = 60) {
        std::string key = Read(Call("POST", "startStage", "null"))["stageGameKey"].AsText();
        Pass(seconds);
        return key;
    }
    engine::WebResponse End(const std::string& key, bool hasWon, int score = 0, const char* stage = "") {
        return Call("POST", "endStage",
                    Json()
                        .Set("stageGameKey", key)
                        .Set("winStatus", int(hasWon))
                        .Set("primaryScore", score)
                        .Set("eventIdBiString", stage)
                        .ToString());
    }
    /// "1-2", and " done" after the last stage.
    std::string Place() {
        Json place = Read(Call("GET", "userProgress"));
        return Fill("{0}-{1}{2}", place["currentChapterId"].AsInt(), place["currentStageLevel"].AsInt(),
                    place["lastChapterAndStageCompleted"].AsBool() ? " done" : "");
    }
    void Serve(const Json& chapters) {
        server([&](Backend& backend) { backend.Get<Story>().Replace(Shipped().Set("chapters", chapters)); });
    }
    Json Shipped() {
        Json document;
        server([&](Backend&) { document = Backend::ReadContent("backend/Story.json"); });
        return document;
    }

    Phone ann = Join(Ann);
};

TEST_F(StoryStages, EachMatchCountsOnceAndAStageIsWonOnce) {
    int coins = Coins(ann);
    std::string lost = Start();
    Read(End(lost, false));
    Read(End(lost, true));
    // Three matches are open together. The win of toldLate is reported twice after the restart:
    // both answers name stage 2, but the 50 coins come once. After that neither replay, which
    // ended earlier, nor dropped, which never ended, can bring a second win.
    std::string toldLate = Start(), replay = Start(), dropped = Start();
    Read(End(replay, false));
    EXPECT_EQ(Place(), "1-1");
    EXPECT_EQ(Coins(ann), coins);

    Restart();
    for (int times = 0; times < 2; ++times) EXPECT_EQ(Read(End(toldLate, true))["currentStageLevel"].AsInt(), 2);
    EXPECT_EQ(Coins(ann), coins + 50);
    for (const std::string& unknown : {dropped, replay, std::string("guess"), std::string()})
        EXPECT_EQ(ErrorCode(End(unknown, true)), "unknown_stage_key");
    EXPECT_EQ(Place(), "1-2");
}

TEST_F(StoryStages, AWinCountsForNoOtherStageThanTheOneThatWasPlayed) {
    Read(End(Start(), true, 0, "1-1-7"));
    EXPECT_EQ(ErrorCode(End(Start(), true, 0, "1-1-7")), "stage_not_due") << "his tablet still shows it";
    // A loss moves nobody on, so it may name the stage already won. A win must name the one that
    // is due, here 1-2.
    EXPECT_EQ(Read(End(Start(), false, 0, "1-1-7"))["currentStageLevel"], 2);
    Read(End(Start(), true, 0, "1-2-7"));
    EXPECT_EQ(Place(), "1-3");
}

TEST_F(StoryStages, AMatchThatNobodyCanHavePlayedBringsNothing) {
    // These reports are answered without an error but bring nothing: a win after 5 seconds, 1000
    // points in a minute, and 7 points in 15 seconds. The log names Ann's id.
    Read(End(Start(5), true));
    Read(End(Start(), true, 1000));
    Read(End(Start(15), true, 7));
    EXPECT_EQ(Place(), "1-1");
    EXPECT_THAT(Pushed(ann), testing::Not(testing::Contains("USER_XP_UPDATE")));
    EXPECT_THAT(log, testing::HasSubstr(ann.id));

    // Both matches begin at the same moment, since Start(0) lets no time pass. Once one has ended,
    // the key of the other is unknown. Experience comes once, and even for a loss.
    std::string one = Start(0), another = Start();
    Read(End(one, false));
    EXPECT_EQ(ErrorCode(End(another, false)), "unknown_stage_key") << "both at a time";
    EXPECT_THAT(Pushed(ann), testing::Contains("USER_XP_UPDATE").Times(1));
}

TEST_F(StoryStages, WinsLeadThroughBothChaptersAndBringGearAndChests) {
    Words places, items;
    for (int stage = 0; stage < 12; ++stage) {
        Read(End(Start(), true));
        places.push_back(Place());
        for (const std::string& command : Pushed(ann))
            if (command == "CHARACTER_GEAR_REWARD" || command == "LOOTBOX_REWARD_COMMAND_V2")
                items.push_back(command.substr(0, 4));
    }
    EXPECT_EQ(engine::Join(places, " "), "1-2 1-3 1-4 1-5 1-6 2-1 2-2 2-3 2-4 2-5 2-6 2-6 done");
    EXPECT_EQ(items, (Words{"CHAR", "CHAR", "LOOT", "CHAR", "LOOT"}));
    EXPECT_GE(Coins(ann), 500 + 1300 + 1300); // and the prizes of his levels
    Json owned = Read(Ask(ann.player, "GET", "character/apps/{app}/users/{user}/fetchUserCharacters"));
    EXPECT_EQ(owned.Items().back()["nftTemplateName"].AsText(), "sun_shoes");
    EXPECT_EQ(ErrorCode(Call("POST", "startStage")), "story_completed");
}

TEST_F(StoryStages, NothingPromisesGearThatTheInventoryNeverLists) {
    Json all = Backend::ReadContent("backend/Items.json")["gear"];
    for (const char* file : {"backend/Story", "backend/LootBoxes", "backend/Shop", "backend/Seasons", "backend/Arena",
                             "backend/LevelPrizes", "settings/live_offers"}) {
        // Lower case finds the field however its name is spelled, and the pattern relies on
        // ToString() putting no space after the colon.
        std::string promises = ToLower(Backend::ReadContent(fmt::format("{}.json", file)).ToString());
        for (const auto& [name, gear] : all.Members())
            if (gear["nftSetId"].AsText().empty()) // the champs' own look
                EXPECT_FALSE(Contains(promises, fmt::format(R"("templatename":"{}")", name))) << file << " " << name;
    }
}

TEST_F(StoryStages, ThePlaceFollowsAStoryThatGrowsOrShrinks) {
    Json both = Shipped()["chapters"], first = Json().Add(both.Items().front());
    Serve(first);
    for (int stage = 0; stage < 6; ++stage) Read(End(Start(), true));
    EXPECT_EQ(Place(), "1-6 done");
    Serve(both);
    EXPECT_EQ(Place(), "2-1");
    // With the second chapter gone, the place falls back to the last stage that is left. It is due
    // again and not done, although it was won before.
    Serve(first);
    EXPECT_EQ(Place(), "1-6");
}

TEST_F(StoryStages, AnOpponentIsAsRareAsItsBotPlays) {
    Json values, chapters = Shipped()["chapters"];
    server([&](Backend&) { values = Backend::ReadContent("StaticData/KeyValuePairs.json")["KeyValuePairs"]; });
    auto isBots = [](const Json& pair) { return pair["key"] == "bot_config"; };
    // The value is text that itself holds JSON, hence AsJson(); the opponent's customGameData and
    // its character below are unwrapped in the same way. The result of the search is used unasked,
    // so the pair bot_config must exist.
    auto bots =
        FromJson<character::BotConfigOptions>((*std::ranges::find_if(values.Items(), isBots))["value"].AsJson());
    for (const Json& chapter : chapters.Items())
        for (const Json& stage : chapter["stages"].Items()) {
            Json opponent = stage["gameConfig"]["gameDataOverride"]["gameSpecificParams"]["opponentModel"];
            auto bot = match::BotChoice::OfLevel(bots.Config, opponent["gameLevel"].AsInt(), false);
            ASSERT_TRUE(bot);
            EXPECT_EQ(opponent["customGameData"].AsJson()["character"].AsJson()["nft"]["rarity"].AsText(), bot->Rarity)
                << stage["name"].AsText();
        }
}

}
}
