#pragma once

#include <optional>

#include "engine/data/Enum.h"
#include "engine/data/Text.h"
#include "engine/date/DateTime.h"
#include "game/Namespaces.h"

namespace onboarding {

ENUM(GenderType, MALE = 1, FEMALE = 2, NON_BINARY = 3)

/// What the player has entered while registering.
struct UserData {
    Text firstName, lastName, userName;
    std::optional<DateTime> birthdate;
    std::optional<GenderType> gender;
    /// Without the calling code, and without leading zeros that aren't part of it.
    Text phoneNumber;
    /// "+44"
    Text countryCode;
    Text isoCode;
    Text languageCode;

    Text GetfullPhoneNumber() const {
        return countryCode.IsNone() || phoneNumber.IsNone() ? Text::None() : Text(countryCode + phoneNumber);
    }
};

}
