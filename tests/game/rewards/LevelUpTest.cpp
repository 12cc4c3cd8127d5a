/*
 * Checks when a level gain is worth a popup, what that popup shows and reports, and when its
 * caller is called back. Reach stores a rise from level 4 to 5 in the XP singleton, loads it and
 * asks for the popup; the order matters, because both view model calls get empty arguments and can
 * find the level only in the singleton. The tests then move the clock with app.Run and read
 * labels, the panel stack and the events caught in sent.
 */
#include "engine/paint/Capture.h"
#include "game/bi/FakeStrellBi.h"
#include "game/core/content/ContentPanelLookup.h"
#include "game/core/device/DeviceBackManager.h"
#include "game/rewards/levelup/LevelUpPopup.h"
#include "game/rewards/levelup/LevelUpPopupBase.h"
#include "game/ui/build/Build.h"
#include "game/wallet_and_xp/XP.h"
#include "tests/game/rewards/RewardsTest.h"

using namespace profile;
using testing::HasSubstr;
using wallet_and_xp::LevelReward;

namespace {

LevelReward Prize(int64_t amount, const char* name, const char* currency) {
    return {.title = Fill("{0} {1}", amount, name),
            .subTitle = "For your next matches",
            .virtualAmount = amount,
            .currencyType = currency};
}

class LevelUp : public rewards::RewardsTest {
protected:
    LevelUp() { LevelUpPopup::Register(); }

    void Reach(std::vector<LevelReward> prizes) {
        wallet_and_xp::XP::Instance()->Set({.level = 5,
                                            .points = 740,
                                            .nextTarget = 1000,
                                            .oldLevel = 4,
                                            .prevTarget = 700,
                                            .levelRewardPopupDtos = prizes});
        LevelUpViewModel::LoadLevelupIfRequired({});
        LevelUpViewModel::CheckAndShowLevelUpPopup({}, {}, "request", "instance", "101", Count());
    }
    static bool IsOpen() { return PanelManager::CheckAvailability(PanelType::LevelUpPopup); }

    std::shared_ptr<FakeStrellBi> sent = FakeStrellBi::Use();
};

}

// A rise and a prize are needed together: 4 to 5 with one prize is due, 5 to 5 is not, and 3 to 5
// without prizes is not. A missing oldLevel counts as a rise.
TEST_F(LevelUp, IsDueForANewLevelWithPrizes) {
    EXPECT_FALSE(LevelUpViewModel::IsLevelUpRequired({}));
    for (auto [oldLevel, prizes, isDue] :
         {std::tuple(std::optional(4), 1, true), {5, 1, false}, {std::nullopt, 1, true}, {3, 0, false}}) {
        wallet_and_xp::UserXPResponse xp{
            .level = 5, .oldLevel = oldLevel, .levelRewardPopupDtos = std::vector<LevelReward>(prizes)};
        EXPECT_EQ(LevelUpViewModel::IsLevelUpRequired(xp), isDue);
    }
}

TEST_F(LevelUp, OnlyCollectingClosesItAndCountsOnce) {
    Reach({Prize(200, "Coins", "COINS")});
    app.Run(1.5);
    EXPECT_TRUE(LabelReading("LVL 4"));
    EXPECT_TRUE(BackKeyBlock::AnyHeld());
    app.Run(4);
    EXPECT_TRUE(LabelReading("LVL 5"));
    ExpectNoScreenFaults("level-up-one");

    auto button = ButtonReading("COLLECT");
    TapButton("COLLECT");
    app.Run(0.2);
    EXPECT_EQ(callbacks, 0) << "the coins are still flying";
    // Steps of 0.02 s, at most 200 of them, stop on the one that brings the callback. The second
    // tap then falls right behind it, when a button still in place could count twice.
    for (int frame = 0; frame < 200 && callbacks == 0; ++frame) app.Run(0.02);
    TapButton("COLLECT");
    app.Run(2);
    EXPECT_EQ(callbacks, 1);
    EXPECT_FALSE(IsOpen() || button || BackKeyBlock::AnyHeld());
    EXPECT_THAT(PanelManager::GetStack(), testing::IsEmpty());
    EXPECT_THAT(sent->Sent(),
                testing::ElementsAre(HasSubstr("level_up str_field0=popup"), HasSubstr("str_field5=200 Coins")));
}

TEST_F(LevelUp, ItemsAndShardsGoOnToTheirOwnPopups) {
    SetRemote("new_gear_header", R"("NEW GEAR")");
    gameContent::Reward gear{.RewardType = gameContent::RewardType::NFT,
                             .Amount = 3,
                             .CharacterType = gameContent::RewardCharacterType::GEAR,
                             .TemplateName = "cap"};
    Reach({Prize(12'500'000, "Coins", "COINS"),
           Prize(3, "Tickets", "TICKETS"),
           Prize(5, "Serve Shards", "SERVE_S"),
           {.reward = gear},
           {.reward = gameContent::Reward{.DisplayName = "Gold"}, .rewardType = "LootBox"}});
    PaintRenderTexturesWhenRead();
    app.Run(2.9);
    SavePictureIfAsked("level-up-confetti");
    app.Run(3);
    EXPECT_TRUE(LabelReading("3 NEW GEARS"));
    EXPECT_TRUE(LabelReading("MYSTERY Gold Lootbox"));
    ExpectNoScreenFaults("level-up-five");
    TapButton("COLLECT");
    app.Run(4);
    // The caller hears back while the gear and the loot box are still being collected, so this
    // callback doesn't mean that the rewards flow is idle.
    EXPECT_EQ(callbacks, 1);
    EXPECT_TRUE(rewards::RewardsFlowManager::IsRewardCollectionInProgress());
}

TEST_F(LevelUp, WithoutItsPanelNobodyIsLeftWaiting) {
    app.Expect("LevelUpPopup is null");
    ContentPanelLookup::panelsLookup->erase(PanelType::LevelUpPopup);
    // With a prize and no oldLevel this level is due, so the call gets as far as needing the
    // panel. Its absence must not cost the caller its callback.
    wallet_and_xp::UserXPResponse xp{.level = 2, .levelRewardPopupDtos = {Prize(1, "Coin", "COINS")}};
    LevelUpViewModel::CheckAndShowLevelUpPopup({}, xp, "", "", "", Count());
    EXPECT_EQ(callbacks, 1);
    EXPECT_THAT(sent->Sent(), testing::IsEmpty());
}

TEST_F(LevelUp, TheSparePopupLeavesAgainstTheWayItCame) {
    auto popup =
        MakeFeaturePopup<LevelUpPopupBase>("Spare", {.title = "Level 5"}, [](LevelUpPopupBase& made, PopupCard& card) {
            Write(card.body, "You have reached a new level.");
            // Both tweens say FromRight, yet the root's x drops below 0 on leaving: the hide type
            // names a direction of travel, not the side to leave by.
            made.showTweenType = made.HideTweenType = ShowTweenTypes::FromRight;
        });
    popup->Show(0);
    ExpectNoScreenFaults("level-up-spare");
    popup->HandleLevelUpdateResponse("");
    app.Run(0.3);
    EXPECT_LT(popup->popupRoot->Place().LocalPosition().x, 0);
}
