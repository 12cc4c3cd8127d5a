#pragma once

#include <functional>

#include "engine/animation/Animator.h"
#include "engine/ui/Label.h"
#include "game/Namespaces.h"

namespace leaderboard {

/// Covers the board of a player below its level, and opens once when he has reached it.
class LeaderboardLocked : public Component {
public:
    static constexpr const char* HAS_UNLOCKED_LEADERBOARD_PREF = "hasUnlockedLeaderboard";
    static constexpr const char* unlockAnimation = "Unlock";

    Ref<Animator> animator;
    Ref<Label> unlockLevel;

    void Show(int32_t level, bool unlock, std::function<void()> onComplete = nullptr);
    void Hide() { Owner().SetActive(false); }

private:
    Routine Unlock(std::function<void()> onComplete);

    Running unlocking_;
};

}
