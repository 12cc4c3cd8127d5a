/*
 * Walks through the popups that follow a collected reward list: currency, shards, gear, passes and
 * unlocked gear slots. RewardsFlowManager queues whole lists, and RewardPopupManager shows one
 * kind after the other; the tests reach the second both through the first and directly.
 * ExpectPopups collects the popups in the order given and checks that none is left. Gear is
 * special, because it is shown before the player owns it and is then waited for, so OwnGear
 * decides whether a sequence ends well or in an apology. Each sequence owes its caller one
 * callback, even with nothing to show.
 */
#include "game/core/device/BackKeyBlock.h"
#include "game/rewards/CurrencyRewardTemplates.h"
#include "game/rewards/RewardHelper.h"
#include "game/rewards/popups/GearRewardsHandler.h"
#include "game/rewards/popups/GearSlotUnlockAnimation.h"
#include "game/rewards/popups/NewGearSlotRewardPopup.h"
#include "game/rewards/popups/RewardPopupTemplates.h"
#include "game/rewards/popups/UpgradePopupRewardsView.h"
#include "game/ui/build/Build.h"
#include "tests/game/rewards/RewardsTest.h"

using namespace rewards;
using testing::ElementsAre;

namespace {

struct GearPopup : GearRewardPopupBase {
    void Initialize(std::shared_ptr<gear::GearModelInfoData> gear, const std::string& title, bool, const std::string&,
                    bool) override {
        // Title, name and grade share one label, so the tests can tell popups apart by text. The 2
        // in "cap 2" is the grade, not the number of pieces.
        SetTitleText(Fill("{0} {1} {2}", title, gear->Name, gear->Grade));
    }
};

class RewardPopups : public RewardsTest {
protected:
    RewardPopups() {
        Templates::Register(manager.gearRewardPopup = "gear", [] {
            auto made = MakeFeaturePopup<GearPopup>("Gear", {.title = "Gear"}, [](GearPopup& popup, PopupCard& card) {
                popup.titleText = card.title;
                popup.collectButton = Tappable(card.buttons, "Collect");
            });
            return Ref<SceneObject>(&made->Owner());
        });
    }

    void ExpectPopups(const std::vector<std::string>& texts) {
        app.Run(0.6);
        for (const std::string& text : texts) {
            // The assertion leaves just this helper, not the test that called it, so later checks
            // may fail as a result; the list of shown texts helps to find the first cause.
            ASSERT_TRUE(LabelReading(text)) << text << " isn't among " << testing::PrintToString(ShownTexts());
            TapTwice("Collect", 4);
        }
        EXPECT_FALSE(LabelReading("Collect"));
    }
    static void OwnGear(const char* name) {
        character::CharacterModelInfo::Instance()->GearModelInfoDatas.push_back(
            std::make_shared<character::CharacterModelInfoData>());
        character::CharacterModelInfo::Instance()->GearModelInfoDatas.back()->nftTemplateName = name;
    }

    RewardPopupManager& manager = *RewardPopupManager::Instance();
};

}

TEST_F(RewardPopups, AListShowsItsKindsInTheirOrder) {
    OwnGear("cap");
    // The order of the list doesn't matter: currency comes first, then shards, gear and passes.
    // Gear of 2.9 gives two popups, while a pass shows 2.5 as it is, and the nested pass without
    // an amount shows 0. The two entries of 77 have a currency that isn't known here and are left
    // out.
    Rewards list{Pass(2.5f),
                 Gear("cap", 2.9f),
                 {.Reward = {{.CharacterType = RewardCharacterType::MINT_PASS}}},
                 Amount("PUSH_S", 4),
                 Amount("UNKNOWN", 77),
                 {.rewardType = RewardType::DepositCurrency, .amount = 77, .currencyCode = "EUR"},
                 {.dailyRewardType = RewardType::VirtualCurrency, .amount = 5, .currencyType = "COINS"}};
    RewardsFlowManager::CollectRewards(list, Count(), "QUEST");
    // After the call, the entry that named its type only in dailyRewardType has it in rewardType
    // too, in the caller's own list.
    EXPECT_EQ(list.back().rewardType, RewardType::VirtualCurrency);
    app.Run(0.5);
    EXPECT_FALSE(LabelReading("77"));
    ExpectPopups({"CURRENCY", "SHARDS", "QUEST cap 2", "QUEST cap 2", "2.5 RECRUIT PASS", "0 RECRUIT PASS"});
    EXPECT_EQ(callbacks, 1);
    EXPECT_EQ(Sent("gear_credit"), 1);

    list.push_back({.dailyRewardType = RewardType::LootBox});
    EXPECT_EQ(RewardHelper::GetLootBoxRewards(list).size(), 1u);
    EXPECT_EQ(RewardHelper::GetNonLootBoxRewards(list).size(), 7u);
    EXPECT_EQ(RewardHelper::GetShardsRewards(list).size(), 1u);
}

TEST_F(RewardPopups, ListsWaitForTheirTurn) {
    std::vector<std::string> ended;
    auto note = [&](std::string name) {
        // Writes "idle" if the flow is already over when a callback runs. The expected list has no
        // such entry, so even the last callback still counts as part of the collection.
        return [&, name] { ended.push_back(RewardsFlowManager::IsRewardCollectionInProgress() ? name : "idle"); };
    };
    character::CharacterModelInfo::Instance()->ChampsReceivedFromLS.emplace_back();
    auto first = [&] {
        note("first")();
        // A list added from within a callback goes to the back of the queue, so "points" comes
        // before "last". The exception thrown after it must not stop the queue. The empty list
        // doesn't queue at all and calls back first.
        RewardsFlowManager::CollectRewards({Pass(3)}, note("last"));
        throw std::runtime_error("a caller's fault");
    };
    app.Expect("a caller's fault");
    RewardsFlowManager::CollectRewards({Pass(1)}, first, "LEVEL UP!");
    RewardsFlowManager::CollectRewards({{.rewardType = RewardType::AbsoluteXP}}, note("points"));
    RewardsFlowManager::CollectRewards({}, note("empty"));
    app.Run(0.6);
    EXPECT_TRUE(LabelReading("LEVEL UP!"));
    TapTwice("Collect");
    EXPECT_FALSE(LabelReading("LEVEL UP!"));
    ExpectPopups({"3 RECRUIT PASS"});
    EXPECT_THAT(ended, ElementsAre("empty", "first", "points", "last"));
    EXPECT_FALSE(RewardsFlowManager::IsRewardCollectionInProgress());
    EXPECT_TRUE(character::CharacterModelInfo::Instance()->ChampsReceivedFromLS.empty());
}

TEST_F(RewardPopups, APassCallsBackOnceHoweverItIsClosed) {
    // No time is run between the two steps of an ending, so the second one meets a popup that is
    // already closing.
    const std::function<void()> endings[] = {
        [&] { TapButton("Collect"), PressBack(); },
        [&] { PressBack(), PressBack(); },
        [&] { Destroy(FindObject("MintPassRewardPopup")); },
    };
    for (const auto& end : endings) {
        manager.ShowMintPassRewards({Pass(1'250'000)}, "LEVEL UP!\nREWARDS", Count(),
                                    "For reaching the top of the Midsummer Masters Cup");
        ExpectNoScreenFaults("pass");
        EXPECT_TRUE(LabelReading("1250000 RECRUIT PASS"));
        end();
        app.Run(2);
        EXPECT_EQ(std::exchange(callbacks, 0), 1);
    }
}

TEST_F(RewardPopups, GearThatNeverComesEndsItsSequenceWithOneApology) {
    RewardsFlowManager::CollectRewards({Gear("cap"), Gear("boots", 2), Pass()}, Count());
    app.Run(0.6);
    // The player never gets the cap, so the wait after its popup runs out. One apology ends the
    // whole gear sequence, including the boots not shown yet, and the flow goes on to the pass.
    TapTwice("Collect", 25);
    EXPECT_TRUE(LabelReading(ApologyText));
    TapButton("Ok");
    app.Run(1);
    EXPECT_FALSE(LabelReading(ApologyText) || LabelReading("boots 2"));
    ExpectPopups({"1 RECRUIT PASS"});
    EXPECT_EQ(callbacks, 1);
}

TEST_F(RewardPopups, GearThatComesLateIsReported) {
    RewardsFlowManager::CollectRewards({Gear("cap")}, Count());
    ExpectPopups({"cap 2"});
    // The cap arrives only after its popup was collected. The wait notices it, reports it once and
    // ends without an apology.
    OwnGear("cap");
    app.Run(20);
    EXPECT_FALSE(LabelReading(ApologyText));
    EXPECT_EQ(Sent("gear_credit"), 1);
    EXPECT_EQ(callbacks, 1);
}

TEST_F(RewardPopups, SequencesWithNothingToShowCallBackAtOnce) {
    for (const char* line : {"Gear hat not found!", "Popup not initialized!", "Popup is null"}) app.Expect(line);
    const gameContent::Reward cap{.RewardType = RewardType::NFT, .Amount = 1, .TemplateName = "cap"};
    // Nothing can be shown for an empty list, a reward that isn't an NFT, half a piece, which is
    // cut to 0, or a template that isn't known. If any of these failed to call back, the rewards
    // queued behind it would be stuck.
    manager.ShowGearRewards({}, "", Count());
    manager.ShowGearRewards({{.Amount = 1, .TemplateName = "cap"}}, "", Count());
    manager.ShowGearRewards({{.RewardType = RewardType::NFT, .Amount = 0.5, .TemplateName = "cap"}}, "", Count());
    manager.ShowGearRewards({{.RewardType = RewardType::NFT, .Amount = 1, .TemplateName = "hat"}}, "", Count());
    manager.ShowRecruitSlotRewards({cap}, "", Count());
    manager.ShowGearSlotRewards({}, "", Count());
    manager.ShowMintPassRewards({}, "", Count());
    EXPECT_EQ(std::exchange(callbacks, 0), 7);

    // An address that is empty and one that leads to no template must end alike.
    for (const char* address : {"", "unknown"}) {
        manager.gearRewardPopup = manager.currencyRewardPopup = manager.mintPassRewardPopup =
            manager.newGearSlotRewardPopup = address;
        manager.ShowGearRewards({cap}, "", Count());
        manager.ShowCurrencyRewards({Amount("COINS", 1)}, Count());
        manager.ShowMintPassRewards({Pass()}, "", Count());
        manager.ShowGearSlotRewards({"Feet"}, "", Count());
        EXPECT_EQ(std::exchange(callbacks, 0), 4);
    }
    // Long enough for a forgotten wait for gear to run out and call back a second time.
    app.Run(30);
    EXPECT_EQ(callbacks, 0);
}

TEST_F(RewardPopups, NewGearSlotsComeOneAfterTheOther) {
    manager.ShowGearSlotRewards({"Feet", "Headwear", "feet"}, "UPGRADE\nREWARDS", Count());
    ExpectNoScreenFaults("gear-slot");
    // The names are case sensitive: "Feet" has its own picture, but "feet" falls back to the
    // backpack. The callback belongs to the whole sequence, so it is still due before each tap.
    for (const char* picture : {"Feet", "HeadAccessories", "backpack"}) {
        EXPECT_EQ(callbacks, 0);
        auto popup = FindObject("NewGearSlotRewardPopup")->Get<NewGearSlotRewardPopup>();
        EXPECT_EQ(popup->rewardImage->sprite->name, picture);
        TapTwice("Collect");
    }
    EXPECT_EQ(callbacks, 1);
}

TEST_F(RewardPopups, AnUnlockedSlotFliesToTheMiddleAndBack) {
    SetRemote(
        RemoteConfig::SLOT_UNLOCK_MESSAGES,
        R"({"gearSlotUnlockMessage": [{"subType": "racket", "message": "Your champ can now choose a racket!"}]})");
    Page page = MakePage("Champ", {.title = "Champ"});
    auto slot = IconButton(page.footer, "Racket");
    auto animation = MakeGearSlotUnlockAnimation(page.root);
    // Adds 1 only if the shared flag is still set, so the counts below also prove that the
    // callback runs before the flag is cleared.
    auto done = [&] { callbacks += *GearSlotUnlockAnimation::IsAnimatingStatic; };
    app.Run(0.1);
    animation->PlayUnlockAnimation(&slot->Owner(), done, "Racket");
    app.Run(1);
    SavePictureIfAsked("slot-unlock");
    EXPECT_TRUE(LabelReading("Your champ can now choose a racket!") && BackKeyBlock::AnyHeld());
    auto copy = animation->Owner().GetInChildren<Button>();
    EXPECT_NEAR(copy->Place().Position().y, Screen::Current->height / 2, 1);

    // Starting again ends the first animation at once and calls its callback, so nobody waits for
    // a flight that was replaced.
    animation->PlayUnlockAnimation(&slot->Owner(), done, "Feet");
    EXPECT_EQ(callbacks, 1);
    app.Run(2.4);
    EXPECT_TRUE(animation->IsAnimating());
    app.Run(0.2);
    EXPECT_EQ(callbacks, 2);
    EXPECT_FALSE(animation->IsAnimating() || BackKeyBlock::AnyHeld() || animation->Owner().GetInChildren<Button>());

    // The page goes in mid-flight. The callback must still come, and the shared flag and the back
    // key block must be released, since both outlive the page.
    animation->PlayUnlockAnimation(&slot->Owner(), Count(), "Feet");
    Destroy(&page.root);
    app.Run(0.2);
    EXPECT_EQ(callbacks, 3);
    EXPECT_FALSE(*GearSlotUnlockAnimation::IsAnimatingStatic || BackKeyBlock::AnyHeld());
}

TEST_F(RewardPopups, AnUpgradesRowsComeWhenItsPopupIsShown) {
    Page page = MakePage("Upgrade");
    auto view = page.body.Add<UpgradePopupRewardsView>();
    view->rewardsViewRoot = &Row(page.body);
    view->UpgradeRewardsUITemplate = MakeRewardCard(page.footer);
    page.footer.SetActive(false);
    Write(*view->rewardsViewRoot, "placed");
    // Initialize only stores the rewards, and rows appear when the parent popup is shown. Without
    // dynamic loading the one placed row stays; with it, that row gives way to one for each
    // reward, here two.
    for (bool dynamic : {false, true}) {
        view->loadRewardsDynamically = dynamic;
        view->Initialize({{.rewardAmount = "5"}, {.rewardAmount = "7"}});
        EXPECT_FALSE(LabelReading("5"));
        view->OnParentPopupShown();
        EXPECT_EQ(view->rewardsViewRoot->ChildCount(), dynamic ? 2 : 1);
        EXPECT_EQ(bool(LabelReading("7")), dynamic);
    }
}
