/*
 * Takes the disk's room away for a while and checks that a call which can't be saved neither pays
 * nor loses anything. Each test makes its call while a SmallDisk of size zero lives, expects
 * status 500 or silence, and goes on once that object is gone. The balances, items and pictures
 * that are read afterwards show whether the failed attempt has left a trace.
 */
#include "engine/picture/Png.h"
#include "game/api/AppModule.h"
#include "game/profile/picture/GetImageUploadUrlResponse.h"
#include "tests/engine/storage/SmallDisk.h"
#include "tests/game/backend/MatchCalls.h"

using namespace engine;

namespace {

class WithoutRoom : public MatchCalls {};

TEST_F(WithoutRoom, AWonStageIsPaidOnceWhenThePhoneAsksAgain) {
    Phone ann = Join(Ann);
    const std::string story = "games/story-mode/apps/{app}/users/{user}/";
    auto items = [&] {
        return Read(Ask(ann.player, "GET", "character/apps/{app}/users/{user}/fetchUserCharacters")).Items().size();
    };
    size_t before = items();
    int coins = Coins(ann);
    // The fourth stage brings a cap too.
    for (int stage = 1; stage <= 4; ++stage) {
        std::string key = Read(Ask(ann.player, "POST", story + "startStage", "null"))["stageGameKey"].AsText();
        std::string end = Json().Set("stageGameKey", key).Set("winStatus", 1).ToString();
        Pass(60);
        {
            // The shortage lasts as long as this block. The same body with the same key is sent
            // again behind it, and must then be answered.
            SmallDisk full(0);
            EXPECT_EQ(Ask(ann.player, "POST", story + "endStage", end).status, 500);
        }
        Read(Ask(ann.player, "POST", story + "endStage", end));
    }
    EXPECT_EQ(Read(Ask(ann.player, "GET", story + "userProgress"))["currentStageLevel"].AsInt(), 5);
    // The four stages bring 200 coins and one item altogether. An attempt that failed and was
    // booked nevertheless would show as more.
    EXPECT_EQ(Coins(ann), coins + 200);
    EXPECT_EQ(items(), before + 1);
}

TEST_F(WithoutRoom, AMatchIsConcludedOnceThereIsRoomOrGivesTheFeeBack) {
    for (bool isKilled : {false, true}) {
        SCOPED_TRACE(isKilled);
        Phone ann = Join(Ann);
        int coins = Coins(ann);
        StartAlone(ann, ForCoins);
        {
            SmallDisk full(0);
            // Both scores are told, hers and the bot's, so only the missing room holds the result
            // back.
            Say(ann, "GAME_END", 5), Say(ann, "EXP_SCORE", 2, ann.match.players.at(1).UserId);
            Wait(3);
            EXPECT_THAT(Heard(ann), testing::IsEmpty()) << "she hasn't heard a result";
            if (isKilled) server.Kill();
        }
        if (isKilled) {
            Restart();
            ann = Join(Ann);
        } else {
            Wait(2);
            EXPECT_THAT(Heard(ann), testing::ElementsAre("GAME_RESULT"));
        }
        // The fee is 100 and the prize 180: a finished match leaves 80 more, a killed one gives
        // the fee back.
        EXPECT_EQ(Coins(ann), coins + (isKilled ? 0 : 80));
    }
}

TEST_F(WithoutRoom, APictureStaysUntilItsSuccessorIsSaved) {
    Player ann = SignIn(Ann);
    const std::string here = api::AppModule::GetBaseAPIUrl("");
    auto send = [&] {
        auto address = FromJson<profile::GetImageUploadUrlResponse>(
            Read(Ask(ann, "GET", "user-management/user/{user}/getImageUploadUrl?imageType=png")));
        Read(Send("PUT", address.preSignedUrl.substr(here.size()), "", AsText(EncodePng({8, 8}))));
        return Json().Set("user", Json().Set("profileImage", address.imagePath)).ToString();
    };
    Read(Ask(ann, "PATCH", "user-management/users/{user}", send()));
    // The second picture is uploaded while there is room, so only the change of the profile fails.
    std::string choice = send();
    {
        SmallDisk full(0);
        EXPECT_EQ(Ask(ann, "PATCH", "user-management/users/{user}", choice).status, 500);
    }
    std::string shown = SignIn(Ann).appUser->user->profileImage;
    EXPECT_EQ(Send("GET", shown.substr(here.size())).status, 200);
}

}
