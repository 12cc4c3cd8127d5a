#pragma once

#include "engine/data/Enum.h"
#include "game/Namespaces.h"

namespace challenges {

ENUM(QuestTab, KickOffQuest, DailyQuest, SeasonalQuest, SpecialQuest, MilestoneQuest)

/// The tabs of the quests screen.
struct QuestTabs {
    /// Milestones have no tab of their own.
    static constexpr const char* ToUIString(QuestTab tab) {
        constexpr const char* Names[] = {"KickOff", "Daily", "Seasonal", "Special", "Daily"};
        return Names[static_cast<int>(tab)];
    }
};

}
