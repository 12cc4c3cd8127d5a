/*
 * Collects an access code and has it checked without a press of the button. Each edit leads to
 * VerifyOtpCode, which submits through OnContinue once the boxes are complete. The answer returns
 * to ValidateResponseCode, which hands a 200 to the panel and turns other answers into a message
 * or an offer to retry. Init must come first, because the panel is needed for the result.
 */
#include "game/onboarding/ui/AccessCodeInputHolder.h"

#include "engine/device/Device.h"
#include "game/api/GenericErrorParam.h"
#include "game/authentication/AccessCodeHandler.h"
#include "game/bi/StrellBiConstants.h"
#include "game/onboarding/bi/AccessCodeBi.h"
#include "game/onboarding/ui/AccessCodeInputPanel.h"
#include "game/ui/popup/CommonPopUps.h"

namespace onboarding {

namespace {

// The server's own text is shown for two codes only, and only if it isn't empty: "too_many_codes"
// without a detail gives the general message.
std::string Describe(const api::GenericErrorParam& refusal) {
    if (refusal.errorCode == "code_invalid") return OnBoardingController::ACCESS_CODE_INVALID;
    if (refusal.errorCode == "code_already_used") return OnBoardingController::ACCESS_CODE_ALREADY_USED;
    bool tellsMore = refusal.errorCode == "access_code_feature_disabled" || refusal.errorCode == "too_many_codes";
    if (tellsMore && !refusal.detail.empty()) return refusal.detail;
    return OnBoardingController::SOMETHING_WENT_WRONG;
}

}

void AccessCodeInputHolder::Init(Ref<AccessCodeInputPanel> accessCodeInputPanel) {
    accessCodeInputPanel_ = std::move(accessCodeInputPanel);
    Reset();
}

void AccessCodeInputHolder::Reset() {
    isWebRequestRunning_ = false;
    codeBoxes->Reset();
    codeBoxes->OnSelectedField();
    // Runs after the boxes are reset, so that the button matches their new content.
    VerifyOtpCode();
    UpdateStatusMessage("");
}

void AccessCodeInputHolder::OnAppFocused(bool focused) {
    if (focused && ActiveAndEnabled() && codeBoxes->CheckClipboardText()) VerifyOtpCode();
}

void AccessCodeInputHolder::VerifyOtpCode() {
    if (continueButton) continueButton->interactable = codeBoxes->IsComplete();
    if (codeBoxes->IsComplete()) OnContinue();
}

void AccessCodeInputHolder::OnContinue() {
    // Edits and the button both lead here; the flag keeps a second request from starting while one
    // is running.
    if (isWebRequestRunning_) return;
    // Taken before the checks, so CurrentInput also returns a code that was stopped by them.
    currentInput_ = codeBoxes->GetInputString();
    if (!codeBoxes->IsComplete()) return UpdateStatusMessage(OnBoardingController::INCORRECT_CODE);
    if (Device::Current->reachability == Reachability::NotReachable) return OnNoNetwork();

    UpdateStatusMessage(OnBoardingController::CODE_VERIFYING);
    if (tryAgain_)
        AccessCodeBi().SendClickAgainBi(currentInput_, AccessCodeBi::TRY_AGAIN, AccessCodeBi::ERROR);
    else
        AccessCodeBi().SendClickSubmitBi(currentInput_);
    isWebRequestRunning_ = true;
    AccessCodeHandler::Instance()->ValidateAccessCode(currentInput_,
                                                      WhileAlive(this, &AccessCodeInputHolder::ValidateResponseCode));
}

void AccessCodeInputHolder::OnNoNetwork() {
    UpdateStatusMessage("");
    CommonPopUps::AskToRetry(WhileAlive(this, &AccessCodeInputHolder::OnContinue));
}

void AccessCodeInputHolder::ValidateResponseCode(const api::NetworkResponse& response) {
    // Cleared first, because a retry goes through OnContinue, which returns at once while the flag
    // is set.
    isWebRequestRunning_ = false;
    if (response.responseCode == 0) return OnNoNetwork();
    if (response.responseCode != 200) return OnRefused(response.data);
    std::optional<UserAccessCodeDto> record;
    // Drops what a failed read may have left behind; the panel answers an empty record with the
    // general error.
    if (!TryReadJson(response.data, record)) record.reset();
    accessCodeInputPanel_->ValidateAccessCode(record);
}

void AccessCodeInputHolder::OnRefused(const std::string& body) {
    std::optional<api::GenericErrorParam> refusal;
    if (!TryReadJson(body, refusal) || !refusal) {
        CustomLogger::LogError("Onboarding", "Response data is null when validating access code.");
        return UpdateStatusMessage(OnBoardingController::SOMETHING_WENT_WRONG);
    }
    AccessCodeBi().SendPopupBi(StrellBiConstants::BI_STATUS_CHANGE, currentInput_, AccessCodeBi::ERROR, "",
                               refusal->detail);
    // Set only after a refusal that could be read. Reset leaves it alone, so later submissions
    // count as further tries even when the panel is shown again.
    tryAgain_ = true;
    UpdateStatusMessage(Describe(*refusal));
}

}
