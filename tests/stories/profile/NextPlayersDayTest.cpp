/*
 * Checks what must not pass from one player to the next on the same phone. The tests share a
 * pattern: Launch brings in the guest, something of his is used up or stored, SwitchToAccount
 * changes the player, and the same thing is looked at again. Where it can be seen beforehand, the
 * guest's state is checked before the switch too, since otherwise the second check could pass
 * without anything having been reset.
 */
#include "game/authentication/UserService.h"
#include "game/backend/spinner/Spinner.h"
#include "game/character/CharacterModelInfo.h"
#include "game/character/CharactersModelInfoUseCase.h"
#include "game/core/device/BackKeyBlock.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/core/time/TimeUtility.h"
#include "game/core/utilities/Utility.h"
#include "game/gear/GearNotificationHelper.h"
#include "game/inventory/filter/FilterStore.h"
#include "game/match/simulation/GameInstance.h"
#include "game/spinner/ProfileBadges.h"
#include "game/story/StoryMissionService.h"
#include "game/wallet_and_xp/boosters/StoredBoost.h"
#include "tests/stories/profile/ProfileTest.h"
#include "tests/support/Guest.h"

namespace profile {
namespace {

/// A guest has used up his day on this phone, and then signs in to an account that was there before.
class NextPlayersDay : public ProfileTest {
protected:
    // The signed-in launch comes first so that the account exists before the guest arrives. This
    // is a method and not a constructor because one test has to shorten the matches before the
    // game starts.
    void Launch() {
        phone.LaunchSignedIn();
        phone.Kill({});
        LaunchAsGuest(phone);
        Utility::SetFueMatchCompleted();
    }
};

TEST_F(NextPlayersDay, HasItsFreeSpinAndNoBoost) {
    static constexpr int XpBooster = 2;
    Launch();
    // Fixes the outcome of the spin on the server, so that the guest surely wins a boost that
    // could be carried over.
    phone.Server()(
        [](backend::Backend& server) { server.Get<backend::Spinner>().pick = [](auto&) { return XpBooster; }; });
    OpenProfile();
    phone.Tap("FREE SPIN");
    phone.Tap("FREE");
    phone.Tap("CLAIM");
    // The back key is blocked while the spin plays out; pressed earlier, it would not leave the
    // screen.
    phone.WaitFor("the spin's end", [] { return !BackKeyBlock::AnyHeld(); }, 60);
    phone.Run(0.5);
    phone.PressBack();
    SwitchToAccount(phone);
    // An end that isn't later than the server's time means that no boost is running.
    EXPECT_LE(wallet_and_xp::StoredBoost::Of(gameContent::RewardType::XPMultiplier).End(),
              TimeUtility::GetServerTime());
    OpenProfile();
    EXPECT_TRUE(phone.Shows("FREE SPIN"));
}

TEST_F(NextPlayersDay, HasItsFreeGift) {
    using launchpad::ProfileNotificationBase;
    Launch();
    OpenProfile();
    phone.Tap("CLAIM");
    phone.Run(1);
    EXPECT_GT(ProfileNotificationBase::GetTimeUntilFreeClaim(), 0);
    SwitchToAccount(phone);
    EXPECT_LE(ProfileNotificationBase::GetTimeUntilFreeClaim(), 0);
}

TEST_F(NextPlayersDay, DoesNotMakeHimABeginner) {
    Launch();
    OpenProfile();
    // The guest's count of 0 is what would make the next player a beginner if it stayed on the
    // phone.
    EXPECT_EQ((*match::GameInstance::KeptMatchCount)(), 0);
    SwitchToAccount(phone);
    EXPECT_GT((*match::GameInstance::KeptMatchCount)(), 0);
}

TEST_F(NextPlayersDay, BeginsWithoutTheFormerPlayersStoryWin) {
    Launch();
    // With a status of 0 the win isn't delivered. The count of one call at the end shows that it
    // isn't sent again in the next player's name.
    Answer("POST", "endStage", 0);
    story::StoryMissionService::Instance()->EndMissionMatch({"key", 1, 5, {}, 61, false});
    phone.Run(1);
    SwitchToAccount(phone);
    EXPECT_EQ(phone.CountCalls("endStage"), 1u);
}

TEST_F(NextPlayersDay, HasItsDailyContest) {
    ShortenMatches(phone);
    Launch();
    TapEvent(phone, "Daily Duel");
    PlayUntilResult(phone);
    LeaveResult(phone);
    phone.WaitForText("Comeback again for a exciting new category");
    SwitchToAccount(phone);
    phone.Tap("Contests");
    // Gives the contests time to appear, as the missing text would prove nothing on a screen that
    // is still empty.
    phone.Run(2);
    EXPECT_FALSE(phone.Shows("Comeback again for a exciting new category"));
}

TEST_F(NextPlayersDay, ShowsAllHisChampsAndTellsHimOnlyOfHisOwn) {
    using gear::GearNotificationHelper;
    // Asks for the instance at every use, so no pointer from before the switch is kept.
    auto store = [] { return character::CharacterModelInfo::Instance(); };
    Launch();
    // This filter leaves the guest with an empty list. The new player's list must be as long as
    // that of all revealed champs, which shows that the filter is gone.
    inventory::FilterStore::Keep(inventory::FilterScreenName::ChampInventory, {.Grades = {7}});
    EXPECT_THAT(store()->SortCharactersInInventory(), testing::IsEmpty());
    GearNotificationHelper::AddNewNftIds("the guest's");
    GearNotificationHelper::NewGearLists->insert(gear::GearCategory::HEAD);
    character::Item sold = store()->Revealed().back();
    (*character::CharactersModelInfoUseCase::NftSoldMsgEvent)(
        {.CharacterId = sold->characterId, .CharacterType = sold->characterType});
    ASSERT_THAT(store()->SoldNftInfoDatas, testing::SizeIs(1));
    SwitchToAccount(phone);
    EXPECT_THAT(store()->SoldNftInfoDatasForInventory, testing::IsEmpty());
    EXPECT_THAT(store()->SortCharactersInInventory(), testing::SizeIs(store()->Revealed().size()));
    EXPECT_THAT(GearNotificationHelper::GetSavedNftIds(), testing::IsEmpty());
    EXPECT_THAT(*GearNotificationHelper::NewGearLists, testing::IsEmpty());
}

TEST_F(NextPlayersDay, KnowsNothingOfTheFormerPlayersNameAndRewardsButTheVolumeStays) {
    Launch();
    const char* Volume = "MUSIC_AUDIO_LEVEL";
    const std::vector<std::string> keys{
        "USER_CLAIM_PREMIUM_QUEST", "PROFILE_REWARD_AWARDED", "SHOWN_REWARD_POPUP",   "temporary_first_name",
        "temporary_last_name",      "user_mission_progress",  "redeemedStarterOffer", Volume};
    for (const std::string& key : keys) ReaderWriter::SaveData(key, "1");
    std::vector<std::string> left;
    // The keys are looked at in the very moment the user changes, before the new player's own
    // session can write them again. As the list must hold the volume exactly once, the test also
    // fails if the event never comes.
    Subscription change = authentication::UserService::OnUserChanged->Add([&](const std::string&) {
        for (const std::string& key : keys)
            if (ReaderWriter::HasData(key)) left.push_back(key);
    });
    SwitchToAccount(phone);
    EXPECT_THAT(left, testing::ElementsAre(Volume));
}

}
}
