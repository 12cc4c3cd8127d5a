#pragma once

#include "game/ads/ladder/AdsLadderStatusForUser.h"
#include "game/backend/Backend.h"
#include "game/backend/Stored.h"
#include "game/gameContent/data/AdsPlacementDto.h"

namespace backend {

class RealTime;
class Treasury;

/// The places of "backend/AdsPlacements.json". The first one's ladder pays more for each video, until its time is over
/// and it begins anew.
class AdLadder : public Service {
public:
    using Status = launchpad::AdsLadderStatusForUser;

    explicit AdLadder(Backend& backend);

    /// Pays his level, once for each reason, and lifts him to the next. His phone hears of it.
    void Climb(const std::string& userId, const std::string& reason);
    /// As it stands now.
    Status& Of(const std::string& userId);

private:
    Treasury& treasury_;
    RealTime& realTime_;
    gameContent::AdsABTestRewardsDto ladder_;
    Stored<Status> careers_{"ad_ladder"};
};

}
