/*
 * Records phone requests and credentials at once, then posts the scripted answer as a job. The
 * script fields are copied during the call, so later changes to them don't reach an answer under
 * way.
 */
#include "game/core/platform/FakeCloudAuth.h"

namespace core {

void FakeCloudAuth::VerifyPhoneNumber(const std::string& phone, int, const std::string& resendToken,
                                      PhoneCallbacks callbacks) {
    codeRequests.push_back({phone, resendToken});
    // The number is the count with this request included, so the first gives "verification-1" and
    // "resend-1". Requests that fail are counted too.
    App::Current().jobs.Post([callbacks, error = phoneError, number = std::to_string(codeRequests.size())] {
        if (error) return callbacks.verificationFailed(*error);
        callbacks.codeSent("verification-" + number, "resend-" + number);
    });
}

void FakeCloudAuth::SignInWithCredential(const Credential& credential, std::function<void(const SignInResult&)> done) {
    credentials.push_back(credential);
    App::Current().jobs.Post([done, result = signIn] { done(result); });
}

void FakeCloudAuth::GetIdentityToken(const User&, bool, std::function<void(const TokenResult&)> done) {
    App::Current().jobs.Post([done, result = identity] { done(result); });
}

}
