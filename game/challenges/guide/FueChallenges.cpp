/*
 * One step class serves both quest tabs: Introduce picks the tab together with the step's name,
 * and IsWanted then checks the open tab and the player's level against that choice.
 */
#include "game/challenges/guide/FueChallenges.h"

#include "game/challenges/flow/ChallengeFlowCoordinator.h"
#include "game/challenges/guide/Conditions.h"
#include "game/character/model/References.h"
#include "game/wallet_and_xp/XP.h"

namespace fue {

using challenges::QuestTab;

void FueChallenges::Introduce(QuestTab tab) {
    myQuestTab = tab;
    Name = tab == QuestTab::DailyQuest ? DailyStep : SeasonalStep;
}

bool FueChallenges::IsWanted() {
    const auto& record = challenges::ChallengeFlowCoordinator::Instance()->currentUserChallengeData;
    const std::string& open = (*character::References::Instance)->SelectedQuestTab;
    // Must come before the level is read, so that missing XP data isn't taken for a real level.
    if (!record || !wallet_and_xp::XP::Instance()->Get() || IsSeasonOver() ||
        !Contains(open, challenges::QuestTabs::ToUIString(myQuestTab)))
        return false;
    const int level = wallet_and_xp::XP::Level();
    if (myQuestTab == QuestTab::DailyQuest) return level >= record->dailyQuestUnlockLevel;
    return myQuestTab == QuestTab::SeasonalQuest && level >= record->seasonQuestUnlockLevel;
}

}
