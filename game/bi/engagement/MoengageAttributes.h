#pragma once

#include "engine/data/Decimal.h"
#include "engine/data/Text.h"
#include "game/Namespaces.h"

namespace bi {

struct MoengageUserAttributes {
    /// The device's id at the server, not the user's.
    Text userid;
    Text firstname, lastname, username, emailId, phoneNo, gender;
};

/// The player's balances; 0 for a wallet that he doesn't have.
struct MoengageAmounts {
    Decimal depositAmount, totalAmount, winningAmount, virtualCurrency;
};

struct MoengageCustomAttributes : MoengageAmounts {
    Text username;
    Decimal withdrawThreshold;
    Text fullname;
    bool hasProfileImage = false;
    bool withdrawAllowed = false;
    Text appUserId;
};

/// A player's profile at the engagement service.
struct MoengageAttributes {
    MoengageUserAttributes userAttr;
    MoengageCustomAttributes customAttr;
};

}
