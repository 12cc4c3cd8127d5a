/*
 * Supplies the daily tab's identity, lock and tooltip, and leaves all page building to
 * QuestUiView.
 */
#pragma once

#include "game/challenges/screens/tabs/QuestUiView.h"

namespace challenges {

/// Today's quests.
class DailyQuestUiView : public QuestUiView {
public:
    QuestTab Tab() const override { return QuestTab::DailyQuest; }
    bool QuestLocked() const override;
    std::string GetTooltipText() const override;
};

}
