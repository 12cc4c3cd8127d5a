/*
 * Runs the app's real shared views, meaning popups, loaders, toasts and the transition, and judges
 * them as a player would: by the texts on the screen and by where touches land. The fixture starts
 * the services, builds the views and steps once; the tests then show things through static calls
 * and let time run. Because these views share one screen, most of the tests are about order: what
 * covers what, what waits for what, and what gives way.
 */
#include "game/ui/SharedViews.h"

#include "engine/ui/HitTest.h"
#include "game/common/lifetime/PersistentObjectManager.h"
#include "game/ui/build/Build.h"
#include "game/ui/popup/CommonPopUps.h"
#include "game/ui/popup/PopUp.h"
#include "game/ui/popup/ToastNotification.h"
#include "game/ui/widgets/LoadingScreen.h"
#include "game/ui/widgets/ScreenTransition.h"
#include "tests/support/ApiTest.h"
#include "tests/support/Screens.h"
#include "tests/support/Touch.h"

using namespace ui;
using testing::Contains;
using testing::ElementsAre;

namespace {

class SharedViews : public testing::Test {
protected:
    SharedViews() {
        // The app member is built before this body runs, so the services start inside a living
        // app.
        StartServices();
        MakeSharedViews();
        app.Step(0);
    }
    void MakePlayPage() {
        Page page = MakePage("Home", {.title = "Home"});
        // Holding the subscription in a member keeps the counter attached after this method
        // returns.
        playing = Tappable(page.body, "Play")->onClick.Add([this] { ++plays; });
    }
    static void Tell(std::string title) { PopUp::ShowPopUp(title, "", "Ok"); }

    TestApp app;
    int plays = 0;
    Subscription playing;
};

}

TEST_F(SharedViews, EveryPopupCanBeReadAndAnswered) {
    const std::string longText =
        "You have been logged out of your account, Please authorize your account to access it after restarting the app";
    // Each entry pairs a name, used for the screen check and for failure messages, with a call
    // that shows one popup. Long texts are mixed in because they are the likeliest to leave their
    // frame.
    const std::pair<const char*, std::function<void()>> popups[] = {
        {"no-internet", [] { CommonPopUps::ShowNoInternetPopup(); }},
        {"generic", [&] { CommonPopUps::ShowGenericPopup("Sign-in Required", longText); }},
        {"went-wrong", [] { CommonPopUps::ShowSomethingWentWrong(); }},
        {"support", [] { CommonPopUps::ShowContactSupport("503"); }},
        {"banned", [] { CommonPopUps::ShowYourAccountBanned(); }},
        {"remove", [] { CommonPopUps::ShowRemoveAccountPopup(); }},
        {"withdraw", [] { CommonPopUps::ShowWithdrawLimitPopup(); }},
        {"update", [] { CommonPopUps::ShowUpdateAppPopUp(PopUpTypes::YES_NO, "Update", "A new season is here."); }},
        {"funds", [] { CommonPopUps::ShowInsufficientFundPopup("You need <sprite=coin> 1,250 more.", "Go to Shop"); }},
        {"attempts", [] { CommonPopUps::ShowNoAttemptLeftPopup(); }},
        {"redeemed", [] { CommonPopUps::ShowRewardAlreadyRedeemed(); }},
        {"order", [] { CommonPopUps::ShowIncorrectRedeemOrder(); }},
        {"challenge", [] { CommonPopUps::ShowChallengeNotCompleted(); }},
        {"location", [] { CommonPopUps::ShowLocationRetriveFailedPopup(); }},
        {"region", [] { CommonPopUps::ShowGameUnvailableInLocationPopup(); }},
        {"plain", [&] { PopUp::ShowPopUp("", longText, "Continue as a guest", "Switch to my account"); }},
        {"everything",
         [&] {
             // Title, icon, message background and all four buttons at once: the fullest layout
             // the view has to fit.
             PopUp::Show({.type = PopUpTypes::YES_NO_CANCEL,
                          .heading = "A title that is too long for one line",
                          .message = longText,
                          .hasCloseButton = true,
                          .popupTextAlignment = PopupTextAlignment::Left,
                          .titleIcon = NamedPicture("trophy"),
                          .showMessageBG = true});
         }},
        {"currency",
         [] {
             PopUp::Show({.type = PopUpTypes::YES_NO,
                          .heading = "Not Enough Coins",
                          .message = "Get more in the shop?",
                          .hasCloseButton = true,
                          .mode = PopUpMode::CURRENCY});
         }},
    };
    for (auto& [name, show] : popups) {
        show();
        ExpectNoScreenFaults(std::string("popup-") + name);
        EXPECT_TRUE(ButtonReading(PopUp::lastUsedConfig->yesString)) << name;
        // Without this the next popup of the list would be dropped, and the check would look at
        // the old one again.
        PopUp::Close();
    }
}

TEST_F(SharedViews, LoadersKeepTouchesFromTheScreenButNotFromAPopup) {
    MakePlayPage();
    const std::tuple<const char*, std::function<void()>, std::function<void()>> loaders[] = {
        {"generic", [] { LoadingScreen::ShowGenericLoading("Loading..."); }, &LoadingScreen::HideGenericLoading},
        {"bar", [] { LoadingScreen::LoadBarLoading("Downloading")(0.4f); }, &LoadingScreen::HideBarLoading},
        {"spinner", &LoadingScreen::ShowSpinner, &LoadingScreen::HideSpinner},
        {"hourglass", &LoadingScreen::ShowUnicornLoading, &LoadingScreen::HideUnicornLoading},
        {"battle", [] { LoadingScreen::ShowMmLoading(true); }, &LoadingScreen::HideMmLoading},
        {"blocker", &LoadingScreen::ShowScreenBlocker, &LoadingScreen::HideBlocker},
    };
    for (auto& [name, show, hide] : loaders) {
        plays = 0;
        show();
        app.Run(0.6);
        if (name != std::string("blocker")) ExpectNoScreenFaults(std::string("loading-") + name);
        // This tap lands while the loader is up and must not count. The check for exactly one play
        // at the end of the round covers both this tap and the later one that has to get through.
        Tap(ButtonReading("Play"));
        // A popup has to stand above the loader, or an error during loading could not be answered.
        Tell("Oops");
        app.Run(0.3);
        TapButton("Ok");
        EXPECT_FALSE(PopUp::IsPopUpShowing()) << name;
        hide();
        EXPECT_FALSE(LoadingScreen::IsLoadingActive()) << name;
        app.Run(0.3);
        TapButton("Play");
        EXPECT_EQ(plays, 1) << name;
    }
}

TEST_F(SharedViews, NeitherAToastNorAFadedTransitionTakesTouches) {
    MakePlayPage();
    ScreenTransition::ShowTransition();
    // Nine seconds keep the toast up during the checks below.
    ToastNotification::Show("Your champ has learned a new shot and can't wait to try it out", 9);
    ExpectNoScreenFaults("toast");
    TapButton("Play");
    EXPECT_EQ(plays, 1);
    // The touch at the middle of the toast goes to the sheet behind it, not to the toast itself.
    EXPECT_EQ(HitAt(MiddleOf(ToastNotification::instance->holder))->name, "Sheet");
}

TEST_F(SharedViews, ANewToastCutsTheLastOneShortAndGetsItsOwnTime) {
    ToastNotification::Show("First", 3);
    app.Run(1);
    ToastNotification::Show("Second", 3);
    // The first toast would have ended 2 seconds into this run. Second must outlive that moment
    // and last its own 3 seconds: it is there at 2.9 and gone at 3.1.
    app.Run(2.9);
    EXPECT_THAT(ShownTexts(), ElementsAre("Second"));
    app.Run(0.2);
    EXPECT_THAT(ShownTexts(), ElementsAre());
}

TEST_F(SharedViews, AToastWaitsForTheEndOfTheMatchThatItWouldCover) {
    bool isPlaying = true;
    auto match = PopUp::IsCourtInUse->Add([&] { return isPlaying; });
    ToastNotification::Show("5 Tickets: purchase successful", 3);
    // Longer than the toast's 3 seconds, which shows that its time does not run while it waits.
    app.Run(4);
    EXPECT_THAT(ShownTexts(), ElementsAre());
    isPlaying = false;
    app.Run(0.1);
    EXPECT_THAT(ShownTexts(), ElementsAre("5 Tickets: purchase successful"));
}

TEST_F(SharedViews, WaitingPopupsComeInTurnAfterTheSequelOfTheOneThatShows) {
    // Bought is opened by the answer to Offer, so it comes before the popups that were already
    // waiting.
    PopUp::ShowPopUp("Offer", "", "Ok", [] { Tell("Bought"); });
    PopUp::WhenFree([] { Tell("First"); });
    // This one shows nothing when its turn comes. The queue has to move on to Second instead of
    // waiting for a popup that never opens.
    PopUp::WhenFree([] {});
    PopUp::WhenFree([] { Tell("Second"); });
    for (const char* title : {"Offer", "Bought", "First", "Second"}) {
        app.Run(0.3);
        EXPECT_THAT(ShownTexts(), Contains(title));
        TapButton("Ok");
    }
    EXPECT_FALSE(PopUp::IsPopUpShowing());
}

TEST_F(SharedViews, WhatEndsTheSessionTakesThePlaceOfAnyPopupAndKeepsIt) {
    PopUp::Show({.type = PopUpTypes::YES, .heading = "Update", .isHighPriority = true});
    PopUp::WhenFree([] { Tell("News"); });
    // Instead replaces even a high priority popup, and News, which was waiting, does not come up
    // afterwards.
    PopUp::Instead([] { Tell("Banned"); });
    // Neither another mode nor the no-internet popup gets past Banned, and hiding the latter must
    // not close it. The exact list of texts below proves all of this at once.
    PopUp::Show({.type = PopUpTypes::YES, .heading = "Coins", .mode = PopUpMode::CURRENCY});
    CommonPopUps::ShowNoInternetPopup();
    CommonPopUps::HideInternetPopup();
    app.Run(1);
    EXPECT_THAT(ShownTexts(), testing::UnorderedElementsAre("Banned", "Ok"));
}

TEST_F(SharedViews, StayAcrossScenesAndAreMadeAnewWhenTheAppStartsOver) {
    Scenes::Register("Start", [] { MakeSharedViews(); });
    auto first = *PopUp::Instance;
    // The scene calls MakeSharedViews a second time, yet the instance stays the same one.
    Scenes::Load("Start");
    app.Run(0.3);
    EXPECT_EQ(*PopUp::Instance, first);
    // After this the old popup service is gone, so loading the same scene has to build a new one
    // that works.
    common::PersistentObjectManager::DestroyAll();
    Scenes::Load("Start");
    app.Run(0.3);
    EXPECT_FALSE(first);
    Tell("Again");
    app.Run(0.3);
    EXPECT_THAT(ShownTexts(), Contains("Again"));
}
