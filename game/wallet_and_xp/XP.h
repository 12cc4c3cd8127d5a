#pragma once

#include <optional>

#include "engine/event/Event.h"
#include "game/common/lifetime/Singleton.h"
#include "game/wallet_and_xp/data/UserXPResponse.h"

namespace wallet_and_xp {

/// The player's level as the server has last told it, also before a restart.
class XP : public Singleton<XP> {
public:
    /// With every record, changed or not.
    static inline Global<Event<const UserXPResponse&>> OnXPChangedEvent;

    XP();

    /// None before the first record.
    const std::optional<UserXPResponse>& Get() const { return xpData_; }
    // 0 before it.
    static int32_t Level() { return Instance()->xpData_ ? Instance()->xpData_->level : 0; }
    static int32_t Points() { return Instance()->xpData_ ? Instance()->xpData_->points : 0; }
    void Set(UserXPResponse xpData);
    void ResetEvent() { OnXPChangedEvent->RemoveAll(); }

private:
    std::optional<UserXPResponse> xpData_;
};

}
