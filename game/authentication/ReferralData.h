#pragma once

#include "engine/data/Record.h"
#include "engine/data/Text.h"
#include "game/Namespaces.h"

namespace authentication {

/// A new user names the code of the player who invited him.
struct ReferralData {
    Text userId, appId, referralCode, platform;
};
RECORD(ReferralData, userId, appId, referralCode, platform)

}
