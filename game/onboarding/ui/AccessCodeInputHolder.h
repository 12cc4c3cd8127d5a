#pragma once

#include <string>

#include "engine/ui/Button.h"
#include "game/api/NetworkResponse.h"
#include "game/onboarding/ui/CodeBoxes.h"

namespace onboarding {

class AccessCodeInputPanel;

/// Takes an invite code, has the server check it as soon as it is complete, and tells why it was refused.
class AccessCodeInputHolder : public Component {
public:
    Ref<CodeBoxes> codeBoxes;
    Ref<Button> continueButton;
    Ref<Label> statusMessage;

    void Init(Ref<AccessCodeInputPanel> accessCodeInputPanel);
    void OnContinue();
    void UpdateStatusMessage(const std::string& message) { statusMessage->text = message; }
    /// The code that was submitted last.
    const std::string& CurrentInput() const { return currentInput_; }

    void OnCreated() override { codeBoxes->OnEdited.Add(this, &AccessCodeInputHolder::VerifyOtpCode); }
    void OnAppFocused(bool focused) override;

private:
    void Reset();
    void VerifyOtpCode();
    void ValidateResponseCode(const api::NetworkResponse& response);
    void OnRefused(const std::string& body);
    void OnNoNetwork();

    Ref<AccessCodeInputPanel> accessCodeInputPanel_;
    std::string currentInput_;
    /// A code was refused before.
    bool tryAgain_ = false;
    bool isWebRequestRunning_ = false;
};

}
