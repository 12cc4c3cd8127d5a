#pragma once

#include "game/ui/widgets/NewBannerInfo.h"

namespace launchpad {

/// "NEW" on the card of an event that the player hasn't seen yet.
class NewEventBannerInfo : public NewBannerInfo {
public:
    using NewBannerInfo::Initialize;
    void Initialize(const std::string& eventId, bool conditionsToMeet);
    void MarkSeen() override;

private:
    std::string eventId_;
};

}
