#pragma once

#include <functional>

#include "game/common/lifetime/Singleton.h"
#include "game/wallet_and_xp/energy/EnergyRegenInfo.h"

namespace wallet_and_xp {

/// Knows when the next ticket is due, and asks the server for it then.
class EnergyService : public Singleton<EnergyService> {
public:
    /// None until the server has told it.
    const std::optional<EnergyRegenInfo>& RegenInfo() const { return regenInfo_; }
    void SetRegenInfo(std::optional<EnergyRegenInfo> regenInfo);
    /// Negative when the ticket is overdue; 0 when none is to come.
    int64_t GetTimeLeftInSeconds() const;

    /// Before its time, and while a call is under way, nothing is sent and nobody is called back.
    void UpdateEnergy(std::function<void(int64_t)> callback = nullptr);
    void UpdateTicketWallet() const;

private:
    std::optional<int64_t> NextRegenTime() const;
    void Ask(std::function<void(int64_t)> callback);

    std::optional<EnergyRegenInfo> regenInfo_;
    bool requestSent_ = false;
};

}
