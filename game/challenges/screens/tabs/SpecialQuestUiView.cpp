/*
 * Gives the special tab the season's lock and unlock sentence, so it opens and explains itself
 * just as the seasonal tab does. Enabling the page sends the SPECIAL_QUESTS notification with
 * false and 0 as its values.
 */
#include "game/challenges/screens/tabs/SpecialQuestUiView.h"

#include "game/challenges/flow/ChallengeFlowCoordinator.h"
#include "game/common/remoteconfig/RemoteConfig.h"

namespace challenges {

bool SpecialQuestUiView::QuestLocked() const { return ChallengeFlowCoordinator::Instance()->isSeasonQuestLocked(); }

std::string SpecialQuestUiView::GetTooltipText() const {
    return UnlockText(RemoteConfig::SEASONAL_QUEST_UNLOCK_FORMAT, &UserChallengesResponseData::seasonQuestUnlockLevel);
}

void SpecialQuestUiView::OnEnabled() {
    SendNotification(launchpad::NewNotificationId::SPECIAL_QUESTS, false, "", 0,
                     launchpad::NewNotificationType::NOTIFICATION_DEFAULT, false);
}

}
