#pragma once

#include "game/gameContent/data/ChallengeDataEvent.h"

namespace backend {

/// Seasons that follow each other for ever, all with the same quests and milestones. They are numbered from 1.
class SeasonPlan {
public:
    struct Rules {
        int64_t firstStart = 0;
        /// From one start to the next.
        int64_t period = 0;
        /// They take turns.
        std::vector<std::string> names;
        int32_t seasonQuestUnlockLevel = 0, dailyQuestUnlockLevel = 0;
        int32_t pointsForWin = 0, pointsForMatch = 0;
    };

    /// In the form of "backend/Seasons.json".
    explicit SeasonPlan(Json document);

    const Rules& GetRules() const { return rules_; }
    /// The quests for new players, which belong to no season.
    const Json& KickOff() const { return document_["kickOff"]; }
    /// Name and picture of the seasons' gems.
    const Json& Currency() const { return document_["currency"]; }
    /// The season that runs or whose rewards can still be claimed; between two, the coming one.
    int32_t NumberAt(int64_t now) const;
    /// From then on it is another one.
    int64_t EndOf(int32_t number) const;
    /// Also one that an earlier plan gave it: phones that run since then still use it.
    static bool IsNameOf(int32_t number, std::string_view name);
    /// As phones get it.
    Json Season(int32_t number) const;

private:
    Json document_;
    Rules rules_;
};
RECORD(SeasonPlan::Rules, firstStart, period, names, seasonQuestUnlockLevel, dailyQuestUnlockLevel, pointsForWin,
       pointsForMatch)

}
