/*
 * Drives the profile's editing flow and checks the outcome on three sides: the screen, the phone's
 * own user and the user stored on the server. The fixture opens the profile page on a launched
 * phone, so a test begins one tap away from the flow of names, gender, birth date and picture.
 * Several tests hold, replace or pass on web calls to decide when and how a save is answered.
 * Others skip the screens and write to the user or call the use cases directly, which brings them
 * straight to the step they are about. The last test builds its own phone, as it needs a real
 * connection.
 */
#include <random>

#include "engine/date/Now.h"
#include "engine/picture/Png.h"
#include "game/authentication/pictures/ProfilePic.h"
#include "game/backend/games/Players.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/configuration/LinkAttribution.h"
#include "game/core/device/FakeNativeDevice.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/profile/date/DateSelector.h"
#include "game/profile/date/wheel/ScrollView.h"
#include "game/profile/edit/EditProfileCoordinator.h"
#include "game/profile/edit/EditProfileProgressHandler.h"
#include "game/profile/edit/EditProfileUseCase.h"
#include "game/profile/picture/ChooseProfilePicPanel.h"
#include "game/profile/picture/FakeDevicePictures.h"
#include "game/profile/picture/UploadUserProfileImageUseCase.h"
#include "game/ui/panel/UiManager.h"
#include "game/ui/popup/PopUp.h"
#include "game/wallet_and_xp/Wallet.h"
#include "game/wallet_and_xp/location/LocationAndAgeHelper.h"
#include "tests/stories/profile/ProfileTest.h"
#include "tests/support/Touch.h"

namespace profile {
namespace {

class EditProfile : public ProfileTest {
protected:
    EditProfile() {
        LaunchAsRegular(phone);
        OpenProfile();
    }

    // Types 17 letters as the last name, more than the profile keeps; the first test relies on the
    // cut to "Featherstonehau", which has 15.
    void EnterNames() {
        phone.WaitForPanel(PanelType::FirstAndLastNamePopup);
        phone.Type("Zoë Maximilian");
        phone.Tap("Last name");
        phone.Type("Featherstonehaugh");
    }
    // The comparison covers the whole panel stack, so a popup left under or over the lobby fails
    // it too. The run before it gives closing panels time to go.
    void ExpectOnlyTheLobby() {
        phone.Run(1);
        EXPECT_THAT(PanelManager::GetStack(), testing::ElementsAre("LaunchpadPanel"));
        phone.WaitForButton("Home");
    }
    // The check answers through its callback, possibly long after this method has returned, and
    // writes into the caller's vector by reference. That vector must therefore outlive the check.
    // The returned selector is the panel now on screen.
    DateSelector& AskForAge(std::vector<bool>& answers) {
        (*splash::LocationAndAgeHelper::CheckAgeRequirement)([&](bool ok) { answers.push_back(ok); }, "battle_entry");
        phone.WaitForPanel(PanelType::DateSelectorPanel);
        return *PanelManager::LastShownPanel().As<DateSelector>();
    }
    void ChoosePicture() {
        ChooseProfilePicPanel::Open();
        phone.Tap("Gallery");
        phone.Tap("Use picture");
        phone.Run(1);
    }
    static int Coins() { return wallet_and_xp::Wallet::Instance()->GetVirtualWallet()->Amount; }
    static const Texture& OwnPicture() { return *ProfilePic::Instance()->GetProfilePicInfo().gifTexList[0].texture; }

    // As a member with an initializer it is set up before the constructor's body runs, so the fake
    // pictures are in place before the game launches.
    std::shared_ptr<FakeDevicePictures> pictures = FakeDevicePictures::Use();
};

TEST_F(EditProfile, FourStepsCompleteTheProfileAndItsRewardIsPaidOnce) {
    int before = Coins();
    Vec2 button = phone.WaitForButton("Edit profile");
    // Both fingers land on the same button, yet the flow may open just once. A second one would
    // leave its panels behind for ExpectOnlyTheLobby to find at the end.
    phone.TapWithTwoFingers(button, button);
    EnterNames();
    ExpectNoScreenFaults("step-names");
    phone.Tap("Next");
    phone.Tap("Non-binary");
    EXPECT_EQ(Page().fullNameText->text, "Zoë Maximilian Featherstonehau");
    ExpectNoScreenFaults("step-gender");
    phone.Tap("Next");
    phone.WaitForPanel(PanelType::DateSelectorPanel);
    auto strip = PanelManager::LastShownPanel()->Owner().GetInChildren<EditProfileProgressHandler>();
    // This is the third of four steps. Two are done, and the slider stands at 2/3 rather than 2/4,
    // so it is full on the last step.
    EXPECT_FLOAT_EQ(strip->progressSlider->Value(), 2 / 3.0f);
    // Year and month are tapped but no day, which is why the stored date below is the first of
    // March.
    phone.Tap("1998");
    phone.Tap("Mar");
    ExpectNoScreenFaults("step-date");
    phone.Tap("Confirm");
    phone.WaitForPanel(PanelType::ProfilePicSelectionPanel);
    ExpectNoScreenFaults("step-picture");
    phone.Tap("Add picture");
    phone.WaitForPanel(PanelType::ChooseProfilePicPanel);
    ExpectNoScreenFaults("picture-choose");
    // Going back from the chooser must lead to the picture step and not out of the flow; the next
    // tap on "Add picture" depends on it.
    phone.PressBack();
    phone.Tap("Add picture");
    phone.Tap("Camera");
    phone.Tap("+");
    ExpectNoScreenFaults("picture-crop");
    phone.Tap("Use picture");
    phone.WaitForText("Profile complete");
    phone.Run(1);
    ExpectNoScreenFaults("step-reward");
    phone.Tap("Collect");
    phone.Run(0.3);
    SavePictureIfAsked("step-reward-flight");
    phone.Run(2);
    ExpectOnlyTheLobby();
    EXPECT_FALSE(phone.Shows("Profile complete"));
    EXPECT_EQ(*UiManager::CurrentUiPage, UiPage::Playground);

    authentication::User stored = OnServer();
    EXPECT_EQ(stored.gender, "NON_BINARY");
    EXPECT_EQ(stored.GetDOB(), DateTime(1998, 3, 1));
    EXPECT_EQ(Coins(), before + 100);
    OpenProfile();
    EXPECT_FALSE(phone.Shows("Edit profile"));
    ExpectNoScreenFaults("profile-complete");
    // A new picture on a complete profile is saved but pays nothing: the coins stay at the 100
    // above the start. Starting the flow once more must then open no step at all.
    ChoosePicture();
    EXPECT_NE(OnServer().profileImage, stored.profileImage);
    EXPECT_EQ(Coins(), before + 100);
    std::make_shared<EditProfileCoordinator>()->EditProfile();
    ExpectOnlyTheLobby();
}

TEST_F(EditProfile, WhatTheServerDoesNotTakeIsNotKeptAndCanBeSentAgain) {
    phone.Tap("Edit profile");
    EnterNames();
    // The cases are a server error, a body that is no JSON, JSON without a user in it, and a
    // status of 0. After each one the phone must have dropped the name it tried to save, while the
    // form keeps the typed text, so "Next" can send it again without more typing.
    for (auto [status, body] : {std::pair(500, ""), {200, "rubbish"}, {200, "{}"}, {0, ""}}) {
        Answer("PATCH", "/users/", status, body);
        phone.Tap("Next");
        phone.WaitFor("a popup", &PopUp::IsPopUpShowing);
        phone.Run(1);
        phone.PressBack();
        EXPECT_TRUE(Self().firstName.IsEmpty()) << status << body;
    }
    // Lets the real server answer this call again; until then the last scripted answer would stay
    // in force.
    PassOn("PATCH", "/users/");
    phone.Tap("Next");
    phone.WaitForPanel(PanelType::GenderSelectionPopup);
}

// Two saves overlap here: the picture's goes out first but is answered last, and its answer
// describes the user as he was before he had a name. Taking that answer over whole would erase the
// name saved in between.
TEST_F(EditProfile, HisNameOutlastsTheSlowAnswerToAPictureThatHeChoseBefore) {
    phone.Web().Hold("user-management/users/");
    ChoosePicture();
    // Hands the held request to the server by hand and keeps the answer. This must happen before
    // the name is sent, or the answer would already contain it.
    WebResponse early = phone.PassOn(phone.Web().requests.back());
    // Replaces the hold with a pattern that new requests don't match: the name's save gets through
    // while the picture's stays held.
    phone.Web().Hold("only what was sent");
    phone.Tap("Edit profile");
    EnterNames();
    phone.Tap("Next");
    phone.WaitForPanel(PanelType::GenderSelectionPopup);
    phone.Web().On("PATCH", "/users/", early);
    phone.Web().Release();
    phone.Run(1);
    EXPECT_EQ(Self().firstName, "Zoë Maximilian");
}

TEST_F(EditProfile, HisNameIsSavedAlsoWhenHeDoesNotWaitForTheAnswer) {
    phone.Tap("Edit profile");
    EnterNames();
    // Holds every request from here on, so the answer to the save comes only after he has closed
    // the step and left the page.
    phone.Web().Hold();
    phone.Tap("Next");
    phone.Run(11);
    phone.Tap("×");
    phone.Tap("Home");
    phone.Web().Release();
    phone.Run(1);
    EXPECT_EQ(Self().firstName, "Zoë Maximilian");
}

// Each round backs out of one step and then fills in just what that step asks for, directly on the
// phone's user. The next "Edit profile" must therefore open the following step. The picture step
// comes last and needs nothing filled in.
TEST_F(EditProfile, BackingOutOfAStepEndsTheFlowWhereItGoesOnNextTime) {
    const std::pair<PanelType, std::function<void()>> steps[] = {
        {PanelType::FirstAndLastNamePopup, [] { Self().firstName = Self().lastName = "A"; }},
        {PanelType::GenderSelectionPopup, [] { Self().gender = "MALE"; }},
        {PanelType::DateSelectorPanel, [] { Self().UpdateDOB({1990, 1, 1}); }},
        {PanelType::ProfilePicSelectionPanel, [] {}}};
    for (const auto& [step, give] : steps) {
        phone.Tap("Edit profile");
        phone.WaitForPanel(step);
        phone.PressBack();
        // Leaving the date step takes one more confirmation than the other steps do.
        if (step == PanelType::DateSelectorPanel) phone.Tap("Okay");
        ExpectOnlyTheLobby();
        give();
    }
    EXPECT_EQ(Reported("profile_details str_field0=click str_field1=cancel"), 4u);
}

TEST_F(EditProfile, TheCodeOfTheLinkThatBroughtHimIsEnteredAfterASaveAndOnlyOnce) {
    // The code comes from an account newly made on the server, so it is a real code that belongs
    // to somebody else.
    Text code = phone.Server()(
        [](backend::Backend& server) { return server.Get<backend::Accounts>().Make().appUser.referralCode; });
    ReaderWriter::SaveData(Constant::UTM_DATA, UTMData{.utmReferralCode = code});
    for (int save = 0; save < 2; ++save) {
        // The draft is sent unchanged, since any save has to trigger the entry of the code. The
        // second round shows that a later save doesn't send it again.
        EditProfileUseCase::UpdateUser(EditProfileUseCase::Draft(), nullptr);
        phone.Run(0.5);
        EXPECT_EQ(Self().referralCode, code);
    }
    EXPECT_EQ(phone.CountCalls("updateReferralCode"), 1u);
}

TEST_F(EditProfile, TheWheelsNeverShowADayThatDoesNotExistOrIsStillToCome) {
    std::vector<bool> answers;
    DateSelector& selector = AskForAge(answers);
    struct Case {
        DateTime from;
        int year, month;
        DateTime expected;
    };
    // A day that the new month lacks falls back to the 1st, not to the month's last day: January
    // 31 turned to February 2001 gives February 1. A day that exists stays, as January 31 to March
    // 31 shows. A date past the upper limit becomes the limit itself, so December 2010 gives June
    // 10, 2010.
    for (const Case& turn : {Case{{2001, 1, 31}, 2001, 2, {2001, 2, 1}},
                             {{2001, 3, 15}, 2001, 4, {2001, 4, 15}},
                             {{2001, 1, 31}, 2001, 3, {2001, 3, 31}},
                             {{2004, 2, 29}, 2005, 2, {2005, 2, 1}},
                             {{2004, 2, 28}, 2005, 2, {2005, 2, 28}},
                             {{2009, 5, 20}, 2010, 12, {2010, 6, 10}}}) {
        selector.Initialize({1900, 1, 1}, turn.from, {2010, 6, 10}, true, {}, "");
        // Cells count from 0 and the wheel begins at the lower limit, 1900, so 2001 is cell 101;
        // February is cell 1.
        selector.yearView->SelectCell(turn.year - 1900);
        selector.monthView->SelectCell(turn.month - 1);
        phone.Run(0.5);
        EXPECT_EQ(selector.SelectedDate(), turn.expected) << turn.from.ToString();
        // Reads the date back from the wheels as well, because the selector could hold the right
        // date while a wheel still rests on the wrong cell.
        EXPECT_EQ(DateTime(1900 + selector.yearView->scroller->Selected(), selector.monthView->scroller->Selected() + 1,
                           selector.dayView->scroller->Selected() + 1),
                  turn.expected);
    }
}

TEST_F(EditProfile, TheAgeGateAsksUntilAnAdultsDateIsSaved) {
    std::vector<bool> answers;
    AskForAge(answers);
    ExpectNoScreenFaults("age-gate");
    phone.PressBack();
    ExpectOnlyTheLobby();
    DateTime eighteenToday = LocalNow().Date().AddYears(-18);
    // The first date belongs to somebody who turns eighteen tomorrow, the second to somebody who
    // does so today. They are the two sides of the limit, and the title that asks to confirm a
    // birthdate appears for the second alone.
    for (DateTime birth : {eighteenToday.AddDays(1), eighteenToday}) {
        AskForAge(answers).SetCurrentDate(birth);
        EXPECT_EQ(phone.Shows("Confirm Your Birthdate"), birth == eighteenToday);
        phone.Tap("Confirm");
        ExpectOnlyTheLobby();
    }
    (*splash::LocationAndAgeHelper::CheckAgeRequirement)([&](bool ok) { answers.push_back(ok); }, "deposit");
    // The four checks leave three answers, one of them a refusal. Nothing runs between the last
    // check and this line, so once an adult's date is saved the answer has to come at once.
    EXPECT_THAT(answers, testing::ElementsAre(false, true, true));
}

TEST_F(EditProfile, WhatTheCropWindowShowsIsWhatOthersGet) {
    constexpr Pixel Red{255, 0, 0, 255}, Blue{0, 0, 255, 255};
    Bitmap tall(400, 1600, Red);
    // The first 500 of the 1600 rows are blue. A square as wide as the picture covers 400 rows, so
    // at that end of the picture the crop is blue throughout, and a single red pixel would show
    // that the wrong part was cut.
    std::fill_n(tall.Data(), 400 * 500, Blue);
    pictures->file = EncodePng(tall);
    ChooseProfilePicPanel::Open();
    phone.Tap("Gallery");
    phone.WaitForPanel(PanelType::CropPicturePanel);
    Vec2 middle(PanelManager::LastShownPanel()->Owner().FindBelow("Picture")->transform.Position());
    for (int pull = 0; pull < 3; ++pull) Drag(middle + Vec2(0, 400), middle - Vec2(0, 400));
    phone.Tap("Use picture");
    ExpectOnlyTheLobby();
    // The body is fetched once into a local string, so that both iterators belong to the same
    // text.
    Bitmap served = DecodePng([&] {
        std::string body = phone.PassOn({.url = OnServer().profileImage}).body;
        return Bytes(body.begin(), body.end());
    }());
    EXPECT_TRUE(served == Bitmap(500, 500, Blue));
    EXPECT_TRUE(OwnPicture().pixels == served);
}

TEST_F(EditProfile, WithoutAPictureTheChooserStaysAndADiscardedOneChangesNothing) {
    auto device = FakeNativeDevice::Use();
    ChooseProfilePicPanel::Open();
    // Three ways to get no picture follow: access denied, a busy camera, and a file whose bytes
    // are no image. After all of them the chooser must still be the top panel.
    pictures->answer = IDevicePictures::Permission::Denied;
    phone.Tap("Gallery");
    phone.Tap("Settings");
    EXPECT_EQ(device->openedSettings, 1);
    EXPECT_EQ(Reported("system_popup str_field0=click str_field1=denied"), 1u);
    pictures->permission = IDevicePictures::Permission::Granted;
    pictures->isCameraBusy = true;
    phone.Tap("Camera");
    pictures->file = Bytes{1, 2, 3};
    phone.Tap("Gallery");
    phone.Run(0.5);
    EXPECT_EQ(PanelManager::TopPanel(), PanelType::ChooseProfilePicPanel);

    // Without a file of the test's own the fake delivers its usual picture again, so the crop
    // panel opens and can be discarded.
    pictures->file.reset();
    phone.Tap("Gallery");
    phone.WaitForPanel(PanelType::CropPicturePanel);
    phone.PressBack();
    phone.Tap("Confirm");
    ExpectOnlyTheLobby();
    EXPECT_FALSE(Self().HasProfilePicture());
}

TEST_F(EditProfile, APictureThatDidNotReachTheServerStaysOnThePhoneButNotForItsNextPlayer) {
    const std::string call = "users/" + Self().id + "?";
    size_t saves = phone.CountCalls(call);
    // 204 is a success in HTTP, yet it doesn't count as a finished upload here: the picture stays
    // on the phone, and no save of the user follows.
    Answer("PUT", "uploads", 204);
    ChoosePicture();
    EXPECT_EQ(OwnPicture().Width(), 500);
    EXPECT_EQ(phone.CountCalls(call), saves);
    UserService::LogOutUser();
    phone.WaitForText("Sign-in Required");
    phone.Close();
    phone.LaunchSignedIn("2025550177");
    EXPECT_FALSE(Self().HasProfilePicture());
    // The chosen picture is 500 wide, so any other width shows that the next player doesn't see
    // it.
    EXPECT_NE(OwnPicture().Width(), 500);
}

TEST_F(EditProfile, WhatHeChangesOnAnotherPhoneShowsAtTheNextStart) {
    TestPhone other(TestPhone::Beside{phone});
    other.LaunchSignedIn();
    // Static calls act on the phone that is current, here the second one. It gets an 8 by 8
    // picture first, so the width of 500 at the end can only come from what the first phone
    // uploaded later.
    UploadUserProfileImageUseCase::UploadImage(Texture(Bitmap(8, 8)));
    other.Run(1);
    // Runs the lambda inside the first phone's app; called outside it, the same functions would
    // change the second phone.
    phone.App()([&] {
        authentication::AppUser draft = EditProfileUseCase::Draft();
        draft.user->userName = "Maximiliane";
        EditProfileUseCase::UpdateUser(draft, nullptr);
        ChoosePicture();
    });
    other.Restart();
    other.WaitForButton("Profile");
    other.Tap("Profile");
    other.WaitForText("Maximiliane");
    EXPECT_EQ(OwnPicture().Width(), 500);
}

TEST_F(EditProfile, ARewardThatWasShownComesAlthoughThePicturesFirstUploadsFailed) {
    int before = Coins();
    Self().firstName = Self().lastName = "A";
    Self().gender = "MALE";
    Self().UpdateDOB({1990, 1, 1});
    // Saves names, gender and birth date in one go, which leaves the picture as the only step
    // before the reward.
    EditProfileUseCase::UpdateUser(EditProfileUseCase::Draft(), nullptr);
    Answer("PUT", "uploads", 500);
    for (const char* button : {"Edit profile", "Add picture", "Gallery", "Use picture", "Collect"}) phone.Tap(button);
    phone.Run(3);
    OpenProfile();
    // One upload is tried when the picture is chosen and another later, both answered with 500, so
    // the coins have not come yet.
    EXPECT_EQ(phone.CountCalls("uploads"), 2u);
    EXPECT_EQ(Coins(), before);

    // The restart ends the scripted 500 and begins the count of calls anew. The single upload
    // after it succeeds and brings the reward, and opening the profile doesn't upload again.
    phone.Restart();
    phone.WaitFor("the reward", [&] { return phone.Shows(ToText(before + 100)); });
    OpenProfile();
    EXPECT_EQ(phone.CountCalls("uploads"), 1u);
}

TEST_F(EditProfile, TheServerTakesOnlyOneSmallPngAtAnAddressAndNoStrangersPicture) {
    Json place;
    // The server hands out a real upload address, but the phone is told 500. The phone thus can't
    // use the address up, and the test has it to itself.
    phone.Web().On("GET", "getImageUploadUrl", [&](const WebRequest& request) {
        place = Json::Parse(phone.PassOn(request).body);
        return WebResponse{.status = 500};
    });
    ChoosePicture();
    auto png = [](int side) {
        Bytes bytes = EncodePng(Bitmap(side, side));
        return std::string(bytes.begin(), bytes.end());
    };
    auto put = [&](std::string body, std::string more = "") {
        return phone.PassOn({.method = "PUT", .url = place["preSignedUrl"].AsText() + more, .body = body}).status;
    };
    // The order matters. A changed address, a file of another type, a cut-off PNG and one of 1025
    // pixels a side are refused without using up the address, so the good PNG still gets 200.
    // After that the same address gives 403.
    EXPECT_EQ(put(png(8), "0"), 403);
    EXPECT_EQ(put("GIF89a, and what follows in such a file"), 415);
    EXPECT_EQ(put(png(8).substr(0, 40)), 415);
    EXPECT_EQ(put(png(1025)), 413);
    EXPECT_EQ(put(png(8)), 200);
    EXPECT_EQ(put(png(8)), 403);
    EXPECT_EQ(phone.PassOn({.url = "https://localhost/pictures/..%2Fusers.json"}).status, 404);

    authentication::AppUser draft = EditProfileUseCase::Draft();
    draft.user->profileImage = "https://elsewhere.test/tracker.png";
    EditProfileUseCase::UpdateUser(draft, nullptr);
    phone.Run(0.5);
    EXPECT_TRUE(OnServer().profileImage.IsEmpty());
}

TEST(PictureUpload, TheLargestPictureGetsThroughTheRealWireAndIsServedFromAnotherPort) {
    TestPhone phone(TestPhone::Wire::Real);
    phone.LaunchSignedIn();
    Bitmap noise(500, 500);
    std::mt19937 random;
    // Noise hardly compresses, so the PNG stays near the 1,000,000 bytes of 500 × 500 pixels at
    // four bytes each. The generator keeps its default seed, which makes the picture the same in
    // every run.
    std::generate_n(noise.Data(), 500 * 500, [&] { return std::bit_cast<Pixel>(uint32_t(random())); });
    UploadUserProfileImageUseCase::UploadImage(Texture(noise));
    phone.WaitFor("the picture's address", [] { return !UserService::RetrieveUser()->profileImage.IsEmpty(); });

    phone.Server().Kill();
    // A second back end takes over the folder of the killed one. The picture must be found there,
    // under an address that begins with the new server's own URL.
    backend::LocalBackend next(phone.Server().Folder(), {.keyFolder = "build/test-keys"});
    next([&, id = UserService::GetUserId()](backend::Backend& server) {
        std::optional<authentication::LeanUser> stored(std::in_place);
        stored->UserId = id;
        server.Get<backend::Players>().RenewPicture(stored);
        // Stops here on a wrong address, because the substr below cuts off the server's URL by its
        // length and relies on that prefix.
        ASSERT_THAT(stored->ProfileImage.Str(), testing::StartsWith(server.Url() + "/"));
        std::string png = server.Routes().Answer({.url = stored->ProfileImage->substr(server.Url().size())}).body;
        EXPECT_TRUE(DecodePng(Bytes(png.begin(), png.end())) == noise);
    });
}

}
}
