/*
 * Drives the popup service on a simulated phone and checks which popup wins, which callbacks run
 * and what the view shows. A request goes through PopUp or CommonPopUps to the view registered for
 * its mode, and a press on one of the view's buttons runs the callback of that request. What is
 * showing decides the fate of the next request: it can be dropped, or it can take the place of a
 * popup of another mode. Since hiding takes time, several tests run the clock before they look at
 * the view again.
 */
#include "engine/ui/VerticalLayout.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/ui/panel/UiManager.h"
#include "game/ui/popup/CommonPopUps.h"
#include "game/ui/popup/CurrencyPopup.h"
#include "game/ui/popup/ShowPopUpButton.h"
#include "tests/game/ui/Phone.h"
#include "tests/support/Touch.h"

using namespace ui;
using Texts = std::vector<std::string>;

TEST(PopUp, AButtonOfOneOpensTheNext) {
    Phone phone;
    Texts story;
    // The message holds a backslash and an n as two characters, as text from a config would; the
    // view turns them into a line break. No yesString is given, so the button falls back to YES.
    PopUp::Show({.type = PopUpTypes::YES_NO, .heading = "Shop", .message = "Buy it?\\nReally?", .yesCallBack = [&] {
                     // The popup counts as closed before its callback runs. Were it the other way
                     // round, the popup opened from inside the callback would meet one that is
                     // still showing.
                     story.push_back(PopUp::IsPopUpShowing() ? "still there" : "closed first");
                     PopUp::Show(
                         {.type = PopUpTypes::YES, .heading = "Thanks", .yesString = "Fine", .yesCallBack = [&] {
                              story.push_back("done");
                          }});
                 }});
    EXPECT_EQ(phone.popup->messageText->text, "Buy it?\nReally?");
    EXPECT_EQ(phone.popup->yesButton.text->text, "YES");
    EXPECT_TRUE(*UiManager::IsPopupActive);

    Tap(phone.popup->yesButton.button);
    phone.Run(1);
    EXPECT_EQ(story, (Texts{"closed first"}));
    EXPECT_EQ(phone.popup->titleText->text, "Thanks");
    EXPECT_TRUE(phone.popup->popupContent->ActiveSelf());
    EXPECT_FALSE(phone.popup->noButton.button->Owner().ActiveSelf());

    // A second tap on the popup that is leaving does nothing.
    Tap(phone.popup->yesButton.button);
    Tap(phone.popup->yesButton.button);
    EXPECT_EQ(story, (Texts{"closed first", "done"}));
    phone.Run(0.6);
    EXPECT_FALSE(phone.popup->popupContent->ActiveSelf());
    EXPECT_FALSE(*UiManager::IsPopupActive);
}

// A press on a high priority popup runs its callback but leaves it open, so the caller has to call
// Close.
TEST(PopUp, AHighPriorityOneStaysUntilItsCallerClosesIt) {
    Phone phone;
    int presses = 0;
    PopUp::Show(
        {.type = PopUpTypes::YES, .heading = "Update", .yesCallBack = [&] { ++presses; }, .isHighPriority = true});
    phone.popup->yesButton.button->onClick();
    EXPECT_EQ(presses, 1);
    EXPECT_TRUE(PopUp::IsHighPriorityPopUpShowing());

    // Show drops this request without recording it, so lastUsedConfig still holds Update.
    // ShowPopUp below does record its config, although the view keeps showing Update:
    // lastUsedConfig is therefore no proof of what is on the screen.
    PopUp::Show({.type = PopUpTypes::YES, .heading = "Offer"});
    EXPECT_EQ(PopUp::lastUsedConfig->title, "Update");
    PopUp::ShowPopUp("Offer", "", "Buy");
    EXPECT_EQ(PopUp::lastUsedConfig->title, "Offer");
    EXPECT_EQ(phone.popup->titleText->text, "Update");

    // One Close ends both the normal and the high priority state; if either stayed set, the next
    // Offer would not reach the view.
    PopUp::Close();
    EXPECT_FALSE(PopUp::IsPopUpShowing() || PopUp::IsHighPriorityPopUpShowing());
    PopUp::ShowPopUp("Offer", "", "Buy");
    EXPECT_EQ(phone.popup->titleText->text, "Offer");
}

TEST(PopUp, OneOfTheSameModeIsDroppedOneOfAnotherTakesThePlace) {
    Phone phone;
    auto content = MakeWidget<Image>("currency", phone.canvas->Owner());
    auto coins = std::make_shared<Sprite>("coins");
    auto view = content->Owner().Add<CurrencyPopup>([&](CurrencyPopup& popup) {
        popup.mode = PopUpMode::CURRENCY;
        popup.currencyImage = content;
        popup.vcSprite = coins;
    });
    // The currency view was added after the phone's own first step, so it needs a frame of its own
    // before a popup asks for its mode.
    phone.Step(0);
    PopUp::ShowPopUp("First", "", "Ok");
    // Same mode as the one that shows, so it is dropped and not queued: First stays.
    PopUp::ShowPopUp("Second", "", "Ok");
    EXPECT_EQ(phone.popup->titleText->text, "First");
    PopUp::Show({.type = PopUpTypes::YES, .mode = PopUpMode::CURRENCY});
    EXPECT_EQ(content->sprite, coins);
    // The old view needs time to leave. After 0.6 seconds it must be gone while the currency view,
    // shown meanwhile, is still active.
    phone.Run(0.6);
    EXPECT_TRUE(view->Owner().ActiveSelf());
    EXPECT_FALSE(phone.popup->popupContent->ActiveSelf());
    PopUp::Close();
    EXPECT_FALSE(view->Owner().ActiveSelf());
}

// The key picks the first button that exists in the order close, cancel, no, yes, so it agrees to
// something only when there is no other way out.
TEST(PopUp, TheBackKeyPressesTheMildestButtonAndReachesNoPanelBelow) {
    struct {
        PopUpTypes type;
        bool hasClose;
        std::string pressed;
    } cases[] = {{PopUpTypes::YES_NO_CANCEL, true, "close"},
                 {PopUpTypes::YES_NO_CANCEL, false, "cancel"},
                 {PopUpTypes::YES_NO, false, "no"},
                 {PopUpTypes::YES, false, "yes"}};
    Phone phone;
    SceneObject::Make()->Add<Panel>([](Panel& panel) { panel.panelTypeStr = "WalletPanel"; });
    // The panel lies below every popup of the loop. If a key press went through to it, TopPanel
    // would no longer be WalletPanel.
    PanelManager::ShowPanel(PanelType::WalletPanel);
    for (auto& one : cases) {
        std::string pressed;
        PopUp::Show({.type = one.type,
                     .hasCloseButton = one.hasClose,
                     .yesCallBack = [&] { pressed += "yes"; },
                     .noCallBack = [&] { pressed += "no"; },
                     .cancelCallBack = [&] { pressed += "cancel"; },
                     .closeCallBack = [&] { pressed += "close"; }});
        phone.PressBack();
        // The callbacks append to one string, so equality also proves that no second button was
        // pressed by the same key.
        EXPECT_EQ(pressed, one.pressed);
        EXPECT_EQ(PanelManager::TopPanel(), PanelType::WalletPanel);
    }
    // No popup is left now, so the same key closes the panel.
    phone.PressBack();
    EXPECT_EQ(PanelManager::TopPanel(), PanelType::None);
}

TEST(PopUp, CanBeHeard) {
    Phone phone;
    auto audio = SceneObject::Make()->Add<AudioManager>();
    audio->PreloadAllClips(nullptr);
    // The unary plus turns each lambda into a plain function pointer. Without it the two pairs
    // would have different types and could not stand in one braced list.
    for (auto [act, sound] : {std::pair{+[] { PopUp::ShowPopUp("Hello", "", "Ok"); }, "UIpopup"},
                              std::pair{+[] { PopUp::Close(); }, "UIclose"}}) {
        std::string missing = fmt::format("clip data not found/loaded for {}", sound);
        // The clips are not loaded, so the log line about a missing clip stands in for the sound.
        // Checking that it is absent first ties it to the act that follows.
        EXPECT_FALSE(phone.Logged(missing));
        act();
        EXPECT_TRUE(phone.Logged(missing));
    }
}

TEST(PopUp, TheViewFitsItsTexts) {
    Phone phone;
    auto& view = *phone.popup;
    PopUp::Show({.type = PopUpTypes::YES_NO,
                 .message = "one\\ntwo\\nthree",
                 .yesString = "a very long label indeed",
                 .popupTextAlignment = PopupTextAlignment::Left,
                 .textSize = 20});
    EXPECT_EQ(view.popupRectTransform->Width(), 600);
    EXPECT_EQ(view.messageText->GetRect().Height(), view.messageText->PreferredHeight());
    EXPECT_EQ(view.messageText->alignment, Align::MiddleLeft);
    // A long label sets the width of its button: the preferred width of the text plus the padding
    // of 20.
    EXPECT_EQ(view.yesButton.button->GetRect().Width(), view.yesButton.text->PreferredWidth() + 20);
    // The default label is short, so the minimum of 150 applies, and with the padding that makes
    // 170.
    EXPECT_EQ(view.noButton.button->GetRect().Width(), 170);
    // No heading was given, so the whole title part is hidden rather than left empty.
    EXPECT_FALSE(view.titleCollection->ActiveSelf());
}

TEST(PopUp, ASecondViewOfAModeIsRefused) {
    Phone phone;
    phone.Expect("Popups already registered");
    auto second = phone.MakePopup();
    phone.Step(0);
    // Removing the refused view must not unregister the first one, which still has to show the
    // next popup.
    DestroyNow(Ref<Component>(second));
    PopUp::ShowPopUp("Hello", "", "Ok");
    EXPECT_EQ(phone.popup->titleText->text, "Hello");
}

TEST(PopUp, AButtonShowsWhatTheSceneSet) {
    Phone phone;
    auto button = SceneObject::Make()->Add<ShowPopUpButton>([](ShowPopUpButton& made) {
        // InitializeConfig comes first, so that the title is set on a config that exists. No
        // button is asked for, which is why the yes button is inactive below.
        made.popUp.InitializeConfig();
        made.popUp.title = "Rules";
    });
    button->onClick();
    EXPECT_EQ(phone.popup->titleText->text, "Rules");
    EXPECT_FALSE(phone.popup->yesButton.button->Owner().ActiveSelf());
    PopUp::Close();
    // The text changes although the popup was closed just before: updateMessage does not depend on
    // one showing.
    PopUp::updateMessage("Be fair");
    EXPECT_EQ(phone.popup->messageText->text, "Be fair");
}

TEST(CommonPopUps, TheRetryButtonOnTheScreenKeepsItsCallback) {
    Phone phone;
    SceneObject::Make()->Add<CommonPopUps>();
    Texts retried;
    CommonPopUps::ShowNoInternetPopup([&] { retried.push_back("first"); });
    // The second request is dropped together with its callback, since the first popup still shows.
    // Replacing only the callback would make the visible button retry the wrong thing.
    CommonPopUps::ShowNoInternetPopup([&] { retried.push_back("second"); });
    phone.popup->yesButton.button->onClick();
    EXPECT_EQ(retried, (Texts{"first"}));

    CommonPopUps::ShowNoInternetPopup();
    CommonPopUps::HideInternetPopup();
    EXPECT_FALSE(PopUp::IsPopUpShowing());
    CommonPopUps::ShowGenericPopup("Hello", "");
    // This closes the no-internet popup only; a generic one that shows at that time stays.
    CommonPopUps::HideInternetPopup();
    EXPECT_TRUE(PopUp::IsPopUpShowing());
}

TEST(CommonPopUps, ABannedPlayerCanOnlyLeave) {
    Phone phone;
    SceneObject::Make()->Add<CommonPopUps>();
    CommonPopUps::ShowYourAccountBanned();
    phone.popup->yesButton.button->onClick();
    EXPECT_TRUE(phone.Quitting());
}

TEST(CommonPopUps, TellAboutTheLocation) {
    Phone phone;
    SceneObject::Make()->Add<CommonPopUps>();
    SceneObject::Make()->Add<GameConfigManager>();
    GameServices::Init();
    Texts event;
    // The returned subscription is kept in a local, so that the listener stays attached until the
    // test ends.
    auto hearing = CommonPopUps::OnPermissionAsked->Add(
        [&](const std::string& reason, const std::string& source, const std::string& title, const std::string& text) {
            event = {reason, source, title, text};
        });
    CommonPopUps::ShowGameUnvailableInLocationPopup();
    EXPECT_EQ(phone.popup->titleText->text, "QEL Prizes Unavailable");
    EXPECT_EQ(phone.popup->messageText->text, "You can't play contests for QEL in your location.");
    EXPECT_EQ(phone.popup->yesButton.text->text, "Ok");
    CommonPopUps::ShowLocationRetriveFailedPopup();
    EXPECT_EQ(event, (Texts{"location permission", "matchmaking", "Location Permission",
                            "Enable Location Permissions from Settings to allow Pellmar Darize to determine if you "
                            "are eligible for QEL Token games"}));
}
