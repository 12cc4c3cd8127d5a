/*
 * Plays loot box chests from the pushed contents to the final callback. Push and PushChamp feed
 * contents and champ details in through the game's own handlers, Collect starts a list, OpenChest
 * brings a chest to its first page, and ExpectAllOver checks that callback, chest, loading screen
 * and back key block are settled. Contents and champs are kept in singletons and may come before
 * or after the chest that needs them, so much of the code is about waiting, apologies and
 * interruptions. A list must end exactly once whichever way it goes.
 */
#include "engine/tween/Tween.h"
#include "game/common/threading/RoutineRunner.h"
#include "game/core/device/BackKeyBlock.h"
#include "game/rewards/chest/ChestTemplate.h"
#include "game/rewards/chest/LootBoxObject.h"
#include "game/rewards/pages/LootBoxPages.h"
#include "game/ui/build/Build.h"
#include "game/ui/panel/UiManager.h"
#include "game/ui/popup/CommonPopUps.h"
#include "game/ui/popup/PopUp.h"
#include "game/ui/widgets/LoadingScreen.h"
#include "game/wallet_and_xp/GlobalResource.h"
#include "tests/game/rewards/RewardsTest.h"
#include "tests/support/Mutate.h"

using namespace rewards;
using testing::ElementsAre;

namespace {

RewardsList BoxOf(const char* name, float amount = 1, const char* kind = "Gold") {
    return {.Name = name, .DisplayName = kind, .rewardType = RewardType::LootBox, .amount = amount};
}

RewardsList Champ(const char* rarity) {
    return {.rewardType = RewardType::NFT,
            .CharacterType = RewardCharacterType::NFT,
            .Rarity = rarity,
            .traits = {{"Character", "Owl"}}};
}

RewardsList Money(const char* code, float amount) {
    return {.rewardType = RewardType::DepositCurrency, .amount = amount, .currencyCode = code};
}

Rewards Collectibles(int count) {
    Rewards all;
    // The codes run through COLLECT_1 to COLLECT_6 and start again, while the amounts grow with
    // the cube of i: the first is 3 and the twelfth 3 + 1331 * 9876 = 13,144,959, which a page
    // shows as 13.14M. The product is an int and overflows from i = 61 on.
    for (int i = 0; i < count; ++i) all.push_back(Amount(Fill("COLLECT_{0}", i % 6 + 1), 3 + i * i * i * 9876));
    return all;
}

class LootBoxes : public RewardsTest {
protected:
    static void Push(const char* name, const char* id, Rewards contents) {
        LootboxRewardLSResponseV2 push{{{.LootBoxData = {.Name = name}, .Rewards = contents, .LsMessageId = id}}};
        wallet_and_xp::GlobalResource::Instance()->LootBoxRewardDataReceived(ToJson(push));
    }
    static void PushChamp() {
        character::CharacterModelInfo::Instance()->HandleNewChampReceived({FromJson<character::Item>(
            R"({"characterId": "c1", "characterType": "NFT", "maxGradeCount": 5, "nft": {"rarity": "LEGENDARY",
                "display": {"name": "Professor Hootington the Unreturnable"},
                "traits": [{"name": "Character", "value": "Owl"}]}})")});
    }
    static Ref<LootBoxObject> Chest() {
        auto object = FindObject("LootBox");
        return object ? object->Get<LootBoxObject>() : nullptr;
    }
    static bool IsWaiting() { return LoadingScreen::Instance->unicornLoading->ActiveSelf(); }
    static Ref<Panel> ShowPanel(PanelType type) {
        auto panel = MakePanel<Panel>(type, {.title = "Lobby"}, [](Panel&, Page&) {});
        PanelManager::ShowPanel(type, false);
        return panel;
    }

    void Collect(const Rewards& list) { RewardsFlowManager::CollectRewards(list, Count()); }
    /// From its coming until its first page stands.
    void OpenChest() {
        // The prompt is not there yet after 2.1 s, as the first test shows, so a shorter run would
        // leave nothing to tap.
        app.Run(2.6);
        TapTwice("Tap to open", 2.6);
    }
    void ExpectAllOver(int lists = 1) {
        app.Run(2);
        // Taking the count back to zero lets a test call this after each of its lists without
        // adding them up.
        EXPECT_EQ(std::exchange(callbacks, 0), lists);
        EXPECT_FALSE(RewardsFlowManager::IsRewardCollectionInProgress());
        EXPECT_FALSE(Chest() || FindObject("LootBoxPages"));
        EXPECT_FALSE(BackKeyBlock::AnyHeld() || IsWaiting() || LoadingScreen::Instance->blockerScreen->ActiveSelf());
    }
};

}

TEST_F(LootBoxes, AChestDropsInOpensOnATapAndShowsSixKindsOfPages) {
    Rewards contents = Collectibles(12);
    contents.insert(contents.begin(), {Pass(), Champ("LEGENDARY"), Gear("cap", 1, "epic"), Money("QEL", 2'500'000),
                                       Amount("COINS", 987'650'000), Amount("TICKETS", 3.9f), Amount("SEASONAL", 40)});
    Push("gold", "1", contents);
    PushChamp();
    std::vector<LootBoxType> taps;
    RewardsFlowManager::CollectRewards({BoxOf("gold")}, Count(), "", [&](LootBoxType kind) { taps.push_back(kind); });

    app.Run(2.1);
    EXPECT_TRUE(LabelReading("MYSTERY Gold Chest"));
    EXPECT_FALSE(LabelReading("Tap to open"));
    // A tap before the prompt appears must do nothing: no kind is reported, and the back key stays
    // blocked.
    Tap(Screen::Current->Size() / 2.0f);
    EXPECT_TRUE(taps.empty() && BackKeyBlock::AnyHeld());
    ExpectNoScreenFaults("chest-closed");
    TapTwice("Tap to open", 1.1);
    EXPECT_THAT(taps, ElementsAre(LootBoxType::Gold));
    SavePictureIfAsked("chest-open");
    app.Run(1.5);

    // The pages follow their own order, not that of the contents, where the pass is first and the
    // collectibles last. Amounts are cut, not rounded, so 3.9 tickets read 3. The sky follows the
    // rarity, in which "epic" works in lower case too, and the pass gets the legendary one.
    const std::tuple<const char*, const char*, Gradient> pages[] = {
        {"collectibles", "13.14M", ChestSky::Usual()},
        {"currency", "3", ChestSky::Usual()},
        {"money", "2.50M", ChestSky::Usual()},
        {"gear", "THUNDERSTORM CHAMPION'S FEATHERED CAP", ChestSky::Epic()},
        {"champ", "PROFESSOR HOOTINGTON THE UNRETURNABLE", ChestSky::Legendary()},
        {"pass", "RECRUIT PASS", ChestSky::Legendary()}};
    for (const auto& [name, text, sky] : pages) {
        EXPECT_TRUE(LabelReading(text)) << testing::PrintToString(ShownTexts());
        EXPECT_EQ(Chest()->backgroundGradient->gradient.At(0).ToHtmlRgb(), sky.At(0).ToHtmlRgb()) << name;
        ExpectNoScreenFaults(Fill("chest-{0}", name));
        // Only the last page says Continue. The std::string makes this compare the text; two plain
        // char pointers would compare addresses.
        TapTwice(name == std::string("pass") ? "Continue" : "Next");
    }
    ExpectAllOver();
}

TEST_F(LootBoxes, ContentsAreSortedIntoPages) {
    Rewards contents = Collectibles(30);
    contents.insert(contents.begin(), {Pass(5), Champ("LEGENDARY"), Champ("EPIC"), Gear("cap", 2.9f, "EPIC"),
                                       Money("EUR", 1), Money("", 1), Amount("PUSH_S", 1), Gear("boots", 0)});
    std::vector<std::string> pages;
    // Each page becomes a short line of entry count, kind, template and rarity. Thirty
    // collectibles split into 12, 12 and 6. Gear gets a page per whole piece, so 2.9 caps give
    // two, but boots with amount 0 still get one. Rarer things come later, five passes share one
    // page, and the EUR money, the money without a code and the PUSH_S shards get none.
    for (const LootBoxPage& page : LootBoxPages(contents))
        pages.push_back(Fill("{0}{1} {2}{3}", page.entries.size(),
                             page.kind == LootBoxPage::Kind::Champ ? " champ" : "", page.entries[0].TemplateName.Str(),
                             page.entries[0].Rarity.Str()));
    EXPECT_THAT(pages, ElementsAre("12 ", "12 ", "6 ", "1 boots", "1 capEPIC", "1 capEPIC", "1 champ EPIC",
                                   "1 champ LEGENDARY", "1 "));
}

TEST_F(LootBoxes, EachChestTakesTheLatestContentsOfItsOwnAndItsExactNameGoesFirst) {
    Push("gear_gold", "1", {Amount("COINS", 30)});
    Push("gold", "2", {Amount("COINS", 99)});
    // The same id again replaces the contents, so 99 is never shown. The box is worth 3.5, which
    // makes three chests. They take the newest "gold" first (20), then the older one (10), and
    // turn to "gear_gold" (30) when the exact name has run out.
    Push("gold", "2", {Amount("COINS", 10)});
    Push("gold", "3", {Amount("COINS", 20)});
    RewardsList nested{.dailyRewardType = RewardType::LootBox, .Reward = {{"gold", "Gear_Silver", {}, 3.5}}};
    Collect({nested});
    for (const char* coins : {"20", "10", "30"}) {
        app.Run(2.6);
        SavePictureIfAsked("chest-gear");
        OpenChest();
        EXPECT_TRUE(LabelReading(coins));
        EXPECT_EQ(callbacks, 0);
        Tap(Screen::Current->Size() / 2.0f);
        app.Run(2);
    }
    ExpectAllOver();
}

TEST_F(LootBoxes, LateContentsAreShownWhenTheWaitIsOver) {
    Collect({BoxOf("gold")});
    OpenChest();
    Push("gold", "1", {Amount("COINS", 10)});
    // Contents that come during the wait don't cut it short: after 8 s the loading screen is still
    // up, and after 10.5 s the page can be left.
    app.Run(8);
    EXPECT_TRUE(IsWaiting());
    EXPECT_FALSE(LabelReading("10"));
    app.Run(2.5);
    TapTwice("Continue");
    ExpectAllOver();
}

TEST_F(LootBoxes, MissingContentsEndInAnApologyWhateverHappensToIt) {
    const std::function<void()> endings[] = {
        [&] { TapTwice("Ok"); },
        [&] { PopUp::Close(); },
    };
    for (const auto& end : endings) {
        Collect({BoxOf("gold")});
        OpenChest();
        // Another popup is open when the wait runs out, so the apology has to hold back until that
        // one is closed instead of being lost.
        CommonPopUps::ShowGenericPopup("Other", "news", "Fine");
        app.Run(11);
        TapButton("Fine");
        app.Run(1);
        EXPECT_TRUE(LabelReading(ApologyText));
        ExpectNoScreenFaults("chest-apology");
        EXPECT_EQ(callbacks, 0);
        end();
        ExpectAllOver();
        // Contents under another name stay in store for the second round, which must still end in
        // an apology and not hand them out for "gold".
        Push("another", "1", {Pass()});
    }
    EXPECT_EQ(Sent("lootbox_loading"), 2);

    // Without the popups there is nobody to show the apology, and so nobody to call back from its
    // button; the list has to end all the same.
    Destroy(*CommonPopUps::instance);
    Collect({BoxOf("gold")});
    OpenChest();
    app.Run(10);
    ExpectAllOver();
}

TEST_F(LootBoxes, WhatCanNotBeShownIsPassedOver) {
    Push("empty", "1", {});
    Push("odd", "1", {Amount("UNKNOWN", 1)});
    // Four entries ask for five boxes, yet the list is over after three openings.
    Collect({BoxOf("empty"), BoxOf("odd"), BoxOf(""), BoxOf("gold", 2, "gold")});
    Push("other", "1", {Pass()});
    for (int chest = 0; chest < 3; ++chest) {
        OpenChest();
        app.Run(1);
    }
    ExpectAllOver();

    app.Expect("No template");
    // Without the page template the chest still drops in and opens, then ends without a page.
    // Without the chest object, further down, three boxes end with no tap at all.
    character::References::Instance->LootBoxConfig.lootboxRewardsHandler = {};
    Collect({BoxOf("other")});
    OpenChest();
    ExpectAllOver();
    character::References::Instance->LootBoxConfig.lootBoxObject = {};
    Collect({BoxOf("gold", 3)});
    ExpectAllOver();
}

TEST_F(LootBoxes, TheListEndsOnceWheneverTheSceneGoes) {
    Scenes::Register("Other", [] {});
    // The scene goes at seven different moments under steady tapping, from before the chest can be
    // opened to well after, because each stage has its own callbacks to clean up.
    for (double seconds : {0.1, 1.0, 3.0, 4.8, 5.5, 6.0, 6.5}) {
        SCOPED_TRACE(seconds);
        Push("gold", "1", {Pass()});
        Collect({BoxOf("gold")});
        for (double passed = 0; passed < seconds; passed += 0.1) {
            Tap(Screen::Current->Size() / 2.0f);
            app.Run(0.05);
        }
        Scenes::Load("Other");
        ExpectAllOver();
    }
}

TEST_F(LootBoxes, AChampIsWaitedForAndSkippedWithAnApology) {
    Push("gold", "1", {Champ("RARE"), Champ("EPIC"), Pass()});
    Collect({BoxOf("gold")});
    OpenChest();
    // The contents are here, but a champ's page also needs the details that come in a push of
    // their own. The pushed champ is LEGENDARY and the expected ones are RARE and EPIC, so a
    // difference in rarity doesn't stop it from being used.
    EXPECT_TRUE(IsWaiting());
    PushChamp();
    app.Run(10);
    EXPECT_TRUE(LabelReading("PROFESSOR HOOTINGTON THE UNRETURNABLE"));
    // With the received champs gone, the second champ can't be found. Its wait ends in an apology,
    // and Ok leads on to the pass instead of ending the chest.
    character::CharacterModelInfo::Instance()->ChampsReceivedFromLS.clear();
    TapTwice("Next", 11);
    TapTwice("Ok");
    EXPECT_TRUE(LabelReading("RECRUIT PASS"));
    TapTwice("Continue");
    ExpectAllOver();
}

TEST_F(LootBoxes, TheLobbyMakesWayAndComesBack) {
    auto lobby = ShowPanel(PanelType::LaunchpadPanel);
    int toasts = 0, tweensEnded = 0;
    auto listening = LootBoxObject::OnToastsAllowed->Add([&] { ++toasts; });
    for (PanelType top : {PanelType::LaunchpadPanel, PanelType::BattlePassPanel, PanelType::CharacterInfoPanel}) {
        auto panel = top == PanelType::LaunchpadPanel ? lobby : ShowPanel(top);
        UiManager::SetUiPage(top == PanelType::BattlePassPanel ? UiPage::BattlePass : UiPage::Playground);
        app.Run(1);
        // This tween lasts 100 s, far longer than the test, so its OnComplete can run only if
        // something finishes it early. That happens in two of the three rounds, as do the toasts.
        Tween::Pass(100).OnComplete([&] { ++tweensEnded; });
        Push("gold", "1", {Pass()});
        Collect({BoxOf("gold")});
        OpenChest();
        EXPECT_EQ(lobby->Owner().ActiveSelf(), top == PanelType::CharacterInfoPanel);
        TapTwice("Continue");
        ExpectAllOver();
        for (const auto& shown : {lobby, panel})
            EXPECT_TRUE(shown->Owner().ActiveSelf() && GroupState::Of(shown->Owner()).alpha == 1);
    }
    EXPECT_EQ(toasts, 2);
    EXPECT_EQ(tweensEnded, 2);
}

TEST_F(LootBoxes, ABrokenPushHarmsNobody) {
    const std::string push = R"({"lootboxRewardResponses": [{"lsMessageId": "7", "lootBoxData": {"name": "gold",
        "lootBoxType": 3, "rolls": 2}, "rewards": [{"rewardType": "NFT", "nftType": "GEAR", "amount": 2}]}]})";
    // The fixed seed gives the same damaged pushes on each run, so a failure can be repeated.
    std::mt19937 luck(1);
    for (size_t round = Rounds(200); round > 0; --round)
        wallet_and_xp::GlobalResource::Instance()->LootBoxRewardDataReceived(Json(Mutated(push, luck)));
    Collect({BoxOf("gold")});
    // It is unknown whether a damaged push left contents behind, so the taps go on until the list
    // ends either way. The limit turns a hang into a failed check.
    for (int tap = 0; tap < 4000 && callbacks == 0; ++tap) Tap(Screen::Current->Size() / 2.0f);
    ExpectAllOver();
}

TEST_F(LootBoxes, AWaitMayEndWithItsRunnerOrWithTheApp) {
    Collect({BoxOf("gold")});
    OpenChest();
    Destroy(&RoutineRunner::Instance()->Owner());
    ExpectAllOver();

    // The test ends in the middle of this wait on purpose: taking the app down with a wait still
    // pending is the case being tried.
    Collect({BoxOf("gold")});
    OpenChest();
    EXPECT_TRUE(IsWaiting());
}
