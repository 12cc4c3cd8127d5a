#pragma once

#include <cstdint>

#include "engine/data/Enum.h"
#include "engine/data/Record.h"
#include "game/Namespaces.h"

namespace onboarding {

ENUM(AccessCodeState, AVAILABLE, ACTIVE, USED, WAITLIST)

/// A code that invites a player while the game isn't open to all.
struct UserAccessCodeDto {
    int32_t Id = 0;
    Text AppId;
    /// Its owner.
    Text UserId;
    Text AccessCode;
    AccessCodeState State = AccessCodeState::AVAILABLE;
    Text UsedBy;
    int64_t UpdatedAt = 0;
    int64_t CreatedAt = 0;
};
RECORD(UserAccessCodeDto, Id, AppId, UserId, AccessCode, State, UsedBy, UpdatedAt, CreatedAt)

}
