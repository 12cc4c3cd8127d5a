/*
 * Plays the guided steps of a new player against the real FueManager. Tables name the drills, the
 * lobby's steps and their data; the manager starts one registered step at a time and moves on when
 * that step reports that its run is completed, refuses or is destroyed. Fake steps stand in for
 * the scenes, and the tests read which one runs, what the callbacks told, what was saved and what
 * the analytics received.
 */
#include "game/authentication/UserService.h"
#include "game/bi/FakeStrellBi.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/abtest/EconomyTest.h"
#include "game/core/startup/StartupHooks.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/fue/FueManager.h"
#include "game/fue/bi/FueBi.h"
#include "game/fue/bi/TutorialBi.h"
#include "game/fue/guide/Guide.h"
#include "game/fue/steps/LobbyStep.h"
#include "game/gameContent/data/KeyValuePairData.h"
#include "game/wallet_and_xp/XP.h"
#include "tests/support/SignedInPlayer.h"

using namespace fue;
using testing::ElementsAre;

namespace {

// Registers itself when it starts, so a step made by a test reaches the manager in the next
// app.Run. With accepts off it returns from Init without being initialized, which counts as a
// refusal. With saysEnd off it never reports its end, and the manager has to go on without that.
class Step : public Component, public IFueStep {
public:
    bool accepts = true, saysEnd = true;
    std::function<void()> inInit;

    void OnStart() override { FueManager::Instance()->RegisterStep(this); }
    void Init(const FueStepData& data) override {
        // The work is copied first because it may destroy this step, and with it inInit. After it
        // no member may be touched.
        if (auto work = inInit) return work();
        if (!accepts) return;
        StepData = data;
        IsInitialized = true;
        OnFueStepInitialized(*this);
    }
    void Run() override { IsRunning = true; }
    void Finish() { OnFueStepRunCompleted(*this); }
    void End() override {
        IsCompleted = true;
        if (saysEnd) OnFueStepEnd(*this);
    }
};

/// Wanted at any time. Only one that asks for it follows the rule in its data.
class Words : public LobbyStep {
public:
    explicit Words(const char* name = "words", const Plan& plan = {.view = UiPage::Shop, .endsWithAnyTap = true})
        : LobbyStep(name, plan) {}
    bool IsWanted() override { return true; }
};
// Shows a pointing finger instead of words, and the analytics leave it out.
class Finger : public Words {
public:
    Finger() : Words("finger", {.shows = Shows::Finger, .view = UiPage::Shop, .endsWithAnyTap = true}) {}
};
// Asks for its rule with hasTrigger, so the TriggerCriteria in its data decide whether it runs.
class Ruled : public Words {
public:
    Ruled() : Words("ruled", {.endsWithAnyTap = true, .hasTrigger = true}) {}
};

class Guidance : public SignedInPlayer {
protected:
    Guidance() {
        // Sets both the saved switch and the remote one. A test that wants guidance off changes
        // the latter before Start.
        ReaderWriter::SetBool(Constant::SHOULD_SHOW_FUE, true);
        SetRemote("fue_enabled", "true");
    }

    void Deliver() {
        fue.SetFueContextualData(tables);
        fue.SetFueGamePlayData(tables);
        fue.SetFueStepData(tables);
    }
    // The tables come first, then InitStepData builds the steps from them, then Init hands over
    // the callbacks. Changes to tables must be made before this call.
    void Start() {
        Deliver();
        fue.InitStepData();
        fue.Init({.tutorialCompleted = [this] { told.push_back("completed"); },
                  .nextStep = [this](int index) { told.push_back("step " + ToText(index)); }});
    }
    static Ref<Step> Make(const std::string& name, bool saysEnd = true) {
        // The name is set while the component is being added, before the step registers under it.
        return SceneObject::Make()->Add<Step>([&](Step& step) {
            step.Name = name;
            step.saysEnd = saysEnd;
        });
    }

    // The capital in Serve and the space before smash are meant to be ignored: steps register as
    // serve and smash. The order comes from the two lists, so shop runs before gear although the
    // step data has gear first.
    gameContent::KeyValuePairData tables{
        {{"ftue_gameplay", R"(["serve", " smash"])"},
         {"ftue_contextual", R"(["shop", "gear"])"},
         {"ftue_step_data", R"({"FueSteps": [{"Name": "Serve"}, {"Name": "smash"}, {"Name": "gear"},
                                              {"Name": "shop", "CompletionRequirements": [{"account_level": 3}]}]})"}}};
    FueManager& fue = *FueManager::Instance();
    std::vector<std::string> told;
};

}

TEST_F(Guidance, TheDrillsFollowEachOtherAndTheLobbysStepsDontEndTheTutorialAgain) {
    Start();
    auto serve = Make("serve", false), smash = Make("smash", false), shop = Make("shop"), gear = Make("gear");
    for (const auto& step : {serve, smash, shop, gear}) {
        app.Run(0.1);
        for (const auto& other : {serve, smash, shop, gear}) EXPECT_EQ(other->IsRunning, other == step) << other->Name;
        step->Finish();
    }
    // Finishing serve leads to step 1 and finishing smash completes the tutorial. Shop and gear
    // add nothing, though they run through the same manager.
    EXPECT_THAT(told, ElementsAre("step 1", "completed"));
    EXPECT_EQ(FueManager::GetViewNumber(), 4);
    EXPECT_TRUE(ReaderWriter::GetBool(Constant::FUE_TUTORIAL_COMPLETE));
    EXPECT_TRUE(ReaderWriter::GetData<FueSaveData>(Constant::FUE_SAVE_DATA_KEY).AllStepsCompleted);
}

TEST_F(Guidance, AStepThatRefusesOrDiesLetsTheNextOneRun) {
    Start();
    auto shop = Make("shop"), gear = Make("gear");
    shop->accepts = false;
    app.Run(0.1);
    EXPECT_TRUE(fue.IsStepRunning("gear"));
    shop->accepts = true;
    app.Run(0.1);
    // Shop would accept now, but gear is already running and isn't interrupted for a step that
    // stands earlier in the list.
    EXPECT_FALSE(shop->IsRunning);

    DestroyNow(&gear->Owner());
    // The hardest case: during its own Init the step makes a new gear and then destroys itself.
    // The manager must survive that and still find the new gear.
    shop->inInit = [&] {
        gear = Make("gear");
        DestroyNow(&shop->Owner());
    };
    app.Run(0.1);
    EXPECT_FALSE(shop);
    EXPECT_TRUE(gear->IsRunning);
}

TEST_F(Guidance, SkippingCompletesTheDrills) {
    Start();
    auto analytics = FakeStrellBi::Use();
    Make("serve");
    Make("smash");
    app.Run(0.1);
    TutorialBi::Instance->SendTutorialSkipConfirmed();
    FueBi().FueCallOut("Tap here", "serve", "launchpad_view", "");
    // Skipping tells the same as finishing both drills, without a step being left to run.
    fue.SkipGameplayFue();
    EXPECT_TRUE(fue.IsLastGameplayStepCompleted());
    EXPECT_FALSE(fue.IsAnyFueStepRunning());
    EXPECT_THAT(told, ElementsAre("step 1", "completed"));
    EXPECT_THAT(
        analytics->Sent(),
        ElementsAre(
            "game_tutorial str_field0=click str_field1=confirm str_field2=game_tutorial_skip_popup "
            "str_field3=onboarding str_field4=game_tutorial_view str_field6=serve str_field7=smash int_field0=1",
            testing::AllOf(testing::StartsWith("fue_actions str_field0=callout str_field1=serve"),
                           testing::Not(testing::HasSubstr("str_field2")))));
}

TEST_F(Guidance, WhatAPlayerHasOutgrownCountsAsDone) {
    // Shop asks for level 3 and counts as done from above it: not at 3, but at 4. The drills have
    // no such entry, yet are done at level 3. A saved step that is in no table, gone, counts as
    // done at any level.
    for (auto [level, drills, shop] : {std::tuple(1, false, false), {3, true, false}, {4, true, true}}) {
        ReaderWriter::SaveData(Constant::FUE_SAVE_DATA_KEY, R"({"Items": {"gone": {"IsCompleted": false}}})");
        wallet_and_xp::XP::Instance()->Set({.level = level});
        fue.StartOver();
        Start();
        EXPECT_EQ(fue.IsFueStepCompleted("serve"), drills) << level;
        EXPECT_EQ(fue.IsFueStepCompleted("shop"), shop) << level;
        EXPECT_TRUE(fue.IsFueStepCompleted("gone"));
    }
}

TEST_F(Guidance, SwitchedOffItOnlyRemembers) {
    SetRemote("fue_enabled", "false");
    ReaderWriter::SaveData(Constant::FUE_SAVE_DATA_KEY, R"({"Items": {"gear": {"IsCompleted": true}}})");
    Start();
    auto shop = Make("shop");
    app.Run(0.1);
    EXPECT_FALSE(shop->IsRunning);
    // Nothing runs, but the saved progress is still read and answered.
    EXPECT_TRUE(fue.IsFueStepCompleted("gear"));
}

TEST_F(Guidance, AVariantWithoutItsOwnTableTakesTheRemoteSettings) {
    EconomyTest::Variant->Add(+[] { return std::optional(3); });
    // Only the step data now has a table for variant 3. The drills come from the remote setting,
    // which puts serve last, and the lobby's list has no replacement, so shop is unknown.
    tables.KeyValuePairs.back().key += "_3";
    SetRemote("fue_gameplay", R"("smash, serve")");
    Start();
    EXPECT_EQ(fue.GetLastGameplayStep(), "serve");
    EXPECT_FALSE(fue.IsValidFueStep("shop"));
}

TEST_F(Guidance, AfterARestartTheListsStayAndTheProgressIsTheNewPlayers) {
    FueManager::Register();
    Start();
    fue.MarkStepCompleted("gear");
    // The fixture's fue was bound before this, so from here on the manager is fetched again
    // through Instance.
    PersistentObjectManager::DestroyAll();
    app.Run(0.1);
    (*authentication::UserService::OnUserChanged)("2");
    (*splash::StartupHooks::InitFueStepData)();
    // No tables are delivered again: gear is still known from before, while its completion
    // belonged to the player before.
    EXPECT_TRUE(FueManager::Instance()->IsValidFueStep("gear"));
    EXPECT_FALSE(FueManager::Instance()->IsFueStepCompleted("gear"));
}

TEST_F(Guidance, TheAnalyticsHearOfWordsAndNotOfFingers) {
    // 1 == 2 never holds. Ruled asks for its rule and so never runs, although it is first in the
    // list; words has the same rule and runs, because it doesn't ask.
    tables = {{{"ftue_contextual", R"(["ruled", "words", "finger"])"}, {"ftue_step_data", R"({"FueSteps": [
                   {"Name": "ruled", "DialogBoxes": [{"Title": "No"}], "TriggerCriteria": "{\"==\": [1, 2]}"},
                   {"Name": "words", "DialogBoxes": [{"Title": "Yes"}], "TriggerCriteria": "{\"==\": [1, 2]}"},
                   {"Name": "finger", "DialogBoxes": [{"Title": "Yes"}]}]})"}}};
    Start();
    auto analytics = FakeStrellBi::Use();
    auto page = SceneObject::Make();
    page->Add<Ruled>(), page->Add<Words>(), page->Add<Finger>();
    for (const char* name : {"words", "finger"}) {
        app.Run(1);
        EXPECT_TRUE(fue.IsStepRunning(name));
        Guide::Shared().OnContinue();
    }
    app.Run(1);
    EXPECT_FALSE(fue.IsAnyFueStepRunning());
    EXPECT_THAT(analytics->Sent(), ElementsAre(testing::StartsWith("fue_actions str_field0=callout str_field1=words")));
}
