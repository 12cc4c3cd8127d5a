#pragma once

#include <string>

#include "engine/event/Query.h"
#include "game/bi/engagement/MoengageAttributes.h"
#include "game/common/lifetime/Singleton.h"
#include "game/core/platform/Engagement.h"

namespace bi {

/// Keeps the player's profile at the engagement service, and hears of its pushes.
class MoEngageHelper : public Singleton<MoEngageHelper> {
public:
    /// Answered by the wallet.
    static inline Global<Query<MoengageAmounts>> Amounts;

    /// Nothing without a user.
    void SendData();
    void RegisterForPushNotifications();

private:
    void Initialize();
    static void AddAttributes(const MoengageAttributes& attributes);
    void HandleNotificationStatus(const std::string& status);
    void HandlePushNotification(const Engagement::PushCampaign& campaign);
};

}
