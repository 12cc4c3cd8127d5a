/*
 * Checks the guide that leads a player through the lobby: which step it shows and when, that its
 * shade lets only the target be tapped, and that it leaves neither a wanted tap nor a blocked back
 * key behind. SwitchGuidanceOn puts the list of steps into the fetched settings, the app launches
 * with it, and GuidedStep tells what is being shown. Many tests change coins, champs or seasons on
 * the server to make a step possible or impossible. Follow and the last test obey the guide tap by
 * tap and compare the order of steps they have seen.
 */
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "game/authentication/UserService.h"
#include "game/backend/books/Books.h"
#include "game/backend/champs/ItemKinds.h"
#include "game/backend/champs/Training.h"
#include "game/backend/seasons/Seasons.h"
#include "game/backend/wallet/Progress.h"
#include "game/backend/wallet/SampleAccount.h"
#include "game/character/CharacterModelInfo.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/core/device/BackKeyBlock.h"
#include "game/core/device/FakeNativeDevice.h"
#include "game/core/platform/FakeCloudPlatform.h"
#include "game/core/utilities/Utility.h"
#include "game/fue/FueManager.h"
#include "game/fue/guide/Guide.h"
#include "game/inventory/gear/GearSlot.h"
#include "game/launchpad/deeplink/DeeplinkManager.h"
#include "game/launchpad/lobby/QuickPlayHint.h"
#include "game/match/devtools/AutoPlayer.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/panel/UiManager.h"
#include "game/ui/popup/CommonPopUps.h"
#include "tests/support/PlayEvent.h"

using namespace fue;

namespace {

/// New players are guided in the lobby, without a lesson before it.
void SwitchGuidanceOn(const char* steps = nullptr) {
    // Has to be called before the launch that is to use it. Without a list the entry for the steps
    // isn't touched, so the game goes by what it has without one.
    auto& settings = FakeCloudPlatform::Use()->settings.fetched;
    settings["fue_enabled"] = "true";
    settings["fue_gameplay"] = "";
    if (steps) settings["fue_contextual"] = steps;
}

// Empty unless the guide wants a tap at this moment. A step that runs but has no target yet
// therefore counts as silence, and a name that isn't empty means that there is a place to tap.
std::string GuidedStep() { return Guide::WantedTap() ? FueManager::Instance()->GetCurrentStep()->Name : ""; }

bool TapIfShown(TestPhone& phone, std::initializer_list<const char*> beginnings) {
    // The order of the texts on the screen decides, not that of the beginnings. Many texts are no
    // buttons at all, hence the check before asking whether it can be reached.
    for (const std::string& text : ShownTexts())
        for (std::string_view beginning : beginnings)
            if (auto button = ButtonReading(text); text.starts_with(beginning) && button && CanBeReached(button)) {
                phone.TapAt(MiddleOf(button));
                return true;
            }
    return false;
}

/// Does what the guide says until it says nothing more, and presses these buttons where it is silent. Returns its
/// steps.
std::vector<std::string> Follow(TestPhone& phone, std::initializer_list<const char*> between) {
    std::vector<std::string> seen;
    // The clock runs in the loop's last part, so the continue below still lets half a second pass.
    // Twelve silent looks in a row, about six seconds, end it.
    for (int idle = 0; idle < 12; phone.Run(0.5)) {
        std::string step = GuidedStep();
        if (step.empty()) {
            // Tries the other buttons only at every fourth silent look, after some two seconds, so
            // that a guide on its way isn't overtaken. A button that was found starts the count
            // afresh.
            if (++idle % 4 == 0 && TapIfShown(phone, between)) idle = 0;
            continue;
        }
        // A step with several taps is noted once, but one that comes back after another is noted
        // again. So a guide that repeats itself spoils the expected order.
        if (seen.empty() || seen.back() != step) ExpectNoScreenFaults("guide-" + step), seen.push_back(step);
        // Asked anew, because the target may have moved or gone since the step's name was read.
        if (auto place = Guide::WantedTap()) phone.TapAt(*place);
        idle = 0;
    }
    return seen;
}

/// Plays what has begun, and looks at its result.
void PlayStory(TestPhone& phone) {
    phone.Tap("Stage 1");
    phone.Tap("Skip");
    phone.Tap("PLAY");
    WaitForCourt(phone);
    // Plays in the player's place. Skip was there before the match too, so the wait for it may
    // only begin once the court has been reached.
    SceneObject::Make("AutoPlayer")->Add<match::AutoPlayer>();
    phone.WaitFor("the talk after it", [] { return static_cast<bool>(ButtonReading("Skip")); }, 600);
    phone.Tap("Skip");
}

/// His balance changes by so many coins. Each change has a number of its own.
void Book(TestPhone& phone, int number, int coins) {
    // A negative amount takes coins away. The tests book -450 to keep a step that needs money
    // silent, and +450 under the next number when it may come.
    phone.Server()([&, me = authentication::UserService::GetUserId()](backend::Backend& server) {
        server.Get<backend::Wallets>().Book(me, std::to_string(number), {.virtuals = {{"COINS", coins}}}, "Test");
    });
}

/// He gets a champ who wears nothing, and plays with him from now on.
void ChooseNewChamp(TestPhone& phone, const char* name) {
    phone.Server()([name, me = authentication::UserService::GetUserId().Str()](backend::Backend& server) {
        backend::TheBooks().Do(
            [&] { server.Get<backend::Collections>().Give(me, server.Get<backend::ItemKinds>().Champ(name)); });
    });
    // The champ was given on the server alone; the app learns of him when it loads anew, and only
    // then can his name be tapped.
    phone.Restart();
    phone.Tap("Change champ");
    phone.Tap("Champs");
    phone.Tap(name);
    phone.Run(1);
}

}

TEST(LobbySteps, TheShadeLetsOnlyTheTargetBeTappedAndTheNextStepFollows) {
    TestPhone phone;
    SwitchGuidanceOn("fue_quick_play, fue_playground_story_mode");
    LaunchAsRegular(phone);
    phone.WaitFor("the guide", [] { return GuidedStep() == "fue_quick_play"; });
    phone.Run(1);
    ExpectNoScreenFaults("guide-quick-play");
    // The place lies under the shade, so the tap must not get through and the lobby stays on top.
    phone.TapAt(MiddleOf(ButtonReading("Events")));
    phone.Run(1);
    EXPECT_EQ(PanelManager::TopPanel(), PanelType::LaunchpadPanel);
    phone.Tap("QUICK PLAY");
    EXPECT_FALSE(Guide::WantedTap());
    phone.Run(1);
    phone.PressBack();
    phone.WaitFor("the next guide", [] { return GuidedStep() == "fue_playground_story_mode"; });
}

TEST(LobbySteps, AGuideMakesRoomForWhatComesOverItAndIsBackAfterwards) {
    TestPhone phone;
    // The slot's step stands first, but its target isn't in the lobby. The guide takes the step
    // that can be shown where the player is, not simply the first of the list.
    SwitchGuidanceOn("fue_gearslot_unlock, fue_quick_play");
    LaunchAsRegular(phone);
    phone.WaitFor("the guide", [] { return GuidedStep() == "fue_quick_play"; });
    CommonPopUps::ShowSomethingWentWrong();
    phone.WaitFor("room for the popup", [] { return GuidedStep().empty(); });
    // A step that has made room must not count as running, although it is going to return.
    EXPECT_FALSE(FueManager::Instance()->IsAnyFueStepRunning());
    phone.PressBack();
    phone.WaitFor("the guide again", [] { return GuidedStep() == "fue_quick_play"; });

    // The same where the back key is taken: his screen closes under it.
    FueManager::Instance()->MarkStepCompleted("fue_quick_play");
    phone.Close();
    SwitchGuidanceOn("fue_gearslot_unlock");
    phone.Launch();
    phone.WaitForPanel(PanelType::LaunchpadPanel);
    phone.Tap("Change champ");
    phone.WaitFor("the guide to the slot", [] { return GuidedStep() == "fue_gearslot_unlock"; });
    EXPECT_TRUE(BackKeyBlock::AnyHeld());
    // Closes the panel directly, as the guide holds the back key and a press would do nothing.
    PanelManager::PrevPanel(false, true);
    phone.WaitFor("the guide to go", [] { return GuidedStep().empty(); });
    EXPECT_FALSE(BackKeyBlock::AnyHeld());
    // Losing its screen doesn't complete a step, so it can be shown again another time.
    EXPECT_FALSE(FueManager::Instance()->IsFueStepCompleted("fue_gearslot_unlock"));
}

TEST(LobbySteps, WhatThePlayerHasOpenedOverHisChampIsClosedFirst) {
    TestPhone phone(TestPhone::Wire::Memory);
    LaunchAsRegular(phone);
    // With too few coins the step can't start yet, which leaves time to open the card first.
    Book(phone, 1, -450);
    phone.Close();
    SwitchGuidanceOn("fue_playground_gear_slot");
    phone.Launch();
    phone.WaitForPanel(PanelType::LaunchpadPanel);
    phone.Run(2);
    // The control has no text to find it by, so it is known by the name of its parent. The parent
    // is checked first, since an object at the top has none.
    for (const auto& control : FindAll<Control>())
        if (control->Owner().Parent() && control->Owner().Parent()->name == "SeasonalCurrency")
            phone.TapAt(MiddleOf(control));
    phone.WaitForText("Special Shards");
    Book(phone, 2, 450);
    phone.Run(3);
    EXPECT_EQ(GuidedStep(), "") << "a tap on the champ would land on the card";
    // With the card open this tap only puts it away: what follows is the guide to the gear slot,
    // in the lobby.
    phone.TapAt(MiddleOf(ButtonReading("QUICK PLAY")));
    phone.WaitFor("the guide", [] { return GuidedStep() == "fue_playground_gear_slot"; });
}

TEST(LobbySteps, EachShowsWhereItsTargetIsAndLeavesNothingBehind) {
    // The way there lists the labels to tap from the lobby, in this order, until the target is on
    // the screen. An empty one means that the guide comes in the lobby itself.
    struct {
        const char* name;
        std::vector<const char*> wayThere;
    } cases[] = {
        {"fue_season_unlocked", {}},
        {"fue_battle_pass", {"Season 1: Opening Serve"}},
        {"fue_daily_quests", {"Quests", "Daily"}},
        {"fue_seasonal_quests", {"Quests", "Season"}},
        {"fue_battle_event", {"Events"}},
        {"fue_pvp_event", {"Events"}},
        {"fue_quest_shop_purchase", {"Quests"}},
        {"fue_battle_pass_shop_purchase", {"Season 1: Opening Serve"}},
    };
    TestPhone phone;
    LaunchAsRegular(phone, backend::SampleAccount::Recruiter + 2);
    const std::string me = authentication::UserService::GetUserId();
    phone.Server()([&](backend::Backend& server) { server.Get<backend::Progress>().Of(me).xp.level = 5; });
    for (const auto& c : cases) {
        SCOPED_TRACE(c.name);
        phone.Close();
        // Once a list is done, no other one begins.
        SwitchGuidanceOn((std::string(c.name) + ",fue_gear_upgrade").c_str());
        phone.Launch();
        phone.WaitForPanel(PanelType::LaunchpadPanel);
        // The second before each tap gives the panel opened by the tap before it time to arrive.
        for (const char* button : c.wayThere) phone.Run(1), phone.TapAt(MiddleOf(LabelReading(button)));
        phone.WaitFor("the guide", [&] { return GuidedStep() == c.name; }, 10);
        phone.Run(1);
        ExpectNoScreenFaults(std::string("guide-") + c.name);
        // A step may have several pages, and each wants a tap of its own. The condition is checked
        // before the tap, so there is a place to go to; the bound of three keeps a step that never
        // ends from looping.
        for (int page = 0; page < 3 && GuidedStep() == c.name; ++page) phone.TapAt(*Guide::WantedTap()), phone.Run(0.5);
        phone.WaitFor("its end", [&] { return FueManager::Instance()->IsFueStepCompleted(c.name); }, 10);
        EXPECT_FALSE(Guide::WantedTap());
        // A block that stays behind would take the back key from the player for good.
        EXPECT_FALSE(BackKeyBlock::AnyHeld());
    }
}

TEST(LobbySteps, WhoCanPayForItIsShownHowAPieceOfGearGetsBetter) {
    TestPhone phone;
    SwitchGuidanceOn(
        "gear_equip,hint_gearability_unlock,fue_gear_manage,fue_gear_upgrade,fue_gear_close_tappy_finger,"
        "fue_character_panel_close_tappy_finger");
    LaunchAsRegular(phone, backend::SampleAccount::Recruiter + 2);
    // Both stand in the list but count as done, so the guide has to pass over them and begin with
    // fue_gear_manage.
    for (const char* done : {"gear_equip", "hint_gearability_unlock"}) FueManager::Instance()->MarkStepCompleted(done);
    phone.Tap("Change champ");
    phone.WaitForPanel(PanelType::CharacterInfoPanel);
    phone.Run(1);
    phone.TapAt(MiddleOf(FindAll<inventory::GearSlot>().at(0)));
    // Only Upgrade is pressed by the player himself, where the guide is silent. All else comes
    // from the guide, and its four steps must follow in just this order.
    EXPECT_THAT(Follow(phone, {"Upgrade"}),
                testing::ElementsAre("fue_gear_manage", "fue_gear_upgrade", "fue_gear_close_tappy_finger",
                                     "fue_character_panel_close_tappy_finger"));
    EXPECT_FALSE(BackKeyBlock::AnyHeld());
}

TEST(LobbySteps, AButtonThatIsOffLocksNobodyIn) {
    TestPhone phone;
    SwitchGuidanceOn("fue_pvp_event,fue_gear_upgrade");
    // The second box of the step has a button with a text and nothing more. Nobody can get on by
    // it, so a tap on the shade has to do.
    FakeCloudPlatform::Use()->settings.fetched["fue_step_data"] = R"({"FueSteps": [
        {"Name": "fue_pvp_event", "DialogBoxes": [{}, {"Title": "Choose", "ButtonData": {"Text": "Soon"}}]},
        {"Name": "fue_gear_upgrade"}]})";
    LaunchAsRegular(phone);
    phone.Run(1);
    phone.Tap("Events");
    phone.WaitFor("the guide", [] { return GuidedStep() == "fue_pvp_event"; });
    // Close to a corner, away from what the guide points at.
    const Vec2 shade(20, 20);
    phone.TapAt(shade);
    EXPECT_TRUE(Guide::WantedTap()) << "it was meant for what the guide has just covered";
    // After a second the player has had time to see the guide, and now the same tap counts.
    phone.Run(1);
    phone.TapAt(shade);
    EXPECT_FALSE(Guide::WantedTap());
}

TEST(LobbySteps, ASeasonIsNotExplainedWhileOnlyItsRewardsAreCollected) {
    TestPhone phone;
    phone.Server()([](backend::Backend& backend) {
        // Sets the times so that the launch falls between two seasons. 900, 130 and 5 seconds add
        // up to the period of 1035, and the first one began 1000 seconds ago: play has ended,
        // rewards are still being collected, and the next period begins in 35 seconds.
        Json plan = backend::Backend::ReadContent("backend/Seasons.json");
        Json season = plan["season"];
        season.Set("duration", 900).Set("rewardsCollectionBuffer", 130).Set("extraTimeBeforeStart", 5);
        backend.Get<backend::Seasons>().Replace(
            plan.Set("firstStart", backend::NowInSeconds() - 1000).Set("period", 1035).Set("season", season));
    });
    SwitchGuidanceOn("fue_season_unlocked");
    LaunchAsRegular(phone);
    phone.WaitForText("Collect your rewards");
    // Five seconds keep well within those 35, so silence is still right here.
    phone.Run(5);
    EXPECT_EQ(GuidedStep(), "");
    // The limit of 60 reaches beyond the start of the next season, when there is something to
    // explain.
    phone.WaitFor("the guide", [] { return GuidedStep() == "fue_season_unlocked"; }, 60);
}

TEST(LobbySteps, WhoDoesNotWantToBuyIsFreeAgain) {
    TestPhone phone;
    SwitchGuidanceOn("fue_playground_shop_purchase,fue_shop_purchase");
    LaunchAsRegular(phone);
    phone.WaitFor("the way to the shop", [] { return GuidedStep() == "fue_playground_shop_purchase"; });
    phone.TapAt(*Guide::WantedTap());
    // Closing the question once brings the guide back to the item. After the second refusal it
    // must give up, as the checks below show.
    for (int question = 0; question < 2; ++question) {
        phone.WaitFor("the item", [] { return GuidedStep() == "fue_shop_purchase"; });
        EXPECT_TRUE(BackKeyBlock::AnyHeld());
        phone.TapAt(*Guide::WantedTap());
        phone.Run(1);
        phone.Tap("×");
    }
    phone.Run(3);
    EXPECT_FALSE(Guide::WantedTap());
    EXPECT_FALSE(BackKeyBlock::AnyHeld());
}

TEST(LobbySteps, ATapOnTheChampCountsAlsoWhenHisScreenIsThereAtOnce) {
    TestPhone phone(TestPhone::Wire::Memory);
    SwitchGuidanceOn("fue_playground_gear_slot");
    LaunchAsRegular(phone);
    // Keeps the guide away during the first visit to the champ's screen. That visit is the point:
    // the screen exists afterwards, so the guided tap finds it there at once.
    Book(phone, 1, -450);
    phone.Tap("Change champ");
    phone.Run(2);
    phone.PressBack();
    Book(phone, 2, 450);
    phone.WaitFor("the guide", [] { return GuidedStep() == "fue_playground_gear_slot"; });
    phone.TapAt(*Guide::WantedTap());
    phone.WaitForPanel(PanelType::CharacterInfoPanel);
    // The step must be done although the screen was there as soon as it was tapped.
    EXPECT_TRUE(FueManager::Instance()->IsFueStepCompleted("fue_playground_gear_slot"));
}

TEST(LobbySteps, WhoLooksAtAnotherChampIsNotShownALockThatIsntThere) {
    TestPhone phone(TestPhone::Wire::Memory);
    SwitchGuidanceOn("fue_gearslot_unlock");
    LaunchAsRegular(phone);
    Book(phone, 1, -450);
    phone.Tap("Change champ");
    // Turns to the next champ before the coins return, so when the step could be paid for, the
    // screen no longer shows the champ it is meant for.
    phone.Tap("›");
    phone.WaitForText("KORVA");
    Book(phone, 2, 450);
    phone.Run(3);
    EXPECT_FALSE(Guide::WantedTap());
}

TEST(LobbySteps, AfterHisFirstMatchAPlayerIsAskedWhetherThePhoneMayNotifyHim) {
    TestPhone phone;
    SwitchGuidanceOn();
    auto device = FakeNativeDevice::Use();
    // With notifications already allowed there would be nothing to ask.
    device->notificationsEnabled = false;
    auto questions = [&] {
        return std::ranges::count(device->requestedPermissions, "android.permission.POST_NOTIFICATIONS");
    };
    phone.LaunchSignedIn();
    EXPECT_EQ(questions(), 0);
    // Marks the first match as completed without playing it.
    core::Utility::SetFueMatchCompleted();
    phone.WaitFor("the next step", [] { return GuidedStep() == "fue_quick_play"; });
    // Exactly one request, made by the time the next step is up.
    EXPECT_EQ(questions(), 1);
}

TEST(LobbySteps, TheSignUpComesWhenItsSettingsSayIt) {
    // The capital letter in the second case shows that the condition is compared letter by letter.
    // With a number of matches, "1" is not yet reached here while "0" is, and a number without a
    // condition brings nothing.
    struct {
        const char* settings;
        bool comes;
    } cases[] = {{R"("trigger_condition": "login_before_fue")", true},
                 {R"("trigger_condition": "Login_before_fue")", false},
                 {R"("trigger_condition": "login_after_fue_match")", true},
                 {R"("trigger_condition": "login_after_fue_x_matches", "no_of_matches": "1")", false},
                 {R"("trigger_condition": "login_after_fue_x_matches", "no_of_matches": "0")", true},
                 {R"("no_of_matches": "0")", false}};
    TestPhone phone;
    LaunchAsRegular(phone);
    for (const auto& c : cases) {
        SCOPED_TRACE(c.settings);
        phone.Close();
        SwitchGuidanceOn("fue_user_signup,fue_gear_upgrade");
        // The text of the case goes between the braces as it is, so it has to be a list of JSON
        // members without braces of its own.
        FakeCloudPlatform::Use()->settings.fetched["fue_step_data"] =
            R"({"FueSteps": [{"Name": "fue_gear_upgrade"}, {"Name": "fue_user_signup", "CustomData": [{)" +
            std::string(c.settings) + "}]}]}";
        phone.Launch();
        phone.WaitForPanel(PanelType::LaunchpadPanel);
        phone.Run(3);
        EXPECT_EQ(PanelManager::TopPanel() == PanelType::UserSignUpPanel, c.comes);
        EXPECT_EQ(FueManager::Instance()->IsFueStepCompleted("fue_user_signup"), c.comes);
        // Forgets the completed steps, so that the next case can show the sign-up again. The mark
        // for the match is set after it, and thus holds from the second case on; the first one
        // runs without it.
        FueManager::Instance()->ForgetUser();
        core::Utility::SetFueMatchCompleted();
    }
}

TEST(LobbySteps, AChampWhoWearsNothingIsDressed) {
    TestPhone phone(TestPhone::Wire::Memory);
    LaunchAsRegular(phone);
    ChooseNewChamp(phone, "Pim");
    phone.Close();
    SwitchGuidanceOn("playground_gear,fue_gear_slot_equip,gear_equip,fue_gear_upgrade");
    phone.Launch();
    phone.WaitForPanel(PanelType::LaunchpadPanel);
    // A piece of gear with a parent is worn by some champ. The count covers all champs, so a piece
    // moved from one to another would leave it unchanged.
    auto countWorn = [] {
        return std::ranges::count_if(character::CharacterModelInfo::Instance()->GearModelInfoDatas,
                                     [](const character::Item& gear) { return gear->gearParentId != 0; });
    };
    auto wornBefore = countWorn();
    EXPECT_THAT(Follow(phone, {}), testing::ElementsAre("playground_gear", "fue_gear_slot_equip", "gear_equip"));
    EXPECT_EQ(countWorn(), wornBefore + 1) << "no other champ may lose his gear for it";
    EXPECT_FALSE(BackKeyBlock::AnyHeld());
}

TEST(LobbySteps, NobodyIsLedToASlotThatOnlyAHigherGradeOpens) {
    TestPhone phone(TestPhone::Wire::Memory);
    LaunchAsRegular(phone);
    // With plenty of coins, money can't be the reason why the guide stays silent.
    Book(phone, 1, 1000);
    ChooseNewChamp(phone, "Odo");
    phone.Close();
    SwitchGuidanceOn("fue_playground_gear_slot,fue_gearslot_unlock");
    phone.Launch();
    phone.WaitForPanel(PanelType::LaunchpadPanel);
    phone.Run(3);
    EXPECT_EQ(GuidedStep(), "");
    phone.Tap("Change champ");
    phone.WaitForText("ODO");
    phone.Run(3);
    EXPECT_EQ(GuidedStep(), "") << "a tap there opens nothing, and the shade covers all else";
}

TEST(LobbySteps, WhoIsLedToASlotMustOpenItAndIsShownHowToFillItAlsoAfterARestart) {
    TestPhone phone(TestPhone::Wire::Memory);
    // The list is exchanged while the app is closed, and the next launch works with it.
    auto comeBack = [&](const char* steps) {
        phone.Close();
        SwitchGuidanceOn(steps);
        phone.Launch();
        phone.Tap("Change champ");
    };
    LaunchAsRegular(phone);
    // Without the step for unlocking in the list, a player who taps a locked slot by himself may
    // close the question again.
    comeBack("fue_gear_equip_post_slot_unlock");
    phone.Run(1);
    auto slots = FindAll<inventory::GearSlot>();
    // Counts on the champ having at least one locked slot, since the result is used without a
    // check.
    phone.TapAt(MiddleOf(*std::ranges::find_if(slots, [](const auto& slot) { return slot->IsSlotLocked(); })));
    phone.WaitForText("UNLOCK GEAR SLOT");
    phone.Tap("×");

    comeBack("fue_gearslot_unlock,fue_gear_equip_post_slot_unlock");
    phone.WaitFor("the guide to the slot", [] { return GuidedStep() == "fue_gearslot_unlock"; });
    phone.TapAt(*Guide::WantedTap());
    phone.WaitForText("UNLOCK GEAR SLOT");
    // Led here by the guide, he gets no way to close the question; the same popup had one above.
    EXPECT_FALSE(ButtonReading("×"));
    // Holds back the answer to the unlocking only, so that the popup is left waiting for it.
    phone.Web().Hold("unlockGearSlot");
    phone.Tap("UNLOCK FOR 100");
    phone.WaitForButton("×"); // the server is silent
    phone.Web().Release();
    // Lets the released answer arrive before the app is closed.
    phone.Run(0.5);
    // Both steps are in the list again. The first is done, so the guide must go on with filling
    // the slot and not send him to unlock it once more.
    comeBack("fue_gearslot_unlock,fue_gear_equip_post_slot_unlock");
    phone.WaitFor("the guide to his gear", [] { return GuidedStep() == "fue_gear_equip_post_slot_unlock"; });
}

TEST(LobbySteps, AQuestCanStillBeClaimedWhenItsCardIsMadeAnewUnderTheGuide) {
    TestPhone phone(TestPhone::Wire::Memory);
    SwitchGuidanceOn("fue_quest_claim_tappy_finger,fue_gear_upgrade");
    LaunchAsRegular(phone);
    phone.Server()([me = authentication::UserService::GetUserId().Str()](backend::Backend& server) {
        // Notes a won match directly on the server, which gives the player a quest to claim
        // without playing.
        server.Get<backend::Seasons>().NoteMatch(me, "match", 101, {backend::MatchOutcome::Won, 5});
    });
    phone.Run(0.5);
    phone.Tap("Quests");
    phone.WaitFor("the finger", [] { return GuidedStep() == "fue_quest_claim_tappy_finger"; });
    // Opens the screen that is already open, and its cards are made anew while the finger points
    // at one of them.
    launchpad::DeeplinkManager::Instance()->HandleDeeplink({"/Quests", {}, "push"});
    phone.Run(2);
    // The guide has to point at the new card now. The tap below uses the place it gives after the
    // change and not an earlier one.
    ASSERT_TRUE(Guide::WantedTap());
    phone.TapAt(*Guide::WantedTap());
    phone.WaitForButton("Collect");
}

TEST(LobbySteps, AfterAMatchAChampCanBeRaised) {
    TestPhone phone(TestPhone::Wire::Memory);
    ShortenMatches(phone);
    LaunchAsRegular(phone);
    phone.Server()([user = authentication::UserService::GetUserId().Str()](backend::Backend& server) {
        backend::TheBooks().Do([&] {
            // The same 30 points fill the bar here as in the tests of raising a champ, so the
            // upgrade is ready when the match is over.
            server.Get<backend::Training>().AddPoints(user, server.Get<backend::Collections>().Get(user, "default-1"),
                                                      30);
        });
    });
    phone.Close();
    SwitchGuidanceOn("fue_champ_upgrade,fue_champ_upgrade_confirm");
    phone.Launch();
    phone.WaitForPanel(PanelType::LaunchpadPanel);
    phone.Tap("QUICK PLAY");
    PlayUntilResult(phone);
    // The buttons in the list carry him through the pages on which the guide is silent. Only the
    // offer and its confirmation are steps of the guide.
    EXPECT_THAT(Follow(phone, {"CONFIRM", "SEE REWARDS", "Collect"}),
                testing::ElementsAre("fue_champ_upgrade", "fue_champ_upgrade_confirm"));
    EXPECT_FALSE(BackKeyBlock::AnyHeld());
}

TEST(LobbySteps, ANewPlayerWhoFollowsIsLedThroughHisFirstDay) {
    TestPhone phone(TestPhone::Wire::Memory);
    ShortenMatches(phone);
    SwitchGuidanceOn();
    phone.LaunchSignedIn();
    std::vector<std::string> seen;
    // Plays a whole day by looking twice a second and choosing by what is on the screen. The guide
    // goes first, as its shade covers the rest, then a story, then a match, and last any button
    // worth pressing. It ends after thirty silent looks without a step of the guide between them.
    for (int idle = 0; idle < 30;) {
        phone.Run(0.5);
        const PanelType top = PanelManager::TopPanel();
        if (std::string step = GuidedStep(); !step.empty()) {
            idle = 0;
            if (seen.empty() || seen.back() != step) {
                seen.push_back(step);
                phone.Run(0.6);
                SavePictureIfAsked("day-" + std::to_string(seen.size()) + "-" + step);
                // While the guide points at something, the lobby's own hint must not show a finger
                // as well, or the player would see two.
                for (const auto& hint : FindAll<launchpad::QuickPlayHint>())
                    for (const auto& finger : hint->handIcon) EXPECT_FALSE(finger->ActiveInHierarchy()) << step;
            }
            // More than half a second may have passed since the name was read, so the place is
            // asked for again and may be missing.
            if (auto place = Guide::WantedTap()) phone.TapAt(*place);
        } else if (top == PanelType::StoryPanel) {
            PlayStory(phone);
        } else if (top == PanelType::GamePlayPanel || top == PanelType::MatchMakingPanel) {
            PlayUntilResult(phone);
            LeaveResult(phone);
        } else if (!TapIfShown(phone, {"UNLOCK FOR", "BUY", "Collect", "COLLECT", "OK", "HOME"}) && ++idle % 6 == 5 &&
                   top != PanelType::LaunchpadPanel) {
            phone.PressBack();
        }
    }
    // The whole order is compared, so a step that is skipped, repeated or comes too early fails
    // the test.
    EXPECT_THAT(seen,
                testing::ElementsAre("fue_quick_play", "fue_playground_quest", "fue_quest_claim_tappy_finger",
                                     "fue_quest_back_tappy_finger", "fue_playground_gear_slot", "fue_gearslot_unlock",
                                     "fue_gear_equip_post_slot_unlock", "gear_equip", "hint_gearability_unlock",
                                     "fue_playground_story_mode", "fue_playground_shop_purchase", "fue_shop_purchase"));
    EXPECT_FALSE(BackKeyBlock::AnyHeld());
}
