#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/event/Event.h"
#include "engine/routine/Routine.h"
#include "game/liveops/service/CorePlayerState.h"
#include "game/liveops/service/InAppMessage.h"

namespace liveops {

/// The live-ops service as the game uses it.
class IKinoaService {
public:
    virtual ~IKinoaService() = default;

    virtual Routine UpdateKinoaPlayerState() = 0;
    virtual Routine OnUserIdSet(std::string userId) = 0;
    virtual Routine SetupSDK() = 0;
    /// Somebody else plays now.
    virtual void ForgetPlayer() = 0;

    virtual int InboxCount() const = 0;
    /// The one to show next by itself; null when there is none, or each was shown a short while ago.
    virtual Message GetLatestInAppMessage() = 0;
    /// At once from the local inbox; what follows is the network's part.
    virtual Routine DeleteInboxMessageAsync(Message message, bool shouldDeleteDuplicates,
                                            bool shouldDeleteFromKinoa) = 0;
    virtual Routine UpdateInboxMessageAsync(Message message) = 0;
    virtual Routine UpdateInboxMessagesAsync(Messages messages) = 0;
    /// In seconds since 1970.
    virtual void UpdateCooldownOfInAppMessage(const std::string& messageId, int64_t cooldownEndtime) = 0;
    virtual bool HasCooldownPeriodOver(const std::string& messageId) = 0;
    virtual void DeleteAllInAppMessages() = 0;

    /// Highest order first instead of oldest first.
    bool SortUsingOrder = false;
    Messages LocalInboxStorage;
    /// As the network last told it; none before.
    std::optional<CorePlayerState> KinoaCorePlayerState;
    Event<> OnKinoaPlayerDataUpdated;
};

}
