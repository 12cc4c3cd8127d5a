#pragma once

#include "game/challenges/QuestTabs.h"
#include "game/fue/steps/LobbyStep.h"

namespace fue {

/// Introduces the tab of the daily or the seasonal quests, when the player has opened it and reached its level.
class FueChallenges : public LobbyStep {
public:
    static constexpr const char *DailyStep = "fue_daily_quests", *SeasonalStep = "fue_seasonal_quests";

    challenges::QuestTab myQuestTab = challenges::QuestTab::DailyQuest;

    FueChallenges() : LobbyStep(DailyStep, {.view = UiPage::Quests, .endsWithAnyTap = true}) {}

    void Introduce(challenges::QuestTab tab);

protected:
    bool IsWanted() override;
};

}
