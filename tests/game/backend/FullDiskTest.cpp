#include <filesystem>

#include "engine/picture/Png.h"
#include "game/api/AppModule.h"
#include "game/profile/picture/GetImageUploadUrlResponse.h"
#include "tests/game/backend/MatchCalls.h"

using namespace engine;

namespace {

class FullDisk : public MatchCalls {
protected:
    /// Small files still fit; this one doesn't.
    template <class Action>
    void WhileNotSaved(const std::string& name, const Action& act) {
        std::filesystem::path file = server.Folder() + "/data/" + name, aside = file.string() + ".aside";
        std::filesystem::rename(file, aside);
        std::filesystem::create_directory(file);
        act();
        std::filesystem::remove(file);
        std::filesystem::rename(aside, file);
    }
};

TEST_F(FullDisk, AWonStageIsPaidOnceWhenThePhoneAsksAgain) {
    Phone ann = Join(Ann);
    const std::string story = "games/story-mode/apps/{app}/users/{user}/";
    auto items = [&] {
        return Read(Ask(ann.player, "GET", "character/apps/{app}/users/{user}/fetchUserCharacters")).Items().size();
    };
    size_t before = items();
    int coins = Coins(ann);
    // The fourth stage brings a cap too.
    for (const char* file : {"wallets.json", "story.json", "careers.json", "story.json"}) {
        SCOPED_TRACE(file);
        std::string key = Read(Ask(ann.player, "POST", story + "startStage", "null"))["stageGameKey"].AsText();
        std::string end = Json().Set("stageGameKey", key).Set("winStatus", 1).ToString();
        WhileNotSaved(file, [&] { EXPECT_EQ(Ask(ann.player, "POST", story + "endStage", end).status, 500); });
        Read(Ask(ann.player, "POST", story + "endStage", end));
    }
    EXPECT_EQ(Read(Ask(ann.player, "GET", story + "userProgress"))["currentStageLevel"].AsInt(), 5);
    EXPECT_EQ(Coins(ann), coins + 200);
    EXPECT_EQ(items(), before + 1);
}

TEST_F(FullDisk, AMatchBringsItsPrizeOrGivesTheFeeBack) {
    const std::pair<const char*, int> cases[] = {{"wallets.json", 0}, {"entries.json", 80}};
    Phone ann = Join(Ann);
    for (const auto& [file, gain] : cases) {
        SCOPED_TRACE(file);
        int coins = Coins(ann);
        StartAlone(ann, ForCoins);
        WhileNotSaved(file, [&] { Say(ann, "GAME_END", 5), Say(ann, "EXP_SCORE", 2, ann.match.players.at(1).UserId); });
        EXPECT_THAT(Heard(ann), testing::IsEmpty()) << "she hasn't heard a result";
        Restart();
        EXPECT_EQ(Coins(ann), coins + gain);
        ann = Join(Ann);
    }
}

TEST_F(FullDisk, APictureStaysUntilItsSuccessorIsSaved) {
    Player ann = SignIn(Ann);
    const std::string here = api::AppModule::GetBaseAPIUrl("");
    auto choose = [&] {
        auto address = FromJson<profile::GetImageUploadUrlResponse>(
            Read(Ask(ann, "GET", "user-management/user/{user}/getImageUploadUrl?imageType=png")));
        Read(Send("PUT", address.preSignedUrl.substr(here.size()), "", AsText(EncodePng({8, 8}))));
        Json user = Json().Set("profileImage", address.imagePath);
        return Ask(ann, "PATCH", "user-management/users/{user}", Json().Set("user", user).ToString()).status;
    };
    EXPECT_EQ(choose(), 200);
    WhileNotSaved("users.json", [&] { EXPECT_EQ(choose(), 500); });
    std::string shown = SignIn(Ann).appUser->user->profileImage;
    EXPECT_EQ(Send("GET", shown.substr(here.size())).status, 200);
}

}
