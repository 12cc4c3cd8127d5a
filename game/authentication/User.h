#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>

#include "engine/data/Record.h"
#include "engine/date/DateTime.h"
#include "game/Namespaces.h"
#include "game/authentication/CharacterMicroData.h"

namespace authentication {

/// A signed-in user, as the server knows them. The server also sends a refresh token here, which is not for us: it
/// isn't listed, so it is never read or kept.
struct User {
    Text id;
    /// Absent or empty for guests, as is the e-mail address.
    Text phone;
    Text email;
    /// ISO 3166, two letters.
    Text countryIsoCode;
    /// The code that the user entered, not their own.
    Text referralCode;
    Text role;
    /// Empty until chosen.
    Text userName;
    Text firstName;
    Text lastName;
    Text profileImage;
    /// See `UpdateDOB`.
    Text birthDate;
    Text gender;
    std::optional<int32_t> userCompositeFlag;
    Text geo;
    std::optional<bool> isNew;
    /// Milliseconds since 1970.
    std::optional<int64_t> createdAt;
    /// JSON texts that belong to the game.
    Text customGameData;
    Text customGameLeaderboardData;
    /// 1 for an owner, in all apps and in this one.
    int32_t ownPellmarNFT = 0;
    int32_t ownAppNFT = 0;
    /// The champ in use.
    std::shared_ptr<character::CharacterMicroData> characterModel;

    std::string fullName() const { return firstName + " " + lastName; }

    void UpdateDOB(DateTime dateTime);
    std::optional<DateTime> GetDOB() const;
    /// In whole years.
    std::optional<int> GetAge() const;
    static int AgeOf(DateTime birth);

    bool IsUserNameSet() const { return !userName.IsEmpty(); }
    bool IsProfileComplete() const;
    bool HasProfilePicture() const;
    std::string SignUpMedium() const { return phone.IsEmpty() ? "apple_id" : "otp"; }
};
RECORD(User, id, phone, email, countryIsoCode, referralCode, role, userName, firstName, lastName, profileImage,
       birthDate, gender, userCompositeFlag, geo, isNew, createdAt, customGameData, customGameLeaderboardData,
       ownPellmarNFT, ownAppNFT, characterModel)

}
