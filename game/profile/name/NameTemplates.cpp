// What the screens for the user name look like.

#include "game/profile/ProfileScreens.h"
#include "game/profile/name/UserNameSelectionPopup.h"
#include "game/profile/name/UserSignUpPanel.h"
#include "game/ui/layout/KeyboardFollower.h"

namespace profile {

namespace {

/// The part of the keyboard's height by which the card rises.
constexpr float KeyboardLift = 0.18f;

// Builds what both name screens share and hands its parts to the screen. UserNameScreen uses
// inOutAnim, userNameIF, suggestedUserNameText and loadingButton without a null test, so they must
// be set here before it is shown.
void FillName(UserNameScreen& screen, PopupCard& card, const char* action) {
    screen.isBackAllowed = false;
    screen.inOutAnim = AddInOutAnimation(card);
    screen.chooseAvatarText = card.title;
    SceneObject& avatar = Row(card.body, {.gap = 20, .align = Align::Center});
    AddOwnPicture(avatar, 130);
    Ref<Button> upload = IconButton(avatar, "camera", Tone::Quiet());
    upload->onClick.Add(&screen, &UserNameScreen::ChangeProfilePic);
    // The button's whole object is kept, because UserNameScreen::Open shows or hides it by the
    // remote setting for picture uploads.
    screen.uploadButton = &upload->Owner();
    screen.userNameIF = TextField(card.body, "User name", Large);
    screen.userNameIF->onChanged.Add(&screen, &UserNameScreen::OnUserNameChanged);
    screen.userNameIF->onSelected.Add(&screen, &UserNameScreen::OnInputFieldSelect);
    // Starts empty. Later it carries the hint about the suggested name, or the refusal of a name
    // that is taken.
    screen.suggestedUserNameText = FixSize(WriteLine(card.body, ""), {-1, 40});
    // The 20 must agree with UserNameScreen::kMaxUsernameLength, which Open gives the field as its
    // limit.
    Write(card.body, "3 to 20 letters from A to Z, digits or _", Small, Tone::Dim());
    Ref<Button> confirm = AddConfirmButton(card, action);
    confirm->onClick.Add(&screen, &UserNameScreen::OnConfirm);
    // The loader sits on the confirm button itself, so SetLoading shows the wait where the player
    // has tapped.
    screen.loadingButton = WithLoading(confirm);
    // With a factor of 0.18, a keyboard 1000 units high lifts the card by 180.
    card.card.Add<KeyboardFollower>()->factor = KeyboardLift;
}

// A new player meets it before the lobby, with no screen behind it.
void FillPopup(UserNameSelectionPopup& popup, PopupCard& card) {
    PageGround(card.content);
    // There is nothing behind to dim, so the card's shade is cleared and the page has a ground of
    // its own.
    card.shade->color = Tone::None;
    Ref<Image> team = Icon(card.content, "");
    team->sprite = PackagedPicture("scenes/welcome.png");
    Pin(team->Owner(), {0.5f, 0}, {502, 330}, {0, 12}).SetAsFirstSibling();
    FillName(popup, card, "Let's play");
}

void FillSignUp(UserSignUpPanel& panel, PopupCard& card) {
    // The shared confirm button is the guest's way in here; UserSignUpPanel::OnConfirmed reports
    // it as such.
    FillName(panel, card, "Play as guest");
    Ref<Button> signIn = Tappable(card.card, "Sign in with phone number");
    signIn->onClick.Add(&panel, &UserSignUpPanel::ContinueWithSMS);
    // Kept so that UserSignUpPanel::Show can hide it from a registered player who is no guest.
    panel.SignInButton = &signIn->Owner();
    SceneObject& terms = Row(card.card, {.gap = 24, .align = Align::Center});
    LinkButton(terms, "Privacy", Small)->onClick.Add(&panel, &UserSignUpPanel::OnPrivacyClicked);
    LinkButton(terms, "Contest rules", Small)->onClick.Add(&panel, &UserSignUpPanel::OnContestRulesClicked);
    LinkButton(terms, "Terms", Small)->onClick.Add(&panel, &UserSignUpPanel::OnLegalClicked);
}

}

// Ties each panel type to the function that fills its card. The titles are only a start: each
// screen's Dress can replace them through chooseAvatarText.
void RegisterNameScreens() {
    RegisterCard(PanelType::UserNameSelectionPopup, "panels/user_name", {.title = "Choose a Username"}, FillPopup);
    RegisterCard(PanelType::UserSignUpPanel, "panels/sign_up", {.title = "Choose a Username"}, FillSignUp);
}

}
