/*
 * Checks how profile pictures get onto an image on the screen. The player's own is loaded by
 * ProfilePic from a file on the device or from the user's address, and ProfilePicUpdater shows
 * each change; OthersProfilePicUpdater mostly fetches by address. The tests share one image and a
 * web that answers .png and .gif addresses, and they tell pictures apart by width: 3 for the PNG
 * from the web and 5 for the one written to the device.
 */
#include "game/authentication/pictures/ProfilePic.h"

#include "game/authentication/UserService.h"
#include "game/authentication/pictures/OthersProfilePicUpdater.h"
#include "game/authentication/pictures/ProfileArt.h"
#include "game/authentication/pictures/ProfilePicUpdater.h"
#include "game/core/storage/FileHelper.h"
#include "tests/support/SignedInPlayer.h"
#include "tests/support/TestPictures.h"

namespace profile {
namespace {

using namespace testing;
using authentication::UserService;
using engine::Ref;

class Pictures : public SignedInPlayer {
protected:
    Pictures() {
        app.web.On("GET", ".png", {.status = 200, .body = std::string(AsText(TestPng()))});
        app.web.On("GET", ".gif", {.status = 200, .body = std::string(AsText(TestGif()))});
    }

    /// How often it called back.
    int Load() {
        // The counter is shared because the callback may be kept and called after this method has
        // returned.
        auto calls = std::make_shared<int>();
        ProfilePic::Instance()->Load([calls] { ++*calls; });
        app.Run(0.2);
        return *calls;
    }
    std::vector<std::string> Asked() {
        app.Run(0.2);
        std::vector<std::string> urls;
        // Takes the requests out of the list, so each call tells only what was asked for since the
        // one before.
        for (const WebRequest& request : std::exchange(app.web.requests, {})) urls.push_back(request.url);
        return urls;
    }

    Ref<RawImage> image = SceneObject::Make()->Add<RawImage>();
};

TEST_F(Pictures, TheOwnOneFollowsTheUserUnlessTheDeviceHasOne) {
    image->Owner().Add<ProfilePicUpdater>();
    app.Run(0.1);
    EXPECT_EQ(image->texture, ProfileArt::Default());

    EXPECT_EQ(Load(), 1);
    auto firstFrame = image->texture;
    // Load has already run 0.2 seconds, so the two checks fall at about 0.7 and 1.2 seconds, on
    // either side of the change of frame.
    app.Run(0.5);
    EXPECT_EQ(image->texture, firstFrame) << "a frame a second, whatever the file says";
    app.Run(0.5);
    EXPECT_NE(image->texture, firstFrame);

    ProfilePic::Register();
    UserService::RetrieveUser()->profileImage = "https://pictures.test/me.png";
    // After Register, saving the user is enough to bring in the new picture; nothing here calls
    // Load.
    UserService::SaveUser();
    app.Run(2);
    EXPECT_EQ(image->texture->Width(), 3);
    // The frames of a replaced picture are freed, but the default one is shared and must outlive
    // every change.
    EXPECT_TRUE(firstFrame->Destroyed());
    EXPECT_FALSE(ProfileArt::Default()->Destroyed());

    // The user still has a web address, but a file on the device goes before it.
    FileHelper::WriteByteFile(EncodePng(Bitmap(5, 5)), ProfilePic::Folder, "profile.png");
    EXPECT_EQ(Load(), 1);
    EXPECT_EQ(image->texture->Width(), 5);
    // Written beside the PNG, and the GIF is the one that is taken.
    FileHelper::WriteByteFile(TestGif(), ProfilePic::Folder, "profile.gif");
    Load();
    EXPECT_TRUE(ProfilePic::Instance()->GetProfilePicInfo().IsGif());
}

TEST_F(Pictures, NobodyWaitsForOneThatCannotBeHad) {
    app.web.On("GET", "/gone", {.status = 404});
    app.web.On("GET", "/rubbish", {.status = 200, .body = "rubbish"});
    // A missing page, an answer that is no picture, a text that is no address and no text at all
    // must each call back exactly once, or whoever waits for the picture would wait forever.
    for (const char* url : {"https://pictures.test/gone", "https://pictures.test/rubbish", "no address", ""}) {
        UserService::RetrieveUser()->profileImage = url;
        EXPECT_EQ(Load(), 1) << url;
        EXPECT_THAT(ProfilePic::Instance()->gifTextures, IsEmpty());
    }
}

TEST_F(Pictures, ThoseOfOthersComeFromTheWebAlone) {
    auto widget = image->Owner().Add<OthersProfilePicUpdater>();
    widget->SetPic("https://pictures.test/ann.png", false);
    EXPECT_THAT(Asked(), SizeIs(1));
    // Setting the address that is already shown must not fetch it again.
    widget->SetPic("https://pictures.test/ann.png", false);
    EXPECT_THAT(Asked(), IsEmpty());
    EXPECT_EQ(image->texture->Width(), 3);
    widget->SetPic("", false);
    EXPECT_EQ(image->texture, ProfileArt::Default());
    widget->SetPic("https://pictures.test/ann.png", false);
    // Clearing the picture also forgets its address, so the same one is fetched anew.
    EXPECT_THAT(Asked(), SizeIs(1)) << "the row shows her again";

    authentication::LeanUser user;
    // Neither a file address nor a bare file name may be loaded, since these values belong to
    // other users and must not reach into this device. The callback must stay silent too.
    user.ProfileImage = "file:///etc/secret.png";
    user.ProfileUrl = "pictures.png";
    widget->SetPic(&user, [] { ADD_FAILURE(); });
    EXPECT_THAT(Asked(), IsEmpty());
    EXPECT_EQ(image->texture, ProfileArt::Default());
}

TEST_F(Pictures, TheOwnOneAmongThoseOfOthersFollowsTheUserUntilAnotherTakesItsPlace) {
    auto widget = image->Owner().Add<OthersProfilePicUpdater>();
    // The widget gets the player's own picture here instead of an address, which ties it to later
    // loads.
    widget->SetPic(ProfilePic::Instance()->GetProfilePicInfo());
    FileHelper::WriteByteFile(EncodePng(Bitmap(5, 5)), ProfilePic::Folder, "profile.png");
    // Loads twice, because the widget has to go on following after the first change.
    for (int load = 0; load < 2; ++load) {
        Load();
        EXPECT_EQ(image->texture->Width(), 5) << load;
    }
    widget->SetUnknownPic();
    // Another picture has taken the place, so this load must no longer reach the widget.
    Load();
    EXPECT_EQ(image->texture, ProfileArt::UnknownPlayer());
}

TEST_F(Pictures, OneThatComesTooLateIsNotShown) {
    auto widget = image->Owner().Add<OthersProfilePicUpdater>();
    widget->SetPic("https://pictures.test/ann.png", false);
    // No time has passed since the request, so its answer is still to come when the unknown player
    // replaces it.
    widget->SetUnknownPic();
    // This load starts before the file exists and is overtaken by the one after it. Its late
    // answer must not replace the picture of width 5.
    ProfilePic::Instance()->Load();
    FileHelper::WriteByteFile(EncodePng(Bitmap(5, 5)), ProfilePic::Folder, "profile.png");
    Load();
    EXPECT_EQ(image->texture, ProfileArt::UnknownPlayer());
    EXPECT_EQ(ProfilePic::Instance()->GetProfilePicInfo().gifTexList[0].texture->Width(), 5);
}

TEST_F(Pictures, AChampsPortraitLiesBesideItsPicture) {
    auto widget = image->Owner().Add<OthersProfilePicUpdater>();
    // "_Profile" goes before the extension, unless the name already has it or is the default
    // character. The folder v1.2 shows that the last dot counts; splitting at the first would give
    // "v1_Profile.2/1825.png".
    const std::pair<std::string, std::string> cases[] = {{"v1.2/1825.png", "v1.2/1825_Profile.png"},
                                                         {"7_Profile.png", "7_Profile.png"},
                                                         {"defaultCharacter.png", "defaultCharacter.png"}};
    for (const auto& [picture, portrait] : cases) {
        widget->SetNFTPic("https://pictures.test/" + picture, nullptr);
        EXPECT_THAT(Asked(), ElementsAre("https://pictures.test/" + portrait));
    }
}

}
}
