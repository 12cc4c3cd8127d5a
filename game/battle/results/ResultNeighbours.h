#pragma once

#include <string>
#include <vector>

#include "engine/app/Global.h"
#include "engine/event/Event.h"
#include "engine/event/Query.h"
#include "game/Namespaces.h"

namespace battle {

/// What the story knows of the mission that was played.
class IStoryMission {
public:
    virtual ~IStoryMission() = default;
    virtual std::string MatchRequestId() const = 0;
    virtual std::string EventId() const = 0;
    /// No mission follows.
    virtual bool SwitchToHomeScreen() const = 0;
    virtual void SetRematch(bool isRematch) = 0;
    /// Whether the lobby opens the story when it shows next.
    virtual void SetOpenStoryPanel(bool open) = 0;
};

/// What results ask of other features and tell them. A question that nobody answers leaves its part of the screen out.
struct ResultNeighbours {
    static inline Global<Ref<IStoryMission>> Story;

    /// How far the most advanced challenges are, from 0 to 1; so many at most.
    static inline Global<Query<std::vector<float>, int>> MostProgressedChallenges;
    /// With the trigger.
    static inline Global<Event<const std::string&>> OnChallengeScreenWanted;
    /// Toasts of quests are held until a result's intro is over, and go when the next match is wanted.
    static inline Global<Event<>> OnToastsAllowed, OnHideToast;
    /// Or is about to.
    static inline Global<Query<bool>> IsToastShowing;

    /// A figure by which nudges are chosen.
    static inline Global<Event<const std::string&, int64_t>> OnNudgeTrigger;
};

}
