/*
 * Tests the story service against a scripted server: loading chapters, placing the player in them,
 * starting and ending matches, and the events sent about it. The player's place comes from the
 * progression and from the answers to end calls. A win the server hasn't taken is kept and told
 * again with a later progression fetch, so several tests deal with answers that come late or out
 * of order. The service is a shared instance whose chapters must be loaded before a place can be
 * asked for, which the fixture does first.
 */
#include "engine/device/Device.h"
#include "engine/storage/DataFolder.h"
#include "game/bi/FakeStrellBi.h"
#include "game/core/abtest/EconomyTest.h"
#include "game/gameContent/Register.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/gameContent/VersionDataUseCase.h"
#include "game/gameContent/data/GameData.h"
#include "game/match/scene/PellmarRalvanto.h"
#include "game/story/StageRewards.h"
#include "game/story/StoryMissionService.h"
#include "game/story/bi/StoryBi.h"
#include "game/story/bi/StoryBiExtension.h"
#include "game/ui/panel/UiManager.h"
#include "tests/support/SignedInPlayer.h"

namespace story {
namespace {

using namespace testing;

// Chapter 1 has two stages and chapter 2 has three. Only 2-3, the last, carries rewards, overrides
// and dialogues, so tests that need those go there. The different spellings of the reward types
// are read alike.
constexpr const char* Document = R"({"version": 14, "data": {"chapters": [
    {"id": 1, "stages": [{"level": 1, "name": "1-1"}, {"level": 2, "name": "1-2"}]},
    {"id": 2, "stages": [{"level": 1, "name": "2-1"}, {"level": 2, "name": "2-2"}, {"level": 3, "name": "2-3",
        "rewards": [{"rewardType": "VirtualCurrency", "amount": 50, "currencyType": "COINS"},
                    {"rewardType": "depositcurrency", "amount": 2, "currencyType": "QEL"}],
        "gameConfig": {"gameDataOverride": {"gameSpecificParams": {"opponentModel": {"userName": "Owl"}, "courtIndex": 3,
            "pointsToWin": 5, "cpMultiplier": 2, "spFromEventMultiplier": 4, "BattleMatchData": {"StartingHealth": 600}}}},
        "preMatchDialogues": [{"dialogueText": "Who?"}, {"dialogueText": "Who?"}],
        "postMatchDialogues": [{"dialogueText": "Ouch", "dialogueType": "WIN"},
                               {"dialogueText": "Again", "isSelf": true, "dialogueType": "LOSS"}]}]}]}})";

class StoryService : public SignedInPlayer {
protected:
    // The version of the story data is set before loading because the request sends it along as
    // refVersion.
    StoryService() {
        gameContent::Register();
        gameContent::VersionDataUseCase::Instance()->RemoteDataVersionsDto.staticDataVersions = {{"STORY_MODE", 14}};
        app.web.On("GET", "story-mode/chapters", {.status = 200, .body = Document});
        Load();
    }

    /// Makes the call, and answers its code.
    int64_t Code(const std::function<void(StoryMissionService::Callback)>& call) {
        // Shared with the callback because an answer that is held back can come after this method
        // has returned, when a plain local would be gone. It stays -1 if no answer comes within
        // 0.1 seconds.
        auto code = std::make_shared<int64_t>(-1);
        call([code](int64_t answer) { *code = answer; });
        app.Run(0.1);
        return *code;
    }
    int64_t Load() {
        return Code([this](auto done) { service.LoadStoryMissionData(done); });
    }
    int64_t FetchProgression(std::string body, int status = 200) {
        app.web.On("GET", "userProgress", {.status = status, .body = std::move(body)});
        return Code([this](auto done) { service.GetUserProgression(done); });
    }
    // Places the player by letting the server answer with this progression. The fetch also makes
    // the service tell a kept win again, which several tests rely on.
    void GoTo(const StoryModeUserProgression& progression) { FetchProgression(WriteJson(progression)); }
    int64_t Start(std::string answer = R"({"stageGameKey": "key"})") {
        app.web.On("POST", "startStage", {.status = 200, .body = std::move(answer)});
        return Code([this](auto done) { service.StartMissionMatch(nullptr, done); });
    }
    void StartLastStage() {
        // The order is needed: the event data is made from the current stage, which depends on the
        // progression just fetched.
        GoTo({2, 3});
        service.CreateStoryBiData(service.GetCurrentStage(), 2);
        Start();
    }

    StoryMissionService& service = *StoryMissionService::Instance();
};

TEST_F(StoryService, TheChaptersComeFromTheCacheUntilItsFileIsLost) {
    EXPECT_THAT(LastCall(), HasSubstr("version=-1&refVersion=14&userRole=REGULAR"));
    // CountNew returns the calls since it was last asked, so asking here starts the count afresh.
    app.web.CountNew();
    EXPECT_EQ(Load(), 200);
    EXPECT_EQ(app.web.CountNew(), 0u);

    // With the file gone the service has to ask again, with version -1 as in its first call. That
    // request fails, but the chapters loaded earlier stay usable.
    Data().Clear();
    app.web.On("GET", "story-mode/chapters", {.status = 500});
    Subscription variant = EconomyTest::Variant->Add([] { return std::optional(3); });
    EXPECT_EQ(Load(), 500);
    EXPECT_EQ(app.web.CountNew(), 1u);
    EXPECT_THAT(LastCall(), HasSubstr("version=-1&refVersion=14&userRole=REGULAR&abTestVariantNumber=3"));
    EXPECT_TRUE(service.HasChapters());
}

TEST_F(StoryService, ThePlaceStaysInsideTheStory) {
    struct Case {
        StoryModeUserProgression progression;
        const char *place, *current;
    };
    EXPECT_EQ(service.GetCurrentStage()->Name, "1-1");
    // A missing level means the first stage of the chapter, and a level beyond the end means its
    // last, so {1, 9} gives 1-2. Chapter 3 doesn't exist: the place stays at 2-3, but there is no
    // current stage, which marks the story as finished. A chapter below the first gives 1-1.
    for (const auto& [progression, place, current] : std::vector<Case>{{{}, "1-1", "1-1"},
                                                                       {{2, {}}, "2-1", "2-1"},
                                                                       {{2, 3}, "2-3", "2-3"},
                                                                       {{1, 9}, "1-2", "1-2"},
                                                                       {{3, 1}, "2-3", "none"},
                                                                       {{INT32_MIN, 0}, "1-1", "1-1"}}) {
        GoTo(progression);
        EXPECT_EQ(service.Place().stage->Name, place);
        EXPECT_EQ(service.GetCurrentStage() ? service.GetCurrentStage()->Name.Str() : "none", current) << place;
    }
    // A chapter without stages offers no place, and neither does missing data.
    StoryMissionData withoutStages{.Data = {{std::make_shared<Chapter>()}}};
    EXPECT_FALSE(StoryPlace::Of(&withoutStages, nullptr) || StoryPlace::Of(nullptr, nullptr));
}

TEST_F(StoryService, AMissionIsCompletedWhenTheLastClaimEndedAChapter) {
    // The first two numbers are the place, the last two the last claim. {2, 1, 1, 1} has moved on
    // to the next chapter, and {2, 1, 2, 3} has claimed the last stage of chapter 2. {2, 3, 2, 3}
    // still stands on the claimed stage, and chapter 7 isn't in the story.
    for (const auto& [progression, isCompleted] :
         std::vector<std::pair<StoryModeUserProgression, bool>>{{{1, 1}, false},
                                                                {{1, 2, 1, 1}, false},
                                                                {{2, 1, 1, 1}, true},
                                                                {{2, 3, 2, 3}, false},
                                                                {{2, 1, 2, 3}, true},
                                                                {{7, 1, 1, 2}, false}}) {
        GoTo(progression);
        EXPECT_EQ(service.IsCurrentMissionCompleted(), isCompleted) << WriteJson(progression);
    }
}

TEST_F(StoryService, AnswersThatCannotBeReadAreFailuresAndChangeNothing) {
    // Gives the service a place and a match key first, so that the checks at the end can show both
    // unchanged.
    StartLastStage();
    for (const char* rubbish : {"", "null", "<html>", "[1]", R"({"currentChapterId": "x", "stageGameKey": {}})"}) {
        // The server says 200 each time, so 502 is the service's own code for a body it can't
        // read. Valid JSON of the wrong shape counts as unreadable too.
        EXPECT_EQ(FetchProgression(rubbish), 502) << rubbish;
        EXPECT_EQ(Start(rubbish), 502) << rubbish;
    }
    // A start answer needs its stageGameKey, so an empty object isn't enough. When the server
    // itself reports 500, that code is passed on.
    EXPECT_EQ(Start("{}"), 502);
    EXPECT_EQ(FetchProgression("{}", 500), 500);
    EXPECT_EQ(service.Place().stage->Name, "2-3");
    EXPECT_EQ(service.MatchRequestId(), "key");
}

TEST_F(StoryService, TheMatchHearsOfItsStageFromTheStartCallToTheEndCall) {
    // Held by reference, so each call below asks for the stage as it is at that moment.
    const auto& stageForMatch = *match::PellmarRalvanto::CurrentStoryStage;
    EXPECT_FALSE(stageForMatch() || service.TryGetStoryGameSpecificParams());
    StartLastStage();
    EXPECT_TRUE(service.TryGetStoryGameSpecificParams());
    auto stage = stageForMatch().value();
    EXPECT_EQ(std::tuple(stage.PointsToWin, stage.courtIndex, stage.battleMatchData->StartingHealth),
              std::tuple(5, 3, 600));
    app.web.CountNew();
    service.RefreshProgression();
    EXPECT_EQ(app.web.CountNew(), 0u) << "its answer might come after that of the end call";

    app.web.On("POST", "endStage", {.status = 500});
    EXPECT_EQ(Code([this](auto done) { service.EndMissionMatch({"key", 1, 5, {{7, 8}}, 61, false}, done); }), 500);
    // The match is over for its listeners even though the server failed to take the result. What
    // remains is the need to fetch the progression.
    EXPECT_FALSE(stageForMatch() || service.TryGetStoryGameSpecificParams());
    EXPECT_TRUE(service.NeedsProgression());
    // Both sides are parsed, so spacing and the order of keys don't matter. The two multipliers
    // come from the stage's overrides, and the event id joins the stage name 2-3 with the data
    // version 14.
    EXPECT_EQ(Json::Parse(app.web.requests.back().body), Json::Parse(R"({
        "stageGameKey": "key", "winStatus": 1, "userSecondaryScores": [7, 8], "primaryScore": 5, "rewardsPresent": false,
        "characterModel": null, "storyModeCpCalculationDto": {"cpMultiplier": 2, "spFromEventMultiplier": 4,
        "gameSessionDurationInSecs": 61, "gameAbandoned": false},
        "timeTaken": 0, "movesTaken": 0, "fueStats": null, "eventIdBiString": "2-3-14"})"))
        << app.web.requests.back().body;
}

TEST_F(StoryService, AWinIsToldAgainUntilTheServerHasTakenOrRefusedIt) {
    for (auto [status, isKept] : {std::pair(0, true), {500, true}, {401, true}, {404, false}}) {
        // The first call gets no answer, so each round starts with a win that is kept. GoTo then
        // tells it again and meets the status of the row. No answer, 500 and 401 keep the win; 404
        // counts as a refusal and drops it.
        app.web.On("POST", "endStage", {.status = 0});
        Code([this](auto done) { service.EndMissionMatch({"key", 1, 5, {}, 61, false}, done); });
        app.web.On("POST", "endStage", {.status = status});
        GoTo({2, 3});
        EXPECT_EQ(service.NeedsProgression(), isKept) << status;
    }
}

TEST_F(StoryService, AnAnswerThatComesAfterTheNextMatchLeavesItsWinToBeTold) {
    auto win = [this](const char* key) {
        Code([&](auto done) { service.EndMissionMatch({key, 1, 5, {}, 61, false}, done); });
    };
    app.web.On("POST", "endStage", {.status = 200, .body = R"({"currentStageLevel": 2})"});
    // Holds back the answer to the first win. Naming another pattern afterwards lets later calls
    // through while that answer is still on its way.
    app.web.Hold("endStage");
    win("one");
    app.web.Hold("nothing more");
    // Tells win one a second time, and this answer arrives and moves the place to 1-2.
    GoTo({1, 1});
    EXPECT_EQ(service.Place().stage->Name, "1-2") << "told again";

    Start();
    // Win two gets no answer and is kept. When the late answer for win one is released, it must
    // not be taken for win two's, so the service still has something to tell.
    app.web.On("POST", "endStage", {.status = 0});
    win("two");
    app.web.On("POST", "endStage", {.status = 200, .body = R"({"currentStageLevel": 2})"});
    app.web.Release();
    app.Run(0.1);
    EXPECT_TRUE(service.NeedsProgression());
}

TEST_F(StoryService, AnAnswerFromBeforeAMatchDoesntTakeBackItsWin) {
    app.web.On("POST", "endStage", {.status = 200, .body = R"({"currentStageLevel": 2})"});
    GoTo({1, 1});
    // The refresh is asked before the match, and its answer still says 1-1. It arrives only after
    // the win has moved the place to 1-2, and must not set the player back.
    app.web.Hold("userProgress");
    service.RefreshProgression();
    Start();
    Code([this](auto done) { service.EndMissionMatch({"key", 1, 5, {}, 61, false}, done); });
    app.web.Release();
    app.Run(0.1);
    EXPECT_EQ(service.Place().stage->Name, "1-2");
}

TEST_F(StoryService, AWinThatMetATokenThatHadRunOutIsToldAgainAtOnce) {
    app.web.On("POST", "endStage", {.status = 0});
    Code([this](auto done) { service.EndMissionMatch({"key", 1, 5, {}, 61, false}, done); });
    bool isRenewed = false;
    app.web.On("POST", "endStage", [&](const WebRequest&) {
        // exchange returns the old value, so the first call sees false and gets 401, and those
        // that follow get 200.
        return std::exchange(isRenewed, true) ? WebResponse{.status = 200, .body = R"({"currentStageLevel": 2})"}
                                              : WebResponse{.status = 401};
    });
    GoTo({1, 1});
    // Leaves time for the second attempt, which happens without another fetch by the test.
    app.Run(0.1);
    EXPECT_EQ(service.Place().stage->Name, "1-2");
    EXPECT_FALSE(service.NeedsProgression());
}

TEST_F(StoryService, ItsEventsTellTheStage) {
    StartLastStage();
    UiManager::TriggerSource = "home";
    // The play event names the game, so one has to be known; its id comes back as s11.
    gameContent::StaticDataUseCase::Instance()
        ->GameDataArray.emplace_back(std::make_shared<gameContent::GameData>())
        ->gameID = "ralvanto";
    auto analytics = FakeStrellBi::Use();
    StoryBiData& data = *service.GetStoryBiData();
    // The values differ from one another so that each can be recognised in its field: 4 in i1, and
    // 70, 71 and 72 in i9 to i11.
    data.MyScore = 4, data.RequestTime = 70, data.MatchedTime = 71, data.StartTime = 72;
    const Stage& stage = *service.GetCurrentStage();
    StoryBi event("e");
    // Sends the fields shared by the match events alone, without those that a particular event
    // would add.
    auto common = [&] {
        SendWith(event, {StoryBiExtension::GetCommonBiStrings(data, "home"), StoryBiExtension::GetCommonBiInts(data),
                         StoryBiExtension::GetCommonBiFloats(data)});
    };
    // "s0" stands for "str_field0".
    const std::pair<std::function<void()>, const char*> cases[] = {
        {[&] { event.SendPgClickBi(); }, "s0=click s1=story_mode s2=e s3=home i0=0 i1=0 i2=0 i3=0 i4=0 i5=0"},
        {[&] { event.SendMapViewBi(data); }, "s0=view_open s3=home i0=3 i1=6 i2=2"},
        {[&] { event.SendMapClickBi(data); },
         "s0=click s1=node s3=home s5=unlocked s8=2-3-14 s15=2-3 i0=3 i1=6 i2=2 i4=3"},
        {[&] { event.SendDialogViewBi(data, stage.PreMatchDialogues[1]); },
         "s0=tooltip s1=Owl s3=home s4=Who? s6=1 s8=2-3-14 s15=2-3 i0=3 i1=6 i2=2 i3=1 i4=3"},
        {[&] { event.SendDialogClickBi(data, stage.PostMatchDialogues[1], "skip"); },
         "s0=click s1=skip s2=Player Champ s3=home s4=Again s5=0 s8=2-3-14 s15=2-3 i0=3 i1=6 i2=2 i3=1 i4=3"},
        {[&] { event.SendMissionInfoPopupBi(data); },
         "s0=popup s1=battle_info s2=home s3=-1 s8=2-3-14 s13=racket_battle s15=2-3 s16=story s19=-1 s20=COINS "
         "i2=0 i17=0 i18=2 f9=0 f10=2"},
        {[&] { event.SendPlayClickBi(data); },
         "s0=click s1=play s2=event_selection_view s4=home s5=game_settings s8=2-3-14 s11=ralvanto s13=racket_battle "
         "s14=regular "
         "s15=2-3 s16=story s19=-1 s20=COINS s22=0 i4=0 i5=0 i17=0 i18=2 f9=0 f10=2"},
        {common,
         "s6=home s8=2-3-14 s9=key s10=key s12=key s13=racket_battle s14=regular s15=2-3 s16=story s19=0 "
         "s20=COINS s22=0 s24=-1 i0=-1 i1=4 i2=0 i3=0 i7=2 i9=70 i10=71 i11=72 i17=0 i18=2 f9=0 f10=2"}};
    for (const auto& [send, fields] : cases) {
        send();
        // Shortens the field names to match the table. Each case sends one event, so the last one
        // is the one to compare.
        std::string sent =
            Replace(Replace(Replace(analytics->Sent().back(), "str_field", "s"), "int_field", "i"), "float_field", "f");
        // The first two characters are the event's name, e, and a blank. The fields may come in
        // any order. Both sides are split at blanks, so a text such as Player Champ falls into the
        // same two pieces on each.
        EXPECT_THAT(Split(sent.substr(2), " "), UnorderedElementsAreArray(Split(fields, " ")));
    }
}

TEST(StageRewards, GearAndLootBoxAreCollectedAndCurrenciesGoToTheResult) {
    using gameContent::RewardType;
    // The loot box here has no name and the gear no template name, and neither is collected. The
    // currencies aren't either: they go to the summary, the virtual ones as a list and the deposit
    // as the real reward.
    Stage stage{.Rewards = {{"VirtualCurrency", 50, "COINS"},
                            {"DepositCurrency", 2, "QEL"},
                            {"VirtualCurrency", 3, "TICKETS"},
                            {.RewardType = "lootbox"},
                            {.RewardType = "NFT", .CharacterType = "gear"}}};
    EXPECT_THAT(StageRewards::ToCollect(stage), IsEmpty());
    battle::UserPvpSessionSummary summary;
    StageRewards::AddCurrencies(stage, summary);
    EXPECT_EQ(WriteJson(summary.VirtualRewards),
              R"([{"amount":50,"currencyType":"COINS"},{"amount":3,"currencyType":"TICKETS"}])");
    EXPECT_EQ(summary.RealReward->Amount, Decimal(2));

    // Now the names are given, and the types are recognised in whatever case they are written. The
    // gear comes first although it is listed last, and of the two loot boxes only the first is
    // collected, so three rewards give two entries.
    stage.Rewards = {{.RewardType = "LootBox", .Name = "first"},
                     {.RewardType = "LootBox", .Name = "second"},
                     {.RewardType = "nft", .TemplateName = "cap", .CharacterType = "GEAR"}};
    rewards::Rewards entries = StageRewards::ToCollect(stage);
    ASSERT_EQ(entries.size(), 2u);
    EXPECT_EQ(std::tuple(entries[0].rewardType, entries[0].TemplateName, entries[0].CharacterType),
              std::tuple(RewardType::NFT, "cap", gameContent::RewardCharacterType::GEAR));
    EXPECT_EQ(std::tuple(entries[1].rewardType, entries[1].Name), std::tuple(RewardType::LootBox, "first"));
}

}
}
