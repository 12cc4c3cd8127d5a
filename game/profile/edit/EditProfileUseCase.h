#pragma once

#include "game/api/NetworkManager.h"
#include "game/authentication/AppUser.h"

namespace profile {

/// Every change of the signed-in user's record goes to the server through here.
class EditProfileUseCase {
public:
    /// The stored record as a copy of its own to change: what the server refuses must not stay on the phone.
    static authentication::AppUser Draft();

    /// What another phone of his has changed, such as his name or picture.
    static void FetchUser();
    /// Stores the record that the server answers with. Failures are left to the caller.
    static void UpdateUser(const Text& userID, const authentication::AppUser& appUser,
                           api::NetworkManager::Callback onResponse);
    /// For the signed-in user; tells him of a failure. The callback may be none.
    static void UpdateUser(const authentication::AppUser& appUser, std::function<void(bool)> onSuccess);
    static void UpdateReferralCode(const std::string& referralCode);

    static void ShowFailure(const api::NetworkResponse& response);
    /// The user name is taken, or none that one may have.
    static bool IsNameRefused(const api::NetworkResponse& response);
};

}
