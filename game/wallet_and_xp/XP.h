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
    void Set(UserXPResponse xpData);
    void ResetEvent() { OnXPChangedEvent->RemoveAll(); }

private:
    std::optional<UserXPResponse> xpData_;
};

}
