#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/app/Global.h"
#include "engine/event/Event.h"
#include "engine/event/Query.h"
#include "engine/scene/SceneObject.h"
#include "game/Namespaces.h"

namespace launchpad {

/// What the home page asks of the features that stand on it, and what they tell it. It does without any of them.
struct HomeHooks {
    // Nudges. While nobody answers they count as ready.

    static inline Global<Query<bool>> NudgeSystemReady;
    /// With the object below which nudges stand.
    static inline Global<Event<Ref<SceneObject>>> OnNudgeWanted;

    // Quests and battle pass.

    static inline Global<Event<>> OnQuestToastsAllowed;
    static inline Global<Event<>> OnChallengeLobbyPanelClosed, OnBattlePassReady;

    /// For a leaderboard that hasn't got its rewards yet.
    static inline Global<Event<>> OnLeaderboardRewardsWanted;
    static inline Global<Query<bool>> HasStoryChapters;
    /// With the view in which the story's button was tapped, for the story's analytics.
    static inline Global<Event<const std::string&>> OnStoryButtonClicked;
    static inline Global<Event<>> OnSpinnerClosed;

    static bool AreNudgesReady() { return (*NudgeSystemReady)().value_or(true); }
    static bool IsStoryMode() { return (*HasStoryChapters)().value_or(false); }
};

/// The leaderboard, which is shown over the home page.
class ILeaderboardPage {
public:
    /// It calls this once when it hides.
    std::function<void(bool showImmediate)> onHide;

    virtual ~ILeaderboardPage() = default;
    virtual void ShowTab(const std::string& triggerSource) = 0;
    virtual void HideTab() = 0;
};

}
