#pragma once

#include <memory>

#include "game/authentication/User.h"

namespace authentication {

/// A user's membership of this app.
struct AppUser {
    /// The account began as a guest's.
    bool isGuestUserConversion = false;
    Text appId;
    /// For inviting others.
    Text referralCode;
    /// Made by this sign-in.
    bool isNew = false;
    Text languageCode;
    std::shared_ptr<User> user = std::make_shared<User>();
    /// The server's id of the registered device.
    int32_t deviceId = 0;
    int32_t userCompositeFlag = 0;
    /// Milliseconds since 1970.
    int64_t createdAt = 0;
};
RECORD(AppUser, isGuestUserConversion, appId, referralCode, isNew, languageCode, user, deviceId, userCompositeFlag,
       createdAt)

}
