/*
 * Fills in QuestUiView for the kick-off tab, which is never locked and has an empty tooltip, and
 * names its own event for the placements.
 */
#pragma once

#include "game/challenges/screens/tabs/QuestUiView.h"

namespace challenges {

/// The quests with which a new player begins.
class KickOffQuestUiView : public QuestUiView {
public:
    QuestTab Tab() const override { return QuestTab::KickOffQuest; }
    bool QuestLocked() const override { return false; }
    std::string GetTooltipText() const override { return ""; }

protected:
    std::shared_ptr<gameContent::ChallengeDataEvent> PlacingEvent() const override;
};

}
