#pragma once

#include "game/challenges/screens/tabs/QuestUiView.h"

namespace challenges {

/// The season's special quests. They open with its others.
class SpecialQuestUiView : public QuestUiView {
public:
    QuestTab Tab() const override { return QuestTab::SpecialQuest; }
    bool QuestLocked() const override;
    std::string GetTooltipText() const override;

    /// Takes their badge away.
    void OnEnabled() override;
};

}
