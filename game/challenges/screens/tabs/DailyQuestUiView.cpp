/*
 * Answers for the daily tab whether it is locked and what its tooltip says, both from the flow
 * coordinator, with a level of 0 if there is no record.
 */
#include "game/challenges/screens/tabs/DailyQuestUiView.h"

#include "game/challenges/flow/ChallengeFlowCoordinator.h"
#include "game/common/remoteconfig/RemoteConfig.h"

namespace challenges {

bool DailyQuestUiView::QuestLocked() const { return ChallengeFlowCoordinator::Instance()->isDailyQuestLocked(); }

std::string DailyQuestUiView::GetTooltipText() const {
    return UnlockText(RemoteConfig::DAILY_QUEST_UNLOCK_FORMAT, &UserChallengesResponseData::dailyQuestUnlockLevel);
}

}
