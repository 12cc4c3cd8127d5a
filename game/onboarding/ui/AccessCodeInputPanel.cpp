/*
 * Shows the access code screen and acts on the server's verdict. Show prepares the input holder,
 * which later calls ValidateAccessCode with the record it received. A used code lets the player
 * proceed, a waitlisted one leads to the waiting notice, and anything else leaves the player here
 * with an error.
 */
#include "game/onboarding/ui/AccessCodeInputPanel.h"

#include "game/authentication/UserService.h"
#include "game/bi/StrellBiConstants.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/device/UrlOpener.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/onboarding/bi/AccessCodeBi.h"

namespace onboarding {

void AccessCodeInputPanel::Show() {
    Owner().SetActive(true);
    Panel::Show();
    descriptionText->text = GameServices::RemoteConfig().GetString(RemoteConfig::INPUT_ACCESS_CODE_DESCRIPTION);
    // Gives the holder its way back to this panel and resets the input, so each showing starts
    // afresh.
    accessCodeInputHolder->Init(this);
    // Removed before it is added, so that showing the panel again doesn't register the handler
    // twice.
    discordURlButton->onClick.Remove(this, &AccessCodeInputPanel::OpenDiscordLink);
    discordURlButton->onClick.Add(this, &AccessCodeInputPanel::OpenDiscordLink);
    Overlay().UpdateBlockerAndNext(false, false);
    AccessCodeBi().SendViewOpenBi();
}

void AccessCodeInputPanel::Hide() {
    Panel::Hide();
    Owner().SetActive(false);
}

void AccessCodeInputPanel::OpenDiscordLink() {
    UrlOpener::Open(GameServices::RemoteConfig().GetString(RemoteConfig::DISCORD_URL));
}

void AccessCodeInputPanel::ValidateAccessCode(const std::optional<UserAccessCodeDto>& userAccessCodeDto) {
    // A copy, since CurrentInput returns a reference to a member that the next submission
    // overwrites.
    std::string code = accessCodeInputHolder->CurrentInput();
    if (userAccessCodeDto && userAccessCodeDto->State == AccessCodeState::USED) return OnAccepted(code);
    if (userAccessCodeDto && userAccessCodeDto->State == AccessCodeState::WAITLIST) return OnWaitListed(code);
    accessCodeInputHolder->UpdateStatusMessage(OnBoardingController::SOMETHING_WENT_WRONG);
}

void AccessCodeInputPanel::OnAccepted(const std::string& code) {
    authentication::UserService::SaveUserUsedAccessCode();
    // Writes the saved mark out before the player moves on, rather than leaving it to a later
    // flush.
    ReaderWriter::Flush();
    accessCodeInputHolder->UpdateStatusMessage("");
    discordURLText->text = OnBoardingController::ACCESS_CODE_SUCCESSFUL;
    // The label now tells of the success, so the button no longer opens the link. Show connects it
    // again.
    discordURlButton->onClick.Remove(this, &AccessCodeInputPanel::OpenDiscordLink);
    Controller().ProceedToLaunchPad();
    AccessCodeBi().SendStateChangeBi(code);
}

void AccessCodeInputPanel::OnWaitListed(const std::string& code) {
    Controller().ShowPlayerAccessCodeStateStillWaitListed(code);
    AccessCodeBi().SendPopupBi(StrellBiConstants::BI_POPUP, code, AccessCodeBi::WAITLIST,
                               OnBoardingController::ACCESS_CODE_WAITLIST_POPUP_TITLE,
                               OnBoardingController::ACCESS_CODE_WAITLIST_POPUP_DESCRIPTION);
}

}
