#pragma once

#include <string>
#include <vector>

#include "game/gameContent/data/EventLockData.h"
#include "game/gameContent/events/EventModeSelectData.h"

namespace launchpad {

/// What an event asks of a champ and its gear, as rows to read. They copy the event's locks as those were last
/// checked, so make them anew for each use. A level is no row, and there are never more than three.
class EventRequirements {
public:
    static constexpr int MAX_REQUIREMENTS_ALLOWED = 3;

    struct Requirement {
        std::string Text;
        bool Unlocked = false;
        gameContent::LockType LockType{};
    };

    EventRequirements() = default;
    explicit EventRequirements(const EventModeSelectData& eventModeSelectData);

    bool AllRequirementsMet() const;
    int GetCount() const { return static_cast<int>(requirements_.size()); }
    int TotalRequirements() const { return GetCount(); }
    const Requirement& GetRequirementAt(int i) const { return requirements_.at(i); }
    /// Null when there is none.
    const Requirement* GetLockRequirement(gameContent::LockType requirementLockType) const;
    /// Of one of the event's locks; empty when it can't be put into words.
    std::string GetRequirementText(const gameContent::EventLockData& lockedData) const;

    /// How many rows the event has.
    static int CountOf(const gameContent::BattleEvent& event);
    /// Whether its last check found the player's level too low.
    static bool IsLockedByLevel(const gameContent::BattleEvent& event);
    /// "XP Level 10"
    static std::string LevelText(gameContent::BattleEvent& event);

    // 0 without any.
    static int GetLowestNumberFromArray(const std::vector<int>& numbers);
    static int GetHighestNumberFromArray(const std::vector<int>& numbers);

private:
    std::shared_ptr<gameContent::BattleEvent> battleEvent_;
    std::vector<Requirement> requirements_;
};

}
