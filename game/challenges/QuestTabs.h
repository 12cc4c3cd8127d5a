#pragma once

#include "engine/data/Enum.h"
#include "game/Namespaces.h"

namespace challenges {

ENUM(QuestTab, KickOffQuest, DailyQuest, SeasonalQuest, SpecialQuest, MilestoneQuest)

/// The tabs of the quests screen.
struct QuestTabs {
    static constexpr const char* QUEST_KICKOFF_TAB = "KickOff";
    static constexpr const char* QUEST_DAILY_TAB = "Daily";
    static constexpr const char* QUEST_SEASONAL_TAB = "Seasonal";
    static constexpr const char* QUEST_SPECIAL_TAB = "Special";

    /// Milestones have no tab of their own.
    static constexpr const char* ToUIString(QuestTab tab) {
        constexpr const char* Names[] = {QUEST_KICKOFF_TAB, QUEST_DAILY_TAB, QUEST_SEASONAL_TAB, QUEST_SPECIAL_TAB,
                                         QUEST_DAILY_TAB};
        return Names[static_cast<int>(tab)];
    }
    /// The daily one for any text that isn't exactly a tab's.
    static constexpr QuestTab ToEnum(std::string_view text) {
        using enum QuestTab;
        for (QuestTab tab : {KickOffQuest, SeasonalQuest, SpecialQuest})
            if (text == ToUIString(tab)) return tab;
        return DailyQuest;
    }
};

}
