#pragma once

#include "game/onboarding/signin/BaseAuthClient.h"

namespace authentication {

/// Codes that our own server sends: the first few by SMS, later ones by a voice call.
class ZandorAuthClient : public BaseAuthClient {
public:
    using BaseAuthClient::BaseAuthClient;

    void Initialize(std::function<void(bool)>) override {}
    bool IsInitialsed() const override { return true; }
    std::string GetAuthClientName() const override { return "zandorauth"; }
    void VerifyPhoneNumberWithCode(const std::string& code, std::function<void()> onFailure) override;
    void ResendVerificationCode(const std::string& phone, const std::string& country,
                                const std::string& language) override;
    bool ShouldSendOtpByCall() const override;
    void ResetData() override;

private:
    /// The number of the next request.
    int32_t attempts_ = 1;
};

}
