/*
 * Exercises what the app remembers of the signed-in player, against a test app and, for most
 * tests, a signed-in ApiTest fixture. The user handed out by UserService is shared state: a test
 * changes its fields and the next static query answers by them, without a save in between. Saving
 * spreads the user over stored keys that the rules read through ReaderWriter, and logging out
 * empties both. LeanUser is compared with the same signed-in user, so those tests sign in first.
 */
#include "game/authentication/UserService.h"

#include "engine/date/Now.h"
#include "engine/device/Device.h"
#include "engine/storage/Preferences.h"
#include "game/authentication/LeanUser.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/character/MatchMakingCharacterConfig.h"
#include "game/common/gameInteraction/UserInfo.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/ui/SharedViews.h"
#include "game/ui/popup/CommonPopUps.h"
#include "game/ui/popup/PopUp.h"
#include "tests/support/ApiTest.h"
#include "tests/support/Screens.h"

using namespace engine;
using namespace common;
using namespace core;
using namespace authentication;

// Without a user the registered and the guest query are both false, so neither is the negation of
// the other. Saving in this state must write no key at all.
TEST(UserService, NobodyIsSignedInAtFirst) {
    TestApp app;
    EXPECT_TRUE(UserService::GetUserId().IsNone());
    EXPECT_FALSE(UserService::IsRegisteredUser());
    EXPECT_FALSE(UserService::IsGuestUser());
    EXPECT_EQ(UserService::GetUserCountryCode(), "US");
    EXPECT_EQ(UserService::GetPhoneNumberForBi(), "-1");
    UserService::SaveUser();
    EXPECT_TRUE(Prefs().Keys().empty());
}

TEST_F(ApiTest, GuestsHaveNeitherPhoneNorMail) {
    SignIn();
    auto user = UserService::RetrieveUser();
    // The pointer leads to the user that UserService itself asks, so the change counts at once.
    // With phone and mail both empty he is a guest, and a mail alone ends that.
    user->phone = "";
    EXPECT_TRUE(UserService::IsGuestUser());
    user->email = "a@b.example";
    EXPECT_FALSE(UserService::IsGuestUser());
    user->phone = "+1 555";
    EXPECT_EQ(UserService::GetPhoneNumberForBi(), "db8a7fb0d176af0748f96b8507fa8dac892a5dc3f085f9c135a160f1d2944f32");
}

TEST_F(ApiTest, RulesReadWhoTheUserIs) {
    SignIn();
    Json data = ReaderWriter::GetData<Json>(Constant::USER_JSON_LOGIC);
    // Compares raw text, so the order of the members, the written nulls and the form 1.0 count
    // too. What follows this beginning is left open.
    EXPECT_THAT(data.ToString(), testing::StartsWith(R"({"wallet":0,"depositWinAmount":0,"userId":"42","currency":)"
                                                     R"("QEL","userRole":null,"countryCode":null,"dsi":1.0,)"));
    EXPECT_TRUE(ReaderWriter::GetBool(Constant::FUE_TUTORIAL_COMPLETE));
}

TEST_F(ApiTest, ANewPlayersFinishedLessonStaysFinishedWhenHisProfileIsSaved) {
    auto newcomer = std::make_shared<AppUser>();
    newcomer->isNew = true;
    newcomer->user = std::make_shared<User>();
    newcomer->user->id = "43";
    UserService::SaveUser(newcomer);
    EXPECT_TRUE(ReaderWriter::GetBool(Constant::SHOULD_SHOW_FUE));
    EXPECT_FALSE(ReaderWriter::GetBool(Constant::FUE_TUTORIAL_COMPLETE));
    ReaderWriter::SetBool(Constant::FUE_TUTORIAL_COMPLETE, true);
    // The copy is another AppUser that still says isNew. Saving it must not reset the lesson to
    // unfinished, as the first save did.
    UserService::SaveUser(std::make_shared<AppUser>(*newcomer));
    EXPECT_TRUE(ReaderWriter::GetBool(Constant::FUE_TUTORIAL_COMPLETE));
}

TEST_F(ApiTest, ALogOutLeavesNothingOfTheUser) {
    SignIn();
    UserService::UpdateJWTAuthToken("legacy");
    UserService::SaveSuggestedUserName("Ann");
    // The one key that has to outlive the log-out. The exact list of keys below fails if it is
    // lost or if anything else stays.
    ReaderWriter::SaveData("STRELL_DEVICE_ID_KEY", "device");
    ui::MakeSharedViews();
    app.Step(0);
    UserService::LogOutUser();
    app.Run(0.1); // nobody answers
    EXPECT_THAT(Prefs().Keys(), testing::ElementsAre("STRELL_DEVICE_ID_KEY"));
    EXPECT_FALSE(UserService::RetrieveAppUser());
    EXPECT_FALSE(UserService::GetRenewedJwtDto());
    EXPECT_TRUE(UserService::RetrieveJWTAuthToken().IsNone());
    EXPECT_TRUE(UserService::GetSuggestedUserName().IsNone());
    // A save after the log-out must not bring the user back from some leftover copy.
    UserService::SaveUser();
    EXPECT_FALSE(UserService::IsRegisteredUser());
    EXPECT_EQ(ui::PopUp::lastUsedConfig->title, "Sign-in Required");
    app.Run(0.3);
    TapButton("Exit");
    EXPECT_TRUE(app.Quitting());
}

TEST_F(ApiTest, AReferralCodeCanBeEnteredForAWhile) {
    LoadRemoteSettings(
        {{"enabled_referral", "true"}, {"referral_reward", R"({"allowedTimeToAddReferralCode": 604800000})"}});
    SignIn();
    auto user = UserService::RetrieveUser();
    // The allowed time is 604800000 ms, which is 604800 s. An account 604799 s old has 1 s left
    // and shows the dot; at 604800 s nothing is left and the dot is gone.
    struct {
        int64_t age;
        float left;
    } cases[] = {{604'799, 1}, {604'800, 0}, {0, 604'800}};
    for (auto [age, left] : cases) {
        // The creation time is kept in milliseconds, while ages and remaining time are in seconds.
        user->createdAt = (UtcNow().UnixSeconds() - age) * 1000;
        EXPECT_EQ(UserService::GetRemainingTimeForReferRedDot(), left);
        EXPECT_EQ(UserService::ShouldShowRedDotForReferral(), left > 0);
    }
    // The last case left the account brand new with its full time, so only the code entered here
    // can turn the dot off.
    user->referralCode = "FRIEND";
    EXPECT_FALSE(UserService::ShouldShowRedDotForReferral());
}

TEST(User, KnowsTheirAge) {
    TestApp app;
    // 330 minutes put the local time at +05:30, which is the offset that the stored birth date
    // carries.
    app.clock.zone = std::chrono::minutes(330);
    User user;
    EXPECT_FALSE(user.GetAge());
    user.UpdateDOB(DateTime(1990, 5, 1));
    EXPECT_EQ(user.birthDate, "1990-05-01 00:00:00+0530");
    EXPECT_EQ(user.GetDOB(), DateTime(1990, 5, 1));
    // The day before the thirtieth birthday still gives 29, the birthday itself 30. Midnight UTC
    // is 05:30 in this zone, so the local date is the same day.
    for (auto [day, age] : {std::pair(std::chrono::April / 30 / 2020, 29), {std::chrono::May / 1 / 2020, 30}}) {
        app.clock.utc = std::chrono::sys_days(day);
        EXPECT_EQ(user.GetAge(), age);
    }
}

TEST_F(ApiTest, ALeanUserStandsForAPlayerOfAMatch) {
    SignIn();
    LeanUser self(*UserService::RetrieveUser());
    EXPECT_TRUE(self.IsSelf());
    EXPECT_EQ(self.GetUserInfo().userName, "user-42");
    EXPECT_EQ(self.GetUserInfo("7").gameUserId, "7");
    EXPECT_EQ(self.GetUserInfo().abandonGameLevel, 1);
    EXPECT_NE(self.GetUserInfo().profileUrl, "");
    // Whether it is the player himself is decided by the id at each call, so changing the id is
    // enough.
    self.UserId = "43";
    EXPECT_FALSE(self.IsSelf());
}

TEST_F(ApiTest, PlayersShowTheirChamp) {
    SignIn();
    // The champ is JSON text inside a member of another JSON text, hence the two nested writes.
    auto shown = [](const std::string& champId) {
        character::CharacterModelInfoData champ;
        champ.characterId = champId;
        return WriteJson(character::MatchMakingCharacterConfig{.character = WriteJson(champ)});
    };
    UserService::RetrieveUser()->customGameData = shown("mine");
    struct {
        Text data;
        std::string champId;
    } cases[] = {{shown("theirs"), "theirs"}, {Text::None(), "mine"}, {"{}", "none"}, {"rubbish", "none"}};
    // A player without any data gets the champ of the signed-in user. Data that is there but empty
    // or unreadable gives no champ, and must not fall back on "mine".
    for (const auto& [data, champId] : cases) {
        LeanUser player;
        player.CustomGameData = data;
        auto champ = player.GetCharacterModelData();
        EXPECT_EQ(champ ? champ->characterId.Str() : "none", champId) << data.Str();
    }
}

TEST_F(ApiTest, ASignInLeavesNoTokenInTheStoredUser) {
    UserService::SaveUser(FromJson<std::shared_ptr<AppUser>>(R"({"user": {"id": "7", "refreshToken": "secret"}})"));
    EXPECT_EQ(UserService::GetUserId(), "7");
    // Looks through every stored value and not just the user's own, since the token could have
    // been copied under another key.
    for (const auto& key : Prefs().Keys()) EXPECT_FALSE(Contains(Prefs().GetText(key), "secret")) << key;
}
