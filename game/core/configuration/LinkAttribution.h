#pragma once

#include "engine/data/Record.h"
#include "engine/event/Event.h"
#include "game/Namespaces.h"
#include "game/core/platform/DeepLinks.h"

namespace core {

/// Which campaign brought the player; stored under `Constant::UTM_DATA`.
struct UTMData {
    Text utmSource = "";
    Text utmCampaign = "";
    Text utmMedium = "";
    Text utmContent = "Strell";
    Text utmInstallSource;
    Text utmBranchMatchId;
    Text utmLinkClickId;
    Text utmReferralCode;
};
RECORD(UTMData, utmSource, utmCampaign, utmMedium, utmContent, utmInstallSource, utmBranchMatchId, utmLinkClickId,
       utmReferralCode)

/// Reads from deep links which campaign brought the player, and stores it.
class LinkAttribution {
public:
    /// Where the ids of the advertisement that was clicked are stored.
    static constexpr const char* BRANCH_DATA = "BRANCH_DATA";

    /// False when the link names no source.
    static bool Keep(const DeepLinks::Link& link);
    /// Raised when there is something new to tell the analytics service.
    static inline Global<Event<>> OnKept;
};

}
