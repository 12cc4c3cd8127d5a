/*
 * Runs the screen on which a player types and saves a user name, as the base of the popup and the
 * sign-up panel. Open takes a view model and fills the field; OnConfirm gives the text to that
 * model, which answers through SetLoading, UpdateUserNameMessage, UsernameNotAvailable and
 * DoneUpdatingUserName. The last of these tells the listener, lets the subclass hide the screen
 * and destroys it. What was typed stays in updatedUserName, so opening the screen again brings it
 * back.
 */
#include "game/profile/name/UserNameScreen.h"

#include "game/authentication/UserService.h"
#include "game/bi/StrellBiConstants.h"
#include "game/bi/attribution/FacebookEventHelper.h"
#include "game/bi/attribution/PixelEventHelper.h"
#include "game/bi/attribution/PixelEvents.h"
#include "game/bi/attribution/UAEventsManager.h"
#include "game/core/audio/AudioManager.h"
#include "game/onboarding/util/OnBoardingUtil.h"
#include "game/profile/name/UserNameViewModel.h"
#include "game/profile/picture/ChooseProfilePicPanel.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Style.h"
#include "game/ui/popup/InOutAnimation.h"
#include "game/ui/popup/ToastNotification.h"
#include "game/ui/widgets/LoadingButton.h"

namespace profile {

using onboarding::OnBoardingBi;

namespace {

constexpr const char* Tag = "Onboarding";

void TellAdvertisers() {
    if (!UAEventsManager::IsInitialized()) return;
    PixelEventHelper::Instance()->SendPixelEvent(PixelEvents::CompleteRegistration);
    FacebookEventHelper::Instance()->LogCompletedRegistrationEvent("");
}

}

void UserNameScreen::Open(std::shared_ptr<UserNameViewModel> model, const std::string& fallback) {
    inOutAnim->PlayInAnim();
    // Coming back from the picture's screens is no second registration.
    if (!std::exchange(viewModel, std::move(model))) TellAdvertisers();
    // viewModel already holds the new model here, since the exchange above has put it in place. A
    // typed "ann" wins over a suggested "Zed9".
    std::string name = updatedUserName.empty() ? viewModel->SuggestedUserName : updatedUserName;
    userNameIF->characterLimit = kMaxUsernameLength;
    // Set silently, so that a suggestion or fallback doesn't reach OnUserNameChanged and pass for
    // something typed.
    userNameIF->SetTextSilently(name.empty() ? fallback : name);
    FueExperienceData experience = onboarding::OnBoardingUtil::GetFueExperience();
    SetVisible(uploadButton, experience.GetProfilePictureUploadValue());
    if (!experience.fueExperienceData.empty()) Dress(experience);
    UpdateUserNameMessage(INPUTFIELD_TEXT, false);
    // A save may still be running when the screen opens again, so the loader is restored from the
    // flag and not simply switched off.
    SetLoading(isSaving_);
    StartRoutine(SetInputFieldFocus());
}

void UserNameScreen::Hide() {
    userNameIF->Release();
    inOutAnim->PlayOutAnim();
}

Routine UserNameScreen::SetInputFieldFocus() {
    // The caret waits until the frame's end, after Open has done its work on the field.
    co_await EndOfFrame();
    userNameIF->SetCaretToEnd();
}

void UserNameScreen::SetLoading(bool status) {
    isSaving_ = status;
    loadingButton->ShowLoading(status);
}

void UserNameScreen::UpdateUserNameMessage(const std::string& message, bool isError) {
    suggestedUserNameText->text = message;
    suggestedUserNameText->color = isError ? Tone::Bad() : Tone::Text();
}

void UserNameScreen::OnUserNameChanged(const std::string& userNameString) {
    updatedUserName = userNameString;
    // Typing the suggestion again brings the hint back. Other text clears the line, and with it
    // the refusal of an earlier name.
    UpdateUserNameMessage(userNameString == viewModel->SuggestedUserName ? INPUTFIELD_TEXT : "", false);
}

void UserNameScreen::OnInputFieldSelect(const std::string&) {
    AudioManager::Instance()->PlaySFX(inputFieldSelectSound);
}

void UserNameScreen::ChangeProfilePic() { ChooseProfilePicPanel::Open(); }

void UserNameScreen::OnConfirm() {
    // While a save is running a second tap is ignored, so the name isn't sent twice.
    if (isSaving_ || !IsShowing) return;
    CustomLogger::Log(Tag, EnumName(type) + " Lets play");
    if (userNameIF->Text().empty()) return ToastNotification::Show("Please enter User Name", 3);
    // Has to be set before the event below, which reports it, and it stays for the events that
    // follow the server's answer.
    isSameAsSuggested = userNameIF->Text() == viewModel->SuggestedUserName;
    SendUsernameEvent(StrellBiConstants::BI_CLICK, "continue");
    viewModel->OnConfirm(userNameIF->Text());
    auto user = authentication::UserService::RetrieveUser();
    onBoardingBi.SendRegistrationEvent("play_now", user ? user->SignUpMedium() : "");
    // At this point the save has only been asked for; its outcome comes through the view model.
    OnConfirmed();
}

void UserNameScreen::UsernameNotAvailable() {
    SendUsernameEvent(StrellBiConstants::BI_STATUS_CHANGE, "username_not_available");
}

void UserNameScreen::DoneUpdatingUserName() {
    CustomLogger::Log(Tag, EnumName(type) + " DoneUpdatingUserName");
    SendUsernameEvent(StrellBiConstants::BI_STATUS_CHANGE, "username_available");
    // The exchange empties onComplete before the call, so it can't run a second time even if the
    // callback leads back here.
    if (auto callback = std::exchange(onComplete, nullptr)) callback();
    // This event still reads the name from the field, so it has to go out before the screen is
    // hidden and destroyed.
    SendUsernameEvent(StrellBiConstants::BI_VIEW_CLOSE, OnBoardingBi::USERNAME_VIEW);
    Finish();
    Destroy(&Owner());
}

void UserNameScreen::SendUsernameEvent(const char* eventType, const char* action) {
    onBoardingBi.SendUsernameEvent(eventType, action, isSameAsSuggested, true, loginTriggerInfo.trigger,
                                   loginTriggerInfo.triggerCta, userNameIF->Text(), OnBoardingBi::OTP);
}

}
