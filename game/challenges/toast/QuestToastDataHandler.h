#pragma once

#include "game/challenges/flow/QuestRules.h"
#include "game/challenges/toast/QuestToastData.h"

namespace challenges {

/// Chooses the quests that get a toast. One serves one choice.
class QuestToastDataHandler {
public:
    static constexpr int MAX_TOAST_TO_DISPLAY = 5;

    /// Those that have moved since the last choice: the finished ones, then kick-off, daily and seasonal ones, of each
    /// kind the furthest first.
    std::vector<QuestToastData> GetFilteredData();

private:
    using Toasts = std::vector<QuestToastData>;

    void AddSection(const QuestList& quests, const QuestProgressList& risen, const char* sectionName, bool heedsCase);
    void CheckStatus(const Quest& quest, Toasts& section, const char* sectionName);
    /// Its current level pays season points.
    static bool RewardFilter(const Quest& quest);
    static void SortMostProgressedData(Toasts& section);

    Toasts toastChallengeCompletedList_, toastChallengeProgressList_;
};

}
