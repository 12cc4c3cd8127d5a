#pragma once

#include <memory>
#include <optional>

#include "engine/event/Event.h"
#include "game/challenges/data/ChallengeCalls.h"
#include "game/core/device/BackKeyBlock.h"
#include "game/gameContent/data/MilestoneData.h"

namespace battlepass {

/// The claim of one reward, from the tap until it has been collected. It belongs to no cell: by the time of the answer
/// that one may show another milestone, or be gone. Meanwhile the screen is locked and the back key does nothing.
class MilestoneClaim : public std::enable_shared_from_this<MilestoneClaim> {
public:
    using Milestone = gameContent::MilestoneData;

    static inline Global<Event<const Milestone&>> OnFailed;

    static void Start(const Milestone& milestone);
    /// The player's record says so, or a claim is under way.
    static bool IsClaimed(const Milestone& milestone);
    static bool IsSame(const Milestone& one, const Milestone& other);

    explicit MilestoneClaim(Milestone milestone) : milestone_(std::move(milestone)) {}

private:
    void OnRedeemCallback(const std::optional<challenges::RewardsResultDto>& result);
    void OnRewardCollected(const challenges::RewardsResultDto& result);
    void Record(const challenges::RewardsResultDto& result) const;
    void End();

    static inline Global<std::vector<std::weak_ptr<MilestoneClaim>>> running_;

    Milestone milestone_;
    std::optional<BackKeyBlock> backKey_{std::in_place};
};

}
