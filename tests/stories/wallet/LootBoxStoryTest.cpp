/*
 * Collects a mint pass and a loot box over the lobby and checks that the chest reveals the gear
 * pushed by the server. The push comes first, then the rewards are collected, and the taps lead
 * through the chest to the pass.
 */
#include "game/authentication/UserService.h"
#include "game/backend/realtime/RealTime.h"
#include "game/rewards/RewardsFlowManager.h"
#include "tests/support/TestPhone.h"

using gameContent::RewardType;

TEST(LootBoxStory, AChestOverTheLobbyShowsWhatTheServerPushed) {
    TestPhone phone(TestPhone::Wire::Memory);
    phone.LaunchSignedIn();
    phone.Run(2);
    const std::string me = authentication::UserService::GetUserId();
    phone.Server()([&](backend::Backend& backend) {
        // The box name "weekly" is the same as the Name of the LootBox reward below.
        backend.Get<backend::RealTime>().PushCommand(me, "LOOTBOX_REWARD_COMMAND_V2", R"({"lootboxRewardResponses": [
            {"lsMessageId": "1", "lootBoxData": {"name": "weekly"}, "rewards": [
                {"rewardType": "NFT", "nftType": "GEAR", "templateName": "sun_visor", "grade": 1}]}]})");
    });
    int callbacks = 0;
    rewards::RewardsFlowManager::CollectRewards(
        {{.rewardType = RewardType::MintPass, .amount = 1},
         {.Name = "weekly", .DisplayName = "Champ_Bronze", .rewardType = RewardType::LootBox}},
        [&] { ++callbacks; }, "QUEST\nREWARD");

    // The chest opens first although the pass stands before it in the list.
    phone.WaitForButton("Tap to open");
    phone.Tap("Tap to open");
    phone.WaitForButton("Continue");
    EXPECT_TRUE(engine::LabelReading("SUNDAY VISOR"));
    engine::SavePictureIfAsked("lobby-chest");
    phone.Tap("Continue");
    phone.WaitForButton("Collect");
    engine::ExpectNoScreenFaults("lobby-pass");
    phone.Tap("Collect");
    phone.Run(2);
    // Two rewards were shown, but the callback belongs to the whole collection and runs once.
    EXPECT_EQ(callbacks, 1);
    engine::SavePictureIfAsked("lobby-after");
}
