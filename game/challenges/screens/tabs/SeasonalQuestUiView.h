#pragma once

#include "game/challenges/screens/QuestSeasonProgressBar.h"
#include "game/challenges/screens/tabs/QuestUiView.h"

namespace challenges {

/// The season's quests, below its points and the time that is left.
class SeasonalQuestUiView : public QuestUiView {
public:
    Ref<QuestSeasonProgressBar> questSeasonProgressBar;
    Ref<Label> seasonalTimerText;

    QuestTab Tab() const override { return QuestTab::SeasonalQuest; }
    bool QuestLocked() const override;
    std::string GetTooltipText() const override;
    void Initialize() override;

    void OnEnabled() override;

protected:
    void OnCardCreated(ChallengeCardView& card) override;
};

}
