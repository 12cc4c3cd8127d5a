/*
 * Turns the manager's current choice of code sender into its analytics constant, asking afresh on
 * each call.
 */
#include "game/onboarding/signin/IAuthenticationManager.h"

#include "game/authentication/OnBoardingBi.h"

namespace authentication {

const char* IAuthenticationManager::GetOtpServiceName() {
    return IsUsingAlternateAuth() ? onboarding::OnBoardingBi::TWILIO : onboarding::OnBoardingBi::FIREBASE;
}

}
