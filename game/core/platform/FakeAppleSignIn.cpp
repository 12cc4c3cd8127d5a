/*
 * Queues the answers to sign-in requests and delivers them only from `Update`, so no callback runs
 * inside the request itself.
 */
#include "game/core/platform/FakeAppleSignIn.h"

namespace core {

std::shared_ptr<FakeAppleSignIn> FakeAppleSignIn::Use() {
    auto fake = std::make_shared<FakeAppleSignIn>();
    AppleSignIn::Current = fake;
    return fake;
}

void FakeAppleSignIn::GetCredentialState(const std::string&, std::function<void(CredentialState)> onState,
                                         OnError onError) {
    // The answer is copied now, so changing `state` afterwards affects later requests only.
    pending_.push_back([=, answer = state] { answer ? onState(*answer) : onError(ErrorCode); });
}

void FakeAppleSignIn::LoginWithAppleId(const std::string& nonce, OnCredential onCredential, OnError onError) {
    lastNonce = nonce;
    pending_.push_back([=, answer = credential] { answer ? onCredential(*answer) : onError(ErrorCode); });
}

void FakeAppleSignIn::Update() {
    // The queue is emptied before the first callback runs, so a callback may make a new request;
    // that one waits for the next `Update`.
    for (const auto& answer : std::exchange(pending_, {})) answer();
}

}
